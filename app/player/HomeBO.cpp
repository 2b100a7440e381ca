#include "player/HomeBO.h"

#include "gamedata/battle/BattleMode.h"
#include "player/arena/ArenaBO.h"
#include "player/arena/RingInfo.h"
#include "player/shops/ShopBO.h"
#include "player/trials/TowerBO.h"
#include "player/trials/TrialBO.h"
#include "protocol/ManagerData.h"
#include "protocol/requests/ArenaRequests.h"
#include "protocol/requests/MineRequests.h"
#include "protocol/requests/ShopRequests.h"
#include "protocol/requests/SocialRequests.h"
#include "shell/Doors.h"
#include "shell/ManagerSound.h"
#include "shell/ManagerTimer.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/DataBase.h"
#include "tables/Texts.h"

#include <algorithm>
#include <map>

namespace {

/// How to get into a building.
struct Way {
    int module = 0; ///< that opens it; 0: it is always open
    const char* sound = "";
    const char* screen = "";
};

const std::map<HomeTag, Way>& ways() {
    static const std::map<HomeTag, Way> all = {
        {HOME_TAG_QUNYINGHUI, {MODULE_GANG, "ui_gang_btn", "GangMainView"}},
        {HOME_TAG_ORE, {MODULE_ORE, "ui_bagua_btn", "MyTreasuresView"}},
        {HOME_TAG_SHILIAN, {0, "ui_tower_btn", "ShiLianView"}},
        {HOME_TAG_ZHAOXIANGUAN, {0, "ui_recruit_btn", "RecruitView"}},
        {HOME_TAG_FAMERANK, {MODULE_FRAME, "ui_mrt_btn", "FameRankTopView"}},
        {HOME_TAG_ZAHUOPU, {0, "ui_zhp_btn", "VarietyShopView"}},
        {HOME_TAG_MANOR, {MODULE_MANOR, "ui_ld_btn", "ManorView"}},
        {HOME_TAG_MAIL, {0, "ui_mail_btn", "MailsView"}},
        {HOME_TAG_ARENA, {MODULE_AREAN, "ui_arena_btn", "ArenaView"}},
        {HOME_TAG_DIANFENG, {}},
        {HOME_TAG_HEISHI, {0, "ui_zhp_btn", "BlackShopView"}},
        {HOME_TAG_BAOWU, {MODULE_GEM, "ui_bagua_btn", "GemEnterView"}},
        {HOME_TAG_JIGUANYING, {MODULE_JIGUANYING, "ui_recruit_btn", "MartialFieldView"}},
        {HOME_TAG_RING, {MODULE_RING, "ui_yanwu_btn", "RingView"}},
        {HOME_TAG_BAGUAZHEN, {MODULE_BAGUAZHEN, "ui_bagua_btn", "BaGuaView"}},
        {HOME_TAG_TOWER, {MODULE_TOWER, "", "MonsterTowerView"}},
        {HOME_TAG_FIGHT, {0, "ui_yanwu_btn", "ChoseLevelView"}},
        {HOME_TAG_EVERYDAY, {MODULE_DAILY, "", "ActivityView"}},
        {HOME_TAG_TRIGGER, {MODULE_TRIGGER}},
        {HOME_TAG_TRAIN, {MODULE_TRAIN}},
        {HOME_TAG_DESTINY, {MODULE_DESTINY}},
    };
    return all;
}

void toast(const std::string& words) {
    Doors::open("Toast", words);
}

/// What the server has to tell before a building's screen can be built.
void prepare(HomeTag tag, const std::function<void()>& done) {
    using namespace ManagerRequest;
    switch (tag) {
    case HOME_TAG_ORE: return requestGetMyTreasures(done);
    case HOME_TAG_FAMERANK: return requestFameRankTop(done);
    case HOME_TAG_RING: return requestRingInfo(done);
    case HOME_TAG_ARENA: return ArenaBO::asynGetJJCInfo(done);
    case HOME_TAG_HEISHI:
        if (!ShopBO::getSlots(ShopType::Black).empty()) return done();
        return requestGetShop(static_cast<int64_t>(ShopType::Black), done);
    default: return done();
    }
}

Ref<Node> makeScreen(HomeTag tag) {
    // Who left in the middle of a ring goes on with the next duel.
    if (const Ring& ring = session<Ring>(); tag == HOME_TAG_RING && ring.ringId != RING_INVALID)
        return Doors::make("StartGameView",
                           Value::record({{"viewFor", VIEW_FOR_RING_FIGHT}, {"combatId", ring.ringId}}));
    return Doors::make(ways().at(tag).screen, tag == HOME_TAG_FIGHT ? Value(VIEW_FOR_CHAPTER) : Value());
}

} // namespace

const std::vector<HomeBO::Building>& HomeBO::uiItems() {
    static const std::vector<Building> buildings = {
        {"qyh", HOME_TAG_QUNYINGHUI, {218, 180}, {59, 15}},
        {"ore", HOME_TAG_ORE, {635, 475}, {100, 6}},
        {"tower", HOME_TAG_SHILIAN, {848, 301}, {70, 35}},
        {"zxg", HOME_TAG_ZHAOXIANGUAN, {713, 130}, {129, 30}},
        {"fame", HOME_TAG_FAMERANK, {1048, 427}, {71, 0}},
        {"zhp", HOME_TAG_ZAHUOPU, {1046, 208}, {104, 0}},
        {"manor", HOME_TAG_MANOR, {1290, 295}, {90, 0}},
        {"mail", HOME_TAG_MAIL, {1263, 143}, {82, 20}},
        {"arena", HOME_TAG_ARENA, {1591, 342}, {60, 3}},
        {"dianfeng", HOME_TAG_DIANFENG, {485, 270}, {152, 0}},
        {"hs", HOME_TAG_HEISHI, {403, 406}, {63, 10}},
        {"bw", HOME_TAG_BAOWU, {1543, 167}, {44, -13}},
    };
    return buildings;
}

