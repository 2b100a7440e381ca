#include "shell/UpdateScene.h"

#include "engine/Armature.h"
#include "engine/Label.h"
#include "engine/Loop.h"
#include "engine/Screen.h"
#include "engine/Sprite.h"
#include "shell/Global.h"
#include "shell/HotUpdate.h"
#include "shell/MyApp.h"
#include "shell/StartUp.h"
#include "tables/Texts.h"

#include <cmath>

/// A bar that fills from the left, with a light at its tip and a line of text above.
class UpdateBar : public Node {
public:
    UpdateBar()
        : background_(add<Sprite>("image/common/login/upbar_bg.png"))
        , fill_(add<Sprite>("image/common/login/upbar.png"))
        , tip_(add<Sprite>("image/common/login/downEffect.png"))
        , rightArrow_(add<Sprite>("image/common/login/loadArrow.png"))
        , leftArrow_(add<Sprite>("image/common/login/loadArrow.png"))
        , label_(add<Label>(text("InitText", 1), 18)) {
        setAnchor({0.5, 0.5});
        setSize(background_->size());
        background_->setPosition(size().width / 2, size().height / 2);
        fill_->setAnchor({0, 0.5});
        fill_->setPosition(0, size().height / 2);
        fillSize_ = fill_->size();
        rightArrow_->setPosition(450, 10);
        leftArrow_->setPosition(-10, 10);
        leftArrow_->setMirrored(true);
        label_->setAnchor({0.5, 0.5});
        label_->setPosition(size().width / 2, 40);
        showBar(false);
    }

    void setText(const std::string& line) { label_->setText(line); }

    void setProgress(int done, int all) {
        double share = all > 0 ? std::fmin(1, double(done) / all) : 1;
        fill_->setCrop({0, 0, share * fillSize_.width, fillSize_.height});
        tip_->setPosition(share * fillSize_.width, 10);
        setText(text("InitText", 2) + std::to_string(int(share * 100)) + "%");
        showBar(true);
    }

private:
    void showBar(bool visible) {
        for (Node* part : {background_, fill_, tip_, rightArrow_, leftArrow_}) part->setVisible(visible);
    }

    Sprite* background_;
    Sprite* fill_;
    Sprite* tip_;
    Sprite* rightArrow_;
    Sprite* leftArrow_;
    Label* label_;
    Size fillSize_;
};

UpdateScene::UpdateScene() {
    Vec2 centre = {size().width / 2, size().height / 2};
    add<Sprite>("image/scene/bj_login.jpg")->setPosition(centre);
    Armatures::load("image/animation/effect/ui_logo.pvr.ccz", "image/animation/effect/ui_logo.plist",
                    "image/animation/effect/ui_logo_light.xml");
    auto* light = add<Armature>("talvorn_logo_guang_mc");
    light->setPosition(GAME_ORIGIANL_X + GAME_SIZE_WIDTH - 60, GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT - 10);
    light->play({}, true);
    bar_ = add<UpdateBar>();
    bar_->setPosition(centre.x, centre.y - 300);
}

void UpdateScene::onEnter() {
    update_ = std::make_shared<HotUpdate>();
    update_->onText = [this](const std::string& line) { bar_->setText(line); };
    update_->onProgress = [this](int file, int files) { bar_->setProgress(file, files); };
    update_->onEnd = [this](HotUpdate::Result result) {
        if (result == HotUpdate::Result::Failed) return showError();
        after(1, result == HotUpdate::Result::Updated ? StartUp::restart : MyApp::enterLogin);
    };
    update_->start();
}

void UpdateScene::showError() {
    auto* box = add<Sprite>("image/common/dlg_bg_3.png");
    box->setPosition(size().width / 2, size().height / 2);
    auto* message = box->add<Label>(text("InitText", 14), 24);
    message->setAnchor({0.5, 0.5});
    message->setPosition(box->size().width / 2, 260);
    auto* button = box->add<Sprite>("image/common/btn_2_normal.png");
    button->setPosition(box->size().width / 2, 100);
    auto* caption = button->add<Label>(text("InitText", 15), 24, Color{0, 0, 0});
    caption->setAnchor({0.5, 0.5});
    caption->setPosition(button->size().width / 2, button->size().height / 2);
    button->onTouch([button](const Touch& touch) {
        if (touch.phase == TouchPhase::Began) button->setPicture("image/common/btn_2_selected.png");
        if (touch.phase == TouchPhase::Ended) Loop::quit();
        return true;
    });
}
