#include "tables/Table.h"

#include "engine/services/Files.h"
#include "engine/services/Log.h"

#include <algorithm>
#include <charconv>
#include <numeric>

namespace {

const Value absent{};

/// Tables ship in one spelling, which is read in one go: columns and key first, and the rows after this mark.
constexpr std::string_view RowsMark = "\"records\":[";

bool isPlain(std::string_view json) {
    std::string_view head = json.substr(0, json.find(RowsMark));
    auto holds = [head](const char* name) { return head.find(name) != std::string_view::npos; };
    return head.size() < json.size() && holds("\"title\"") && holds("\"key\"");
}

/// A table that another tool has saved, in our spelling.
std::string respelled(const Value& table) {
    return R"({"title":)" + table["title"].json() + R"(,"key":")" + table["key"].text() + R"(","records":)" +
           table["records"].json() + "}";
}

/// Numbers before texts, each in their own order, so that a cell is found by halving.
bool before(const Value& a, const Value& b) {
    if (a.isInt() && b.isInt()) return a.toInt() < b.toInt();
    if (a.isNumber() && b.isNumber()) return a.toReal() < b.toReal();
    if (a.isText() && b.isText()) return a.text() < b.text();
    auto rank = [](const Value& value) { return value.isNumber() ? 1 : value.isText() ? 2 : 0; };
    return rank(a) < rank(b);
}

/// Walks the cells of a table file. Most are plain numbers and texts and are read here in one go: a table has
/// up to a hundred thousand of them.
class CellReader {
public:
    explicit CellReader(std::string_view text)
        : at_(text.data())
        , end_(text.data() + text.size()) {}

    bool take(char wanted) {
        while (at_ != end_ && (*at_ == ' ' || *at_ == '\n' || *at_ == '\r' || *at_ == '\t')) ++at_;
        if (at_ == end_ || *at_ != wanted) return false;
        ++at_;
        return true;
    }

    /// The next cell; an empty text, null and anything unreadable give an absent one.
    Value next() {
        if (take('"')) return readText();
        if (at_ != end_ && (*at_ == '[' || *at_ == '{')) return readList();
        const char* start = at_;
        while (at_ != end_ && *at_ != ',' && *at_ != ']') ++at_;
        int64_t whole = 0;
        if (auto [stop, error] = std::from_chars(start, at_, whole); error == std::errc() && stop == at_)
            return whole;
        Value cell = Value::parse({start, at_});
        return cell.isNull() ? Value() : cell;
    }

private:
    Value readText() {
        const char* start = at_;
        bool plain = true;
        for (; at_ != end_ && *at_ != '"'; ++at_) {
            if (*at_ != '\\') continue;
            plain = false;
            if (++at_ == end_) return {};
        }
        const char* stop = at_;
        if (at_ != end_) ++at_;
        if (start == stop) return {};
        return plain ? Value(std::string_view(start, stop)) : Value::parse({start - 1, at_});
    }

    /// Cells hold lists as their text; some tools write the list itself.
    Value readList() {
        const char* start = at_;
        int depth = 0;
        do {
            if (take('"')) {
                readText();
            } else if (at_ != end_) {
                depth += *at_ == '[' || *at_ == '{';
                depth -= *at_ == ']' || *at_ == '}';
                ++at_;
            }
        } while (depth > 0 && at_ != end_);
        return std::string_view(start, at_);
    }

    const char* at_;
    const char* end_;
};

} // namespace

const Value& Table::Row::operator[](std::string_view column) const {
    return table_ ? table_->cell(index_, table_->column(column)) : absent;
}

const Value& Table::Row::operator[](int column) const {
    return table_ ? table_->cell(index_, column) : absent;
}

Value Table::Row::record() const {
    if (!table_) return {};
    Value record = Value::record();
    const std::vector<std::string>& names = table_->columns();
    for (size_t i = 0; i < names.size(); ++i) record.set(names[i], (*this)[static_cast<int>(i)]);
    return record;
}

Table::Table(std::string name)
    : name_(std::move(name)) {}

Table::Row Table::byId(const Value& key) const {
    load();
    if (positional_) {
        double position = key.isNumber() ? key.toReal() : 0;
        bool whole = position >= 1 && position <= static_cast<double>(rowCount()) &&
                     position == static_cast<double>(key.toInt());
        return whole ? Row(this, static_cast<size_t>(position) - 1) : Row();
    }
    auto [from, to] = find(0, key);
    return from == to ? Row() : Row(this, *from);
}

Table::Row Table::first(std::string_view column, const Value& value) const {
    auto [from, to] = find(this->column(column), value);
    return from == to ? Row() : Row(this, *from);
}

