// Shows every widget in every state and saves it as pictures, without a display:
//
//     gallery FOLDER [WALL...]
#include "engine/ColorLayer.h"
#include "engine/Label.h"
#include "engine/Loop.h"
#include "engine/NinePatch.h"
#include "engine/Scene.h"
#include "engine/Screen.h"
#include "engine/Sprite.h"
#include "engine/Window.h"
#include "gamedata/Lord.h"
#include "kit/Place.h"
#include "kit/TitleView.h"
#include "kit/UIView.h"
#include "kit/buttons/CheckBox.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/buttons/TouchButton.h"
#include "kit/dialogs/BaseDialog.h"
#include "kit/lists/Cell.h"
#include "kit/lists/GridList.h"
#include "kit/lists/ListSlider.h"
#include "kit/lists/PageDots.h"
#include "kit/lists/ScrollPage.h"
#include "player/UserInfo.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/Session.h"

#include <functional>
#include <iostream>
#include <map>
#include <string>

namespace {

std::string folder;

/// Saves what is seen now.
void snap(const std::string& name) {
    Window::renderToFile(folder + "/" + name + ".png");
    std::cout << name << "\n";
}

Scene* newScene() {
    auto scene = make<Scene>();
    Scene::show(scene);
    return scene.get();
}

void press(Node* node) {
    Touches::began(node->toScreen(middleOf(node)));
}

void buttons() {
    Scene* scene = newScene();
    place(scene->add<Sprite>("image/scene/bg_general.jpg"), {568, 320});
    const char* families[] = {"btn_1", "btn_2", "btn_13", "btn_14", "btn_18", "btn_21"};
    double y = 590;
    for (const char* family : families) {
        place(scene->add<MenuButton>(family, nullptr, "确定"), {120, y});
        auto* pressed = place(scene->add<MenuButton>(family, nullptr, "购买"), {360, y});
        press(pressed);
        auto* off = place(scene->add<MenuButton>(family, nullptr, "已领取"), {600, y});
        off->setEnabled(false);
        place(scene->add<MenuButton>(family, nullptr, "元宝招募"), {840, y});
        Touches::cancelAll();
        pressed->take({TouchPhase::Began, pressed->toScreen(middleOf(pressed))});
        y -= 100;
    }
    auto* box = place(scene->add<CheckBox>(), {1000, 560});
    box->setChecked(true);
    place(scene->add<CheckBox>(), {1060, 560});
    place(scene->add<ScaleButton>("btn_close.png"), {1030, 480});
    place(scene->add<TouchButton>("btn_add_3_normal.png"), {1000, 400});
    place(scene->add<TouchButton>("btn_minus_normal.png"), {1070, 400});
    place(scene->add<MenuButton>("btn_return"), {1030, 300});
    snap("buttons");
}

class SampleView : public UIView {
public:
    SampleView()
        : UIView("SampleView") {
        addTitleView();
        setTitle("image/title/ui/title_rank.png");
        auto* list = getPanel()->add<GridList>(Rect{40, 30, 440, 440}, 4, 110, [](Node* card, size_t i) {
            place(card->add<Sprite>("image/common/item_q_" + std::to_string(i % 5 + 1) + ".png"),
                  middleOf(card))
                ->setScale(0.85);
        });
        list->setMark(make<NinePatch>(commonImage("chose_bg_1.png"), Size{112, 112}, Rect{40, 40, 40, 40}));
        list->fill(40);
        list->select(5);
        list->addSlider();
        list->addShades();
        auto* rows = getPanel()->add<GridList>(Rect{520, 30, 440, 440}, 1, 110, [](Node* card, size_t i) {
            place(card->add<NinePatch>(commonImage("info_bg_62.png"), Size{430, 104}), middleOf(card));
            place(card->add<Label>("第" + std::to_string(i + 1) + "名", FONTS_SIZE_SMALL), {30, 55}, Left);
            place(card->add<MenuButton>("btn_1", nullptr, "挑战"), {340, 55});
        });
        rows->fill(20);
        rows->addSlider();
    }
};

void screen() {
    newScene()->addChild(make<SampleView>());
    Loop::steps(2);
    snap("screen");
    // A drag, held in mid-movement.
    Touches::began({260, 200});
    for (int i = 1; i < 15; ++i) {
        Touches::moved({260, 200 + i * 8.0});
        Loop::step();
    }
    Loop::steps(20);
    snap("screen_dragged");
    Touches::cancelAll();
}

class SampleDialog : public BaseDialog {
public:
    explicit SampleDialog(const std::string& picture, const DialogLook& look = {})
        : BaseDialog(picture, look) {
        double middle = bg()->size().width / 2;
        place(bg()->add<Label>(picture, FONTS_SIZE_BIG), {middle, bg()->size().height / 2});
        place(bg()->add<MenuButton>(
                  "btn_2", [this] { startCloseDialog(); }, "确定"),
              {middle, 70});
        hasCloseButton();
        setTitle("image/title/ui/title_rank.png");
    }
};

void dialogs() {
    for (const char* picture :
         {"dlg_bg_1", "dlg_bg_2", "dlg_bg_3", "dlg_bg_4", "dlg_bg_5", "dlg_bg_9", "dlg_bg_11"}) {
        newScene()->add<SampleView>();
        make<SampleDialog>(picture + std::string(".png"))->open();
        Loop::steps(60);
        snap(picture);
    }
}

const std::map<std::string, std::function<void()>> walls = {
    {"buttons", buttons},
    {"screen", screen},
    {"dialogs", dialogs},
};

} // namespace

int main(int count, char** arguments) {
    folder = count > 1 ? arguments[1] : "build/gallery";
    measurePlayArea();
    Doors::set("TitleView", Doors::maker<TitleView>());
    session<Lord>().coin = 1234567;
    session<Lord>().ingot = 0;
    session<Lord>().level = 30;
    if (count < 3)
        for (const auto& [name, wall] : walls) wall();
    for (int i = 2; i < count; ++i)
        if (auto wall = walls.find(arguments[i]); wall != walls.end()) wall->second();
    Scene::clear();
    Node::freeRemoved();
    Window::close();
}
