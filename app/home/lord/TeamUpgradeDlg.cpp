/*
 * Presents a rise from one level to another: a title, the old and new figures, and a row of
 * modules. The public constructor fetches the modules and hands them to the private one, because
 * the height of the sheet depends on them and must be known when the base is built. Closing by a
 * tap is enabled only in onShowEnd; that tap then tells the guide and runs the caller's function.
 */
#include "home/lord/TeamUpgradeDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/ItemView.h"
#include "kit/icons/LordPortrait.h"
#include "player/HomeBO.h"
#include "player/UserInfo.h"
#include "player/guide/NewerDM.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

constexpr double Width = 720;
constexpr double Height = 330;
constexpr double OpeningsHeight = 170;
constexpr Size Panel = {640, 220};

/// A line of the panel: what it is about, what it was and what it is now.
void addGain(Node* panel, double y, const std::string& caption, bool power, int64_t before, int64_t now) {
    place(panel->add<Label>(caption, FONTS_SIZE_SMALL, Hue::Muted), {170, y}, Left);
    // The rows about power carry an icon between caption and figures; the heroes' top level goes
    // without.
    if (power) {
        Ref<Sprite> icon = createItemSprite(BAG_KIND_ACTION);
        icon->setScale(0.7);
        panel->addChild(place(icon.get(), {360, y}));
    }
    place(panel->add<Label>(std::to_string(before), FONTS_SIZE_MEDIUM, Hue::Cream), {430, y});
    place(panel->add<Sprite>(commonImage("arrow_4.png")), {500, y})->setScale(0.7);
    place(panel->add<Label>(std::to_string(now), FONTS_SIZE_MEDIUM, Hue::Good), {570, y});
}

} // namespace

TeamUpgradeDlg::TeamUpgradeDlg(int oldLevel, int newLevel, std::function<void()> closed)
    : TeamUpgradeDlg(oldLevel, newLevel, std::move(closed), HomeBO::getModuleOpensByLevel(newLevel)) {}

TeamUpgradeDlg::TeamUpgradeDlg(int oldLevel, int newLevel, std::function<void()> closed,
                               const std::vector<ModuleRow>& openings)
    : BaseDialog("dlg_bg_3.png", {.size = {Width, Height + (openings.empty() ? 0 : OpeningsHeight)}})
    , level_(newLevel)
    , whenOver_(std::move(closed)) {
    addTitle();
    addGains(oldLevel);
    // Shares the panel's 640 among the modules and centres the row. Two modules get a pitch of 320
    // and stand at (720 - 640 + 320) / 2 = 200 and at 520, even on both sides of 360. Without
    // modules the loop has no turn and neither value is used.
    double pitch = Panel.width / static_cast<double>(openings.size());
    double x = (Width - Panel.width + pitch) / 2;
    for (const ModuleRow& module : openings) {
        addOpening(module, x);
        x += pitch;
    }
}

void TeamUpgradeDlg::addTitle() {
    Vec2 head = {Width / 2, bg()->size().height - 15};
    auto* light = place(bg()->add<Sprite>(commonImage("light_1.png")), head);
    light->setZ(-1);
    light->run(repeatForever(rotateBy(4, 360)));
    auto* plate = place(bg()->add<Sprite>(commonImage("style_16.png")), head);
    place(plate->add<Sprite>("image/title/dlg/title_team_upgrade.png"), middleOf(plate));
}

void TeamUpgradeDlg::addGains(int oldLevel) {
    auto* panel = place(bg()->add<NinePatch>(commonImage("info_bg_8.png"), Panel),
                        {Width / 2, bg()->size().height - 60 - Panel.height / 2});
    place(panel->add<LordPortrait>(session<Lord>().portrait), {85, Panel.height / 2});

    place(panel->add<Label>("LV." + std::to_string(oldLevel), FONTS_SIZE_HUGE, Hue::Cream), {290, 188});
    place(panel->add<Sprite>(commonImage("arrow_4.png")), {390, 188});
    place(panel->add<Label>("LV." + std::to_string(level_), FONTS_SIZE_HUGE, Hue::Good), {490, 188});

    // The user's power is taken as the figure after the rise, so the one before is found by
    // subtracting what the levels gave back. The sum runs over the levels that were left: from 10
    // to 12 it adds the amounts of 10 and 11, not that of 12.
    int64_t power = UserInfo::getPower(), gained = 0;
    for (int level = oldLevel; level < level_; ++level) gained += LordDM::getBackPowerByLevel(level);
    addGain(panel, 134, text("HomeText", 7), true, LordDM::getLevelMaxPower(oldLevel),
            LordDM::getLevelMaxPower(level_));
    addGain(panel, 88, text("HomeText", 8), true, power - gained, power);
    addGain(panel, 42, text("HomeText", 53), false, LordDM::getHeroMaxLevel(oldLevel),
            LordDM::getHeroMaxLevel(level_));
}

void TeamUpgradeDlg::addOpening(const ModuleRow& module, double x) {
    // Only a module whose lordLv equals the new level counts as opened. Any other is greyed, gets
    // a lock and is told in the second wording, with the level it needs.
    bool opened = module.lordLv == level_;
    auto* icon = place(bg()->add<Sprite>("image/scene/" + module.asset + ".png"), {x, 158});
    if (!opened) {
        icon->setColor({150, 150, 150});
        place(icon->add<Sprite>(commonImage("icon_lock_4.png")), middleOf(icon));
    }
    Color color = opened ? Hue::Good : Hue::Bad;
    std::string when = fill(textItem("HomeText", "opening", opened ? 1 : 2), {module.lordLv});
    place(bg()->add<Label>(when, FONTS_SIZE_SMALL, color), {x, 84});
    place(bg()->add<Label>(module.name, FONTS_SIZE_SMALL, color), {x, 54});
}

void TeamUpgradeDlg::onShowEnd() {
    ManagerSound::playSound("ui_player_upgrade");
    // Not before: the taps of what led here must not close it.
    closeOutside([level = level_, over = whenOver_] {
        // Works on copies of the level and the function, so it needs nothing of the dialog by
        // then. The function is tested because it is empty when the caller gave none, and calling
        // an empty std::function throws.
        NewerDM::dispatchEvent(NewerDM::TRIGGER_TYPE_LEVELUP, 0, level);
        if (over) over();
    });
}
