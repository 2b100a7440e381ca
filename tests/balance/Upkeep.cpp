/*
 * Spends what a lord has gathered: it opens bags, recruits, picks a team and improves it, then
 * buys in the shops what the team still lacks. Most steps share one rhythm: look at the session,
 * send a request, let the client settle, look again. The team and the list of missing materials
 * carry over from growing to shopping, so grow has to come before shop.
 */
#include "tests/balance/Upkeep.h"

#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/items/EquipDM.h"
#include "gamedata/items/MetaDM.h"
#include "gamedata/items/PropDM.h"
#include "player/BagBO.h"
#include "player/UserData.h"
#include "player/UserInfo.h"
#include "player/heroes/DestinyBo.h"
#include "player/heroes/EquipBO.h"
#include "player/heroes/HeroBO.h"
#include "player/shops/LotteryBO.h"
#include "protocol/requests/HeroRequests.h"
#include "protocol/requests/ItemRequests.h"
#include "shell/Session.h"

#include <algorithm>

namespace {

// The hero must be in the roster, as the result isn't checked. Callers ask again after a request
// instead of keeping the reference.
const HeroTable& own(int64_t heroId) {
    return *session<Roster>().find(heroId);
}

double count(int64_t propId) {
    return BagBO::count(BAG_KIND_XIAOHAOPIN, propId);
}

/// The youngest of them, if he can still learn.
int64_t findPupil(const std::vector<int64_t>& team) {
    int64_t youngest = *std::ranges::min_element(team, {}, [](int64_t heroId) { return own(heroId).heroLv; });
    return own(youngest).heroLv < LordDM::getHeroMaxLevel(session<Lord>().level) ? youngest : 0;
}

} // namespace

void Upkeep::grow() {
    openBags();
    makeHeroes();
    chooseTeam();
    teach();
    // Emptied before forging, which fills it, so it tells what this round lacked.
    missing_.clear();
    for (int64_t heroId : team_) {
        raiseStar(heroId);
        forge(heroId);
    }
    // A second pass, so stars and equipment of the whole team come before skills and the rest draw
    // on the same purse.
    for (int64_t heroId : team_) {
        raiseSkills(heroId);
        fillDestiny(heroId);
        train(heroId);
        imbue(heroId);
        refine(heroId);
    }
}

void Upkeep::openBags() {
    constexpr PropType Usable[] = {PROP_TYPE_PRIZE_BAG, PROP_TYPE_POWER_BAG, PROP_TYPE_SKILL_STONE,
                                   PROP_TYPE_VIGOR};
    constexpr double AtOnce = 50;
    for (const Award& stack : BagBO::getBagsByKind(BAG_KIND_XIAOHAOPIN)) {
        if (std::ranges::count(Usable, PropDM::getPropData(stack.id)["propType"].toInt()) == 0) continue;
        // At most 50 of a stack: of 120, 70 stay for the next time.
        BagBO::asynUseItem(stack.id, static_cast<int>(std::min(stack.count, AtOnce)), {});
        client_.settle();
    }
    // Asked after the bags are opened, so what came out of them can be sold too.
    if (std::vector<Award> useless = BagBO::getNoUsePropInBag(); !useless.empty()) {
        BagBO::asynSellItem(useless, {});
        client_.settle();
    }
}

void Upkeep::makeHeroes() {
    // The coins are compared anew for each hero, since the one before may have used them up.
    for (const HeroKind* kind : UserData::getUnRecruitHeros())
        if (HeroBO::canRecruit(*kind) && session<Lord>().coin >= HeroDM::getHeroRecruitCost(kind->defaltStar)) {
            HeroBO::asynComposeHero(kind->heroId, {});
            client_.settle();
        }
}

void Upkeep::chooseTeam() {
    constexpr size_t Row = 3, Team = 6;
    std::vector<const HeroTable*> heroes;
    for (const HeroTable& hero : session<Roster>().heroes) heroes.push_back(&hero);
    // By what they will be worth: levels come quickly, stars and grades don't.
    std::ranges::stable_sort(heroes, std::greater(), [](const HeroTable* hero) {
        // Four stars, step 2, grade 3 and level 50 make 40 + 2 + 12 + 5 = 59. Ten levels weigh no
        // more than one step.
        return 10 * hero->heroStar + hero->heroStarStep + 4 * hero->kind->grade + hero->heroLv / 10;
    });
    team_.clear();
    // Up to three for the front, then up to three more for the rear. With just two fronts the rear
    // ends at five, and the loop below fills the sixth place with the best of those left over,
    // whatever their row.
    for (int pos : {HERO_POSITION_FRONT, HERO_POSITION_REAR})
        for (size_t places = team_.size() + Row; const HeroTable* hero : heroes)
            if (hero->kind->pos == pos && team_.size() < places) team_.push_back(hero->heroId);
    for (const HeroTable* hero : heroes)
        if (team_.size() < Team && std::ranges::count(team_, hero->heroId) == 0) team_.push_back(hero->heroId);
}

