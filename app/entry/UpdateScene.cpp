#include "entry/UpdateScene.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Loop.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"
#include "kit/buttons/MenuButton.h"
#include "shell/Global.h"
#include "shell/start/HotUpdate.h"
#include "shell/start/MyApp.h"
#include "shell/start/StartUp.h"
#include "tables/Texts.h"

namespace {

/// With a light at its tip, between two arrows. It is seen once there is something to fetch.
class UpdateBar : public ProgressBar {
public:
    UpdateBar()
        : ProgressBar("login/upbar.png", "login/upbar_bg.png")
        , tip_(add<Sprite>(commonImage("login/downEffect.png"))) {
        constexpr double Beside = 12;
        double middle = size().height / 2;
        place(add<Sprite>(commonImage("login/loadArrow.png")), {size().width + Beside, middle});
        place(add<Sprite>(commonImage("login/loadArrow.png")), {-Beside, middle})->setMirrored(true);
        setVisible(false);
    }

    void show(double share) {
        setVisible(true);
        setPercent(share);
        tip_->setPosition(getPercent() * size().width, size().height / 2);
    }

private:
    Sprite* tip_;
};

/// All that is left is to leave.
void addFailure(Scene* scene) {
    auto* box = place(scene->add<Sprite>(commonImage("dlg_bg_3.png")), middleOf(scene));
    double middle = box->size().width / 2;
    place(box->add<Label>(text("InitText", 14), 24), {middle, 260}, Center);
    place(box->add<MenuButton>("btn_2", Loop::quit, text("InitText", 15)), {middle, 100});
}

} // namespace

void UpdateScene::onEnter() {
    Vec2 foot = {size().width / 2, GAME_ORIGIANL_Y + 20};
    auto* bar = place(add<UpdateBar>(), foot);
    auto* words = place(add<Label>(text("InitText", 1), FONTS_SIZE_TINY), foot + Vec2{0, 30}, Center);

    update_ = std::make_shared<HotUpdate>();
    update_->onText = [words](const std::string& line) { words->setText(line); };
    update_->onProgress = [words, bar](int file, int files) {
        bar->show(double(file) / files);
        words->setText(text("InitText", 2) + std::to_string(100 * file / files) + "%");
    };
    update_->onEnd = [this](HotUpdate::Result result) {
        if (result == HotUpdate::Result::Failed) return addFailure(this);
        after(1, result == HotUpdate::Result::Updated ? StartUp::restart : MyApp::enterLogin);
    };
    update_->start();
}
