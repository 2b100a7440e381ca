#include "engine/services/Value.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdio>
#include <optional>

struct Value::Box {
    std::string text;
    List items;
    std::vector<Field> fields;
};

namespace {

const Value absent{};
const std::string noText;
const Value::List noItems;
const std::vector<Value::Field> noFields;

/// 2^63: the first real beyond the whole numbers.
constexpr double IntLimit = 9223372036854775808.0;

auto findField(const std::vector<Value::Field>& fields, std::string_view key) {
    return std::lower_bound(fields.begin(), fields.end(), key,
                            [](const Value::Field& field, std::string_view k) { return field.first < k; });
}

/// The number that a text spells from its first to its last character. "nan" and "inf" are words.
template<class Number>
std::optional<Number> spelled(std::string_view text) {
    const char* stop = text.data() + text.size();
    Number number = 0;
    auto [last, error] = std::from_chars(text.data(), stop, number);
    bool read = error == std::errc() && last == stop && std::isfinite(number);
    return read ? std::optional(number) : std::nullopt;
}

/// Reads JSON; the first fault ends the reading.
class Reader {
public:
    explicit Reader(std::string_view text)
        : at_(text.data())
        , end_(text.data() + text.size()) {}

    Value readAll() {
        Value value = readValue(0);
        skipBlanks();
        return failed_ || at_ != end_ ? Value() : value;
    }

private:
    static constexpr int DeepestNesting = 200;

    Value fail() {
        failed_ = true;
        return {};
    }

    void skipBlanks() {
        while (at_ != end_ && (*at_ == ' ' || *at_ == '\n' || *at_ == '\r' || *at_ == '\t')) ++at_;
    }

    bool take(char wanted) {
        skipBlanks();
        if (at_ == end_ || *at_ != wanted) return false;
        ++at_;
        return true;
    }

    Value takeWord(std::string_view word, Value meaning) {
        if (std::string_view(at_, end_).substr(0, word.size()) != word) return fail();
        at_ += word.size();
        return meaning;
    }

    Value readValue(int depth) {
        skipBlanks();
        if (at_ == end_ || depth > DeepestNesting) return fail();
        switch (*at_) {
        case '{': return readRecord(depth);
        case '[': return readList(depth);
        case '"': return readText();
        case 't': return takeWord("true", true);
        case 'f': return takeWord("false", false);
        case 'n': return takeWord("null", nullptr);
        default: return readNumber();
        }
    }

    Value readRecord(int depth) {
        Value record = Value::record();
        std::vector<Value::Field> fields;
        ++at_;
        if (take('}')) return record;
        do {
            skipBlanks();
            if (at_ == end_ || *at_ != '"') return fail();
            std::string key = readText();
            if (failed_ || !take(':')) return fail();
            Value value = readValue(depth + 1);
            if (failed_) return {};
            fields.emplace_back(std::move(key), std::move(value));
        } while (take(','));
        if (!take('}')) return fail();
        // Sorted, each is set at the end: a long record in another order would take for ever.
        std::ranges::stable_sort(fields, {}, &Value::Field::first);
        for (auto& [key, value] : fields) record.set(key, std::move(value));
        return record;
    }

    Value readList(int depth) {
        Value::List items;
        ++at_;
        if (take(']')) return Value::list();
        do {
            items.push_back(readValue(depth + 1));
            if (failed_) return {};
        } while (take(','));
        return take(']') ? Value::list(std::move(items)) : fail();
    }

    Value readNumber() {
        std::string_view rest(at_, end_);
        std::string_view digits = rest.substr(0, rest.find_first_not_of("0123456789+-.eE"));
        at_ += digits.size();
        if (auto whole = spelled<int64_t>(digits)) return *whole;
        if (auto real = spelled<double>(digits)) return *real;
        return fail();
    }

    /// Stands on the opening quote, leaves behind the closing one.
    std::string readText() {
        ++at_;
        std::string text;
        while (!failed_) {
            const char* plain = at_;
            while (at_ != end_ && *at_ != '"' && *at_ != '\\') ++at_;
            text.append(plain, at_);
            if (at_ == end_) break;
            if (*at_++ == '"') return text;
            readEscape(text);
        }
        fail();
        return {};
    }

