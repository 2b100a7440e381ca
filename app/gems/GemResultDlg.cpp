#include "gems/GemResultDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/battle/SkillDM.h"
#include "gamedata/heroes/Hero.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/Roster.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/ItemView.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr Size Board = {693, 355};

} // namespace

Ref<GemResultDlg> GemResultDlg::made(const Gem& gem) {
    return make<GemResultDlg>("image/title/dlg/title_bw_merge_success.png", coloredText("GemText", 24), &gem);
}

Ref<GemResultDlg> GemResultDlg::failed() {
    return make<GemResultDlg>("", coloredText("GemText", 25), nullptr);
}

Ref<GemResultDlg> GemResultDlg::equiped(const Gem& gem) {
    auto result =
        make<GemResultDlg>("image/title/dlg/title_equip_success.png", coloredText("GemText", 38), &gem);
    const HeroTable* hero = session<Roster>().find(gem.heroId);
    if (hero && std::find(hero->gemKey.begin(), hero->gemKey.end(), 0) == hero->gemKey.end())
        result->addSkill(*hero->kind);
    return result;
}

GemResultDlg::GemResultDlg(const std::string& title, const ColoredText& words, const Gem* gem)
    : TriumphDlg(Board, title) {
    double middle = Board.width / 2;
    if (!gem) {
        place(bg()->add<Label>(words, FONTS_SIZE_BIG), {middle, Board.height / 2}, Center);
        return;
    }
    Size box = {Board.width - 110, 178};
    place(bg()->add<NinePatch>(commonImage("info_bg_8.png"), box), {middle, 200});
    gem_ = place(bg()->add<ItemView>(BAG_KIND_GEM, gem->keyId), {middle, 200});
    auto* line = bg()->add<Label>(words, FONTS_SIZE_SMALL);
    auto* name = bg()->add<Label>(gem->gemName, FONTS_SIZE_HUGE, Hue::quality(gem->quality));
    double left = middle - (line->size().width + name->size().width) / 2;
    place(line, {left, 70}, Left);
    place(name, {left + line->size().width, 72}, Left);
}

void GemResultDlg::addSkill(const HeroKind& hero) {
    constexpr double Row = 200, Aside = 180;
    double middle = Board.width / 2;
    gem_->setPosition(middle - Aside, Row);
    place(bg()->add<Label>(coloredText("GemText", 30), FONTS_SIZE_SMALL), {middle, Row + 24}, Center);
    const Skill* skill = SkillDM::getData(hero.skills[4]);
    if (!skill) return;
    place(bg()->add<Label>(skill->skillName, FONTS_SIZE_MEDIUM, textColor("GemText", 30)), {middle, Row - 18},
          Center);
    auto* icon = place(bg()->add<Sprite>(SkillDM::getSkillAsset(*skill)), {middle + Aside, Row});
    icon->setScale(112 / std::max(icon->size().height, 1.0));
}
