#include "tables/DataBase.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "tests/support/Scratch.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

namespace {

size_t found(const char* table, const char* column, const Value& value) {
    return DataBase::queryAll(DataBase::table(table), column, value).size();
}

} // namespace

TEST(DataBase, FindsRowsByTheirKey) {
    struct Case {
        const char* table;
        Value key;
        const char* column;
        Value cell;
    };
    for (const auto& [table, key, column, cell] : std::vector<Case>{
             {"s_ground", 5, "groundId", 11}, // stored under its position
             {"s_ground", 11, "groundId", {}},
             {"s_ground", 0, "groundId", {}},
             {"s_ground", 1.5, "groundId", {}},
             {"s_party_level", 0, "exp", 0}, // stored under its first cell
             {"s_party_level", 20, "exp", 510000},
             {"s_party_level", 20.0, "exp", 510000},
             {"s_party_level", "20", "exp", {}},
             {"s_party_level", 21, "exp", {}},
             {"c_party_buff", 999903, "bufferName", "长气"},
             {"no_such_table", 1, "id", {}},
         }) {
        Value record = DataBase::queryMap(DataBase::table(table), key);
        EXPECT_EQ(record[column], cell) << table << " " << key.json();
        EXPECT_EQ(DataBase::table(table).byId(key)[column], cell) << table << " " << key.json();
        EXPECT_EQ(record.isAbsent(), cell.isAbsent());
    }
}

TEST(DataBase, ScansPositionsUpToTheFirstGap) {
    EXPECT_EQ(found("s_open", "openGroup", 1), 5u);
    EXPECT_EQ(found("s_open", "openGroup", "1"), 0u) << "a number never equals a text";
    EXPECT_EQ(found("s_open", "noSuchColumn", 1), 0u);
    EXPECT_EQ(found("s_party_level", "exp", 510000), 1u);
    EXPECT_EQ(found("s_party_level", "exp", 0), 0u) << "row 0 stands before the positions";
    EXPECT_EQ(found("c_party_buff", "bufferId", 999903), 0u) << "the keys begin beyond 1";

    const Table& sparse = DataBase::table("c_party_buff");
    EXPECT_TRUE(DataBase::queryOne(sparse, "bufferId", 999903).isRecord());
    EXPECT_EQ(DataBase::queryOne(sparse, "bufferId", 999903).size(), 0u);
    EXPECT_EQ(DataBase::queryMapAll(sparse, "bufferId", 999903).size(), 1u);
    EXPECT_EQ(DataBase::mapAll(DataBase::table("s_party_level")).size(), 21u);
}

TEST(DataBase, KeepsTheOrderOfTheFileAmongEqualCells) {
    std::vector<Table::Row> rings = DataBase::table("s_ring").all("ringId", 2);
    ASSERT_EQ(rings.size(), 5u);
    for (size_t i = 0; i < rings.size(); ++i) EXPECT_EQ(rings[i]["pos"], Value(i + 1));
    EXPECT_EQ(DataBase::table("s_ring").first("ringId", 3)["pos"], Value(1));
    EXPECT_FALSE(DataBase::table("s_ring").first("ringId", 4));
}

TEST(DataBase, GivesRecordsOfTheCallersOwn) {
    const Table& floors = DataBase::table("s_tower");
    Value first = DataBase::queryMap(floors, 1);
    Value before = first["currency"];
    first.set("currency", -1);
    EXPECT_EQ(DataBase::queryMap(floors, 1)["currency"], before);

    Files::replaced();
    EXPECT_EQ(DataBase::queryMap(floors, 1)["currency"], before) << "a table reads itself anew after an update";
}

