#include "gangs/hall/GangFunView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gangs/GangHeader.h"
#include "gangs/hall/GangApplyListView.h"
#include "gangs/hall/GangMemberListView.h"
#include "gangs/hall/GangTrendsListView.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/MultiPageView.h"
#include "kit/Place.h"
#include "player/gangs/PartyBO.h"
#include "shell/Global.h"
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
    // It is the place of an office: whoever hands his over, or is sent away, leaves it.
    follow(
        this,
        [this, office = PartyBO::getMyOfficial()] { return visible() && PartyBO::getMyOfficial() < office; },
        [this](bool lost) {
            if (lost) onReturnCallback();
        });
}

void GangFunView::addGifts() {
    auto addCount = [this](int number, const char* picture, int (*count)()) {
        Vec2 at = {298 + 226.0 * number, Pages.y + Pages.height + 28};
        place(getPanel()->add<Sprite>(commonImage(picture)), at, Left);
        auto* left = place(getPanel()->add<Label>("", FONTS_SIZE_SMALL, Hue::Cream), at + Vec2{46, 0}, Left);
        follow(left, count, [left, number](int now) {
            left->setText(textItem("GangText", 184, number) + std::to_string(now));
        });
    };
    addCount(1, "gang/givePower.png", PartyBO::getGivePowerLeft);
    addCount(2, "gang/getPower.png", PartyBO::getGetPowerLeft);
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
    pages_ = getPanel()->add<MultiPageView>(Pages, captions, fill);
    pages_->whenChanged([this](size_t index) { clickPageCallback(index); });
    pages_->setPageIndex(Members);
}

void GangFunView::clickPageCallback(size_t index) {
    if (index == Members) return void(shown_ = Members);
    // It opens once it is there: a refused one would stay empty under its tab.
    pages_->setPageIndex(shown_);
    Listener<> show = {this, [this, index] { pages_->setPageIndex(shown_ = index); }};
    index == Trends ? trends_->load(show) : applicants_->load(show);
}