void Upkeep::teach() {
    constexpr int64_t AtOnce = 5;
    for (int64_t pill : {4, 3, 2})
        while (count(pill) > 0) {
            // Chosen again after each handful, so the pills go to whoever is lowest by then and
            // the team rises together. When nobody can learn, the other pills are kept as well.
            int64_t pupil = findPupil(team_);
            if (pupil == 0) return;
            auto left = static_cast<int64_t>(count(pill));
            ManagerRequest::requestUseItem({}, {{pupil, std::min(AtOnce, left)}}, pill);
            client_.settle();
        }
}

void Upkeep::raiseStar(int64_t heroId) {
    // One step at a time, because both the conditions and the price can change with each.
    while (HeroBO::canUpStar(own(heroId)) &&
           session<Lord>().coin >= HeroDM::getStarStepCost(own(heroId).heroStar).coins) {
        HeroBO::asynPromoteHero(heroId, 1, {});
        client_.settle();
    }
}

void Upkeep::forge(int64_t heroId) {
    using EquipBO::Readiness;
    int slots = LordDM::isOpen(MODULE_SHENBING) ? EquipDM::EQUIP_TYPE_SHENBING : 4;
    for (int slot = 1; slot <= slots; ++slot)
        for (bool forged = true; forged;) {
            // In these three states materials don't help. In any other the parts are gathered
            // first, which also notes what is missing.
            Readiness state = EquipBO::isHeroEquipCanMerge(heroId, slot);
            if (state == Readiness::QualityCap || state == Readiness::HeroLevel || state == Readiness::Full ||
                !makeParts(EquipDM::getEquipMergeTable(own(heroId), slot)))
                break;
            // The levels before and after tell whether the request did anything. If they are
            // equal, the slot is given up; otherwise the loop would ask for the same thing
            // forever.
            auto before = own(heroId).equipLv;
            EquipBO::asynUpgradeEquip(heroId, slot, {});
            client_.settle();
            forged = own(heroId).equipLv != before;
        }
    // When the equipment can be promoted, all slots are tried once more afterwards, since the
    // promotion may have lifted what stopped them.
    if (!EquipBO::canShenJie(own(heroId))) return;
    EquipBO::asynEquipPromote(heroId, {});
    client_.settle();
    forge(heroId);
}

// Merges what is lacking, ingredients first, and tells whether all parts are now in the bag. It
// goes on after a failure, so that the list of missing materials covers the other parts too.
// Whatever was merged stays in the bag, even if the whole isn't complete.
bool Upkeep::makeParts(const std::vector<Award>& parts, int depth) {
    constexpr int Deepest = 8;
    bool complete = true;
    for (const Award& part : parts) {
        auto held = [&part] { return BagBO::count(part.kind, part.id); };
        const std::vector<Award>& recipe = MetaDM::getMergeTable(part.id);
        // Ingredients are gathered anew before each merge, since the last one used them. Starting
        // at -1 lets the first turn pass; later a merge that added nothing ends the loop. The
        // depth stops recipes that lead back to themselves.
        for (double before = -1; held() < part.count && held() > before && !recipe.empty() && depth < Deepest &&
                                 makeParts(recipe, depth + 1);) {
            before = held();
            BagBO::asynMergeMeta(part.id, {});
            client_.settle();
        }
        if (held() >= part.count) continue;
        // Only a material without a recipe is noted. For the others, the deeper calls have noted
        // the ingredients.
        if (recipe.empty()) missing_.push_back(part.id);
        complete = false;
    }
    return complete;
}

void Upkeep::raiseSkills(int64_t heroId) {
    if (!LordDM::isOpen(MODULE_SKILL_UPGRADE)) return;
    // Coins show whether a request worked: if the sum is the same as before it, the skill is left
    // alone. The first skills draw on the points before the later ones.
    for (int index = 1; index <= 4; ++index)
        for (double before = -1; UserInfo::getSkillPoint() > 0 && session<Lord>().coin != before &&
                                 UserData::canHeroSkillUpgrade(heroId, index);) {
            before = session<Lord>().coin;
            ManagerRequest::requestUpgradeSkill({}, heroId, index);
            client_.settle();
        }
}

void Upkeep::fillDestiny(int64_t heroId) {
    if (!LordDM::isOpen(MODULE_DESTINY)) return;
    // Goes round again as long as a level was gained. Each round needs its own prepare, settled
    // before begin, and ends with a save.
    for (bool rose = true; rose;) {
        DestinyBo::prepare({});
        client_.settle();
        DestinyBo::begin();
        // A copy, so filling works on it and not on the roster's hero.
        HeroTable shown = own(heroId);
        rose = false;
        while (DestinyBo::isOpen()) rose |= DestinyBo::doDestinyAllWays(shown).levelUp;
        DestinyBo::doDestinySave(heroId, {});
        client_.settle();
    }
}

