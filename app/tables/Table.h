#pragma once

#include "engine/services/Value.h"

#include <string>
#include <string_view>
#include <vector>

/// One static table: its columns and rows as they ship. It is read from its file on first use, and never
/// changes while the game runs. Ask `DataBase::table` for it.
class Table {
public:
    /// One row, or nothing (when a search found none): then every cell is absent.
    class Row {
    public:
        Row() = default;

        explicit operator bool() const { return table_ != nullptr; }
        /// A cell by its column's name, or by its column (from 0); absent when empty or unknown.
        const Value& operator[](std::string_view column) const;
        const Value& operator[](const char* column) const { return (*this)[std::string_view(column)]; }
        const Value& operator[](int column) const;
        /// A record of the row's own, without its empty cells; absent for no row.
        Value record() const;

    private:
        friend class Table;
        Row(const Table* table, size_t index)
            : table_(table)
            , index_(index) {}

        const Table* table_ = nullptr;
        size_t index_ = 0;
    };

    explicit Table(std::string name);
    Table(const Table&) = delete;

    /// The row stored under a key: its position from 1, or its first cell.
    Row byId(const Value& key) const;
    /// The first row whose cell equals the value.
    Row first(std::string_view column, const Value& value) const;
    /// Every row whose cell equals the value, in the order of the file.
    std::vector<Row> all(std::string_view column, const Value& value) const;
    std::vector<Row> all() const;
    size_t size() const;

    /// Column names in order; a column's number counts from 0, -1 when there is none of that name.
    const std::vector<std::string>& columns() const;
    int column(std::string_view name) const;

    /// Rows under the positions 1, 2, 3 and so on up to the first gap, in that order.
    std::vector<Row> inPositions() const;

    /// Drops the content, so that the next use reads the file anew.
    void forget();

private:
    /// Row numbers sorted by one column's cells; equal cells keep the order of the file.
    using Index = std::vector<uint32_t>;

    void load() const;
    void read(std::string_view json) const;
    void adapt(std::string_view shipped) const;
    const Index& index(int column) const;
    /// The part of a column's index whose cells equal the value.
    std::pair<Index::const_iterator, Index::const_iterator> find(int column, const Value& value) const;
    const Value& cell(size_t row, int column) const;
    size_t rowCount() const { return starts_.size() - 1; }

    std::string name_;
    mutable bool loaded_ = false;
    mutable bool positional_ = true;
    mutable std::vector<std::string> columns_;
    mutable std::vector<Value> cells_;
    /// Where each row begins among the cells, and where the last one ends: rows may leave out their last cells.
    mutable std::vector<size_t> starts_ = {0};
    mutable std::vector<Index> indexes_;
};
