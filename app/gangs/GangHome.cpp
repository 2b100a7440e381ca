#include "gangs/GangHome.h"

#include "engine/Armature.h"
#include "engine/Label.h"
#include "engine/NinePatch.h"
#include "engine/Sprite.h"
#include "gamedata/Lord.h"
#include "gangs/GangHeader.h"
#include "gangs/GangManageNoticeDlg.h"
#include "gangs/GangOptionDlg.h"
#include "gangs/camp/PartyMyHeroDlg.h"
#include "kit/Effect.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/UIView.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/TouchButton.h"
#include "player/gangs/PartyBO.h"
#include "protocol/ManagerRequest.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

namespace {

constexpr double DeclarationLine = 276;
/// Behind the tiles; the last one opens a dialog.
constexpr const char* Screens[] = {"GangFunView", "PartyContributeView", "PartyActiveView", "GangShopView"};
constexpr size_t ActivityTile = 2;

} // namespace

GangHome::GangHome() {
    setSize({UIView::Inside.width, UIView::Inside.height});
    addHeader();
    addDeclaration();
    addTiles();
}

void GangHome::addHeader() {
    auto* header = add<GangHeader>();
    header->whenIconTapped([header] {
        make<GangOptionDlg>(Listener<>{header, [header] { header->show(); }})->openOnScreen();
    });
    place(header, {0, size().height - header->size().height});
}

void GangHome::addDeclaration() {
    const std::string& declaration = session<Gang>().declaration;
    auto* caption = add<Label>(text("GangText", 34), FONTS_SIZE_SMALL, Hue::Muted);
    place(caption, {20, DeclarationLine}, Left);
    declaration_ =
        add<Label>(declaration.empty() ? text("GangText", 63) : declaration, FONTS_SIZE_SMALL, Hue::Cream);
    place(declaration_, {20 + caption->size().width, DeclarationLine}, Left);

    auto showNew = [this] { declaration_->setText(session<Gang>().declaration); };
    auto write = [this, showNew] { make<GangManageNoticeDlg>(Listener<>{this, showNew})->openOnScreen(); };
    auto* edit = add<MenuButton>("btn_1", write, text("GangText", 7));
    place(edit, {size().width - 76, DeclarationLine})->setScale(0.85);
    // Whoever hands over the mastership is a plain member.
    auto showEdit = [edit] { edit->setVisible(PartyBO::getMyOfficial() > OFFICIAL_MEMBER); };
    NotificationData::bindUpdate(edit, PartyApplyEvent, showEdit);
    showEdit();
}

void GangHome::addTiles() {
    double pitch = size().width / static_cast<double>(tiles_.size());
    for (size_t i = 0; i < tiles_.size(); ++i) {
        auto number = static_cast<int>(i) + 1;
        auto* tile = add<TouchButton>("gang/fun_" + std::to_string(number) + ".png");
        place(tile, {pitch * (static_cast<double>(i) + 0.5), tile->size().height / 2 + 8});
        auto* name = tile->add<Label>(textItem("GangText", 164, number), FONTS_SIZE_SMALL, Hue::Gold);
        name->setOutline(Hue::Edge);
        place(name, {tile->size().width / 2, 39}, Center);
        tile->setSound("");
        tile->whenPressed([this, i](Vec2) { open(i); });
        tiles_[i] = tile;
    }
    mark_ = add<NinePatch>(commonImage("chose_bg_1.png"), Size{174, 232});
    mark_->setVisible(false);

    Node* activities = tiles_[ActivityTile];
    auto* thief = addLoop(activities, {activities->size().width / 2, 70}, {"tjb_paobu2_mc", "ui_gang_run"});
    thief->setScale(0.5);
    auto showThief = [thief] { thief->setVisible(session<Lord>().captureId > 0); };
    NotificationData::bindUpdate(thief, PartyCaptureEvent, showThief);
    showThief();
}

void GangHome::open(size_t tile) {
    ManagerSound::playNormalButtonSound();
    place(mark_, tiles_[tile]->position(), Center)->setVisible(true);
    if (tile < std::size(Screens))
        UIDirector::pushUI(Doors::make(Screens[tile]), UIDirector::UI_LEVEL_SECOND);
    else
        ManagerRequest::requestPartyLordHero({this, [] { make<PartyMyHeroDlg>()->openOnScreen(); }});
}
