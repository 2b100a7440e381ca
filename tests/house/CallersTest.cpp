#include "tests/house/Sources.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cctype>
#include <map>
#include <set>

namespace {
using std::string_view;

/// What nothing in the game calls, and yet belongs to it.
const std::set<string_view> Uncalled{
    // Tests set their scene with it.
    "setHp", "useFolder", "searchPaths", "setSearchPaths", "setCarrier", "setNativeSide", "whenScrolled",
    "living",
    // Servers and phones offer it; no screen asks for it.
    "requestJJCRecord", "requestJJCbuy", "requestJJCreset", "requestGetbuff", "requestPartyHeroList",
    "requestGetSkillPt", "requestUserSkillProp", "requestGetItemCount", "requestGetSign",
    "requestGetAchievement", "requestGetAchievementStatus", "requestGetBaguaData", "setAccountType", "onUse",
    "playVideo",
    // Screens may want it of their widgets, of sounds and clocks, of tables and rules.
    "getByVip", "getRechargeRecordByRechargeId", "getHeroActiveJiPanSkillNum", "getNoUsePropTable",
    "getHomeWidth", "getBarBg", "getBg", "getTitleBg", "dispatchTouchEvent", "setCancelBtnText",
    "addHeroHeadCamp", "deleteHeroHeadCamp", "setTouchRect", "setClippingRect", "getSkillUpgradeMinHeroLevel",
    "getMergeCondEnough", "getMyTreasures", "playPageButtonSound", "playResult", "playBattle", "playCall",
    "playBufSound", "isInInterval", "clearClockListener", "addExitDialog", "unBindUpdate", "queryOne",
    "queryMap", "queryMapAll", "mapAll", "removeAllEventListeners"};

/// A line's names outside quotes and comments, with what stands before the first bracket.
struct Line {
    std::vector<string_view> names;
    /// What the line declares or begins to define, as far as it looks like that.
    string_view function;
};

bool isPartOfName(char letter) {
    return std::isalnum(static_cast<unsigned char>(letter)) || letter == '_';
}

Line read(string_view line) {
    static const std::set<string_view> Verbs{"return", "else", "throw", "case", "new", "delete", "using"};
    Line read;
    bool isType = true;
    for (size_t at = 0; at < line.size(); ++at) {
        if (line.substr(at).starts_with("//")) break;
        if (line[at] == '"')
            while (++at < line.size() && line[at] != '"') at += line[at] == '\\';
        if (at < line.size() && isPartOfName(line[at])) {
            size_t end = at;
            while (end < line.size() && isPartOfName(line[end])) ++end;
            read.names.push_back(line.substr(at, end - at));
            at = end - 1;
            continue;
        }
        if (at >= line.size()) break;
        if (line[at] == '(' && isType && read.names.size() > 1 && !Verbs.contains(read.names[0]) &&
            isPartOfName(line[at - 1]))
            read.function = read.names.back();
        isType = isType && string_view(" :<>,&*[]~").find(line[at]) != line.npos;
    }
    return read;
}

} // namespace

TEST(House, EveryFunctionHasACaller) {
    std::map<std::string, std::string> declared;
    std::set<std::string> called;
    for (const Source& source : sources()) {
        bool isHeader = source.path.ends_with(".h");
        for (const std::string& text : source.lines) {
            Line line = read(text);
            // In other files definitions stand at the margin.
            bool defines = !line.function.empty() && (isHeader || !text.starts_with(' '));
            if (defines && isHeader && text.find(" override") == text.npos)
                declared.emplace(line.function, source.path);
            for (string_view name : line.names)
                if (!defines || name != line.function) called.emplace(name);
        }
    }
    EXPECT_GT(declared.size(), 1000U);
    for (const auto& [name, path] : declared) {
        EXPECT_EQ(called.contains(name), !Uncalled.contains(name)) << name << " in " << path;
    }
}
