#include "art/tables/TableFile.h"
#include "art/Saving.h"

#include <cmath>
#include <fstream>
#include <iterator>
#include <stdexcept>

namespace {
std::string readFile(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}
} // namespace

RuleFile::RuleFile(const std::filesystem::path& path)
    : name_(path.string()) {
    Value file = Value::parse(readFile(path));
    title_ = file["title"];
    rows_ = file["records"];
    if (rows_.size() == 0) throw std::runtime_error(name_ + " is missing, empty or no valid JSON");
}

const Value& RuleFile::cell(const Value& row, std::string_view column) const {
    for (size_t i = 0; i < title_.size(); i++)
        if (title_[i].text() == column) return row[i];
    throw std::runtime_error(name_ + " has no column " + std::string(column));
}

const Value& RuleFile::find(const Value& first, const Value& second) const {
    static const Value none{};
    for (auto& row : rows_.items())
        if (row[0] == first && (second.isAbsent() || row[1] == second)) return row;
    return none;
}

const Value& RuleFile::row(const Value& first, const Value& second) const {
    const Value& found = find(first, second);
    if (found.isAbsent())
        throw std::runtime_error(name_ + " has no row " + first.toText() +
                                 (second.isAbsent() ? "" : ", " + second.toText()));
    return found;
}

size_t RuleFile::choice(const Value& row, std::string_view column, size_t things) const {
    int64_t number = cell(row, column).toInt();
    if (number < 1 || number > static_cast<int64_t>(things))
        throw std::runtime_error(name_ + ", " + row[0].toText() + ": " + std::string(column) + " can't be " +
                                 cell(row, column).json());
    return static_cast<size_t>(number - 1);
}

TableFile::TableFile(std::string_view key, std::string_view columns) {
    Value title = Value::list();
    for (size_t from = 0; from < columns.size();) {
        size_t to = std::min(columns.find(' ', from), columns.size());
        title.push(columns.substr(from, to - from));
        from = to + 1;
    }
    text_ = "{\"title\":" + title.json() + ",\n\"key\":\"" + std::string(key) + "\",\n\"records\":[";
}

void TableFile::add(const Value::List& row) {
    size_t last = row.size();
    while (last > 0 && (row[last - 1].isNull() || row[last - 1].isAbsent())) last--;
    text_ += empty_ ? "\n[" : ",\n[";
    empty_ = false;
    for (size_t i = 0; i < last; i++) {
        if (i > 0) text_ += ',';
        text_ += row[i].isAbsent() ? "null" : row[i].json();
    }
    text_ += ']';
}

void TableFile::save(const std::filesystem::path& folder, const std::string& name) const {
    auto path = folder / (name + ".json");
    std::string whole = text_ + "\n]}\n";
    if (readFile(path) == whole) return;
    saveWhole(path.string(), whole);
}

Attributes& Attributes::add(int id, double value) {
    long whole = std::lround(value);
    if (whole == 0) return *this;
    if (!text_.empty()) text_ += ',';
    text_ += "[" + std::to_string(id) + "," + std::to_string(whole) + "]";
    return *this;
}
