#include "items/equip/ShenBingUpgradeDlg.h"

#include "engine/pictures/Label.h"
#include "gamedata/battle/SkillDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/items/EquipDM.h"
#include "items/equip/ResultBoard.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/EquipView.h"
#include "shell/Global.h"

#include <algorithm>

namespace {

constexpr int Weapon = EquipDM::EQUIP_TYPE_SHENBING;

Ref<Node> createWeapon(const HeroTable& hero) {
    auto view = make<EquipView>(hero, Weapon);
    view->showMarks();
    view->setScale(0.9);
    return view;
}

std::string titleFor(const HeroTable& hero) {
    return std::string("image/title/ui/title_shenbing_") + (hero.equipLv.back() > 1 ? "upgrade" : "merge") +
           "_success.png";
}

} // namespace

ShenBingUpgradeDlg::ShenBingUpgradeDlg(const HeroTable& hero)
    : TriumphDlg(ResultBoard, titleFor(hero)) {
    int level = hero.equipLv.back();
    HeroTable before = hero;
    before.equipLv.back() = std::max(level - 1, 1);

    Node* gained = addResultBox(bg(), ResultBox::Left);
    addChange(gained, createWeapon(before), createWeapon(hero));
    const EquipDM::Level* row = EquipDM::getEquipInfo(hero.kind->equips[Weapon - 1], before.equipLv.back());
    auto* about = gained->add<Label>(row ? row->descs : "", FONTS_SIZE_SMALL, Hue::Cream);
    about->setBox({gained->size().width - 60, 0});
    about->setAlign(Align::Center);
    place(about, {gained->size().width / 2, 72}, Center);

    const Skill* skill = SkillDM::getData(hero.kind->skills[0]);
    Node* power = addResultBox(bg(), ResultBox::Right);
    addSkill(power, skill);
    addLine(power, 66, {{"Lv." + std::to_string(level), Hue::Gold}}, FONTS_SIZE_MEDIUM);
    addOkButton(bg(), [this] { startCloseDialog(); });
}