std::vector<HomeBO::Ornament> HomeBO::armatureData(HomeTag tag) {
    switch (tag) {
    case HOME_TAG_QUNYINGHUI: return {{"ui_home_view_gang", "ttx_juntuan_qizhi_mc", {113, 116}}};
    case HOME_TAG_ORE: return {{"ui_home_view_ore", "ttx_xlhj_mc", {77, 2}}};
    case HOME_TAG_SHILIAN: return {{"ui_home_view_shilian", "txx_shilian_qizipiao_mc", {148, 45}}};
    case HOME_TAG_ZHAOXIANGUAN: return {{"ui_home_view_recruit", "ttx_zhaoxianguan_mc", {61, 123}}};
    case HOME_TAG_FAMERANK: return {{"ui_home_view_fame", "ttx_mrt_guang_mc", {59, 97}, -1}};
    case HOME_TAG_ZAHUOPU:
        return {{"ui_home_view_heishi1", "ttx_heishi_xingxing_mc", {54, 27}},
                {"ui_home_view_heishi2", "ttx_heishi_shangguang_mc", {131, 32}}};
    case HOME_TAG_MANOR: return {{"ui_home_view_manor", "ttx_lingdi_qizhi_mc", {39, 145}}};
    case HOME_TAG_MAIL: return {{"ui_home_view_mail", "ttx_feigechuanshu_mc", {92, -4}}};
    case HOME_TAG_ARENA:
        return {{"ui_home_view_yanwuchang", "ttx_jjc_shangguang_mc", {35, 122}},
                {"ui_home_view_yanwuchang", "ttx_jjc_shangguang_mc", {85, 122}}};
    case HOME_TAG_DIANFENG: return {{"ui_home_view_dianfeng", "ttx_tfjjc_daoguang_mc", {154, 32}}};
    case HOME_TAG_HEISHI: return {{"ui_home_view_zhp", "ttx_zahuopu_diaopai_mc", {34, 83}}};
    case HOME_TAG_BAOWU: return {{"ui_home_view_baowu", "ttx_baowu_mc", {52, 68}}};
    default: return {};
    }
}

bool HomeBO::isBuildOpen(HomeTag tag) {
    int module = ways().at(tag).module;
    return tag != HOME_TAG_DIANFENG && (module == 0 || LordDM::isOpen(module));
}

void HomeBO::gotoBuild(HomeTag tag, bool clear, std::optional<int> level) {
    if (tag == HOME_TAG_DIANFENG) return toast(text("HomeText", "dianfeng"));
    const Way& way = ways().at(tag);
    if (!*way.screen) return;
    ManagerSound::playSound(way.sound);
    if (!isBuildOpen(tag)) return toast(LordDM::lockText(way.module));
    prepare(tag, [tag, clear, level] {
        if (tag == HOME_TAG_HEISHI && ShopBO::getSlots(ShopType::Black).empty())
            return toast(text("ShopText", 22));
        int present = std::max(UIDirector::getCurUILevel(), UIDirector::UI_LEVEL_SECOND);
        UIDirector::pushUI(makeScreen(tag), level.value_or(present), clear);
    });
}

std::vector<Award> HomeBO::getShiLian(HomeTag tag) {
    const std::map<HomeTag, int> numbers = {
        {HOME_TAG_TOWER, 1}, {HOME_TAG_RING, 2}, {HOME_TAG_BAGUAZHEN, 3}, {HOME_TAG_JIGUANYING, 4}};
    auto number = numbers.find(tag);
    if (number == numbers.end()) return {};
    for (const Table::Row& row : DataBase::table("c_shilian").all("shilianId", number->second))
        if (row["week"] == ManagerTimer::getWeekday())
            return parseServerOrDBBagData(Value::parse(row["awards"].text()));
    return {};
}

std::vector<HomeTag> HomeBO::checkShiLianFightStatus() {
    std::vector<HomeTag> tags;
    auto add = [&tags](HomeTag tag, bool canFight) {
        if (canFight && isBuildOpen(tag)) tags.push_back(tag);
    };
    add(HOME_TAG_RING, session<Ring>().count > 0);
    add(HOME_TAG_JIGUANYING, TrialBO::canDrill());
    add(HOME_TAG_BAGUAZHEN, TrialBO::canFightElement());
    add(HOME_TAG_TOWER, !TowerBO::hasFight());
    return tags;
}

bool HomeBO::isFunctionDouble(DoubleReward feature) {
    for (const Value& entry : ManagerData::getCacheData("getDoubleFunc").data["doubleList"].items())
        if (entry[0] == feature) return entry[1].toInt() > 0;
    return false;
}

std::vector<ModuleRow> HomeBO::getModuleOpensByLevel(int level) {
    std::vector<ModuleRow> rows;
    for (const Table::Row& row : DataBase::table("s_function_open").all())
        if (row["lordLv"].toInt() >= level) rows.push_back(ModuleOpen(row["module"].toInt32()));
    std::stable_sort(rows.begin(), rows.end(),
                     [](const ModuleRow& a, const ModuleRow& b) { return a.lordLv < b.lordLv; });
    if (rows.size() > 3) rows.resize(3);
    return rows;
}
