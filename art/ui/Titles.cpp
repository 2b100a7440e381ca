/*
 * Paints fixed Chinese wording into pictures, so that a title or label becomes an image known by
 * its path. One callback does all of it: it walks tables that pair a file name with a text, joins
 * a prefix to the name, and hands path and drawing to Jobs. Simple titles and labels go through
 * wordPicture, while chapters, manors and the ring rules state the width and height of their
 * canvas and bring their own drawing lambda. Those lambdas own their words and do not lean on the
 * callback's locals. Row order matters only where an index becomes part of a file name.
 */
#include "art/ui/Look.h"

using namespace look;

// Words painted into pictures: the titles of screens and dialogs, chapters, and labels.
namespace {
// One table row: name ends the picture's path, text is painted in it. Both point at string
// literals, which live as long as the program, so a table may vanish after its loop. Text built at
// run time would need an owner.
struct Entry {
    const char *name, *text;
};

// Building this object during static initialisation is what passes the callback on, together with
// the path of this source file.
const Family titles(__FILE__, [](Jobs& jobs) {
    // Except for level, these prefixes stop in the middle of a file name: ui + "mail" gives
    // image/title/ui/title_mail. After level the whole file name must follow.
    const std::string ui = "image/title/ui/title_", dialog = "image/title/dlg/title_",
                      level = "image/title/level/", label = "image/common/label_";

    // The font size is picked by bytes, not characters. In UTF-8 these Chinese characters take
    // three bytes each, so the limit of 15 means five characters: 如意摇钱树 has 15 bytes and keeps 35,
    // while 神兵合成成功 has 18 and drops to 29. Texts may repeat, as 黑市 does for zhp and hs, but names
    // must stay unique because they form the path.
    for (const Entry& e : std::vector<Entry>{{"create_role", "创建角色"},
                                             {"encyclo", "百科"},
                                             {"mail", "飞鸽传书"},
                                             {"task", "任务"},
                                             {"daily", "日常"},
                                             {"achievement", "成就"},
                                             {"seven_day", "开服狂欢"},
                                             {"jchd", "精彩活动"},
                                             {"rank", "排行榜"},
                                             {"black_list", "聊天黑名单"},
                                             {"auto_fight", "释放策略"},
                                             {"tax", "征收"},
                                             {"sell", "出售"},
                                             {"ui_arena", "演武场"},
                                             {"prize_explain", "奖励说明"},
                                             {"fight_record", "对战记录"},
                                             {"arena_shop", "军需商人"},
                                             {"tower_shop", "试炼商店"},
                                             {"zhp", "黑市"},
                                             {"smsd", "神秘商店"},
                                             {"hero_ill", "武将类型"},
                                             {"hero_introduce", "武将介绍"},
                                             {"shenbing_merge_success", "神兵合成成功"},
                                             {"shenbing_upgrade_success", "神兵升级成功"},
                                             {"tianming_upgrade_success", "天命升级成功"},
                                             {"jgy", "机关营"},
                                             {"jgy_rank", "机关营排行"},
                                             {"muren", "木人阵"},
                                             {"meiren", "美人阵"},
                                             {"diff_1", "普通难度"},
                                             {"diff_2", "挑战难度"},
                                             {"diff_3", "疯狂难度"},
                                             {"diff_4", "梦魇难度"},
                                             {"kuang_0", "虚灵幻境"},
                                             {"kuang_1", "摇钱树"},
                                             {"kuang_2", "金玉摇钱树"},
                                             {"kuang_3", "如意摇钱树"},
                                             {"kuang_4", "炼丹炉"},
                                             {"kuang_5", "九味真火炼丹炉"},
                                             {"kuang_6", "太上老君炼丹炉"},
                                             {"kuang_7", "聚宝盆"},
                                             {"kuang_8", "锦绣聚宝盆"},
                                             {"kuang_9", "乾坤聚宝盆"},
                                             // Systems
                                             {"hs", "黑市"},
                                             {"hero", "武将"},
                                             {"trigger", "奇遇"},
                                             {"equip", "装备"},
                                             {"shenbing", "神兵"},
                                             {"manor", "领地"},
                                             {"train", "训练"},
                                             {"arena", "演武场"},
                                             {"fame", "名人堂"},
                                             {"destiny", "天命"},
                                             {"ring", "擂台"},
                                             {"gang", "军团"},
                                             {"fumo", "附魔"},
                                             {"bgz", "八卦阵"},
                                             {"tower", "试炼塔"},
                                             {"ore", "虚灵幻境"},
                                             {"bw", "宝物"},
                                             // Gangs
                                             {"gonghui", "军团"},
                                             {"gonghui_announce", "军团宣言"},
                                             {"gonghui_capture", "军粮夺还战"},
                                             {"gonghui_icon", "军团图标"},
                                             {"gonghui_raid", "军团副本"},
                                             {"gonghui_setting", "军团设置"},
                                             {"gonghui_shop", "军团商店"},
                                             {"ask_join", "申请加入"},
                                             {"camp", "军机营地"},
                                             {"mobai_god", "膜拜大神"},
                                             {"hurt_rank", "伤害排行"},
                                             {"server_rank", "全服排行"},
                                             {"partyBoss_nanmw", "南蛮王"},
                                             {"partyBoss_damRank", "南蛮王排行"},
                                             {"partyBoss_award", "战利品"},
                                             {"apply_booty", "申请战利品"},
                                             {"apply_list", "申请队列"},
                                             {"distribute_list", "分配队列"},
                                             {"distribute_record", "分配记录"},
                                             {"member_manager", "成员管理"}})
        wordPicture(jobs, ui + e.name, {.text = e.text, .size = std::string(e.text).size() > 15 ? 29.0 : 35.0},
                    44);

    // Dialog titles share one size whatever their length. The longest, 宝物合成成功, has six characters
    // and takes about 192 in width at size 32.
    for (const Entry& e : std::vector<Entry>{{"prize", "获得奖励"},
                                             {"team_upgrade", "主公升级"},
                                             {"hero_upgrade", "升星成功"},
                                             {"equip_jinjie", "进阶成功"},
                                             {"equip_success", "装备成功"},
                                             {"bw_merge_success", "宝物合成成功"},
                                             {"highest", "历史最高"},
                                             {"gain_res", "获得资源"},
                                             {"buy_bag", "收购物品"}})
        wordPicture(jobs, dialog + e.name, {.text = e.text, .size = 32}, 40);

    // The position gives the chapter its number. A name inserted in the middle renumbers the files
    // of all later chapters, and the loop's bound of 12 has to follow the length of the list.
    const char* chapters[] = {"黄巾之乱", "讨伐董卓", "官渡之战", "赤壁之战", "扫荡西川", "夺取汉中",
                              "南征蛮夷", "夷陵之战", "北出祁山", "横扫高丽", "血战辽东", "一统天下"};
    for (int i = 0; i < 12; i++) {
        // The array counts from 0, the files from 1. The text is made anew in each pass and copied
        // by the lambdas below, so each picture keeps its own chapter name.
        std::string number = std::to_string(i + 1), text = chapters[i];
        // The same drawing goes out under two paths: for i = 0 they end in level_chapter_1 and
        // chapter_1. The point 110, 25 is the middle of the 220 by 50 canvas.
        for (const char* name : {"level_chapter_", "chapter_"})
            jobs.picture(level + name + number, 220, 50,
                         [=](Canvas& c) { word(c, {.text = text, .size = 39}, 110, 25); });
        // Four characters at size 39 would take about 156, more than the 150 of this canvas. At 32
        // they take about 128 and fit.
        jobs.picture("image/common/choseLevel/chapter_" + number, 150, 50,
                     [=](Canvas& c) { word(c, {.text = text, .size = 32}, 75, 25); });
    }
    // Numbered by position too, so 宛城 is manor_1. The names run downwards on a canvas 85 high,
    // where three characters of size 25 already take about 75.
    const char* manors[] = {"宛城", "虎牢关", "官渡", "赤壁", "葭萌关"};
    for (int i = 0; i < 5; i++)
        jobs.picture(level + "manor_" + std::to_string(i + 1), 30, 85,
                     [text = std::string(manors[i])](Canvas& c) {
                         // As an outline the name can be stroked and filled separately. The shift
                         // of 15 and 42.5 is half the canvas in each direction.
                         Path letters = Path::textDown(text, 25, 1.02).moved(15, 42.5);
                         // The stroke comes first, so the fill covers its inner half and leaves a
                         // dark rim about 2 wide. In the other order the line would eat into the
                         // letters.
                         c.stroke(letters, rgb(0x2a0d08), 4);
                         // The gradient spans the canvas and not the letters, so a two-character
                         // name shows only the middle part of it.
                         c.fill(letters, Paint::vertical(0, 85, rgb(0xfff4cc), rgb(0xf0b850)));
                     });

    // The look shared by the labels of the next table, which differ only in their text. The two
    // single labels after that loop do not start from it and keep Word's own defaults for whatever
    // they leave out.
    const Word plain{
        .text = "", .size = 24, .top = rgb(0xfff0c8), .bottom = rgb(0xe8bc70), .glow = palette::clear};
    for (const Entry& e : std::vector<Entry>{{"lv", "等级"},
                                             {"exp_full", "经验已满"},
                                             {"get", "可获得"},
                                             {"take_action", "消耗军粮"},
                                             {"chosen_buff", "擂台增益"},
                                             {"can_receive", "可领取"},
                                             {"recruit_hero", "已招募"},
                                             {"unrecruit_hero", "未招募"},
                                             {"can_recruit_hero", "可招募"},
                                             {"skill_initiative", "主动技"},
                                             {"skill_passive", "被动技"},
                                             {"skill_gem", "宝物技"},
                                             {"train_pell", "培养丹"},
                                             {"sign_1", "补签"},
                                             {"exp_wait", "海量经验"},
                                             {"coin_wait", "海量财宝"},
                                             {"fight", "战力"},
                                             {"level", "等级"},
                                             {"my_rank", "我的排名"},
                                             {"my_fight", "我的战力"},
                                             {"my_level", "我的等级"},
                                             {"limit_buy", "限购"},
                                             {"get_coin", "获得铜币"}}) {
        // plain is const and serves the whole table, so each label fills in its text on a copy.
        Word w = plain;
        w.text = e.text;
        wordPicture(jobs, label + e.name, w, 30);
    }
    wordPicture(jobs, label + "click_screen_star", {.text = "点击屏幕开始", .size = 32}, 44);
    wordPicture(jobs, label + "christmas_suprise", {.text = "圣诞惊喜", .size = 35}, 44);
    jobs.picture(label + "ring_desc", 300, 110, [](Canvas& c) {
        const char* lines[] = {"选出五员武将登上擂台", "一对一单挑，胜者留擂再战", "先击败对方五人者得胜"};
        // The rows lie at y 20, 54 and 88 of 110, around the middle at x = 150. The second is the
        // longest: 12 characters of size 22 take about 264 of the 300, which leaves some 18 on
        // either side for the rim.
        for (int i = 0; i < 3; i++)
            c.text(lines[i], 150, 20 + i * 34.0, {.size = 22, .fill = rgb(0xffeec4), .rimWidth = 3});
    });
});
} // namespace
