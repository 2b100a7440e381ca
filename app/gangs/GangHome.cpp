#include "gangs/GangHome.h"

#include "engine/pictures/Armature.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/services/Utf8.h"
#include "gamedata/Lord.h"
#include "gangs/Fact.h"
#include "gangs/GangHeader.h"
#include "gangs/GangManageNoticeDlg.h"
#include "gangs/GangOptionDlg.h"
#include "gangs/camp/PartyMyHeroDlg.h"
#include "kit/Effect.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/UIView.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/TouchButton.h"
#include "player/gangs/PartyBO.h"
#include "protocol/requests/GangRequests.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

namespace {

constexpr double DeclarationLine = 276;
constexpr int Activities = 3, Camp = 5; // among the tiles

} // namespace

GangHome::GangHome() {
    setSize({UIView::Inside.width, UIView::Inside.height});
    addHeader();
    addDeclaration();
    addTiles();
}

void GangHome::addHeader() {
    auto* header = add<GangHeader>();
    header->whenIconTapped([] { make<GangOptionDlg>()->open(); });
    place(header, {0, size().height - header->size().height});
}

void GangHome::addDeclaration() {
    constexpr double Button = 150; // with its margins
    Label* words = addFact(this, 34, {20, DeclarationLine});
    // What an officer has just written is shown as it stands.
    auto say = [words, room = size().width - Button - words->position().x,
                written = false](const std::string& declaration) mutable {
        words->setText(!written && Utf8::isBlank(declaration) ? text("GangText", 63) : declaration);
        fit(words, room);
        written = true;
    };
    follow(
        words, [] { return session<Gang>().declaration; }, say);

    auto write = [] { make<GangManageNoticeDlg>()->open(); };
    auto* edit = add<MenuButton>("btn_1", write, text("GangText", 7));
    place(edit, {size().width - 76, DeclarationLine})->setScale(0.85);
    // Whoever hands over the mastership is a plain member.
    follow(edit, PartyBO::getMyOfficial,
           [edit](int official) { edit->setVisible(official > OFFICIAL_MEMBER); });
}

void GangHome::addTiles() {
    constexpr int Count = 5;
    double pitch = size().width / Count;
    auto mark = make<NinePatch>(commonImage("chose_bg_1.png"), Size{174, 232});
    mark->setVisible(false);
    for (int number = 1; number <= Count; ++number) {
        auto* tile = add<TouchButton>("gang/fun_" + std::to_string(number) + ".png");
        place(tile, {pitch * (number - 0.5), tile->size().height / 2 + 8});
        auto* name = tile->add<Label>(textItem("GangText", 164, number), FONTS_SIZE_SMALL, Hue::Gold);
        name->setOutline(Hue::Edge);
        place(name, {tile->size().width / 2, 39}, Center);
        if (number == Activities) addThief(tile);
        tile->setSound("");
        tile->whenPressed([this, tile, number, mark = mark.get()](Vec2) {
            ManagerSound::playNormalButtonSound();
            place(mark, tile->position(), Center)->setVisible(true);
            open(number);
        });
    }
    addChild(mark);
}

/// Runs about while grain is to be fought for.
void GangHome::addThief(Node* tile) {
    auto* thief = addLoop(tile, {tile->size().width / 2, 70}, {"tjb_paobu2_mc", "ui_gang_run"});
    thief->setScale(0.5);
    follow(
        thief, [] { return session<Lord>().captureId > 0; },
        [thief](bool robbed) { thief->setVisible(robbed); });
}

void GangHome::open(int tile) {
    constexpr const char* Screens[] = {"", "GangFunView", "PartyContributeView", "PartyActiveView",
                                       "GangShopView"};
    if (tile == Camp)
        ManagerRequest::requestPartyLordHero({this, [] { make<PartyMyHeroDlg>()->open(); }});
    else
        UIDirector::pushUI(Doors::make(Screens[tile]), UIDirector::UI_LEVEL_SECOND);
}
