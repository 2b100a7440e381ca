// Shows every widget in every state and saves it as pictures, without a display:
//
//     gallery FOLDER [WALL...]
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/pictures/Window.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "engine/world/Screen.h"
#include "gamedata/Lord.h"
#include "gamedata/heroes/HeroKind.h"
#include "kit/Hue.h"
#include "kit/KitDoors.h"
#include "kit/MultiPageView.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"
#include "kit/RedDot.h"
#include "kit/ResourceTip.h"
#include "kit/UIView.h"
#include "kit/buttons/CheckBox.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/buttons/TouchButton.h"
#include "kit/dialogs/AlertDialog.h"
#include "kit/dialogs/BaseDialog.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/dialogs/RuleDescDlg.h"
#include "kit/dialogs/TaskActivityReceiveDlg.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/Awards.h"
#include "kit/icons/HeroHead.h"
#include "kit/icons/ItemView.h"
#include "kit/lists/CardList.h"
#include "kit/lists/Cell.h"
#include "kit/lists/ScrollPage.h"
#include "kit/text/CountdownLabel.h"
#include "kit/text/RichLabel.h"
#include "shell/Global.h"
#include "shell/ManagerTimer.h"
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

void buttons() {
    Scene* scene = newScene();
    place(scene->add<Sprite>("image/scene/bg_general.jpg"), {568, 320});
    const char* families[] = {"btn_1", "btn_2", "btn_13", "btn_14", "btn_18", "btn_21"};
    double y = 590;
    for (const char* family : families) {
        place(scene->add<MenuButton>(family, nullptr, "确定"), {120, y});
        auto* pressed = place(scene->add<MenuButton>(family, nullptr, "购买"), {360, y});
        // By a finger of its own: the screen's can press one button at a time.
        pressed->take({TouchPhase::Began, pressed->toScreen(middleOf(pressed))});
        auto* off = place(scene->add<MenuButton>(family, nullptr, "已领取"), {600, y});
        off->setEnabled(false);
        place(scene->add<MenuButton>(family, nullptr, "花费元宝招募"), {840, y});
        y -= 100;
    }
    auto* box = place(scene->add<CheckBox>(), {1000, 560});
    box->setChecked(true);
    place(scene->add<CheckBox>(), {1060, 560});
    place(scene->add<ScaleButton>("btn_close.png"), {1030, 480});
    place(scene->add<TouchButton>("btn_add_3_normal.png"), {1000, 400});
    place(scene->add<TouchButton>("btn_minus_normal.png"), {1070, 400});
    setRedDot(place(scene->add<MenuButton>("btn_return"), {1030, 300}), true);
    setRedDot(place(scene->add<MenuButton>("btn_bag"), {1030, 200}), true);
    snap("buttons");
}

