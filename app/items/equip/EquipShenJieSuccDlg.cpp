#include "items/equip/EquipShenJieSuccDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/battle/SkillDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/items/EquipDM.h"
#include "gamedata/items/PropDM.h"
#include "items/equip/ResultBoard.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/HeroHead.h"
#include "kit/icons/ItemView.h"
#include "shell/Global.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

const std::string& words(int number) {
    return text("EquipMergeText", number);
}

/// Blue and purple as given are too dark for lacquer.
Color suitColor(int quality) {
    return quality <= EQUIP_QUALITY_GREEN ? Color{174, 255, 0} : Hue::quality(quality);
}

} // namespace

EquipShenJieSuccDlg::EquipShenJieSuccDlg(const HeroTable& hero)
    : TriumphDlg(ResultBoard, "image/title/dlg/title_equip_jinjie.png") {
    HeroTable before = hero;
    before.quality = std::max(hero.quality - 1, 1);
    Node* gained = addResultBox(bg(), ResultBox::Left);
    auto createHead = [](const HeroTable& hero) {
        auto head = make<HeroHead>(hero);
        head->setScale(0.8);
        return head;
    };
    addChange(gained, createHead(before), createHead(hero));
    tellSuits(gained, before, hero);

    const Skill* skill = SkillDM::getData(hero.kind->skills[std::clamp(hero.quality - 1, 0, 3)]);
    Node* opened = addResultBox(bg(), ResultBox::Right);
    addSkill(opened, skill);
    addLine(opened, 66, {{words(29), Hue::Cream}, {skill ? skill->skillName : "", {245, 255, 16}}});
    addOkButton(bg(), [this] { startCloseDialog(); });
}

void EquipShenJieSuccDlg::tellSuits(Node* box, const HeroTable& before, const HeroTable& hero) {
    ColoredText suit = {EquipDM::getSuitName(hero), suitColor(hero.quality)};
    if (hero.quality > EQUIP_QUALITY_GREEN) {
        addLine(box, 96,
                {{words(25), Hue::Cream},
                 {EquipDM::getSuitName(before), suitColor(before.quality)},
                 {words(26), Hue::Cream},
                 suit});
    } else {
        addLine(box, 104, {{words(28), Hue::Cream}, suit});
        Ref<Node> stone = createItemSprite(BAG_KIND_XIAOHAOPIN, PROP_ID_FUMO_STONE);
        stone->setScale(34 / std::max(stone->size().height, 1.0));
        auto* news = box->add<Label>(words(42), FONTS_SIZE_SMALL, Hue::Gold);
        place(news, {box->size().width / 2 + 20, 68}, Center);
        box->addChild(place(stone.get(), {box->size().width / 2 - news->size().width / 2 - 6, 68}));
    }
    addLine(box, 32, {{words(27), Hue::Cream}});
}