TEST(DataBase, ReadsEveryTableWhole) {
    for (const auto& file : std::filesystem::directory_iterator("res/tables")) {
        std::string name = file.path().stem();
        const Table& table = DataBase::table(name);
        std::ifstream text(file.path());
        Value whole = Value::parse(std::string(std::istreambuf_iterator<char>(text), {}));
        std::vector<Table::Row> rows = table.all();
        ASSERT_EQ(rows.size(), whole["records"].size()) << name;
        for (size_t row = 0; row < rows.size(); ++row)
            for (size_t column = 0; column < table.columns().size(); ++column) {
                const Value& cell = whole["records"][row][column];
                ASSERT_EQ(rows[row][static_cast<int>(column)], cell.isNull() ? Value() : cell)
                    << name << " row " << row << " column " << table.columns()[column];
            }
    }
}

TEST(DataBase, ReadsATableAsOtherToolsSpellIt) {
    std::string shipped = Files::writableFolder();
    std::string updated = scratchFolder("spellings");
    Value asset = DataBase::table("s_hero").byId(7)["asset"];
    Files::useFolder(updated);
    Files::makeFolders(updated + "cache/res/tables");
    for (const char* json : {
             R"({"title":["id","name"],"key":"first","records":[[7,"关羽"],[9,"a \"b\""]]})",
             R"({"title": ["id", "name"], "key": "first", "records": [[7, "\u5173\u7fbd"], [9, "a \"b\""]]})",
             R"({"key":"first","records":[[7,"关羽"],[9,"a \"b\""]],"title":["id","name"]})",
             R"({"title":["id","name"],"records":[[7,"关羽"],[9,"a \"b\""]],"key":"first"})",
         }) {
        Files::write(updated + "cache/res/tables/s_hero.json", json);
        Files::replaced();
        EXPECT_EQ(DataBase::table("s_hero").byId(7)["name"], Value("关羽")) << json;
        EXPECT_EQ(DataBase::table("s_hero").byId(9)["name"], Value("a \"b\"")) << json;
    }
    Files::write(updated + "cache/res/tables/s_hero.json",
                 R"({"title":["id","name","pos"],"key":"first","records":[[7,"",1]]})");
    Files::replaced();
    EXPECT_TRUE(DataBase::table("s_hero").byId(7)["name"].isAbsent()) << "some write an empty cell as a text";
    EXPECT_EQ(DataBase::table("s_hero").byId(7)["pos"], 1);
    Files::write(updated + "cache/res/tables/s_hero.json",
                 R"({"title":["id","name","pos"],"key":"first","records":[[7, [[1, "]"],{}], 1],[9,[],2]]})");
    Files::replaced();
    EXPECT_EQ(DataBase::table("s_hero").byId(7)["name"], Value("[[1, \"]\"],{}]")) << "and lists as lists";
    EXPECT_EQ(DataBase::table("s_hero").byId(9)["pos"], 2);
    EXPECT_EQ(DataBase::table("s_hero").byId(7)["asset"], asset) << "columns that it lacks are as shipped";
    int errors = Log::errorCount();
    Files::write(updated + "cache/res/tables/s_hero.json", R"({"title":["id","name"],"records":{}})");
    Files::replaced();
    EXPECT_EQ(DataBase::table("s_hero").size(), 0u);
    EXPECT_EQ(Log::errorCount(), errors + 1);
    Files::write(updated + "cache/res/tables/s_hero.json",
                 R"({"titel":["id","name"],"key":"first","records":[[7]]})");
    Files::replaced();
    EXPECT_FALSE(DataBase::table("s_hero").byId(7)) << "the columns have no names";
    std::string rows = "[0]";
    for (int id = 1; id < 100; ++id) rows += ",[" + std::to_string(id) + "]";
    Files::write(updated + "cache/res/tables/s_hero.json",
                 R"({"title":["id","a","b","c","d","e","f","g","h"],"key":"first","records":[)" + rows + "]}");
    Files::replaced();
    EXPECT_EQ(DataBase::table("s_hero").byId(99)["id"], 99) << "rows may end early";

    Files::useFolder(shipped);
    Files::replaced();
}
