#include "gangs/bosses/PartyCaptureDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Lord.h"
#include "gamedata/battle/BattleMode.h"
#include "gangs/bosses/PartyCaptureHisDlg.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/dialogs/RuleDescDlg.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/ItemView.h"
#include "player/UserBO.h"
#include "player/gangs/PartyCaptureBO.h"
#include "player/social/ChatDM.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/ManagerTimer.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

namespace {

constexpr double HeadRow = 446, Foot = 84;

bool isOwner() {
    const PartyCapture* capture = PartyCaptureBO::getCapture();
    return capture && capture->lordId == session<Lord>().lordId;
}

std::vector<const GangDM::Monster*> squads() {
    return GangDM::getCaptureByType(GangDM::Monster::Thief);
}

} // namespace

PartyCaptureDlg::PartyCaptureDlg()
    : BaseDialog("dlg_bg_11.png") {
    setTitle("image/title/ui/title_gonghui_capture.png");
    hasCloseButton();
    auto explain = [] { make<RuleDescDlg>(text("GangText", "captureRuleContent"))->open(); };
    place(bg()->add<MenuButton>("btn_15", explain), {90, HeadRow});
    double middle = bg()->size().width / 2;
    place(bg()->add<Sprite>(commonImage("icon_clock.png")), {middle - 118, HeadRow})->setScale(0.7);
    time_ = place(bg()->add<Label>("", FONTS_SIZE_SMALL, Hue::Cream), {middle - 94, HeadRow}, Left);
    auto status = [] {
        const PartyCapture* capture = PartyCaptureBO::getCapture();
        return capture ? capture->status : std::array<int, 3>();
    };
    follow(this, status, [this](const std::array<int, 3>&) { addBands(); });
    addPassAwards();
    if (isOwner()) addOwnerButtons();
    everyStep([this] { updateTime(); });
}

void PartyCaptureDlg::updateTime() {
    if (!PartyCaptureBO::getCapture()) {
        question_.goodsChanged();
        return startCloseDialog();
    }
    time_->setText(fill(text("GangText", 193), {ManagerTimer::format(PartyCaptureBO::getTime())}));
}

void PartyCaptureDlg::addBands() {
    constexpr double Pitch = 230;
    const PartyCapture* capture = PartyCaptureBO::getCapture();
    if (!capture) return;
    if (bands_) bands_->remove();
    bands_ = place(bg()->add<Node>(), {bg()->size().width / 2 - Pitch, 270});
    for (size_t i = 0; i < capture->status.size(); ++i) {
        std::string picture = "gang/capture" + std::to_string(i + 1) + ".png";
        auto* band = bands_->add<ScaleButton>(picture, [this, i] { onChosenBand(i); });
        place(band, {Pitch * static_cast<double>(i), 0});
        if (capture->status[i] != PartyCapture::Beaten) continue;
        for (const char* mark : {"gang/mask.png", "gang/killed.png"})
            place(band->add<Sprite>(commonImage(mark)), middleOf(band));
    }
}

void PartyCaptureDlg::addPassAwards() {
    constexpr double Scale = 0.6, Pitch = 70;
    if (squads().empty()) return;
    const std::vector<Award>& awards = squads().front()->passAward;
    auto* label = bg()->add<Label>(text("GangText", 194), FONTS_SIZE_SMALL, Hue::Gold);
    place(label, {80, Foot}, Left);
    double x = 120 + label->size().width;
    for (const Award& award : awards) {
        auto* item = place(bg()->add<ItemView>(award), {x, Foot});
        item->setScale(Scale);
        x += Pitch;
    }
}

void PartyCaptureDlg::addOwnerButtons() {
    auto addButton = [this](int words, double x, std::function<void()> tapped) {
        place(bg()->add<MenuButton>("btn_2", std::move(tapped), textItem("GangText", 196, words)), {x, Foot});
    };
    addButton(1, 540, [] { make<PartyCaptureHisDlg>()->open(); });
    addButton(2, 730, [this] { invite(); });
}

void PartyCaptureDlg::invite() {
    Listener<> sent{this, [] { Toast::show(text("GangText", 231)); }};
    question_.open(make<ConfirmDialog>(text("GangText", 197),
                                       [sent] { ChatDM::sendCaptureChat(session<Lord>().captureId, sent); }));
}

void PartyCaptureDlg::onChosenBand(size_t index) {
    const PartyCapture* capture = PartyCaptureBO::getCapture();
    if (!capture || index >= squads().size() || capture->status[index] == PartyCapture::Beaten) return;
    if (capture->status[index] == PartyCapture::InFight) {
        Toast::show(text("GangText", 195));
        // That fight may be over.
        return PartyCaptureBO::getPartyCapture(capture->captureBattleId, {});
    }
    if (PartyCaptureBO::hasFightedCapture(session<Lord>().lordId)) return Toast::show(text("GangText", 198));
    if (UserBO::getVigor() < PartyCaptureBO::CAPTURE_VIGOR_NEED) return Toast::show(text("GangText", 200));
    int64_t squadId = squads()[index]->captureId;
    if (!isOwner()) return fight(squadId);
    question_.open(
        make<ConfirmDialog>(text("GangText", 226), Listener<>{this, [this, squadId] { fight(squadId); }}));
}

void PartyCaptureDlg::fight(int64_t squadId) {
    Value battle = Value::record({{"viewFor", VIEW_FOR_PARTY_CAPTURE}, {"combatId", squadId}});
    close();
    UIDirector::pushUI(Doors::make("StartGameView", battle), UIDirector::UI_LEVEL_MIN);
}
