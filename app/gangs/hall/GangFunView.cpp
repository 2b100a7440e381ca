#include "gangs/hall/GangFunView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gangs/GangHeader.h"
#include "gangs/hall/GangApplyListView.h"
#include "gangs/hall/GangMemberListView.h"
#include "gangs/hall/GangTrendsListView.h"
#include "kit/Hue.h"
#include "kit/MultiPageView.h"
#include "kit/Place.h"
#include "player/gangs/PartyBO.h"
#include "shell/Global.h"
#include "shell/NotificationData.h"
#include "tables/Texts.h"

namespace {

enum Page : size_t { Members, Trends, Applicants, PageCount };
constexpr Rect Pages = {42, 38, 916, 262};
constexpr double ListWidth = 884;

} // namespace

GangFunView::GangFunView()
    : UIView("GangFunView") {
    setTitle("image/title/ui/title_gonghui.png");
    auto* header = getPanel()->add<GangHeader>();
    place(header, {Inside.x, Inside.y + Inside.height - header->size().height});
    addGifts();
    addPages();
    NotificationData::bindUpdate(this, PartyPowerEvent, [this] { updateGivePower(); });
    NotificationData::bindUpdate(this, PartyApplyEvent, [this](const Value& change) {
        // The dialog that handed the mastership over still says so.
        if (change["tag"] == OFFICIAL_MASTER) after(0, [this] { onReturnCallback(); });
    });
}

void GangFunView::addGifts() {
    constexpr const char* Pictures[] = {"gang/givePower.png", "gang/getPower.png"};
    Vec2 at = {524, Pages.y + Pages.height + 28};
    for (int i = 0; i < 2; ++i) {
        place(getPanel()->add<Sprite>(commonImage(Pictures[i])), at, Left);
        gifts_[i] = place(getPanel()->add<Label>("", FONTS_SIZE_SMALL, Hue::Cream), at + Vec2{46, 0}, Left);
        at.x += 226;
    }
    updateGivePower();
}

void GangFunView::updateGivePower() {
    int left[] = {PartyBO::getGivePowerLeft(), PartyBO::getGetPowerLeft()};
    for (int i = 0; i < 2; ++i) gifts_[i]->setText(textItem("GangText", 184, i + 1) + std::to_string(left[i]));
}

void GangFunView::addPages() {
    size_t count = PartyBO::getMyOfficial() > OFFICIAL_MEMBER ? PageCount : Applicants;
    std::vector<std::string> captions;
    for (size_t i = 1; i <= count; ++i) captions.push_back(textItem("GangText", 165, static_cast<int64_t>(i)));
    auto fill = [this](Node* page, size_t index) {
        Rect area = {(Pages.width - ListWidth) / 2, 0, ListWidth, Pages.height - 8};
        if (index == Members) page->add<GangMemberListView>(area);
        if (index == Trends) trends_ = page->add<GangTrendsListView>(area);
        if (index == Applicants) applicants_ = page->add<GangApplyListView>(area);
    };
    auto* pages = getPanel()->add<MultiPageView>(Pages, captions, fill);
    pages->whenChanged([this](size_t index) { clickPageCallback(index); });
    pages->setPageIndex(Members);
}

void GangFunView::clickPageCallback(size_t index) {
    if (index == Trends) trends_->load();
    if (index == Applicants) applicants_->load();
}