class SampleView : public UIView {
public:
    SampleView()
        : UIView("SampleView") {
        addTitleView();
        setTitle("image/title/ui/title_rank.png");
        auto* list = getPanel()->add<CardList<int>>(
            Rect{Inside.x, Inside.y, 440, Inside.height}, 4, 110, [](Node* card, int item) {
                place(card->add<Sprite>("image/common/item_q_" + std::to_string(item % 5 + 1) + ".png"),
                      middleOf(card))
                    ->setScale(0.85);
            });
        list->setMark(make<NinePatch>(commonImage("chose_bg_1.png"), Size{112, 112}, Rect{40, 40, 40, 40}));
        list->fill(numbers(0, 39));
        list->select(5);
        list->createSlider();
        list->addShades();
        auto* rows = getPanel()->add<CardList<int>>(
            Rect{Inside.x + 470, Inside.y, 440, Inside.height}, 1, 110, [](Node* card, int place_) {
                place(card->add<NinePatch>(commonImage("info_bg_62.png"), Size{430, 104}), middleOf(card));
                place(card->add<Label>("第" + std::to_string(place_) + "名", FONTS_SIZE_SMALL), {30, 55}, Left);
                place(card->add<MenuButton>("btn_1", nullptr, "挑战"), {340, 55});
            });
        rows->fill(numbers(1, 20));
        rows->createSlider();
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

void heads() {
    Scene* scene = newScene();
    place(scene->add<Sprite>(commonImage("ui_panel.png")), {568, 320})->setScale(1.15);
    HeroTable hero;
    double x = 150;
    for (int64_t id : {1, 5, 9, 14, 20, 27}) {
        hero.kind = &heroKind(hero.heroId = id);
        hero.heroLv = static_cast<int>(id) * 4;
        hero.quality = static_cast<int>(id) % 4 + 1;
        hero.heroStar = static_cast<int>(x / 150);
        hero.equipLv[4] = static_cast<int>(id) * 2 / 3;
        place(scene->add<HeroHead>(hero), {x, 520});
        auto* covered = place(scene->add<HeroHead>(*hero.kind), {x, 360});
        covered->setCover(static_cast<HeroHead::Cover>(static_cast<int>(x / 150) % 5));
        covered->setScale(0.85);
        covered->addHeroHeadCamp(hero.kind->camp);
        Ref<Node> fight = createHeroFightHead(x > 800 ? nullptr : &hero);
        scene->addChild(fight);
        place(fight.get(), {x, 210});
        x += 155;
    }
    for (int stars = 1; stars <= 7; ++stars)
        showBigStar(scene, stars, {30.0 + stars * 135, 80}, 24)->setScale(0.6);
    snap("heads");
}

void items() {
    Scene* scene = newScene();
    place(scene->add<Sprite>(commonImage("ui_panel.png")), {568, 320})->setScale(1.15);
    const Award awards[] = {{BAG_KIND_CAILIAO, 5, 12},     {BAG_KIND_XIAOHAOPIN, 12, 3},
                            {BAG_KIND_YUANSHEN, 5, 10},    {BAG_KIND_PIECE, 12001, 7},
                            {BAG_KIND_COIN, 0, 1234567},   {BAG_KIND_INGOT, 0, 100},
                            {BAG_KIND_HERO, 9, 1},         {BAG_KIND_EXP, 0, 500},
                            {BAG_KIND_ACTION, 0, 60},      {BAG_KIND_TOWER_COIN, 0, 80},
                            {BAG_KIND_PARTY_COIN, 0, 80},  {BAG_KIND_ARENA_COIN, 0, 80},
                            {BAG_KIND_GEM, 10133, 1},      {BAG_KIND_GEM_HANDBOOK, 6010103, 1},
                            {BAG_KIND_GEM_CREAM, 3002, 1}, {BAG_KIND_VIGOR, 0, 24}};
    for (int i = 0; i < 16; ++i) {
        Vec2 at = {110.0 + i % 8 * 130, 540.0 - i / 8 * 190};
        auto* view = place(scene->add<ItemView>(awards[i]), at);
        view->extendItemViewToShowTipInfo();
        Ref<Node> icon = createItemSprite(awards[i].kind, awards[i].id);
        scene->addChild(icon);
        icon->setPosition(at.x, at.y - 90);
        icon->setScale(0.6);
    }
    Touches::began({370, 540});
    snap("items");
    Touches::cancelAll();
    Touches::began({630, 350});
    snap("items_gem");
    Touches::cancelAll();
    Touches::began({890, 540});
    snap("items_hero");
    Touches::cancelAll();
}

void messages() {
    auto show = [](const char* name, Ref<Dialog> dialog) {
        newScene()->add<SampleView>();
        dialog->open();
        Loop::steps(40);
        snap(name);
    };
    show("alert", make<AlertDialog>("服务器数据异常，请重新登录"));
    show("confirm", make<ConfirmDialog>(
                        "是否花费50钻石购买10个技能点？购买后立即生效，当日购买次数越多，所需的钻石也越多。"));
    std::string rules;
    for (int i = 1; i < 12; ++i)
        rules += std::to_string(i) +
                 "：每天可以挑战擂台五次，获胜者得到丰厚的奖励。连胜三场以上，奖励加倍；失败则从头再来。\n\n";
    show("rules", make<RuleDescDlg>(rules));
    std::vector<Award> prizes = {
        {BAG_KIND_COIN, 0, 1234567}, {BAG_KIND_INGOT, 0, 100}, {BAG_KIND_XIAOHAOPIN, 12, 3}};
    show("prizes", make<TaskActivityReceiveDlg>(prizes));
    for (int i = 1; i < 12; ++i) prizes.push_back({BAG_KIND_YUANSHEN, i, i * 10.0});
    show("prizes_many", make<TaskActivityReceiveDlg>(prizes));
    newScene()->add<SampleView>();
    Toast::show("出售成功");
    Loop::steps(20);
    snap("toast");
}

void swipes() {
    Scene* scene = newScene();
    auto* panel = place(scene->add<Sprite>(commonImage("ui_panel.png")), {568, 290});
    auto* strip = panel->add<ScrollPage>(Rect{60, 60, 860, 320});
    for (int i = 0; i < 5; ++i) {
        auto page = make<Cell>(Size{860, 320});
        for (int k = 0; k < 4; ++k)
            place(page->add<MenuButton>("btn_21", nullptr, std::to_string(i * 4 + k + 1)),
                  {110.0 + k * 215, 160});
        strip->addCell(page);
    }
    panel->add<MultiPageView>(Rect{60, 400, 860, 60}, std::vector<std::string>{"初级", "中级", "高级"}, nullptr,
                              MultiPageView::VIEW_STYLE_SMALL);
    const std::string rank = "image/title/ui/title_rank.png", mail = "image/title/ui/title_mail.png";
    panel
        ->add<MultiPageView>(Rect{600, 400, 300, 10}, std::vector{rank, mail}, nullptr,
                             MultiPageView::VIEW_STYLE_SLIDE)
        ->setPageIndex(1);
    strip->scrollToCell(1);
    strip->createSlider(panel, {490, 40});
    auto* upright = panel->add<ScrollPage>(Rect{930, 60, 60, 320}, ScrollPage::DIRECTION_VERTICAL);
    for (int i = 0; i < 3; ++i) {
        auto page = make<Cell>(Size{60, 320});
        place(page->add<Label>(std::to_string(i + 1), FONTS_SIZE_BIG), {30, 160});
        upright->addCell(page);
    }
    upright->createSlider(panel, {1000, 220});
    Loop::steps(30);
    Touches::began({800, 250});
    Touches::moved({700, 250});
    snap("swipes");
    Touches::cancelAll();
}

void pages() {
    Scene* scene = newScene();
    auto* panel = place(scene->add<Sprite>(commonImage("ui_panel.png")), {568, 290});
    auto fill = [](Node* page, size_t) {
        place(page->add<NinePatch>(commonImage("info_bg_76.png"), page->size()), middleOf(page));
        auto* words = place(page->add<RichLabel>(), {20, page->size().height - 40});
        words->print("花费 ", FONTS_SIZE_SMALL, Hue::Ink);
        words->addIcon(createItemSprite(BAG_KIND_INGOT));
        words->println("50 钻石", FONTS_SIZE_BIG, Hue::Seal);
        words->println("可获得一次招募机会", FONTS_SIZE_SMALL, Hue::Ink);
        words->println("十次必得紫色武将", FONTS_SIZE_SMALL, Hue::Brown);
        Ref<Node> costs = createAwardLine({{BAG_KIND_COIN, 0, 1234567},
                                           {BAG_KIND_XIAOHAOPIN, 12, 3},
                                           {BAG_KIND_CAILIAO, 5, 2},
                                           {BAG_KIND_HERO, 9, 1}},
                                          Hue::Ink);
        page->addChild(costs);
        costs->setPosition(20, 200);
        const char* bars[][2] = {{"bar_14.png", "bar_bg_14.png"},
                                 {"bar_6.png", "bar_bg_5.png"},
                                 {"bar_10.png", "bar_bg_10.png"},
                                 {"bar_20.png", "bar_bg_20.png"}};
        double y = 30;
        for (const auto& [bar, bed] : bars) {
            auto* shown = place(page->add<ProgressBar>(bar, bed), {page->size().width / 2, y});
            shown->setPercent(0.65);
            if (y < 40) shown->setText("12/20");
            y += 34;
        }
    };
    using Captions = std::vector<std::string>;
    panel->add<MultiPageView>(Rect{60, 30, 440, 400}, Captions{"全部", "材料", "元神"}, fill)->setPageIndex(1);
    panel
        ->add<MultiPageView>(Rect{600, 30, 340, 400}, Captions{"属性", "技能", "缘分"}, fill,
                             MultiPageView::VIEW_STYLE_VERTICAL)
        ->setPageIndex(0);
    snap("pages");
}

void tips() {
    ManagerTimer::start(1700000000);
    newScene()->add<SampleView>();
    Ref<Node> power = ResourceTip::power(), vigor = ResourceTip::vigor();
    for (const Ref<Node>& tip : {power, vigor}) Scene::running()->addChild(tip);
    power->setPosition(350, 480);
    vigor->setPosition(760, 480);
    auto* left = Scene::running()->add<CountdownLabel>(FONTS_SIZE_BIG, Hue::Good);
    place(left, {568, 360})->start(3725);
    Loop::steps(2);
    snap("tips");
}

void windows() {
    struct {
        const char* name;
        int width, height;
    } shapes[] = {{"window_4_3", 1024, 768}, {"window_20_9", 1600, 720}};
    for (const auto& [name, width, height] : shapes) {
        Screen::setPixels(width, height);
        measurePlayArea();
        newScene()->add<SampleView>();
        snap(name);
        make<SampleDialog>("dlg_bg_4.png")->open();
        Toast::show("出售成功");
        Loop::steps(30);
        snap(name + std::string("_dialog"));
    }
    Screen::setPixels(1136, 640);
    measurePlayArea();
}

const std::map<std::string, std::function<void()>> walls = {
    {"buttons", buttons},   {"screen", screen}, {"dialogs", dialogs}, {"heads", heads}, {"items", items},
    {"messages", messages}, {"pages", pages},   {"swipes", swipes},   {"tips", tips},   {"windows", windows},
};

} // namespace

int main(int count, char** arguments) {
    if (count > 1 && arguments[1][0] == '-') {
        printf("gallery [FOLDER [WALL...]]\n\nDraws every widget in every state, or these walls:");
        for (const auto& [name, wall] : walls) printf(" %s", name.c_str());
        return puts("") < 0;
    }
    folder = count > 1 ? arguments[1] : "build/gallery";
    measurePlayArea();
    setKitDoors();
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
