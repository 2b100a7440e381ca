#include "AllDoors.h"
#include "engine/services/Value.h"
#include "shell/Doors.h"
#include "tests/art/Workshop.h"

#include <algorithm>
#include <cctype>
#include <gtest/gtest.h>
#include <set>

/// What the code names in quotes stands elsewhere, where no compiler looks.
namespace {
namespace fs = std::filesystem;
using std::string_view;

/// A text in quotes, and the code on both sides of it.
struct Quoted {
    string_view before, text, after;
};

string_view withoutSpaces(string_view code) {
    auto isSpace = [](unsigned char letter) { return std::isspace(letter) != 0; };
    while (!code.empty() && isSpace(code.front())) code.remove_prefix(1);
    while (!code.empty() && isSpace(code.back())) code.remove_suffix(1);
    return code;
}

std::vector<Quoted> quotedIn(string_view code) {
    std::vector<Quoted> all;
    for (size_t at = 0; at < code.size(); ++at) {
        if (code.substr(at).starts_with("//")) at = std::min(code.find('\n', at), code.size());
        if (code.substr(at).starts_with("'\"'")) at += 3;
        if (at >= code.size() || code[at] != '"') continue;
        size_t end = at + 1;
        while (end < code.size() && code[end] != '"') end += code[end] == '\\' ? 2 : 1;
        if (end >= code.size()) break;
        all.push_back({withoutSpaces(code.substr(0, at)), code.substr(at + 1, end - at - 1),
                       withoutSpaces(code.substr(end + 1))});
        at = end;
    }
    return all;
}

bool endsWithAny(string_view text, std::initializer_list<string_view> endings) {
    return std::ranges::any_of(endings, [&](string_view ending) { return text.ends_with(ending); });
}

class Names : public testing::Test {
protected:
    static void SetUpTestSuite() {
        openAllDoors();
        for (const auto& [path, size] : Workshop::files())
            for (size_t slash = 0; slash != path.npos; slash = path.find('/', slash + 1))
                files.insert(path.substr(slash ? slash + 1 : 0));
        Workshop::make("image/animation/*.xml");
        for (const auto& entry : fs::recursive_directory_iterator(Workshop::Made / "image/animation"))
            if (entry.path().extension() == ".xml")
                for (const auto& [name, figure] :
                     Value::parse(Workshop::read(entry.path()))["armatures"].fields())
                    figures.insert(name);
        for (const auto& entry : fs::directory_iterator("res/texts"))
            words[entry.path().stem()] = Value::parse(Workshop::read(entry.path()));
    }

    /// Names that the code puts together are seen by the tests that open its screens.
    static bool exists(const Quoted& quoted) {
        const std::string name(quoted.text);
        if (name.empty() || !std::isalpha(static_cast<unsigned char>(name[0])) || name.ends_with('/') ||
            name.find('%') != name.npos)
            return true;
        if (endsWithAny(name, {".png", ".jpg", ".fnt"})) return files.contains(name);
        if (name.ends_with("_mc")) return figures.contains(name);
        if (quoted.before.ends_with("playSound(")) return files.contains("sound/" + name + ".mp3");
        if (isDoor(quoted)) return Doors::has(name);
        bool asksForWords = endsWithAny(quoted.before, {"text(", "textItem(", "textEntry(", "textColor("});
        if (std::isupper(name[0]) && (asksForWords || name.ends_with("Text")))
            return words.contains(name) && hasEntry(words[name], quoted.after);
        return true;
    }

private:
    /// Tables hold doors, too. A screen also tells its base its own name.
    static bool isDoor(const Quoted& quoted) {
        if (endsWithAny(quoted.before, {"Doors::open(", "Doors::make(", "Doors::openOverAll(", "Doors::has("}))
            return true;
        return std::isupper(quoted.text[0]) && endsWithAny(quoted.text, {"View", "Dlg", "Scene"}) &&
               !quoted.before.ends_with("View(");
    }

    /// What follows is `, 12)` or `, "title")`, unless the key is worked out.
    static bool hasEntry(const Value& table, string_view after) {
        if (!after.starts_with(',')) return true;
        string_view key = withoutSpaces(after.substr(1));
        size_t end = key.find_first_of(",)}?:+-*");
        if (end == key.npos || string_view("?:+-*").find(key[end]) != key.npos) return true;
        key = withoutSpaces(key.substr(0, end));
        if (key.starts_with('"'))
            key = key.substr(1, key.size() - 2);
        else if (!std::ranges::all_of(key, [](char each) { return each >= '0' && each <= '9'; }))
            return true;
        return !table[key].isAbsent();
    }

    static inline std::set<std::string> files, figures;
    static inline std::map<std::string, Value> words;
};

} // namespace

TEST_F(Names, OfPicturesFiguresSoundsWordsAndDoorsInTheCodeExist) {
    /// Screens that are ready though nothing in the game leads to them yet.
    const std::set<std::string> unreached{"ChapterListView",        "CountryView",        "EliteScrollPage",
                                          "GangCombatFormationDlg", "GangKowtowHelper",   "GangManageDlg",
                                          "GangMemberChatDlg",      "HeroTujianDescView", "KowtowRewardDlg",
                                          "PartyCombatDlg"};
    std::set<std::string> named;
    for (const auto& entry : fs::recursive_directory_iterator("app")) {
        if (!entry.is_regular_file()) continue;
        std::string code = Workshop::read(entry.path());
        for (const Quoted& quoted : quotedIn(code)) {
            EXPECT_TRUE(exists(quoted)) << entry.path() << ": \"" << quoted.text << "\""
                                        << quoted.after.substr(0, quoted.after.find('\n'));
            if (!quoted.before.ends_with("Doors::set(")) named.emplace(quoted.text);
        }
    }
    for (const Value& lesson : Value::parse(Workshop::read("res/guide/lessons.json")).items())
        EXPECT_TRUE(!lesson["screen"] || Doors::has(lesson["screen"].text())) << lesson["id"].toText();
    for (const auto& [door, uses] : Doors::uses())
        EXPECT_EQ(named.contains(door), !unreached.contains(door)) << door;
}

// A column that no table has reads as empty, without a word. Where tables are read into records they are asked
// for as `row["heroId"]`, `real("a1")` and the like.
TEST(Tables, HaveTheColumnsThatTheCodeReads) {
    std::set<std::string, std::less<>> columns;
    for (const fs::path& folder : {fs::path("res/tables"), Workshop::Made / "tables"})
        for (const auto& entry : fs::directory_iterator(folder))
            for (const Value& column : Value::parse(Workshop::read(entry.path()))["title"].items())
                columns.insert(column.text());
    for (const auto& entry : fs::recursive_directory_iterator("app/gamedata")) {
        if (!entry.is_regular_file()) continue;
        std::string code = Workshop::read(entry.path());
        for (const Quoted& quoted : quotedIn(code)) {
            bool isColumn =
                endsWithAny(quoted.before, {"row[", "stage[", "real("}) && !quoted.after.starts_with('+');
            EXPECT_TRUE(!isColumn || columns.contains(quoted.text)) << entry.path() << ": " << quoted.text;
        }
    }
}
