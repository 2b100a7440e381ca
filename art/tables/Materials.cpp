#include "art/tables/Families.h"
#include "art/tables/TableFile.h"

namespace {
struct Quality {
    const char* colour;
    int price;
};
constexpr Quality Qualities[] = {{"白", 500}, {"绿", 1000}, {"蓝", 2000}, {"紫", 4000}};
} // namespace

void makeMaterials(const Places& places) {
    RuleFile materials(places.rules / "materials.json"), gems(places.rules / "gems.json");
    TableFile table("first",
                    "metaId metaName metaType quality price meta1 count1 meta2 count2 meta3 count3 meta4 "
                    "count4 isSpChip whereFrom descs asset");
    for (auto& row : materials.rows()) table.add(row.items());
    constexpr int Handbook = 2;
    for (auto& gem : gems.rows()) {
        const std::string& name = gems.cell(gem, "gemName").text();
        int quality = 0;
        for (auto [colour, price] : Qualities) {
            quality++;
            table.add({handbookOf(gem[0].toInt(), quality), name + "图鉴", Handbook, quality, price, 0, 0, 0, 0,
                       0, 0, 0, 0, 0, Value(), "记载着" + name + "炼制之法的" + colour + "色图鉴。"});
        }
    }
    table.save(places.out, "s_meta");
}