    void readEscape(std::string& text) {
        constexpr std::string_view names = "nrtbf\"\\/", meanings = "\n\r\t\b\f\"\\/";
        char name = at_ == end_ ? '?' : *at_++;
        if (name == 'u') return appendCodePoint(readCodePoint(), text);
        size_t index = names.find(name);
        if (index == std::string_view::npos)
            fail();
        else
            text += meanings[index];
    }

    unsigned readHex4() {
        unsigned code = 0;
        const char* stop = end_ - at_ < 4 ? end_ : at_ + 4;
        auto [last, error] = std::from_chars(at_, stop, code, 16);
        if (error != std::errc() || last != at_ + 4) fail();
        at_ = stop;
        return code;
    }

    /// A code point beyond the first 65536 comes as two escapes. A server that shortens a text may leave one of
    /// them alone, which no text can hold.
    unsigned readCodePoint() {
        constexpr unsigned Replacement = 0xFFFD;
        unsigned high = readHex4();
        if (high < 0xD800 || high > 0xDFFF) return high;
        if (high > 0xDBFF || !std::string_view(at_, end_).starts_with("\\u")) return Replacement;
        const char* next = at_;
        at_ += 2;
        unsigned low = readHex4();
        if (low >= 0xDC00 && low <= 0xDFFF) return 0x10000 + ((high - 0xD800) << 10) + (low - 0xDC00);
        at_ = next;
        return Replacement;
    }

    static void appendCodePoint(unsigned code, std::string& text) {
        auto add = [&](unsigned byte) { text += static_cast<char>(byte); };
        if (code < 0x80) return add(code);
        if (code >= 0x10000)
            add(0xF0 | code >> 18), add(0x80 | (code >> 12 & 0x3F));
        else if (code >= 0x800)
            add(0xE0 | code >> 12);
        if (code >= 0x800)
            add(0x80 | (code >> 6 & 0x3F));
        else
            add(0xC0 | code >> 6);
        add(0x80 | (code & 0x3F));
    }

    const char* at_;
    const char* end_;
    bool failed_ = false;
};

void writeReal(double real, std::string& out) {
    char buffer[40];
    if (!std::isfinite(real))
        snprintf(buffer, sizeof buffer, "null");
    else if (std::trunc(real) == real && std::abs(real) < 1e15)
        snprintf(buffer, sizeof buffer, "%.0f", real + 0.0);
    else
        snprintf(buffer, sizeof buffer, "%.14g", real);
    out += buffer;
}

void writeText(std::string_view text, std::string& out) {
    out += '"';
    for (char c : text) {
        if (c == '"' || c == '\\') {
            out += '\\';
            out += c;
        } else if (c == '\n') {
            out += "\\n";
        } else if (static_cast<unsigned char>(c) < 0x20) {
            char escape[8];
            snprintf(escape, sizeof escape, "\\u%04x", static_cast<unsigned>(c));
            out += escape;
        } else {
            out += c;
        }
    }
    out += '"';
}

void write(const Value& value, std::string& out) {
    if (value.isText()) return writeText(value.text(), out);
    if (value.isInt()) return void(out += std::to_string(value.toInt()));
    if (value.isNumber()) return writeReal(value.toReal(), out);
    if (value.isBool()) return void(out += value.toBool() ? "true" : "false");
    const char* separator = "";
    if (value.isList()) {
        out += '[';
        for (const Value& item : value.items()) {
            out += std::exchange(separator, ",");
            write(item, out);
        }
        out += ']';
    } else if (value.isRecord()) {
        out += '{';
        for (const auto& [key, field] : value.fields()) {
            out += std::exchange(separator, ",");
            writeText(key, out);
            out += ':';
            write(field, out);
        }
        out += '}';
    } else {
        out += "null";
    }
}

} // namespace

Value::Value(const Value& other) = default;
Value::Value(Value&& other) noexcept = default;
Value& Value::operator=(const Value& other) = default;
Value& Value::operator=(Value&& other) noexcept = default;
Value::~Value() = default;

Value::Value(std::nullptr_t)
    : kind_(Kind::Null) {}

Value::Value(bool truth)
    : kind_(Kind::Bool) {
    truth_ = truth;
}

Value::Value(std::string text) {
    box(Kind::Text).text = std::move(text);
}

void Value::setInt(int64_t number) {
    kind_ = Kind::Int;
    int_ = number;
}

