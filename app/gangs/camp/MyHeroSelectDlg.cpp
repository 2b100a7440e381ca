#include "gangs/camp/MyHeroSelectDlg.h"

#include "gamedata/heroes/Roster.h"
#include "kit/Follow.h"
#include "kit/Place.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/icons/HeroHead.h"
#include "kit/lists/CardList.h"
#include "player/gangs/GangCampBO.h"
#include "protocol/requests/GangRequests.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>

MyHeroSelectDlg::MyHeroSelectDlg(int64_t position)
    : BaseDialog("dlg_bg_3.png")
    , position_(position) {
    constexpr size_t PerRow = 5;
    constexpr double RowHeight = 105, HeadScale = 0.7;
    auto draw = [](Node* card, int64_t heroId) {
        if (const HeroTable* hero = session<Roster>().find(heroId))
            place(card->add<HeroHead>(*hero), middleOf(card))->setScale(HeadScale);
    };
    auto* list = bg()->add<CardList<int64_t>>(Rect{32, 40, 555, 300}, PerRow, RowHeight, draw);
    list->whenTapped([this](int64_t heroId) { ask(heroId); });
    list->createSlider();
    list->addShades();
    follow(list, GangCampBO::getHeroCanUp, [list](const std::vector<int64_t>& free) { list->refill(free); });
    closeOutside();
    closeWhen([position = position_] {
        auto slot = std::ranges::find(GangCampBO::getCamp(), position, &CampSlot::position);
        return slot != GangCampBO::getCamp().end() && slot->heroId > 0;
    });
}

void MyHeroSelectDlg::ask(int64_t heroId) {
    make<ConfirmDialog>(text("GangText", 83), Listener<>{this, [this, heroId] { send(heroId); }})->open();
}

void MyHeroSelectDlg::send(int64_t heroId) {
    ManagerRequest::requestPartyHeroUp({}, position_, heroId, position_);
}
