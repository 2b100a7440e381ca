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
#include <utility>

namespace {

const std::string& words(int number) {
    return text("EquipMergeText", number);
}

/// A line of text in the middle of a box.
void addLine(Node* box, double y, const std::vector<std::pair<std::string, Color>>& parts) {
    auto* line = box->add<Node>();
    double width = 0;
    for (const auto& [part, color] : parts) {
        auto* label = place(line->add<Label>(part, FONTS_SIZE_SMALL, color), {width, 0}, Left);
        width += label->size().width + 6;
    }
    place(line, {(box->size().width - width + 6) / 2, y});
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
    addSkill(addResultBox(bg(), ResultBox::Right), skill, words(29) + (skill ? skill->skillName : ""),
             FONTS_SIZE_SMALL);
    addOkButton(bg(), [this] { startCloseDialog(); });
}

void EquipShenJieSuccDlg::tellSuits(Node* box, const HeroTable& before, const HeroTable& hero) {
    std::pair<std::string, Color> suit = {EquipDM::getSuitName(hero), Hue::quality(hero.quality)};
    if (hero.quality > EQUIP_QUALITY_GREEN) {
        addLine(box, 96,
                {{words(25), Hue::Cream},
                 {EquipDM::getSuitName(before), Hue::quality(before.quality)},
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
