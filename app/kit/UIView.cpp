#include "kit/UIView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Loop.h"
#include "engine/world/Screen.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/ManagerUI.h"
#include "shell/UIDirector.h"
#include "shell/phone/GameService.h"

UIView::UIView(std::string_view name, const std::string& background)
    : name_(name) {
    setSize(Screen::size());
    Vec2 middle = middleOf(this);
    background_ = place(add<Sprite>(background), middle);
    panel_ = place(add<Sprite>(commonImage("ui_panel.png")), middle - Vec2{0, 40});
    returnButton_ = add<MenuButton>("btn_return", [this] { onReturnCallback(); });
    returnButton_->setSound("ui_page_change");
    Size button = returnButton_->size();
    returnButton_->setPosition(GAME_ORIGIANL_X + 10 + button.width / 2,
                               GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT - 5 - button.height / 2);
}

UIView* UIView::top(std::string_view name) {
    auto* view = dynamic_cast<UIView*>(UIDirector::getTopUI());
    return view && view->name_ == name ? view : nullptr;
}

void UIView::onReturnCallback() {
    UIDirector::pop();
}

void UIView::hasPanel(bool has) {
    if (has) return;
    if (panel_) panel_->remove();
    panel_ = titlePlate_ = nullptr;
}

void UIView::setTitle(const std::string& picture) {
    showTitle(make<Sprite>(picture));
}

void UIView::setTitleText(std::string_view words, Color color) {
    showTitle(make<Label>(words, FONTS_SIZE_MEDIUM, color));
}

void UIView::showTitle(Ref<Node> title) {
    if (!panel_) return;
    if (!titlePlate_) {
        titlePlate_ = panel_->add<Sprite>(commonImage("ui_title_bg_1.png"));
        titlePlate_->setPosition(panel_->size().width / 2, panel_->size().height - 15);
    }
    titlePlate_->removeAllChildren();
    titlePlate_->addChild(place(title.get(), middleOf(titlePlate_), Center));
}

void UIView::addTitleView(std::optional<int> z) {
    if (!titleView_) {
        Ref<Node> bar = ManagerUI::createTitleView();
        titleView_ = bar.get();
        if (bar) keepInside(titleView_);
        addChild(bar);
    }
    if (z && titleView_) titleView_->setZ(*z);
}

void UIView::addShopTitleView(int shopKind) {
    if (titleView_) return;
    Ref<Node> bar = Doors::make("ShopTitleView", shopKind);
    if (!bar) return;
    double top = GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT;
    bar->setPosition(Screen::size().width / 2 + 70, top - 5 - bar->size().height / 2);
    titleView_ = bar.get();
    addChild(bar);
}

void UIView::onExit() {
    // Once the pictures of this screen have gone too.
    if (GameService::platform() != "android") Loop::post(ManagerUI::clearImageCache);
}