void Upkeep::train(int64_t heroId) {
    constexpr int WithPills = 1, Values = 5, Tries = 5;
    if (!LordDM::isOpen(MODULE_TRAIN)) return;
    // At most five times for each value, 25 in all for a hero, and fewer when the pills run out.
    for (int value = 1; value <= Values; ++value)
        for (int tries = 0; tries < Tries; ++tries) {
            if (count(HeroBO::getTrainPill(value)) < HeroBO::getTrainCost(WithPills).pills) break;
            HeroBO::asynHeroTrain(heroId, value, WithPills, {});
            client_.settle();
        }
}

void Upkeep::imbue(int64_t heroId) {
    if (!LordDM::isOpen(MODULE_EQUIP_FUMO) || EquipDM::getFumoLineNum(own(heroId).quality) == 0) return;
    for (int slot = 1; slot <= 4; ++slot) {
        // Only slots whose first line is empty are imbued; what is there already isn't replaced.
        bool isBare = own(heroId).equipFumo[static_cast<size_t>(slot - 1)][0].id == 0;
        if (!isBare || count(PROP_ID_FUMO_STONE) < EquipBO::getImbueCost(own(heroId), slot, {}).stones)
            continue;
        // The lines on offer aren't kept until they are saved, so the answer to the first request
        // sends the second.
        EquipBO::asynFuMo(heroId, slot, {}, {[heroId, slot](const EquipBO::Lines& lines) {
                              EquipBO::asynSaveFuMo(heroId, slot, lines, {});
                          }});
        client_.settle();
    }
}

void Upkeep::refine(int64_t heroId) {
    if (!LordDM::isOpen(MODULE_EQUIP_PURIFY)) return;
    // One stone of each colour for a slot, so at most 12 for a hero in one round. Scarce stones go
    // to the first slots.
    for (int slot = 1; slot <= 4; ++slot)
        for (int64_t stone :
             {PROP_ID_PURIFY_STONE_PURPLE, PROP_ID_PURIFY_STONE_BLUE, PROP_ID_PURIFY_STONE_GREEN})
            if (count(stone) >= 1) {
                EquipBO::asynEquipPurify(heroId, slot, {{BAG_KIND_XIAOHAOPIN, stone, 1}}, {}, {});
                client_.settle();
            }
}

void Upkeep::shop() {
    constexpr double Reserve = 100000;
    // The reserve is a threshold before each purchase, not a rest that stays: with 100000 coins he
    // still buys, and may then have less.
    buy(ShopType::Variety, [this](const ShopSlot& slot) {
        return slot.currency == BAG_KIND_COIN && session<Lord>().coin >= Reserve && needs(slot.goods);
    });
    // What the team needs comes first; the second call spends the remaining currency on anything.
    for (ShopType type : {ShopType::Tower, ShopType::Arena}) {
        buy(type, [this](const ShopSlot& slot) { return needs(slot.goods); });
        buy(type, [](const ShopSlot&) { return true; });
    }
    recruit();
}

// Needed are souls of heroes in the team, materials that forging lacked, and experience pills
// while somebody can still learn. Anything else counts as not needed.
bool Upkeep::needs(const Award& goods) const {
    if (goods.kind == BAG_KIND_YUANSHEN) return std::ranges::count(team_, goods.id) > 0;
    if (goods.kind == BAG_KIND_CAILIAO) return std::ranges::count(missing_, goods.id) > 0;
    return PropDM::getPropData(goods.id)["propType"] == PROP_TYPE_EXP_MEDIC && findPupil(team_) != 0;
}

template<class Want>
void Upkeep::buy(ShopType shop, const Want& wants) {
    constexpr int Most = 100;
    ShopBO::asynGetShop(shop, {});
    client_.settle();
    // Loops over a copy, as a purchase may change the shop's own list. A slot with a limit is
    // bought once, any other up to 100 times, and the wish and the refusal are asked again before
    // each purchase.
    for (const ShopSlot& slot : std::vector(ShopBO::getSlots(shop)))
        for (int times = slot.limit > 0 ? 1 : Most;
             times > 0 && wants(slot) && ShopBO::whyNot(slot) == ShopBO::Refusal::None; --times) {
            ShopBO::asynBuyInShop(shop, slot, {});
            client_.settle();
        }
}

void Upkeep::recruit() {
    using LotteryBO::Kind;
    // A third of the price stays for other things.
    constexpr double Reserve = 4.0 / 3;
    for (Kind kind : {Kind::Coin, Kind::Ingot}) {
        // A cost of 0 means that a single draw is free now, so it is taken whatever he owns.
        if (LotteryBO::getCost(kind, 1) == 0) {
            LotteryBO::asynDoLottery(kind, 1, {});
            client_.settle();
        }
        while (BagBO::count(LotteryBO::getCurrency(kind)) >= Reserve * LotteryBO::getCost(kind, 10)) {
            LotteryBO::asynDoLottery(kind, 10, {});
            client_.settle();
        }
    }
}
