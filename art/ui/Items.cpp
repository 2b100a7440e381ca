#include "art/Table.h"
#include "art/emblem/Beasts.h"
#include "art/emblem/Crest.h"
#include "art/emblem/Gear.h"
#include "art/emblem/Gems.h"
#include "art/emblem/Stuffs.h"
#include "art/emblem/Things.h"
#include "art/emblem/Weapons.h"
#include "art/ui/Look.h"

#include <map>
#include <set>

using namespace look;
using namespace stuffs;
using namespace things;

// Pictures of all that can be owned. The tables tell which there are.
namespace {
using Sign = std::function<void(Canvas&)>;

void slanted(Canvas& c, const Sign& draw) {
    c.push();
    c.turn(40);
    c.scale(1.1, 1.1);
    draw(c);
    c.pop();
}

const Colour Red = rgb(0xc23b2a), Blue = rgb(0x3f8fe0), Green = rgb(0x4f9a58), Purple = rgb(0x9a55cc),
             Ivory = rgb(0xf0dfb8);

const std::map<std::string, Sign>& materials() {
    static const std::map<std::string, Sign> list{
        {"heitie", [](Canvas& c) { ore(c, rgb(0x5a626c), 1); }},
        {"chitie", [](Canvas& c) { ore(c, rgb(0xa8503a), 2); }},
        {"bintie", [](Canvas& c) { bar(c, rgb(0x9aa6b2)); }},
        {"xuantie", [](Canvas& c) { bar(c, rgb(0x4c5568)); }},
        {"jingang_zi", [](Canvas& c) { bar(c, rgb(0xa87fd8)); }},
        {"jingang_huang", [](Canvas& c) { bar(c, rgb(0xf0b040)); }},
        {"huojin", [](Canvas& c) { crystal(c, rgb(0xf06a2a)); }},
        {"mutan", [](Canvas& c) { log(c, rgb(0x4a4442)); }},
        {"baitong", [](Canvas& c) { bar(c, rgb(0xd8d2c0)); }},
        {"qintong", [](Canvas& c) { bar(c, rgb(0x5f9a80)); }},
        {"huangtong", [](Canvas& c) { bar(c, rgb(0xcf9440)); }},
        {"baiyin", [](Canvas& c) { ingot(c, rgb(0xc8d2da)); }},
        {"miyin", [](Canvas& c) { ingot(c, rgb(0x9fc4f0)); }},
        {"jinhuangshi", [](Canvas& c) { ore(c, rgb(0xe8b040), 3); }},
        {"lianjinshu", [](Canvas& c) { scroll(c, rgb(0xd8a040)); }},
        {"huangjin", [](Canvas& c) { ingot(c); }},
        {"songmu", [](Canvas& c) { log(c, rgb(0xd8b070)); }},
        {"tanmu", [](Canvas& c) { log(c, rgb(0x8a3a2c)); }},
        {"taomu", [](Canvas& c) { log(c, rgb(0xb8604c)), blossom(c, 16, -20, 13), blossom(c, -8, 6, 9); }},
        {"leijimu", [](Canvas& c) { log(c, rgb(0x5a4038), true); }},
        {"shoupi", [](Canvas& c) { hide(c, rgb(0xa87a48)); }},
        {"niupi", [](Canvas& c) { hide(c, rgb(0x8a5432)); }},
        {"shuge", [](Canvas& c) { hide(c, rgb(0xb5663a)); }},
        {"xipi", [](Canvas& c) { hide(c, rgb(0x7a7a80)); }},
        {"mabu", [](Canvas& c) { cloth(c, rgb(0xc8b084)); }},
        {"mianbu", [](Canvas& c) { cloth(c, rgb(0xe8e0d0)); }},
        {"sichou", [](Canvas& c) { cloth(c, rgb(0xd8607a)); }},
        {"yunjin", [](Canvas& c) { cloth(c, rgb(0x3f6fb5), true); }},
        {"jinlv", [](Canvas& c) { coil(c, rgb(0xf0bc48)); }},
        {"tiancansi", [](Canvas& c) { coil(c, rgb(0xe8f0ff)); }},
        {"niujin", [](Canvas& c) { coil(c, rgb(0xd8b48a)); }},
        {"jiaojin", [](Canvas& c) { coil(c, rgb(0x5aa8b0)); }},
        {"mazong", [](Canvas& c) { hank(c, rgb(0x6a4630)); }},
        {"qilinjiao", [](Canvas& c) { horn(c, rgb(0xe8b850)); }},
        {"kunlunyusui", [](Canvas& c) { rawStone(c, rgb(0x6ad0a4)); }},
        {"diaoling", [](Canvas& c) { plumes(c, rgb(0x8a6a4a), rgb(0xe8dcc0)); }},
        {"kongqueling", [](Canvas& c) { plumes(c, rgb(0x2f8a78), rgb(0x4a7af0)); }},
        {"fengyu", [](Canvas& c) { plumes(c, rgb(0xd8482a), rgb(0xffd24a)); }},
        {"emao", [](Canvas& c) { feather(c, rgb(0xf2ece0)); }},
        {"yushi", [](Canvas& c) { ore(c, rgb(0x8ab89a), 4); }},
        {"qingyu", [](Canvas& c) { pendant(c, rgb(0x5fa88a)); }},
        {"baiyu", [](Canvas& c) { pendant(c, rgb(0xe8eae0)); }},
        {"moyu", [](Canvas& c) { pendant(c, rgb(0x4a5450)); }},
        {"heshibi", [](Canvas& c) { jade(c, rgb(0xb8e0b0)); }},
        {"yemingzhu", [](Canvas& c) { pearl(c, rgb(0x8ae0d8), true); }},
        {"zhenzhu", [](Canvas& c) { pearl(c, rgb(0xe8dce0)); }},
        {"manao", [](Canvas& c) { crystal(c, rgb(0xd8503c), 2); }},
        {"hupo", [](Canvas& c) { crystal(c, rgb(0xe8982c), 2); }},
        {"zhusha", [](Canvas& c) { powder(c, rgb(0xc8301c)); }},
        {"liuhuang", [](Canvas& c) { powder(c, rgb(0xe8c83a)); }},
        {"xingchensha", [](Canvas& c) { powder(c, rgb(0x6a6af0)); }},
        {"longgu", [](Canvas& c) { bone(c, rgb(0xd8c8e8)); }},
        {"hugu", [](Canvas& c) { bone(c, rgb(0xe8d4a8)); }},
        {"shouya", [](Canvas& c) { fang(c, Ivory); }},
        {"jiaolin", [](Canvas& c) { scale(c, rgb(0x3f9a9a)); }},
        {"bingshu", [](Canvas& c) { book(c, rgb(0x2f5f9f)); }},
        {"taigongbingfa", [](Canvas& c) { book(c, rgb(0x8a3ab0)); }},
        {"shengqi", [](Canvas& c) { jar(c, rgb(0x4a3028), "漆"); }},
        {"hanbingshi", [](Canvas& c) { crystal(c, rgb(0x7ac8f0)); }},
        {"huoshanshi", [](Canvas& c) { ore(c, rgb(0xb84a2c), 5); }},
        {"yuntie", [](Canvas& c) { ore(c, rgb(0x6a62a8), 6); }},
        {"xuanjing", [](Canvas& c) { crystal(c, rgb(0xa060e8)); }},
        {"zhanqi", [](Canvas& c) { flag(c, Red, "战"); }},
        {"lingjian", [](Canvas& c) { slanted(c, [](Canvas& e) { weapons::bow(e, 2, Red); }); }},
        {"taiyifu", [](Canvas& c) { talisman(c); }},
        {"shenbing_sword", [](Canvas& c) { slanted(c, [](Canvas& e) { weapons::sword(e, 7, Blue); }); }},
        {"shenbing_blade", [](Canvas& c) { slanted(c, [](Canvas& e) { weapons::sabre(e, 7, Red); }); }},
        {"shenbing_spear", [](Canvas& c) { slanted(c, [](Canvas& e) { weapons::spear(e, 8, Red); }); }},
        {"shenbing_halberd", [](Canvas& c) { slanted(c, [](Canvas& e) { weapons::halberd(e, 7, Red); }); }},
        {"shenbing_axe", [](Canvas& c) { slanted(c, [](Canvas& e) { weapons::axe(e, 7, Green); }); }},
        {"shenbing_hammer", [](Canvas& c) { slanted(c, [](Canvas& e) { weapons::hammer(e, 8, Red); }); }},
        {"shenbing_bow", [](Canvas& c) { weapons::bow(c, 7, Green); }},
        {"shenbing_fan", [](Canvas& c) { weapons::fan(c, 7, Blue); }},
        {"shenbing_gourd", [](Canvas& c) { gourd(c, rgb(0xd8a050)); }},
        {"shenbing_staff", [](Canvas& c) { staff(c, Purple.lighter(0.2)); }},
        {"shenbing_scroll", [](Canvas& c) { scroll(c, Purple); }},
        {"shenbing_whip", [](Canvas& c) { whip(c, Red); }},
        {"shenbing_flute", [](Canvas& c) { flute(c, rgb(0x7ad0b0)); }},
        {"shenbing_ribbon", [](Canvas& c) { ribbon(c, rgb(0xe86a9a)); }},
        {"shenbing_knife", [](Canvas& c) { knives(c, Red); }},
        {"shenbing_censer", [](Canvas& c) { censer(c, rgb(0xc89040)); }},
        {"shenbing_lute", [](Canvas& c) { lute(c, rgb(0xc8783a)); }},
        {"longlin", [](Canvas& c) { scale(c, rgb(0xe0a83a)); }},
    };
    return list;
}

const std::map<std::string, Sign>& props() {
    auto bag = [](Colour colour) { return Sign([=](Canvas& c) { pouch(c, colour); }); };
    auto box = [](Colour colour) { return Sign([=](Canvas& c) { gift(c, colour); }); };
    auto beast = [](const char* name) {
        return Sign([=](Canvas& c) {
            crest(c, 1, rgb(0x7a3020), palette::gold);
            emblem(c, 0, 0, 66, [=](Canvas& e) { beasts::head(e, name); });
        });
    };
    static const std::map<std::string, Sign> list{
        {"prop_1", [](Canvas& c) { chest(c, rgb(0x6a4a3a), rgb(0xa8a098)); }},
        {"p_exp_1", [](Canvas& c) { pill(c, Green); }},
        {"p_exp_2", [](Canvas& c) { pill(c, Blue); }},
        {"p_exp_3", [](Canvas& c) { pill(c, Purple); }},
        {"p_daughter_red", [](Canvas& c) { jar(c, rgb(0x8a4a2a), "酒"); }},
        {"p_jinpailinjian", [](Canvas& c) { tablet(c, palette::gold, "令"); }},
        {"p_renshenjuo", [](Canvas& c) { root(c); }},
        {"p_rmb", [](Canvas& c) { sheet(c, rgb(0xe8d0a0), "银票"); }},
        {"p_global_jin_ka", [](Canvas& c) { card(c, rgb(0xa8721c), "金"); }},
        {"p_power_1", [](Canvas& c) { sack(c, rgb(0xc9a468)); }},
        {"p_power_2", [](Canvas& c) { sack(c, rgb(0xd88a3c), "粮"); }},
        {"p_fumo_stone", [](Canvas& c) { crystal(c, rgb(0xb86af0)); }},
        {"p_tianming_stone", [](Canvas& c) { rawStone(c, rgb(0xf0a82a), "命"); }},
        {"p_skill_stone", [](Canvas& c) { rawStone(c, rgb(0x3f7ae8), "技"); }},
        {"p_jinglian_stone", [](Canvas& c) { crystal(c, rgb(0x6ac86a), 2); }},
        {"p_jinglian_stone_2", [](Canvas& c) { crystal(c, rgb(0x4a9af0), 2); }},
        {"p_jinglian_stone_3", [](Canvas& c) { crystal(c, rgb(0xa860e8), 2); }},
        {"p_jinglian_stone_4", [](Canvas& c) { crystal(c, rgb(0xf0902c), 2); }},
        {"p_zhengsl", [](Canvas& c) { sheet(c, palette::paper, "征"); }},
        {"p_zhengsl_bag", bag(rgb(0x6a7a4a))},
        {"p_refresh_ling", [](Canvas& c) { tablet(c, rgb(0x6fb8a0), "刷"); }},
        {"p_vigor", [](Canvas& c) { flag(c, Red, "令"); }},
        {"p_score", [](Canvas& c) { sheet(c, rgb(0xf0b8a0), "积分"); }},
        {"p_quan", [](Canvas& c) { sheet(c, rgb(0xb8d8e8), "券"); }},
        {"p_tianming_bag", bag(rgb(0xc8902c))},
        {"p_skill_bag", bag(rgb(0x3a7ac0))},
        {"p_jinglian_bag", bag(rgb(0x4a9a58))},
        {"p_fumo_bag", bag(rgb(0x8a4ab8))},
        {"p_exp_bag", bag(rgb(0x3f9a8a))},
        {"p_train_bag", bag(rgb(0xb0603a))},
        {"p_cream_bag", bag(rgb(0xd86a9a))},
        {"p_horse_bag", bag(rgb(0x8a5a3a))},
        {"p_gem_scroll", [](Canvas& c) { scroll(c, Purple); }},
        {"p_hongbao", [](Canvas& c) { card(c, rgb(0xd0281c), "福"); }},
        {"p_zongzi",
         [](Canvas& c) {
             form(c,
                  Path()
                      .moveTo(0, -42)
                      .curveTo(10, -42, 46, 24, 42, 34)
                      .curveTo(38, 42, -38, 42, -42, 34)
                      .curveTo(-46, 24, -10, -42, 0, -42)
                      .close(),
                  rgb(0x4f8a3c));
             for (double x : {-16.0, 0.0, 18.0})
                 mark(c, Path().moveTo(x * 0.2, -38).lineTo(x * 1.6, 38), rgb(0x2c5222), 2);
             mark(c,
                  Path()
                      .moveTo(-32, 12)
                      .curveTo(-10, 22, 10, 22, 32, 12)
                      .moveTo(-18, -10)
                      .curveTo(-6, -4, 6, -4, 18, -10),
                  rgb(0xd8432a), 4.4);
         }},
        {"p_scepter", [](Canvas& c) { slanted(c, [](Canvas& e) { staff(e, rgb(0xf0b83a)); }); }},
        {"p_train_qinglong", beast("dragon")},
        {"p_train_baihu", beast("tiger")},
        {"p_train_zhuque", beast("phoenix")},
        {"p_train_xuanwu", beast("turtle")},
        {"p_train_qilin", beast("qilin")},
        {"p_arena_bag", box(rgb(0xb0402c))},
        {"p_bagua_bag", box(rgb(0x3a6a8a))},
        {"p_day_bag", box(rgb(0x3f9aa8))},
        {"p_gift_1", box(rgb(0x8a5a34))},
        {"p_gift_2", box(rgb(0xb8c4ce))},
        {"p_gift_3", box(rgb(0xf0b030))},
        {"p_gift_4", box(rgb(0x7a3a9a))},
        {"p_gift_5", box(rgb(0xd8281c))},
        {"p_gift_6", box(rgb(0x1f8a50))},
        {"p_gift_7", box(rgb(0xe07a98))},
        {"p_nanman_bag", box(rgb(0x5a7a3a))},
    };
    return list;
}

// Opaque pictures lie behind a frame's window, on a lit ground.
void ground(Canvas& c, Colour colour) {
    double w = c.width();
    c.fill(c.whole(), Paint::radial({w * 0.5, w * 0.42}, w * 0.8,
                                    {{0, colour.lighter(0.32)}, {0.5, colour}, {1, colour.darker(0.72)}}));
    kit::rays(c, w / 2, w * 0.46, w * 0.7, 18, colour.lighter(0.6).with(0.16), 6);
}

Colour groundOf(int quality) {
    constexpr Colour colours[] = {rgb(0x5a3a2c), rgb(0x6a5a4c), rgb(0x3a6a40),
                                  rgb(0x2f527f), rgb(0x5f3a80), rgb(0x8f5420)};
    return colours[quality >= 0 && quality <= 5 ? quality : 0];
}

const Family items(__FILE__, [](Jobs& jobs) {
    std::map<std::string, std::string> gemNames;
    for (const Row& row : readTable(jobs.resources(), "../rules/gems"))
        gemNames["gem_" + row.at("gemId")] = row.at("gemName");
    std::map<std::string, Gem> gems;
    for (const Gem& t : readGems(jobs.resources())) gems["gem_" + std::to_string(t.id)] = t;
    auto drawing = [&](const std::string& asset, const std::string& name) -> Sign {
        if (auto found = gems.find(asset); found != gems.end())
            return [t = found->second](Canvas& c) { t.draw(c); };
        if (auto found = materials().find(asset); found != materials().end()) return found->second;
        if (auto found = props().find(asset); found != props().end()) return found->second;
        if (asset.starts_with("cream_") || asset.starts_with("p_cream_")) {
            int quality = asset.back() - '0';
            return [=](Canvas& c) { jar(c, palette::quality(quality).darker(0.15), "精"); };
        }
        if (asset.starts_with("p_weapon_bag_") || asset.starts_with("p_soul_bag_")) {
            Colour colour = palette::quality(1 + asset.back() - '0').darker(0.2); // from green to purple
            if (asset.starts_with("p_weapon")) return [=](Canvas& c) { chest(c, colour, palette::gold); };
            return [=](Canvas& c) { pouch(c, colour); };
        }
        throw std::runtime_error("nobody has drawn " + asset + ", " + name +
                                 (asset.starts_with("gem_") ? "; gems are lines of res/gems.txt" : ""));
    };

    std::set<std::string> seen;
    auto material = [&](const std::string& asset, int quality, const Sign& sign, const std::string& name) {
        if (!seen.insert(asset).second) return;
        jobs.picture(
            "image/items/material/" + asset + ".jpg", 106, 106,
            [=](Canvas& c) {
                ground(c, groundOf(quality));
                c.shadow(Path().ellipse(53, 92, 34, 6), 5, 0, palette::black.with(0.55));
                emblem(c, 53, 53, 90, sign);
            },
            name);
    };
    for (const Row& row : readTable(jobs.resources(), "../rules/materials")) {
        std::string asset = row.at("asset"), name = row.at("metaName");
        if (!asset.empty()) material(asset, std::stoi("0" + row.at("quality")), drawing(asset, name), name);
    }
    jobs.picture("image/items/material/longlin", 106, 106,
                 [](Canvas& c) { emblem(c, 53, 53, 96, materials().at("longlin")); });

    for (const Row& row : readTable(jobs.resources(), "s_prop")) {
        std::string asset = row.at("asset"), name = row.at("propName");
        if (asset.empty() || !seen.insert(asset).second) continue;
        Sign sign = drawing(asset, name);
        jobs.picture(
            "image/items/prop/" + asset, 104, 104, [=](Canvas& c) { emblem(c, 52, 52, 96, sign); }, name);
    }

    for (auto& [asset, name] : gemNames) {
        Sign sign = drawing(asset, name);
        jobs.picture(
            "image/gem/" + asset, 100, 100,
            [=](Canvas& c) {
                c.fill(Path().circle(50, 50, 49), Paint::radial({50, 50}, 49,
                                                                {{0, rgb(0xfff0b8).with(0.55)},
                                                                 {0.6, rgb(0xffb84a).with(0.18)},
                                                                 {1, rgb(0xffb84a).with(0)}}));
                emblem(c, 50, 50, 80, sign);
                kit::sparkle(c, 76, 24, 12);
            },
            name + gems[asset].line());
    }

    auto gear = [&](const std::string& name, int outfit, int slot, int quality) {
        jobs.picture("image/equips/" + name + ".jpg", 100, 100, [=](Canvas& c) {
            ground(c, groundOf(quality));
            emblem(c, 50, 50, 84, [=](Canvas& e) { gearPiece(e, outfit, slot, quality); });
        });
    };
    gear("equip_1", 1, 1, 1);
    for (int outfit = 1; outfit <= 8; outfit++)
        for (int slot = 1; slot <= 4; slot++)
            for (int quality = 1; quality <= 4; quality++)
                gear("equip_" + std::to_string(outfit) + "_" + std::to_string(slot) + "_" +
                         std::to_string(quality),
                     outfit, slot, quality);

    auto divine = [&](const std::string& name, const Sign& sign, int quality) {
        jobs.picture("image/equips/" + name + ".jpg", 100, 100, [=](Canvas& c) {
            ground(c, groundOf(quality));
            emblem(c, 50, 50, 84, [=](Canvas& e) {
                kit::rays(e, 0, 0, 49, 18, palette::quality(quality).lighter(0.3).with(0.6));
                sign(e);
                kit::sparkle(e, 22, -26, 16);
            });
        });
    };
    for (auto& [asset, sign] : materials())
        if (asset.starts_with("shenbing_"))
            for (int quality = 1; quality <= 4; quality++)
                divine(asset + "_" + std::to_string(quality), sign, quality);
});
} // namespace
