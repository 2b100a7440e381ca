#include "gangs/hall/GangFunView.h"

#include "engine/Label.h"
#include "engine/NinePatch.h"
#include "engine/Sprite.h"
#include "gamedata/Lord.h"
#include "gangs/GangHeader.h"
#include "gangs/hall/GangMemberApplyDlg.h"
#include "gangs/hall/GangMemberManaDlg.h"
#include "gangs/hall/GangMemberRow.h"
#include "kit/Hue.h"
#include "kit/MultiPageView.h"
#include "kit/Place.h"
#include "kit/icons/LordPortrait.h"
#include "kit/lists/GridList.h"
#include "kit/lists/ListSlider.h"
#include "player/gangs/PartyBO.h"
#include "protocol/ManagerRequest.h"
#include "shell/Global.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

enum Page : size_t { Members, Trends, Applicants, PageCount };
constexpr Rect Pages = {42, 38, 916, 268};
constexpr Rect Area = {0, 0, Pages.width, Pages.height - 8};
constexpr double TrendHeight = 62;

void drawTrend(Node* card, const GangTrend& trend) {
    constexpr double Column = 244;
    Size strip = {card->size().width - 20, card->size().height - 6};
    auto* plate = place(card->add<NinePatch>(commonImage("info_bg_62.png"), strip), middleOf(card));
    double middle = strip.height / 2;
    place(plate->add<Label>(trend.time, FONTS_SIZE_TINY, Hue::Muted), {20, middle}, Left);
    auto* content = plate->add<Label>(trend.content, FONTS_SIZE_TINY, Hue::Cream);
    content->setBox({strip.width - Column - 20, 0});
    place(content, {Column, middle}, Left);
}

void drawApplicant(Node* card, const GangApplicant& applicant) {
    Size strip = {card->size().width - 20, card->size().height - 8};
    auto* plate = place(card->add<NinePatch>(commonImage("info_bg_62.png"), strip), middleOf(card));
    double middle = strip.height / 2;
    const GangLord& lord = applicant.lord;
    place(plate->add<LordPortrait>(lord.lordIcon, lord.lordLevel), {66, middle})->setScale(0.76);
    place(plate->add<Label>(lord.lordName, FONTS_SIZE_MEDIUM, Hue::Gold), {130, middle}, Left);
    std::string date = text("GangText", 42) + applicant.applyDate;
    place(plate->add<Label>(date, FONTS_SIZE_SMALL, Hue::Muted), {strip.width - 30, middle}, Right);
}

GridList* addList(Node* page, double rowHeight, GridList::Draw draw) {
    auto* list = page->add<GridList>(Area, 1, rowHeight, std::move(draw));
    list->addSlider();
    list->addShades();
    return list;
}

} // namespace

GangFunView::GangFunView()
    : UIView("GangFunView") {
    setTitle("image/title/ui/title_gonghui.png");
    auto* header = getPanel()->add<GangHeader>();
    place(header, {Inside.x, Inside.y + Inside.height - header->size().height});
    addGifts();
    addPages();
    NotificationData::bindUpdate(this, PartyPowerEvent, [this] { updateGifts(); });
    NotificationData::bindUpdate(this, PartyApplyEvent, [this](const Value& change) {
        members_->refill(session<Gang>().lordList.size());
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
    updateGifts();
}

void GangFunView::updateGifts() {
    int left[] = {PartyBO::getGivePowerLeft(), PartyBO::getGetPowerLeft()};
    for (int i = 0; i < 2; ++i) gifts_[i]->setText(textItem("GangText", 184, i + 1) + std::to_string(left[i]));
}

void GangFunView::addPages() {
    size_t count = PartyBO::getMyOfficial() > OFFICIAL_MEMBER ? PageCount : Applicants;
    std::vector<std::string> captions;
    for (size_t i = 1; i <= count; ++i) captions.push_back(textItem("GangText", 165, static_cast<int64_t>(i)));
    auto fill = [this](Node* page, size_t index) {
        if (index == Members) addMembers(page);
        if (index == Trends) addTrends(page);
        if (index == Applicants) addApplicants(page);
    };
    auto* pages = getPanel()->add<MultiPageView>(Pages, captions, fill);
    pages->whenChanged([this](size_t index) { showPage(index); });
    pages->setPageIndex(Members);
}

void GangFunView::addMembers(Node* page) {
    members_ = addList(page, GangMemberRow::Height, [this](Node* card, size_t i) {
        card->add<GangMemberRow>(card->size(), session<Gang>().lordList[i],
                                 Listener<>{members_, [this, i] { members_->redraw(i); }});
    });
    members_->whenTapped([this](size_t i) { openMember(i); });
    members_->fill(session<Gang>().lordList.size());
}

void GangFunView::addTrends(Node* page) {
    trends_ =
        addList(page, TrendHeight, [](Node* card, size_t i) { drawTrend(card, session<Gang>().trends[i]); });
}

void GangFunView::addApplicants(Node* page) {
    applicants_ = addList(page, GangMemberRow::Height,
                          [](Node* card, size_t i) { drawApplicant(card, session<Gang>().applicants[i]); });
    applicants_->whenTapped([this](size_t i) { openApplicant(i); });
}

void GangFunView::showPage(size_t index) {
    if (index == Trends)
        PartyBO::getPartyTrends({trends_, [this] { trends_->fill(session<Gang>().trends.size()); }});
    if (index == Applicants)
        ManagerRequest::requestGetPartyApplyList(
            {applicants_, [this] { applicants_->fill(session<Gang>().applicants.size()); }});
}

void GangFunView::openMember(size_t index) {
    const GangMember& member = session<Gang>().lordList[index];
    GangOffice own = PartyBO::getMyOfficial();
    bool me = member.lord.lordId == session<Lord>().lordId;
    if (own == OFFICIAL_MEMBER || me) return;
    if (own == OFFICIAL_ELDER && member.official > OFFICIAL_MEMBER) return;
    make<GangMemberManaDlg>(member)->openOnScreen();
}

void GangFunView::openApplicant(size_t index) {
    auto decided = [this] { applicants_->fill(session<Gang>().applicants.size()); };
    make<GangMemberApplyDlg>(session<Gang>().applicants[index], Listener<>{applicants_, decided})
        ->openOnScreen();
}
