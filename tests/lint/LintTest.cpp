#include "tests/lint/Sources.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <map>
#include <set>
#include <sstream>

/// How the source is built: what may use what, and that no name stands for two things.
namespace {

using Names = std::set<std::string>;

/// "app/kit/dialogs/Dialog.h" and "kit/dialogs/Dialog.h" stand on the floor "kit". Nothing for what stands
/// above all floors.
std::string floorOf(std::string path) {
    if (path.starts_with("app/")) path = path.substr(4);
    size_t end = path.find('/');
    return end == path.npos ? "" : path.substr(0, end);
}

std::string folderOf(const std::string& path) {
    return path.substr(0, path.rfind('/'));
}

/// What each floor may use, as the build has it: `floor(app/kit player)` and all that player uses.
std::map<std::string, Names> floors() {
    std::map<std::string, Names> all;
    for (const std::string& line : linesOf("CMakeLists.txt")) {
        if (!line.starts_with("floor(")) continue;
        std::istringstream words(line.substr(6, line.size() - 7));
        std::string name, used;
        words >> name;
        Names& mayUse = all[floorOf(name + "/")];
        while (words >> used) {
            mayUse.insert(used);
            mayUse.insert(all[used].begin(), all[used].end());
        }
    }
    return all;
}

/// The class, struct, enum or, in a header, namespace that a line begins to define, outside all others.
std::string definedIn(const std::string& line, bool inHeader) {
    if (line.starts_with(" ")) return {};
    std::istringstream words(line);
    std::string word, name;
    words >> word;
    if (word == "namespace" && inHeader) {
        words >> name;
        return name;
    }
    if (word != "class" && word != "struct" && word != "enum") return {};
    words >> name;
    if (name == "class") words >> name;
    bool declaresOnly = line.ends_with(";") && line.find('{') == line.npos;
    return declaresOnly ? "" : name;
}

/// Whether a line casts what `toInt` gives to an int or an enumerator.
bool cutsNumber(const std::string& line) {
    for (size_t at = line.find(".toInt("); at != line.npos; at = line.find(".toInt(", at + 1)) {
        size_t bracket = at;
        for (int open = 0; open < 1 && bracket > 0;) {
            --bracket;
            open += (line[bracket] == '(') - (line[bracket] == ')');
        }
        std::string called = line.substr(0, bracket);
        called.erase(0, called.find_last_of(" (") + 1);
        bool toEnumerator = called.starts_with("static_cast<") && std::isupper(called[12]);
        if (called == "int" || called == "static_cast<int>" || toEnumerator) return true;
    }
    return false;
}

} // namespace

TEST(Lint, AFloorUsesOnlyFloorsBeneath) {
    std::map<std::string, Names> all = floors();
    ASSERT_GT(all.size(), 8U);
    for (const Source& source : sources()) {
        std::string own = floorOf(source.path);
        if (own.empty()) continue;
        ASSERT_TRUE(all.contains(own)) << source.path << " stands on no floor of CMakeLists.txt";
        for (const std::string& line : source.lines) {
            if (!line.starts_with("#include \"")) continue;
            std::string used = floorOf(line.substr(10));
            EXPECT_TRUE(used == own || all[own].contains(used)) << source.path << ": " << line;
        }
    }
}

// The linker would take one of the two for both. What stands in a test's own file is in no other program. Only
// a namespace may go on in other headers, next to its own one.
TEST(Lint, AClassHasItsNameToItself) {
    std::map<std::string, std::string> definitions;
    for (const Source& source : sources({"engine", "app", "server", "tests"})) {
        if (source.path.ends_with("Test.cpp")) continue;
        std::vector<std::string> spaces;
        for (const std::string& line : source.lines) {
            std::vector<std::string> around = spaces;
            if (line.starts_with("namespace ")) spaces.push_back(line.substr(10, line.find(' ', 10) - 10));
            if (line.starts_with("} // namespace")) spaces.pop_back();
            std::string name = definedIn(line, source.path.ends_with(".h"));
            bool hidden = std::find(around.begin(), around.end(), "{") != around.end();
            if (name.empty() || hidden) continue;
            for (const std::string& space : around) name = space + "::" + name;
            auto [known, isNew] = definitions.emplace(name, source.path);
            bool goesOn = line.starts_with("namespace ") && folderOf(known->second) == folderOf(source.path);
            EXPECT_TRUE(isNew || goesOn)
                << name << " is defined in " << known->second << " and in " << source.path;
        }
    }
    EXPECT_GT(definitions.size(), 100U);
}

// Else a large number becomes another one, and nobody hears of it: `toInt32` gives the fallback.
TEST(Lint, LargeNumbersAreNotCutShort) {
    for (const Source& source : sources({"engine", "app", "server", "art", "tests"}))
        for (const std::string& line : source.lines)
            EXPECT_FALSE(cutsNumber(line)) << source.path << ": " << line;
}

// An update brings texts, but no program. What only the makers of the game read may stand in the code.
TEST(Lint, WordsForPlayersStandInTexts) {
    auto isForMakers = [](const std::string& line) {
        for (const char* report : {"BattleError(", "reportImpossible(", "requestSendClientMsg"})
            if (line.find(report) != line.npos) return true;
        return false;
    };
    for (const Source& source : sources()) {
        std::string floor = floorOf(source.path);
        if (!source.path.starts_with("app/") || floor.empty() || floor == "simulator") continue;
        for (const std::string& line : source.lines) {
            std::string code = line.substr(0, line.find("//"));
            // With these bytes Chinese characters begin.
            bool hasWords = std::any_of(code.begin(), code.end(),
                                        [](unsigned char each) { return each >= 0xE4 && each <= 0xE9; });
            EXPECT_TRUE(!hasWords || isForMakers(line)) << source.path << ": " << line;
        }
    }
}

// Whoever looks for a thing by one of its names finds it there.
TEST(Lint, EachOfItsWordsIsInUse) {
    std::string code, screens;
    for (const Source& source : sources({"app"}))
        for (const std::string& line : source.lines) code += line;
    for (const char* root : {"res/texts", "res/tables", "art"})
        for (const auto& entry : std::filesystem::recursive_directory_iterator(root))
            if (entry.is_regular_file())
                for (const std::string& line : linesOf(entry.path())) screens += line;

    size_t count = 0;
    std::vector<std::string> page = linesOf("DEVELOPERS.md");
    auto line = std::find(page.begin(), page.end(), "## Words");
    while (line != page.end() && !line->starts_with("|---")) ++line;
    while (line != page.end() && (++line)->starts_with("| ")) {
        std::istringstream row(line->substr(2));
        std::string thing, seen, named, word;
        std::getline(std::getline(std::getline(row, thing, '|'), seen, '|'), named, '|');
        for (auto& [words, where] : {std::pair(&seen, &screens), std::pair(&named, &code)}) {
            std::replace(words->begin(), words->end(), ';', ',');
            std::istringstream list(*words);
            while (std::getline(list >> std::ws, word, ',')) {
                word = word.substr(0, word.find_first_of(" ("));
                EXPECT_NE(where->find(word), where->npos) << thing << ": " << word;
                ++count;
            }
        }
    }
    EXPECT_GT(count, 100U);
}
