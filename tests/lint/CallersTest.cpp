#include "tests/lint/Sources.h"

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
    "setHp", "useFolder", "searchPaths", "setSearchPaths", "setTransport", "setNativeSide", "whenScrolled",
    "living",
    // Servers and phones offer it; no screen asks for it.
    "requestJJCRecord", "requestJJCbuy", "requestJJCreset", "requestGetbuff", "requestPartyHeroList",
    "requestGetSkillPt", "requestUserSkillProp", "requestGetItemCount", "requestGetSign",
    "requestGetAchievement", "requestGetAchievementStatus", "requestGetBaguaData", "setAccountType", "onUse",
    "playVideo",
    // Screens may want it of their widgets, of sounds and clocks, of tables and rules.
    "getByVip", "getRechargeRecordByRechargeId", "getHeroActiveJiPanSkillNum", "getNoUsePropTable",
    "getHomeWidth", "getBarBg", "getTitleBg", "dispatchTouchEvent", "setCancelBtnText", "addHeroHeadCamp",
    "deleteHeroHeadCamp", "setTouchRect", "setClippingRect", "getSkillUpgradeMinHeroLevel",
    "getMergeCondEnough", "getMyTreasures", "playPageButtonSound", "playResult", "playBattle", "playCall",
    "playBufSound", "isInInterval", "clearClockListener", "addExitDialog", "unBindUpdate", "queryOne",
    "queryMap", "queryMapAll", "mapAll", "removeAllEventListeners"};

/// What a line of source says, without its quotes and comments.
struct Line {
    std::vector<string_view> names;
    /// The one that it declares or begins to define, as far as it looks like that.
    string_view function;
};

bool isPartOfName(char letter) {
    return std::isalnum(static_cast<unsigned char>(letter)) || letter == '_';
}

/// Where the quote that begins there ends.
size_t quoteEnd(string_view text, size_t at) {
    while (++at < text.size() && text[at] != '"')
        if (text[at] == '\\') ++at;
    return at;
}

Line read(string_view text) {
    static const std::set<string_view> Verbs{"return", "else", "throw", "case", "new", "delete", "using"};
    Line line;
    // A function's type and name come first, then its bracket: nothing but names and the signs of types.
    bool onlyTypes = true;
    for (size_t at = 0; at < text.size() && !text.substr(at).starts_with("//"); ++at) {
        if (isPartOfName(text[at])) {
            size_t end = at;
            while (end < text.size() && isPartOfName(text[end])) ++end;
            line.names.push_back(text.substr(at, end - at));
            at = end - 1;
            continue;
        }
        if (text[at] == '(' && onlyTypes && line.names.size() > 1 && !Verbs.contains(line.names[0]) &&
            isPartOfName(text[at - 1]))
            line.function = line.names.back();
        onlyTypes = onlyTypes && string_view(" :<>,&*[]~").find(text[at]) != string_view::npos;
        if (text[at] == '"') at = quoteEnd(text, at);
    }
    return line;
}

} // namespace

TEST(Lint, EveryFunctionHasACaller) {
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

TEST(Lint, EveryEventIsHeard) {
    std::set<std::string> events, heard;
    for (const Source& source : sources()) {
        bool told = false; // by this line or the one before
        for (const std::string& text : source.lines) {
            std::vector<string_view> names = read(text).names;
            bool tells = std::ranges::count(names, "notify") + std::ranges::count(names, "tell") > 0;
            for (string_view name : names) {
                if (source.path.ends_with("NotificationData.h"))
                    events.emplace(name);
                else if (!tells && !told)
                    heard.emplace(name);
            }
            told = tells && !text.ends_with(';');
        }
    }
    for (const std::string& name : events)
        EXPECT_TRUE(!name.ends_with("Event") || heard.contains(name)) << name;
}
