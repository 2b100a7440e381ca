#include "entry/RoleScene.h"

#include "engine/input/TextBox.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "entry/AccountService.h"
#include "entry/EntryScene.h"
#include "gamedata/LordDM.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/lists/RoleListView.h"
#include "shell/Global.h"
#include "shell/ManagerUI.h"
#include "tables/Texts.h"

namespace {

constexpr int TypedMax = 10;
constexpr Size NameSize = {360, 64};
constexpr Size PanelSize = {660, 520};
constexpr double FigureScale = 1.9;

} // namespace

RoleScene::RoleScene() {
    Vec2 middle = middleOf(this);
    addGate(this)->setOpacity(100);
    buildLord(middle - Vec2{340, 0});
    buildPortraits(middle + Vec2{200, -26});
    auto* plate = place(add<Sprite>(commonImage("ui_title_bg_1.png")),
                        {middle.x, GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT - 34});
    place(plate->add<Sprite>("image/title/ui/title_create_role.png"), middleOf(plate));
    addWayBack(this, "area");
}

void RoleScene::buildLord(Vec2 at) {
    auto* lord = add<Node>();
    lord->setSize({NameSize.width, PanelSize.height});
    keepInside(place(lord, at, Center));
    Vec2 middle = middleOf(lord);
    auto* rays = place(lord->add<Sprite>(commonImage("info_bg_107.png")), middle + Vec2{0, 100});
    rays->setScale(2.6);
    rays->run(repeatForever(rotateBy(60, 360)));
    figure_ = place(lord->add<Sprite>(), middle + Vec2{0, -40}, Bottom);

    constexpr double DiceRoom = 70;
    auto* line =
        place(lord->add<NinePatch>(commonImage("login/accountbg.png"), NameSize), middle - Vec2{0, 110});
    double room = NameSize.width - DiceRoom - 20;
    name_ = place(line->add<TextBox>(Size{room, 44}, FONTS_SIZE_BIG, Color{255, 123, 43}),
                  {20 + room / 2, NameSize.height / 2});
    name_->setMaxLength(TypedMax);
    auto* dice = line->add<ScaleButton>("icon_dice.png", [this] { rollName(); });
    place(dice, {NameSize.width - DiceRoom / 2 - 4, NameSize.height / 2})->setScale(0.7);
    lord->add<MenuButton>(
            "btn_13", [this] { confirm(); }, text("LoginText", 29))
        ->setPosition(middle - Vec2{0, 210});
}

void RoleScene::buildPortraits(Vec2 middle) {
    auto* panel = place(add<NinePatch>(commonImage("dlg_bg_13.png"), PanelSize), middle);
    place(panel->add<Label>(text("LoginText", 39), FONTS_SIZE_MEDIUM, Hue::Gold),
          {PanelSize.width / 2, PanelSize.height - 48}, Center);
    auto chosen = [this](int portrait) { choose(portrait); };
    panel->add<RoleListView>(Rect{30, 30, PanelSize.width - 60, PanelSize.height - 110}, 5, chosen)
        ->createSlider();
    keepInside(panel);
}

void RoleScene::onEnter() {
    rollName();
}

void RoleScene::onExit() {
    ManagerUI::clearImageCache();
}

void RoleScene::rollName() {
    dice_.roll(this, [this](const std::string& name) { name_->setText(name); });
}

void RoleScene::choose(int portrait) {
    portrait_ = portrait;
    figure_->setPicture(LordDM::bodyPicture(portrait));
    figure_->stopAllActions();
    figure_->setScale(FigureScale * 0.8);
    figure_->run(scaleTo(0.35, FigureScale, Ease::BackOut));
}

void RoleScene::confirm() {
    std::string name = LordName::clean(name_->text());
    if (std::string refusal = LordName::refusal(name); !refusal.empty()) return Toast::show(refusal);
    if (portrait_ == 0) return Toast::show(text("LoginText", 39));
    AccountService::createRole(name, portrait_);
}
