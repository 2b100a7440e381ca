#include "art/Table.h"
#include "engine/services/Value.h"

#include <fstream>
#include <sstream>
#include <stdexcept>

std::vector<Row> readTable(const std::string& resources, const std::string& name) {
    std::string file = resources + "/tables/" + name + ".json";
    std::ifstream in(file);
    std::stringstream text;
    text << in.rdbuf();
    Value table = Value::parse(text.str());
    if (!table["records"].isList()) throw std::runtime_error("cannot read " + file);
    std::vector<Row> rows;
    for (const Value& record : table["records"].items()) {
        Row row;
        for (size_t i = 0; i < table["title"].size(); i++) row[table["title"][i].text()] = record[i].toText();
        rows.push_back(std::move(row));
    }
    return rows;
}

std::map<std::string, std::vector<Length>> readMovements(const std::string& resources) {
    std::ifstream in(resources + "/movements.txt");
    if (!in) throw std::runtime_error("cannot open " + resources + "/movements.txt");
    std::map<std::string, std::vector<Length>> figures;
    for (std::string line; std::getline(in, line);) {
        if (line.empty() || line[0] == '#') continue;
        std::istringstream words(line);
        std::string figure;
        Length length;
        if (!(words >> figure >> length.movement >> length.frames))
            throw std::runtime_error("movements.txt: cannot read: " + line);
        words >> length.blow;
        figures[figure].push_back(length);
    }
    return figures;
}