std::vector<Table::Row> Table::all(std::string_view column, const Value& value) const {
    std::vector<Row> rows;
    auto [from, to] = find(this->column(column), value);
    for (auto row = from; row != to; ++row) rows.push_back(Row(this, *row));
    return rows;
}

std::vector<Table::Row> Table::all() const {
    std::vector<Row> rows;
    for (size_t row = 0; row < size(); ++row) rows.push_back(Row(this, row));
    return rows;
}

size_t Table::size() const {
    load();
    return rowCount();
}

const std::vector<std::string>& Table::columns() const {
    load();
    return columns_;
}

int Table::column(std::string_view name) const {
    const std::vector<std::string>& names = columns();
    auto place = std::find(names.begin(), names.end(), name);
    return place == names.end() ? -1 : static_cast<int>(place - names.begin());
}

std::vector<Table::Row> Table::inPositions() const {
    load();
    if (positional_) return all();
    std::vector<Row> rows;
    while (Row row = byId(rows.size() + 1)) rows.push_back(row);
    return rows;
}

void Table::forget() {
    loaded_ = false;
    positional_ = true;
    columns_.clear();
    cells_.clear();
    starts_ = {0};
    indexes_.clear();
}

void Table::load() const {
    if (loaded_) return;
    loaded_ = true;
    std::string file = "tables/" + name_ + ".json";
    std::optional<std::string> json = Files::read(file), shipped = Files::readShipped(file);
    if (!json) return;
    read(isPlain(*json) ? *json : respelled(Value::parse(*json)));
    if (rowCount() == 0) Log::error("Table without rows: " + name_);
    if (shipped && *shipped != *json) adapt(*shipped);
}

/// An update may be older than this program, which reads more columns.
void Table::adapt(std::string_view shipped) const {
    Table original(name_);
    original.loaded_ = true;
    original.read(shipped);
    std::vector<std::string> lacking;
    for (const std::string& name : original.columns_)
        if (column(name) < 0) lacking.push_back(name);
    if (lacking.empty()) return;
    std::vector<Value> cells;
    std::vector<size_t> starts = {0};
    for (size_t row = 0; row < rowCount(); ++row) {
        Row known = original.byId(positional_ ? Value(row + 1) : cell(row, 0));
        for (int own = 0; own < static_cast<int>(columns_.size()); ++own) cells.push_back(cell(row, own));
        for (const std::string& name : lacking) cells.push_back(known[name]);
        starts.push_back(cells.size());
    }
    cells_ = std::move(cells);
    starts_ = std::move(starts);
    columns_.insert(columns_.end(), lacking.begin(), lacking.end());
    indexes_.resize(columns_.size());
}

void Table::read(std::string_view json) const {
    size_t records = json.find(RowsMark);
    if (records == std::string_view::npos) return;
    Value head = Value::parse(std::string(json.substr(0, records)) + "\"records\":[]}");
    for (const Value& name : head["title"].items()) columns_.push_back(name.text());
    if (columns_.empty()) return;
    positional_ = head["key"].text() != "first";
    indexes_.resize(columns_.size());

    cells_.reserve(static_cast<size_t>(std::count(json.begin(), json.end(), ',')));
    CellReader reader(json.substr(json.find('[', records) + 1));
    while (reader.take('[')) {
        size_t column = 0;
        do {
            Value cell = reader.next();
            if (column++ < columns_.size()) cells_.push_back(std::move(cell));
        } while (reader.take(','));
        starts_.push_back(cells_.size());
        reader.take(']');
        reader.take(',');
    }
}

const Table::Index& Table::index(int column) const {
    Index& index = indexes_[static_cast<size_t>(column)];
    if (!index.empty()) return index;
    index.resize(rowCount());
    std::iota(index.begin(), index.end(), 0);
    std::stable_sort(index.begin(), index.end(),
                     [&](uint32_t a, uint32_t b) { return before(cell(a, column), cell(b, column)); });
    return index;
}

std::pair<Table::Index::const_iterator, Table::Index::const_iterator> Table::find(int column,
                                                                                  const Value& value) const {
    static const Index none;
    load();
    bool searchable = rowCount() > 0 && column >= 0 && (value.isNumber() || value.isText());
    if (!searchable) return {none.begin(), none.end()};
    const Index& rows = index(column);
    auto from = std::lower_bound(rows.begin(), rows.end(), value, [&](uint32_t row, const Value& wanted) {
        return before(cell(row, column), wanted);
    });
    auto to = std::upper_bound(from, rows.end(), value, [&](const Value& wanted, uint32_t row) {
        return before(wanted, cell(row, column));
    });
    return {from, to};
}

const Value& Table::cell(size_t row, int column) const {
    if (row >= rowCount() || column < 0) return absent;
    size_t place = starts_[row] + static_cast<size_t>(column);
    return place < starts_[row + 1] ? cells_[place] : absent;
}
