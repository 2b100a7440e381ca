#include "heroes/dialogs/RecruitAwardDlg.h"

#include "engine/pictures/Armature.h"
#include "engine/pictures/ColorLayer.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "engine/world/Screen.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "heroes/HeroStage.h"
#include "kit/Effect.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "player/heroes/HeroBO.h"
#include "player/heroes/HeroRecord.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

/// Over the screens, under the dialogs.
constexpr int Z = 800;
constexpr double FigureScale = 1.5;
constexpr double StarScale = 0.8;

constexpr double frames(int count) {
    return count / 60.0;
}

} // namespace

RecruitAwardDlg::RecruitAwardDlg(int64_t heroId, double souls, std::function<void()> closed)
    : closed_(std::move(closed)) {
    const HeroKind& kind = heroKind(heroId);
    setSize(Screen::size());
    setZ(Z);
    // Nothing beneath answers meanwhile.
    onTouch([](const Touch&) { return true; });

    std::string camp = std::to_string(std::clamp(kind.camp, 1, 4));
    hall_ = add<Node>();
    hall_->setSize(size());
    Vec2 middle = middleOf(hall_);
    auto* walls = place(hall_->add<Sprite>(commonImage("recruit/camp_bg_" + camp + ".jpg")), middle);
    walls->setScale(std::max({1.0, size().width / walls->size().width, size().height / walls->size().height}));
    scroll_ = place(hall_->add<Sprite>(commonImage("recruit/juanzhou.png")), middle + Vec2{0, 2});
    addScroll(heroId);
    title_ = place(hall_->add<Sprite>(commonImage("recruit/get_hero_title.png")), middle + Vec2{0, 262});

    auto accept = [this] {
        Ref<Node> self = this;
        if (auto closed = std::exchange(closed_, {})) closed();
        remove();
    };
    place(hall_->add<MenuButton>("btn_2", accept, coloredText("RecruitText", 5)), middle + Vec2{0, -251});
    if (souls > 0) {
        auto words = make<Label>(coloredText("RecruitText", 14, {kind.defaltStar, souls}), FONTS_SIZE_BIG);
        // The carpet of some camps is as yellow as the words.
        Size extent = {words->size().width + 80, 36};
        auto* band =
            place(hall_->add<NinePatch>(commonImage("info_bg_95.png"), extent), middle + Vec2{0, -299});
        band->addChild(place(words.get(), middleOf(band), Center));
    }
    flash_ = add<ColorLayer>(Color{255, 255, 255}, 71);
    unveil(HeroDM::getHeroView(kind.asset)["join"].toText());
    ManagerSound::playSound("ui_hero_recruit");
}

void RecruitAwardDlg::addScroll(int64_t heroId) {
    const HeroKind& kind = heroKind(heroId);
    Vec2 middle = middleOf(scroll_);
    auto* light = place(scroll_->add<Sprite>(commonImage("recruit/light.png")), middle + Vec2{0, 10});
    light->setScale(2);
    light->run(repeatForever(rotateBy(2, 360)));

    Ref<Armature> figure = createHeroFigure(HeroRecord::defaultHeroTable(heroId));
    figure->play("walk", true);
    figure->setScale(FigureScale);
    scroll_->addChild(place(figure.get(), middle + Vec2{0, -110}));

    if (kind.grade > 0) place(scroll_->add<Sprite>(HeroBO::getGradeAsset(kind)), {82, middle.y + 140});
    for (int i = 0; i < kind.defaltStar; ++i) {
        auto* star = scroll_->add<Sprite>(commonImage("star_1.png"));
        star->setScale(StarScale);
        double pitch = star->size().width * StarScale + 4;
        star->setPosition(middle.x + 10 + (i - (kind.defaltStar - 1) / 2.0) * pitch, middle.y + 142);
    }
    auto* plate = place(scroll_->add<Sprite>(commonImage("style_16.png")), {middle.x, 42});
    auto* name = place(plate->add<Label>(kind.heroName, FONTS_SIZE_HUGE), middleOf(plate), Center);
    name->setOutline({90, 20, 10}, 2);
}

/// White grows and goes; in between the hall is there, and its title comes down on it.
void RecruitAwardDlg::unveil(const std::string& voice) {
    constexpr double Start = 0.05, Hall = Start + frames(15);
    flash_->setVisible(false);
    flash_->run(sequence(
        {delay(Start), show(), fadeTo(frames(8), 255), delay(frames(7)), fadeOut(frames(7)), removeSelf()}));
    hall_->setVisible(false);
    auto burst = [this] { playEffect(scroll_, middleOf(scroll_), {"xingxingzhuans_mc", "zhaomu_wujian"}); };
    hall_->run(sequence({delay(Hall), show(), call(burst), delay(frames(17)),
                         call([voice] { ManagerSound::playSound(voice); })}));
    title_->setScale(1.3);
    title_->run(
        sequence({delay(Hall), scaleTo(frames(8), 1.34), scaleTo(frames(4), 0.97), scaleTo(frames(4), 0.985)}));
}
