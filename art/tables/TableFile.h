#pragma once

#include "engine/services/Value.h"

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

/// A hand-written table or list of rules, read for the tables that are made from it.
class RuleFile {
public:
    explicit RuleFile(const std::filesystem::path& path);

    const std::vector<Value>& rows() const { return rows_.items(); }
    /// A cell of a row by its column's name; a name that the file lacks ends the program with a message.
    const Value& cell(const Value& row, std::string_view column) const;
    /// The row that begins with this cell, or with these two; one that the file lacks ends the program with a
    /// message.
    const Value& row(const Value& first, const Value& second = {}) const;
    /// The same where there need be none: then it is absent.
    const Value& find(const Value& first, const Value& second = {}) const;
    /// A cell that picks one of so many things, counted from 1. This counts from 0; any other number ends the
    /// program with a message.
    size_t choice(const Value& row, std::string_view column, size_t things) const;
    const Value& columns() const { return title_; }

private:
    std::string name_;
    Value title_;
    Value rows_;
};

/// A table on its way into a file: a row a line, in the form that the game reads.
class TableFile {
public:
    /// `key` is "position" or "first"; the columns are separated by blanks.
    TableFile(std::string_view key, std::string_view columns);

    /// Adds a row; nulls at its end are left out.
    void add(const Value::List& row);
    /// Writes the file, but only when its content changes.
    void save(const std::filesystem::path& folder, const std::string& name) const;

private:
    std::string text_;
    bool empty_ = true;
};

/// An attribute list as cells hold it: [[id,value],...], without the zeros.
class Attributes {
public:
    Attributes& add(int id, double value);
    std::string text() const { return "[" + text_ + "]"; }

private:
    std::string text_;
};
