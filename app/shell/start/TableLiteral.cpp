#include "shell/start/TableLiteral.h"

#include <algorithm>
#include <cctype>
#include <string>

namespace {

bool isOfName(char c) {
    return std::isalnum(static_cast<unsigned char>(c)) || c == '_';
}

/// The first fault ends the reading.
class Reader {
public:
    explicit Reader(std::string_view text)
        : rest_(text) {}

    Value readFirst() {
        for (skipBlanks(); !rest_.empty() && rest_[0] != '{'; skipBlanks()) rest_.remove_prefix(1);
        Value table = readValue(0);
        return failed_ ? Value() : table;
    }

private:
    static constexpr int DeepestNesting = 100;

    Value fail() {
        failed_ = true;
        return {};
    }

    /// Comments, too: "--" up to the end of the line, "--[[" up to "]]".
    void skipBlanks() {
        while (!rest_.empty()) {
            size_t length = rest_.find_first_not_of(" \t\r\n");
            if (length == 0 && rest_.starts_with("--[["))
                length = std::min(rest_.find("]]"), rest_.size() - 2) + 2;
            else if (length == 0 && rest_.starts_with("--"))
                length = rest_.find('\n');
            if (length == 0) return;
            rest_.remove_prefix(std::min(length, rest_.size()));
        }
    }

    bool take(char wanted) {
        skipBlanks();
        if (!rest_.starts_with(wanted)) return false;
        rest_.remove_prefix(1);
        return true;
    }

    std::string_view takeWord() {
        skipBlanks();
        size_t length = 0;
        while (length < rest_.size() && isOfName(rest_[length])) ++length;
        std::string_view word = rest_.substr(0, length);
        rest_.remove_prefix(length);
        return word;
    }

    Value readValue(int depth) {
        if (depth > DeepestNesting) return fail();
        if (take('{')) return readTable(depth);
        for (char quote : {'"', '\''})
            if (take(quote)) return readText(quote);
        return readPlain();
    }

    Value readPlain() {
        std::string_view number = rest_.substr(0, rest_.find_first_not_of("0123456789+-.eE"));
        if (Value value = Value::parse(number); value.isNumber()) {
            rest_.remove_prefix(number.size());
            return value;
        }
        std::string_view word = takeWord();
        if (word == "true" || word == "false") return word == "true";
        return word == "nil" ? Value() : fail();
    }

    /// Behind the opening brace; leaves behind the closing one.
    Value readTable(int depth) {
        Value list = Value::list(), record = Value::record();
        while (!take('}')) {
            std::string name = readName();
            Value value = readValue(depth + 1);
            if (failed_) return {};
            name.empty() ? list.push(value) : record.set(name, value);
            if (take(',') || take(';')) continue;
            if (!take('}')) return fail();
            break;
        }
        if (record.size() == 0) return list;
        return list.size() == 0 ? record : fail();
    }

    /// `name =` or `["name"] =`. Empty before a bare value, and for `[1] =`, which counts as one.
    std::string readName() {
        std::string_view before = rest_;
        if (take('[')) {
            Value name = readValue(DeepestNesting);
            bool isName = !name.text().empty() || name.isInt();
            if (!isName || !take(']') || !take('=')) fail();
            return name.text();
        }
        std::string_view name = takeWord();
        if (!name.empty() && take('=')) return std::string(name);
        rest_ = before;
        return {};
    }

    std::string readText(char quote) {
        std::string text;
        while (!rest_.empty() && rest_[0] != '\n') {
            char c = rest_[0];
            rest_.remove_prefix(1);
            if (c == quote) return text;
            text += c == '\\' ? readEscape() : c;
        }
        fail();
        return {};
    }

    char readEscape() {
        constexpr std::string_view names = "nrt\\\"'", meanings = "\n\r\t\\\"'";
        size_t name = rest_.empty() ? names.npos : names.find(rest_[0]);
        if (name == names.npos) {
            fail();
            return '?';
        }
        rest_.remove_prefix(1);
        return meanings[name];
    }

    std::string_view rest_;
    bool failed_ = false;
};

} // namespace

Value readTableLiteral(std::string_view text) {
    return Reader(text).readFirst();
}
