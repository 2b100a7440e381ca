#include "trials/manors/PatrolReport.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/trials/ManorDM.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/ItemView.h"
#include "kit/lists/CardList.h"
#include "player/BagBO.h"
#include "player/trials/ManorBO.h"
#include "shell/Global.h"
#include "shell/ManagerTimer.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

constexpr Rect Story = {34, 106, 484, 270};
constexpr Rect Loot = {534, 106, 344, 270};
constexpr double FootY = 64;

void drawAward(Node* card, const Award& award) {
    auto* item = place(card->add<ItemView>(award), middleOf(card));
    item->setScale(0.76);
    item->extendItemViewToShowTipInfo();
}

} // namespace

PatrolReport::PatrolReport(int64_t manorId, std::function<void()> collected)
    : manorId_(manorId) {
    for (const Rect& area : {Story, Loot})
        place(add<NinePatch>(commonImage("info_bg_5.png"), Size{area.width, area.height}), {area.x, area.y},
              LowerLeft);
    constexpr double Inset = 6;
    auto inner = [](const Rect& area) {
        return Rect{area.x + Inset, area.y + Inset, area.width - 2 * Inset, area.height - 2 * Inset};
    };
    history_ = add<CardList<Event>>(inner(Story), 1, 62,
                                    [this](Node* card, const Event& event) { drawEvent(card, event); });
    bag_ = add<CardList<Award>>(inner(Loot), 3, 104, drawAward);
    history_->addShades();
    bag_->addShades();

    auto* caption =
        place(add<Label>(text("ManorText", 9), FONTS_SIZE_SMALL, Hue::Muted), {Story.x + 8, FootY}, Left);
    next_ =
        place(add<Label>("", FONTS_SIZE_SMALL, Hue::Good), {Story.x + 20 + caption->size().width, FootY}, Left);
    place(add<Sprite>(commonImage("icon_clock.png")), {380, FootY})->setScale(0.8);
    left_ = place(add<Label>("", FONTS_SIZE_SMALL, Hue::Cream), {404, FootY}, Left);
    collect_ = place(add<MenuButton>("btn_2", std::move(collected), text("ManorText", 7)),
                     {Loot.x + Loot.width / 2, FootY});
    refresh();
    ManagerTimer::addTickListener(this, [this](int64_t) { refresh(); });
}

void PatrolReport::refresh() {
    const ManorPatrol* patrol = ManorBO::getManorPatrol(manorId_);
    if (!patrol) return;
    left_->setText(ManagerTimer::format(patrol->getLeftTime()));
    next_->setText(ManagerTimer::formatMinSec(patrol->getPatrolAwardLeftTime()));
    collect_->setEnabled(patrol->getLeftTime() == 0);
    if (size_t reached = patrol->getCurShowHistory(); reached != reached_) showReached(reached);
}

void PatrolReport::showReached(size_t entries) {
    const ManorPatrol& patrol = *ManorBO::getManorPatrol(manorId_);
    reached_ = entries;
    std::vector<Event> events;
    for (size_t entry = 0; entry < entries; ++entry)
        for (auto patrolId = patrol.history[entry].rbegin(); patrolId != patrol.history[entry].rend();
             ++patrolId)
            events.push_back({*patrolId, patrol.getPatrolTimeAtHistoryId(entry)});
    history_->refill(std::move(events));
    bag_->refill(ManorBO::getBagsByHistory(patrol, entries));
}

void PatrolReport::drawEvent(Node* card, const Event& event) const {
    const ManorPatrol* patrol = ManorBO::getManorPatrol(manorId_);
    const HeroTable* hero = patrol ? session<Roster>().find(patrol->heroId) : nullptr;
    ManorDM::Patrol happened = ManorDM::getPatrolById(event.patrolId);
    double middle = card->size().height / 2;
    place(card->add<Label>("【" + ManagerTimer::format(event.time) + "】", FONTS_SIZE_TINY, Hue::Muted),
          {0, middle}, Left);
    auto* story =
        card->add<Label>(fill(happened.desc, {hero ? hero->kind->heroName : ""}), FONTS_SIZE_TINY, Hue::Cream);
    place(story, {112, middle + 13}, Left);
    const Award& award = happened.award;
    std::string gain = fill(text("ManorText", 12),
                            {BagBO::getItemInfo(award.kind, award.id).name, static_cast<int64_t>(award.count)});
    place(card->add<Label>(gain, FONTS_SIZE_TINY, Color{255, 234, 1}), {112, middle - 13}, Left);
}
