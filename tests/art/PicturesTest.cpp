#include "engine/services/Value.h"
#include "tests/art/Workshop.h"

#include <gtest/gtest.h>
#include <map>

namespace {
using Workshop::read;

const std::map<std::string, Workshop::Size>& pictures() {
    static const std::map<std::string, Workshop::Size> list = Workshop::files();
    return list;
}

// Layouts read these sizes: another one moves what stands beside it.
TEST(Pictures, HaveTheSizesThatLayoutsCountOn) {
    const std::map<std::string, Workshop::Size> sizes{
        {"head_q_0", {140, 136}},         {"head_q_4_5", {140, 140}},
        {"item_q_0", {119, 119}},         {"item_q_5", {119, 119}},
        {"gem_q_1", {119, 119}},          {"btn_14_normal", {143, 64}},
        {"btn_page_h_normal", {142, 56}}, {"btn_page_h_2_selected", {95, 52}},
        {"btn_page_normal", {62, 101}},   {"btn_qiyu_normal", {87, 86}},
        {"chose_bg_2", {53, 55}},         {"info_bg_6", {490, 282}},
        {"dlg_bg_1", {400, 490}},         {"dlg_bg_2", {470, 570}},
        {"dlg_bg_3", {620, 380}},         {"dlg_bg_4", {940, 330}},
        {"dlg_bg_11", {890, 550}},        {"dlg_bg_12", {560, 640}},
        {"login/upbar", {440, 20}},       {"choseLevel/btn_elite_1_normal", {175, 364}},
        {"tower/bg_1", {1424, 568}},      {"activity/cell_bg_6", {213, 311}},
        {"gang/boss_normal", {211, 282}}, {"fight/fight_hp_bg", {21, 12}},
        {"fight/golden_num", {176, 20}},  {"fight/green_num", {360, 42}},
        {"fight/hp_num1", {360, 42}}};
    for (auto& [name, size] : sizes) {
        auto found = pictures().find("image/common/" + name + ".png");
        ASSERT_NE(found, pictures().end()) << name;
        EXPECT_EQ(found->second, size) << name;
    }
}

TEST(Pictures, ExistForEveryRowThatNamesOne) {
    struct Column {
        const char *table, *column, *picture; // * stands for the cell
    };
    for (const Column& c :
         {Column{"rules/materials", "asset", "image/items/material/*.jpg"},
          Column{"tables/s_prop", "asset", "image/items/prop/*.png"},
          Column{"rules/gems", "gemId", "image/gem/gem_*.png"},
          Column{"tables/s_task", "asset", "image/task/*.png"},
          Column{"tables/s_achievement", "pic", "image/achievement/*.png"},
          Column{"tables/c_buffer_view", "text", "image/animation/buff/txt/*.png"},
          Column{"tables/s_combat", "asset", "image/level/*_open.png"},
          Column{"tables/s_combat", "asset", "image/level/*_close.png"},
          Column{"tables/s_combat", "eliteBg", "image/common/choseLevel/btn_elite_*_normal.png"},
          Column{"tables/s_combat", "pic", "image/scene/*/*_2.jpg"},
          Column{"tables/s_party_combat", "pic", "image/level/*_close.png"},
          Column{"tables/s_party_combat", "bgPic", "image/scene/*/*_2.jpg"},
          Column{"tables/s_manor", "asset", "image/level/*_close.png"},
          Column{"tables/c_chapter_view", "asset", "image/map/*.jpg"},
          Column{"tables/s_function_open", "asset", "image/scene/*.png"},
          Column{"tables/c_encyc_system", "asset", "image/scene/title_*_selected.png"},
          Column{"tables/c_encyc_system", "asset", "image/title/ui/title_*.png"}}) {
        Value table = Value::parse(read(std::string("res/") + c.table + ".json"));
        size_t column = 0;
        while (column < table["title"].size() && table["title"][column].text() != c.column) column++;
        ASSERT_LT(column, table["title"].size()) << c.table;
        for (const Value& row : table["records"].items()) {
            std::string cell = row[column].toText();
            std::string picture = c.picture;
            for (size_t at; (at = picture.find('*')) != std::string::npos;) picture.replace(at, 1, cell);
            EXPECT_TRUE(cell.empty() || pictures().count(picture)) << c.table << ": " << picture;
        }
    }
}
} // namespace
