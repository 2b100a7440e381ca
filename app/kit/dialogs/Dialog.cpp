#include "kit/dialogs/Dialog.h"

#include "engine/pictures/ColorLayer.h"
#include "engine/world/Action.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "engine/world/Screen.h"
#include "engine/world/Touch.h"
#include "kit/Follow.h"
#include "kit/text/KeepApart.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "shell/ManagerUI.h"
#include "shell/UIDirector.h"

#include <ranges>
#include <vector>

namespace {

/// All that are open, in the order in which they came.
std::vector<Handle<Dialog>>& dialogs = *new std::vector<Handle<Dialog>>;

void disableTouch(Node* node) {
    node->setTouchEnabled(false);
    for (const Ref<Node>& child : node->children()) disableTouch(child.get());
}

} // namespace

Dialog::Dialog(int alpha, Ref<Node> background, Vec2 position, Enter enter)
    : shade_(add<ColorLayer>(Color{0, 0, 0}, alpha))
    , background_(background.get())
    , enter_(enter) {
    setSize(Screen::size());
    setZ(Z);
    setCascadeColor(true);
    setCascadeOpacity(true);
    shade_->setZ(-1);
    ManagerUI::darkens(shade_);
    background->setCascadeColor(true);
    background->setCascadeOpacity(true);
    background->setPosition(position);
    addChild(background);
    onTouch([this](const Touch& touch) {
        if (touch.phase != TouchPhase::Ended || !closesOutside_ || background_->covers(touch.point))
            return true;
        if (!outsideSound_.empty()) ManagerSound::playSound(outsideSound_);
        startCloseDialog(whenOutside_);
        return true;
    });
}

void Dialog::open() {
    if (Node* ground = UIDirector::ground()) ground->addChild(this, z());
}

void Dialog::openOverAll() {
    if (Scene* scene = Scene::running()) scene->addChild(this, z());
}

void Dialog::closeOutside(std::function<void()> decided) {
    closesOutside_ = true;
    whenOutside_ = std::move(decided);
}

void Dialog::closeOutsideWith(std::string_view sound) {
    closeOutside();
    outsideSound_ = sound;
}

void Dialog::darkenOnce() {
    std::erase_if(dialogs, [](const Handle<Dialog>& dialog) { return !dialog || !dialog->running(); });
    bool covered = false;
    for (const Handle<Dialog>& dialog : dialogs | std::views::reverse) {
        if (dialog->closing_ && covered) dialog->shade_->setVisible(false);
        covered |= !dialog->closing_;
    }
}

void Dialog::onEnter() {
    keepApart(background_);
    ManagerUI::outlastDoubleTap(this);
    dialogs.push_back(this);
    darkenOnce();
    Vec2 at = background_->position();
    Size size = background_->size();
    double scaleX = background_->scaleX(), scaleY = background_->scaleY();
    auto arrive = [this](Action movement) {
        background_->run(sequence({movement, call([this] { onShowEnd(); })}));
    };
    switch (enter_) {
    case ENTER_ACTION_NONE: onShowEnd(); break;
    case ENTER_ACTION_SHAKE:
        background_->setScale(0.1);
        arrive(scaleTo(0.3, scaleX, scaleY, Ease::BounceOut));
        break;
    case ENTER_ACTION_SCALE:
        background_->setScale(0.3);
        arrive(scaleTo(0.25, scaleX, scaleY, Ease::BackOut));
        break;
    case ENTER_ACTION_UP: arrive(moveTo(0.25, {at.x, GAME_ORIGIANL_Y + size.height / 2}, Ease::BackOut)); break;
    case ENTER_ACTION_LEFT:
        arrive(moveTo(0.3, {GAME_ORIGIANL_X + GAME_SIZE_WIDTH - size.width / 2, at.y}, Ease::BackOut));
        break;
    // Whoever draws it out of the edge says when it is there.
    case ENTER_ACTION_RIGHT: break;
    }
}

void Dialog::startCloseDialog(std::function<void()> decided) {
    bool leaves = !std::exchange(closing_, true);
    if (leaves) {
        // The dialog itself still takes touches, so that none reaches the screen that it belongs to.
        closesOutside_ = false;
        for (const Ref<Node>& child : children()) disableTouch(child.get());
        // Who pressed beside it means what lies there.
        if (parent() && background_->covers(Touches::lastPress())) {
            // The second tap of a slow double click finds it gone.
            ManagerUI::outlastDoubleTap(parent(), 0.45);
            parent()->dispatchEvent({.name = "onDialogAnswered"});
        }
    }
    if (decided) Loop::guard(decided);
    darkenOnce();
    if (leaves) leave();
}

void Dialog::leave() {
    Size size = background_->size();
    auto depart = [this](std::vector<Action> movement) {
        movement.push_back(call([this] { close(); }));
        background_->stopAllActions();
        background_->run(sequence(std::move(movement)));
        shade_->run(fadeOut(0.2));
    };
    switch (enter_) {
    case ENTER_ACTION_NONE: close(); break;
    case ENTER_ACTION_SHAKE:
    case ENTER_ACTION_SCALE:
        depart({scaleTo(0.2, 0.2, Ease::BackIn), call([this] { hideContent(); }), delay(0.04)});
        break;
    case ENTER_ACTION_UP: depart({moveBy(0.25, {0, -size.height}, Ease::BackIn)}); break;
    case ENTER_ACTION_RIGHT: depart({moveBy(0.15, {-size.width, 0})}); break;
    case ENTER_ACTION_LEFT: depart({moveBy(0.25, {size.width, 0}, Ease::BackIn)}); break;
    }
}

void Dialog::closeWhen(std::function<bool()> over) {
    follow(this, std::move(over), [this](bool now) {
        if (now) startCloseDialog();
    });
}

/// The dialog itself stays to hold back touches.
void Dialog::hideContent() {
    for (const Ref<Node>& child : children()) child->setVisible(false);
}

void Dialog::close() {
    closing_ = true;
    remove();
}
