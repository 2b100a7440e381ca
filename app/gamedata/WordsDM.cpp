#include "gamedata/WordsDM.h"

#include "engine/services/Files.h"
#include "engine/services/Value.h"
#include "tables/Cached.h"

#include <algorithm>
#include <string>
#include <vector>

namespace {

std::vector<std::string> readWords() {
    std::vector<std::string> words;
    for (const Value& word : Value::parse(Files::read("texts/SensitiveWords.json").value_or("")).items())
        if (!word.text().empty()) words.push_back(word.text());
    return words;
}

} // namespace

bool WordsDM::hasSensitiveWords(std::string_view text) {
    static Cached<std::vector<std::string>> words(readWords);
    return std::any_of(words->begin(), words->end(),
                       [text](const std::string& word) { return text.find(word) != text.npos; });
}
