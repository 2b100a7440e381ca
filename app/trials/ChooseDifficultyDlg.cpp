#include "trials/ChooseDifficultyDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Lord.h"
#include "gamedata/battle/ModeRow.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/TouchButton.h"
#include "kit/dialogs/RuleDescDlg.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/ItemView.h"
#include "player/heroes/HeroBO.h"
#include "player/trials/TrialBO.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/ManagerTimer.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

namespace {

constexpr double HeadY = 283;
constexpr double CardPitch = 226;
constexpr double CardY = 134;

std::string words(const TextKey& key) {
    return text("MartialFieldText", key);
}

bool isOpen(const TrialDM::Trial& trial) {
    return session<Lord>().level >= trial.lordLv;
}

} // namespace

ChooseDifficultyDlg::ChooseDifficultyDlg(BattleMode mode)
    : BaseDialog("dlg_bg_4.png")
    , mode_(mode)
    , content_(bg()->add<Node>()) {
    closeOutside();
    place(bg()->add<Sprite>(commonImage("npc_1.png")), {130, bg()->size().height - 6}, Bottom)->setZ(-1);
    auto openTo = [mode] { return std::pair(TrialBO::getCount(mode), session<Lord>().level); };
    follow(this, openTo, [this](const auto& now) { draw(now.first); });
    everyStep([this] { showCooldown(); });
    // A new day opens other trials, and brings new tries.
    NotificationData::bindUpdate(this, NewDayEvent, [this] { startCloseDialog(); });
}

void ChooseDifficultyDlg::draw(int count) {
    count_ = count;
    cooldown_ = nullptr;
    frame_ = nullptr;
    content_->removeAllChildren();
    std::vector<TrialDM::Trial> trials = TrialDM::getData(mode_);
    if (trials.empty()) return;
    addHead(trials[0].powerCost);
    int difficulty = 0;
    for (const TrialDM::Trial& trial : trials) addCard(trial, ++difficulty);
}

void ChooseDifficultyDlg::addHead(int powerCost) {
    place(content_->add<Sprite>(commonImage("icon_action.png")), {50, HeadY})->setScale(0.9);
    place(content_->add<Label>(std::to_string(powerCost), FONTS_SIZE_MEDIUM, Hue::Cream), {76, HeadY}, Left);
    std::string left = count_ > 0 ? fill(words(4), {count_}) : textItem("MartialFieldText", 4, 2);
    auto* tries = content_->add<Label>(left, FONTS_SIZE_SMALL, count_ > 0 ? Hue::Good : Hue::Bad);
    place(tries, {130, HeadY}, Left);
    cooldown_ = content_->add<Label>("", FONTS_SIZE_SMALL, Hue::Bad);
    place(cooldown_, {140 + tries->size().width, HeadY}, Left);

    double right = bg()->size().width - 36;
    if (!TrialDM::isDrill(mode_)) {
        const std::string& effect = textItem("BaGuaText", "chooseDiffDesp", mode_ - VIEW_FOR_BAGUA_GOLD + 1);
        place(content_->add<Label>(effect, FONTS_SIZE_TINY, Hue::Gold), {right, HeadY}, Right);
        return;
    }
    const char* awards = mode_ == VIEW_FOR_YANWU_MUREN ? "muRenAwardDespText" : "meiRenAwardDespText";
    auto* button = content_->add<MenuButton>(
        "btn_1", [awards] { make<RuleDescDlg>(words(awards))->open(); }, words(5));
    place(button, {right - button->size().width / 2, HeadY})->setScale(0.9);
}

void ChooseDifficultyDlg::addCard(const TrialDM::Trial& trial, int difficulty) {
    bool open = isOpen(trial);
    auto board = make<Sprite>(commonImage("info_bg_66.png"));
    board->setGrey(!open);
    auto* card = content_->add<TouchButton>(board, [this, trial] { choose(trial); });
    place(card, {bg()->size().width / 2 + (difficulty - 2.5) * CardPitch, CardY});
    Size size = card->size();
    place(card->add<Label>(open ? trial.name : words(6), FONTS_SIZE_SMALL, open ? Hue::Gold : Hue::Muted),
          {size.width / 2, size.height - 24});

    bool awards = !trial.awards.empty();
    auto* badge = card->add<Sprite>(commonImage("degree_" + std::to_string(difficulty) + ".png"));
    place(badge, {size.width / 2, awards ? 128.0 : 98.0})->setScale(0.85);
    badge->setGrey(!open);

    constexpr size_t MostAwards = 3;
    constexpr double Pitch = 66, Scale = 0.55;
    size_t count = std::min(trial.awards.size(), MostAwards);
    for (size_t i = 0; i < count; ++i) {
        double fromMiddle = static_cast<double>(i) - static_cast<double>(count - 1) / 2;
        auto* item = card->add<ItemView>(trial.awards[i].kind, trial.awards[i].id);
        place(item, {size.width / 2 + fromMiddle * Pitch, 44})->setScale(Scale);
        item->extendItemViewToShowTipInfo();
    }

    auto* frame = place(card->add<NinePatch>(commonImage("item_q_5.png"), size), middleOf(card));
    frame->setVisible(false);
    if (!open) return;
    card->whenPressed([this, frame](Vec2) { showFrame(frame); });
    card->whenReleased([this, card](Vec2 point) {
        if (!card->covers(point)) showFrame(nullptr);
    });
}

void ChooseDifficultyDlg::showFrame(Node* frame) {
    if (frame_) frame_->setVisible(false);
    frame_ = frame;
    if (frame_) frame_->setVisible(true);
}

void ChooseDifficultyDlg::showCooldown() {
    if (!cooldown_) return;
    int64_t left = TrialBO::getCdTime(mode_);
    cooldown_->setVisible(count_ > 0 && left > 0);
    if (left > 0) cooldown_->setText(fill(words("cdTime"), {ManagerTimer::formatMinSec(left)}));
}

void ChooseDifficultyDlg::choose(const TrialDM::Trial& trial) {
    // Nor does its card tell the name.
    if (!isOpen(trial)) return Toast::show(fill(text("NewerText", 8), {trial.lordLv, ""}));
    if (count_ <= 0) return Toast::show(textItem("MartialFieldText", 4, 2));
    if (TrialBO::getCdTime(mode_) > 0) return Toast::show(words("cdDesp1"));
    HeroBO::asynGetEmployHero(modeRow(mode_).employ,
                              {this, [this, id = trial.id] {
                                   Value fight = Value::record({{"viewFor", mode_}, {"combatId", id}});
                                   if (UIDirector::pushUI(Doors::make("StartGameView", fight))) close();
                               }});
}