void Value::setReal(double number) {
    kind_ = Kind::Real;
    real_ = number;
}

Value::Box& Value::box(Kind kind) {
    if (kind_ != kind) {
        kind_ = kind;
        box_ = std::make_shared<Box>();
    }
    return *box_;
}

Value Value::list(List items) {
    Value value;
    value.box(Kind::List).items = std::move(items);
    return value;
}

Value Value::record(std::initializer_list<Field> fields) {
    Value value;
    value.box(Kind::Record);
    for (const auto& [key, field] : fields) value.set(key, field);
    return value;
}

Value Value::parse(std::string_view json) {
    // Some editors put a mark before the text.
    constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";
    if (json.starts_with(ByteOrderMark)) json.remove_prefix(ByteOrderMark.size());
    return Reader(json).readAll();
}

std::string Value::json() const {
    std::string out;
    write(*this, out);
    return out;
}

int64_t Value::toInt(int64_t fallback) const {
    if (kind_ == Kind::Int) return int_;
    // As a real, a long number would lose its last digits.
    if (auto whole = kind_ == Kind::Text ? spelled<int64_t>(box_->text) : std::nullopt) return *whole;
    double real = toReal(std::nan(""));
    return real >= -IntLimit && real < IntLimit ? static_cast<int64_t>(real) : fallback;
}

int Value::toInt32(int fallback) const {
    int64_t whole = toInt(fallback);
    return std::in_range<int>(whole) ? static_cast<int>(whole) : fallback;
}

double Value::toReal(double fallback) const {
    if (kind_ == Kind::Int) return static_cast<double>(int_);
    if (kind_ == Kind::Real) return real_;
    return kind_ == Kind::Text ? spelled<double>(box_->text).value_or(fallback) : fallback;
}

std::string Value::toText() const {
    if (isText()) return box_->text;
    return isNumber() ? json() : std::string();
}

const std::string& Value::text() const {
    return isText() ? box_->text : noText;
}

size_t Value::size() const {
    return items().size() + fields().size();
}

const Value& Value::operator[](size_t index) const& {
    return isList() && index < box_->items.size() ? box_->items[index] : absent;
}

const Value& Value::operator[](std::string_view key) const& {
    if (!isRecord()) return absent;
    auto field = findField(box_->fields, key);
    return field != box_->fields.end() && field->first == key ? field->second : absent;
}

const Value::List& Value::items() const& {
    return isList() ? box_->items : noItems;
}

const std::vector<Value::Field>& Value::fields() const& {
    return isRecord() ? box_->fields : noFields;
}

Value::List Value::items() && {
    return std::as_const(*this).items();
}

std::vector<Value::Field> Value::fields() && {
    return std::as_const(*this).fields();
}

Value& Value::set(std::string_view key, Value value) {
    std::vector<Field>& fields = box(Kind::Record).fields;
    auto place = fields.begin() + (findField(fields, key) - fields.cbegin());
    bool found = place != fields.end() && place->first == key;
    if (value.isAbsent()) {
        if (found) fields.erase(place);
    } else if (found) {
        place->second = std::move(value);
    } else {
        fields.emplace(place, std::string(key), std::move(value));
    }
    return *this;
}

Value& Value::push(Value value) {
    box(Kind::List).items.push_back(std::move(value));
    return *this;
}

void Value::setItem(size_t index, Value value) {
    if (index < items().size()) box_->items[index] = std::move(value);
}

void Value::removeItem(size_t index) {
    if (index < items().size()) box_->items.erase(box_->items.begin() + static_cast<long>(index));
}

Value Value::copy() const {
    if (!isList() && !isRecord()) return *this;
    Value result;
    Box& own = result.box(kind_);
    for (const Value& item : items()) own.items.push_back(item.copy());
    for (const auto& [key, field] : fields()) own.fields.emplace_back(key, field.copy());
    return result;
}

bool operator==(const Value& a, const Value& b) {
    if (a.isInt() && b.isInt()) return a.int_ == b.int_;
    if (a.isNumber() && b.isNumber()) return a.toReal() == b.toReal();
    if (a.kind_ != b.kind_) return false;
    if (a.isBool()) return a.truth_ == b.truth_;
    return a.box_ == b.box_ || (a.text() == b.text() && a.items() == b.items() && a.fields() == b.fields());
}
