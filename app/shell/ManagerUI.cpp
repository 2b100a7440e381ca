#include "shell/ManagerUI.h"

#include "engine/pictures/Frames.h"
#include "engine/pictures/Texture.h"
#include "engine/world/Action.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "engine/world/Screen.h"
#include "engine/world/Touch.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/Loading.h"
#include "shell/ManagerSound.h"
#include "shell/NotificationData.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

namespace {

constexpr int ShadowZ = 999998;
/// Over what a screen shows, beneath all that opens on it.
constexpr int BeneathDialogs = 100;

/// Holds at most one node, and forgets it when it goes by itself.
class Slot {
public:
    bool taken() const { return bool(node_); }
    void put(const Ref<Node>& node) {
        clear();
        node_ = node;
    }
    void clear() {
        if (node_) node_->remove();
        node_ = {};
    }
    void forget() { node_ = {}; }

private:
    Handle<Node> node_;
};

Handle<Loading> shadow;
Handle<Node> waitingSign;
Slot powerDetail, vigorDetail, gangActive, gangBuff, buyTip, exitDialog, combatError;

/// The running scene's own; nothing without a scene.
Loading* coverOfScene() {
    Scene* scene = Scene::running();
    if (scene && (!shadow || shadow->parent() != scene)) {
        auto cover = make<Loading>();
        scene->addChild(cover, ShadowZ);
        shadow = cover;
    }
    return scene ? shadow.get() : nullptr;
}

void addPanel(Slot& slot, const char* door, double top) {
    Ref<Node> panel = Doors::make(door);
    slot.put(panel);
    Node* parent = UIDirector::getTopUI();
    if (!panel || !parent) return;
    panel->setPosition(Screen::size().width / 2, top - 70 - panel->size().height / 2);
    parent->addChild(panel);
}

/// Leads out of the battle, to what the server knows of it.
void tellOfCombat(const std::string& words) {
    combatError.put(Doors::openOverAll("AlertDialog", words, [](const Value&) {
        Doors::open("asynCombatError", {}, [](const Value&) {
            UIDirector::clearLevelUI(UIDirector::UI_LEVEL_MIN);
            UIDirector::clearLevelUI(UIDirector::UI_LEVEL_SECOND);
            ManagerSound::playMusic("main", true);
        });
    }));
}

/// Takes each press on the spot of the last one.
Node* coverLastPress(Node* ground) {
    // No finger comes down twice on quite the same spot.
    constexpr double Spot = 80;
    auto* cover = ground->add<Node>();
    cover->setAnchor({0.5, 0.5});
    cover->setPosition(ground->fromScreen(Touches::lastPress()));
    cover->setSize({Spot, Spot});
    cover->setZ(ShadowZ);
    cover->onTouch([](const Touch&) { return true; });
    // Who has pressed elsewhere in between means what he comes back to.
    cover->everyStep([cover] {
        if (!cover->covers(Touches::lastPress())) cover->remove();
    });
    return cover;
}

double playAreaTop() {
    return GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT;
}

/// Asks a question, unless one stands in the slot, and does `yes` once the dialog has closed.
void ask(Slot& slot, const Value& question, std::function<void()> yes) {
    if (slot.taken()) return;
    slot.put(Doors::open("ConfirmDialog", question, [&slot, yes = std::move(yes)](const Value& answer) {
        slot.forget();
        if (answer.toBool()) yes();
    }));
}

} // namespace

void ManagerUI::showShadow() {
    if (Loading* cover = coverOfScene()) cover->cover(waitingSign);
    // Other fingers may be on buttons already.
    Touches::cancelAll();
}

void ManagerUI::clearShadow() {
    if (shadow) shadow->uncover();
}

bool ManagerUI::hasShadow() {
    return shadow && shadow->covers();
}

void ManagerUI::waitWith(Node* sign) {
    waitingSign = sign;
}

