#pragma once

#include <cstdint>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

/// A value as it comes from a server, a file or a table cell: absent, null, a truth value, a whole number,
/// a real, a text, a list or a record.
///
/// Reading never fails: what is not there reads as absent, and absent reads as the fallback. Copies share
/// their list or record; `copy` gives one of its own.
class Value {
public:
    using List = std::vector<Value>;
    using Field = std::pair<std::string, Value>;

    Value() = default;
    /// Not in place: each file that uses values would compile them anew.
    Value(const Value& other);
    Value(Value&& other) noexcept;
    Value& operator=(const Value& other);
    Value& operator=(Value&& other) noexcept;
    ~Value();

    Value(std::nullptr_t);
    Value(bool truth);
    /// Else a pointer would count as true.
    Value(const void*) = delete;
    /// Enumerators count as their numbers.
    template<class Number, std::enable_if_t<std::is_arithmetic_v<Number> || std::is_enum_v<Number>, int> = 0>
    Value(Number number) {
        if constexpr (std::is_floating_point_v<Number>)
            setReal(number);
        else
            setInt(static_cast<int64_t>(number));
    }
    Value(const char* text)
        : Value(std::string(text)) {}
    Value(std::string_view text)
        : Value(std::string(text)) {}
    Value(std::string text);

    static Value list(List items = {});
    static Value record(std::initializer_list<Field> fields = {});

    /// Reads JSON text; text that isn't JSON gives an absent value.
    static Value parse(std::string_view json);
    /// Compact JSON; whole numbers are written without a fraction.
    std::string json() const;

    bool isAbsent() const { return kind_ == Kind::Absent; }
    bool isNull() const { return kind_ == Kind::Null; }
    bool isBool() const { return kind_ == Kind::Bool; }
    bool isNumber() const { return kind_ == Kind::Int || kind_ == Kind::Real; }
    bool isInt() const { return kind_ == Kind::Int; }
    bool isText() const { return kind_ == Kind::Text; }
    bool isList() const { return kind_ == Kind::List; }
    bool isRecord() const { return kind_ == Kind::Record; }
    /// True for anything but absent, null and false: the question "is it there?".
    explicit operator bool() const { return kind_ > Kind::Bool || (kind_ == Kind::Bool && truth_); }

    /// Numbers, and texts that spell one; a real loses its fraction. What is too large for the 64 bits of the
    /// one or the 32 of the other gives the fallback.
    int64_t toInt(int64_t fallback = 0) const;
    int toInt32(int fallback = 0) const;
    double toReal(double fallback = 0) const;
    bool toBool(bool fallback = false) const { return kind_ == Kind::Bool ? truth_ : fallback; }
    /// The text, or a number written out; empty for anything else.
    std::string toText() const;
    /// The text itself without copying; empty for anything that isn't a text.
    const std::string& text() const;

    /// Number of items or fields; 0 for anything else.
    size_t size() const;
    /// Items count from 0.
    const Value& operator[](size_t index) const&;
    const Value& operator[](int index) const& { return (*this)[static_cast<size_t>(index)]; }
    const Value& operator[](std::string_view key) const&;
    const Value& operator[](const char* key) const& { return (*this)[std::string_view(key)]; }
    /// For walking a list; empty for anything else.
    const List& items() const&;
    /// For walking a record, in the order of its keys; empty for anything else.
    const std::vector<Field>& fields() const&;

    /// What is read from a passing value outlives it: `for (const Value& hero : answer()["heroes"].items())`.
    template<class Key>
    Value operator[](Key key) && {
        return std::as_const(*this)[key];
    }
    List items() &&;
    std::vector<Field> fields() &&;

    /// Sets a field; anything but a record becomes one first. Setting absent removes the field.
    Value& set(std::string_view key, Value value);
    /// Adds an item; anything but a list becomes one first.
    Value& push(Value value);
    /// Replaces or removes an item; an index beyond the list changes nothing.
    void setItem(size_t index, Value value);
    void removeItem(size_t index);
    Value copy() const;

    /// Numbers are equal when their values are (3 and 3.0); a number never equals a text.
    friend bool operator==(const Value& a, const Value& b);

private:
    enum class Kind : uint8_t { Absent, Null, Bool, Int, Real, Text, List, Record };
    struct Box;

    void setInt(int64_t number);
    void setReal(double number);
    /// The box to write into; makes this a value of that kind if it was another.
    Box& box(Kind kind);

    Kind kind_ = Kind::Absent;
    union {
        int64_t int_ = 0;
        double real_;
        bool truth_;
    };
    std::shared_ptr<Box> box_;
};
