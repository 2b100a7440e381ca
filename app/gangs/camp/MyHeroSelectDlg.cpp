#include "gangs/camp/MyHeroSelectDlg.h"

#include "gamedata/heroes/Roster.h"
#include "kit/Place.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/icons/HeroHead.h"
#include "kit/lists/GridList.h"
#include "player/gangs/GangCampBO.h"
#include "protocol/ManagerRequest.h"
#include "shell/Session.h"
#include "tables/Texts.h"

MyHeroSelectDlg::MyHeroSelectDlg(size_t slot, Listener<> sent)
    : BaseDialog("dlg_bg_3.png")
    , slot_(slot)
    , sent_(std::move(sent)) {
    constexpr size_t PerRow = 5;
    constexpr double RowHeight = 108, HeadScale = 0.7;
    std::vector<int64_t> heroes = GangCampBO::getHeroCanUp();
    auto draw = [heroes](Node* card, size_t i) {
        if (const HeroTable* hero = session<Roster>().find(heroes[i]))
            place(card->add<HeroHead>(*hero), middleOf(card))->setScale(HeadScale);
    };
    auto* list = bg()->add<GridList>(Rect{32, 36, 555, 308}, PerRow, RowHeight, draw);
    list->whenTapped([this, heroes](size_t i) { ask(heroes[i]); });
    list->addSlider();
    list->addShades();
    list->fill(heroes.size());
    closeOutside();
}

void MyHeroSelectDlg::ask(int64_t heroId) {
    make<ConfirmDialog>(text("GangText", 83), Listener<>{this, [this, heroId] { send(heroId); }})->open();
}

void MyHeroSelectDlg::send(int64_t heroId) {
    auto position = static_cast<int64_t>(slot_) + 1;
    auto done = [this](Request&) {
        sent_();
        startCloseDialog();
    };
    ManagerRequest::requestPartyHeroUp({this, done}, position, heroId, position);
}