void ManagerUI::darkens(Node* shade, double share) {
    Loading::countIn(shade, share);
    shade->whenEnter([] { coverOfScene(); });
}

void ManagerUI::keepDark(Scene* next) {
    if (!shadow || !shadow->running()) return;
    shadow->uncover();
    next->addChild(shadow.get(), ShadowZ);
}

void ManagerUI::outlastDoubleTap(Node* ground, double time) {
    Node* cover = coverLastPress(ground);
    // What outlasts more taps has to hear of them.
    if (!dynamic_cast<Scene*>(ground)) cover->setZ(BeneathDialogs - 1);
    cover->after(time * Loop::timeScale(), [cover] { cover->remove(); });
}

void ManagerUI::outlastTaps(Node* ground) {
    Node* cover = coverLastPress(ground);
    cover->setZ(BeneathDialogs);
    auto awaitRest = [cover] {
        cover->stopAllActions();
        cover->run(sequence({delay(ToRead), removeSelf()}));
    };
    awaitRest();
    cover->onTouch([awaitRest](const Touch&) {
        awaitRest();
        return true;
    });
}

Ref<Label> ManagerUI::createShadowLabel(std::string_view text, double fontSize, Color color, double offset) {
    auto label = make<Label>(text, fontSize, color);
    label->setShadow({0, 0, 0}, {offset, -offset});
    return label;
}

Ref<Node> ManagerUI::createTitleView() {
    Ref<Node> title = Doors::make("TitleView");
    if (title) title->setPosition(Screen::size().width / 2 + 58, playAreaTop() - title->size().height / 2 - 5);
    return title;
}

void ManagerUI::addPowerDetailView() {
    addPanel(powerDetail, "PowerDetailView", playAreaTop());
}

void ManagerUI::deletePowerDetailView() {
    powerDetail.clear();
}

void ManagerUI::addVigorDetailView() {
    addPanel(vigorDetail, "VigorDetailView", playAreaTop());
}

void ManagerUI::deleteVigorDetailView() {
    vigorDetail.clear();
}

void ManagerUI::addGangActiveView() {
    addPanel(gangActive, "GangActiveView", Screen::size().height);
}

void ManagerUI::deleteGangActiveView() {
    gangActive.clear();
}

void ManagerUI::addGangBuffView(Node* parent) {
    Ref<Node> panel = Doors::make("GangBuffView");
    gangBuff.put(panel);
    if (!panel || !parent) return;
    panel->setPosition(350, Screen::size().height / 2 - 230 + panel->size().height / 2);
    parent->addChild(panel);
}

void ManagerUI::deleteGangBuffView() {
    gangBuff.clear();
}

void ManagerUI::addCombatErrorDialog() {
    // Of several refused requests each one comes here.
    if (!combatError.taken()) tellOfCombat(text("DialogText", 4));
}

void ManagerUI::tellMayBeDone() {
    const std::string& words = text("DialogText", "mayBeDone");
    if (combatError.taken())
        tellOfCombat(words);
    else
        Doors::open("Toast", words);
}

void ManagerUI::addTeamUpgradeDialog(std::function<void()> closed) {
    Doors::openOverAll("TeamUpgradeDlg", NotificationData::getData(TeamLevelEvent),
                       [closed = std::move(closed)](const Value&) {
                           if (closed) closed();
                       });
}

void ManagerUI::addBuyActionTipDialog() {
    ask(buyTip, text("StartGameText", 15), [] { Doors::open("ExchangeActionDlg"); });
}

void ManagerUI::addBuyCoinTipDialog() {
    ask(buyTip, text("StartGameText", 16), [] { Doors::open("ExchangeCoinDlg"); });
}

void ManagerUI::addExitDialog() {
    ask(exitDialog, Value::record({{"text", text("HomeText", 20)}, {"closeOutside", false}}), Loop::quit);
}

void ManagerUI::clearImageCache() {
    Textures::purge();
}
