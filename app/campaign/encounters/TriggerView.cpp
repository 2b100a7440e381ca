#include "campaign/encounters/TriggerView.h"

#include "campaign/encounters/EncounterChest.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Lord.h"
#include "gamedata/campaign/TriggerDM.h"
#include "kit/Hue.h"
#include "kit/Interlude.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/Awards.h"
#include "kit/icons/ItemView.h"
#include "kit/lists/CardList.h"
#include "kit/text/CountdownLabel.h"
#include "protocol/requests/CampaignRequests.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/ManagerTimer.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

#include <algorithm>

using namespace TriggerBo;

namespace {

constexpr Size Detail = {800, 400};
constexpr size_t CardsInSight = 6;
constexpr double CardScale = 0.85, ChosenScale = 0.9;
constexpr double ChestPitch = 300;
constexpr double ChoicesFromMiddle = 250;

std::string words(int number) {
    return text("TriggerText", number);
}

bool isLocked(const Encounter& encounter) {
    return encounter.type == TRIGGER_TYPE_BAOXIANG && encounter.getLeftTime() > goldChestCd;
}

bool isThere(const Encounter& encounter) {
    std::vector<Encounter> all = getShowTriggerList();
    return std::ranges::any_of(all,
                               [&encounter](const Encounter& each) { return each.keyId == encounter.keyId; });
}

/// A dark strip, so that words can be read over any picture.
Node* addStrip(Node* on, Vec2 middle, Size size) {
    return place(on->add<NinePatch>(commonImage("info_bg.png"), size), middle);
}

/// The chosen one has a board of its own, between the other and the words.
void drawCard(Node* card, const Encounter& each) {
    constexpr int OverMark = 6;
    place(card->add<Sprite>(commonImage("btn_21_normal.png")), middleOf(card))->setScale(CardScale);
    auto* front = place(card->add<Node>(), middleOf(card));
    front->setScale(CardScale);
    front->setZ(OverMark);
    place(front->add<Sprite>(commonImage("trigger/type" + std::to_string(each.type) + ".png")),
          {0, each.endTime ? 14.0 : 0.0});
    if (!each.endTime) return;
    std::string over = each.type == TRIGGER_TYPE_BAOXIANG ? "" : words(1);
    auto* left = front->add<CountdownLabel>(FONTS_SIZE_SMALL, Hue::Cream, [over](int64_t seconds) {
        return seconds > 0 ? ManagerTimer::format(seconds) : over;
    });
    place(left, {0, -20})->start(*each.getLeftTime());
}

} // namespace

TriggerView::TriggerView()
    : UIView("TriggerView", "image/scene/bg_trigger.jpg") {
    hasPanel(false);
    addTitleView(1);
    getReturnButton()->setZ(1);
    // When all were taken it goes at once, which takes a place on the stack.
    whenEnter([this] { initPageView(); });
}

void TriggerView::initPageView() {
    std::vector<Encounter> encounters = getShowTriggerList();
    if (list_) list_->remove();
    list_ = nullptr;
    if (encounters.empty()) return onReturnCallback();
    Rect row = {(size().width - Detail.width) / 2, GAME_ORIGIANL_Y + 14, Detail.width, 96};
    list_ =
        add<CardList<Encounter>>(row, 1, Detail.width / CardsInSight, drawCard, ListView::DIRECTION_HORIZONTAL);
    auto mark = make<Sprite>(commonImage("btn_21_selected.png"));
    mark->setScale(ChosenScale);
    list_->setMark(mark);
    list_->whenTapped([this](const Encounter&) { showChosen(); });
    list_->fill(encounters);
    list_->createSlider();
    list_->addShades();
    list_->select(encounters.size() - 1);
    list_->show(encounters.size() - 1);
    showChosen();
}

const Encounter& TriggerView::encounter() const {
    return *list_->chosen();
}

void TriggerView::showChosen() {
    // Should the server refuse, nothing of the one before may be taken in its place.
    clearDetail();
    asynTriggerDetail(encounter(), {this, [this] { showDetail(); }});
}

void TriggerView::clearDetail() {
    if (detail_) detail_->remove();
    detail_ = nullptr;
    chests_.clear();
}

void TriggerView::showDetail() {
    clearDetail();
    detail_ = add<Node>();
    detail_->setSize(Detail);
    place(detail_, middleOf(this) + Vec2{0, 20}, Center);
    if (getTriggerDetail().empty()) return;
    switch (encounter().type) {
    case TRIGGER_TYPE_BAOXIANG: showGoldChest(); break;
    case TRIGGER_TYPE_3BAOXIANG: showSilverChests(); break;
    case TRIGGER_TYPE_SHOP: showOffer("trigger/bg2.jpg"); break;
    case TRIGGER_TYPE_HERO: showOffer("trigger/bg1.jpg"); break;
    default: return;
    }
    addClock();
}

void TriggerView::addClock() {
    if (!encounter().endTime) return;
    auto* strip = addStrip(detail_, {170, Detail.height - 42}, {290, 44});
    place(strip->add<Sprite>(commonImage("icon_clock.png")), {26, 22})->setScale(0.8);
    int64_t left = *encounter().getLeftTime();
    bool gold = encounter().type == TRIGGER_TYPE_BAOXIANG, locked = isLocked(encounter());
    auto write = [gold, locked](int64_t seconds) {
        if (locked) return fill(words(2), {ManagerTimer::format(seconds)});
        if (seconds == 0) return words(8);
        return gold ? words(3) : fill(words(6), {ManagerTimer::format(seconds)});
    };
    auto* label = place(strip->add<CountdownLabel>(FONTS_SIZE_SMALL, Hue::Cream, write), {50, 22}, Left);
    if (locked)
        label->start(left - goldChestCd, [this] { showDetail(); });
    else
        label->start(left);
}

void TriggerView::showGoldChest() {
    const Offer& offer = getTriggerDetail()[0];
    Vec2 middle = {Detail.width / 2, 190};
    auto* prize = place(detail_->add<ItemView>(offer.award), {Detail.width - 60, Detail.height - 40});
    prize->setScale(0.6);
    prize->extendItemViewToShowTipInfo();
    if (isLocked(encounter()))
        return void(place(detail_->add<Sprite>(commonImage("trigger/item1.png")), middle));
    chests_ = {place(detail_->add<EncounterChest>(EncounterChest::Gold, offer.taken), middle)};
    if (offer.taken) return;
    addChoice(-ChoicesFromMiddle, textItem("TriggerText", 4, 1), TRIGGER_ACCEPT);
    addChoice(ChoicesFromMiddle, textItem("TriggerText", 4, 2), TRIGGER_ACCEPT_DOUBLE);
}

void TriggerView::showSilverChests() {
    const std::vector<Offer>& offers = getTriggerDetail();
    for (size_t i = 0; i < offers.size(); ++i) {
        auto* chest = detail_->add<EncounterChest>(EncounterChest::Silver, offers[i].taken, [this, i] {
            buyBtnClicked(TRIGGER_ACCEPT, static_cast<int>(i));
        });
        double fromMiddle = static_cast<double>(i) - static_cast<double>(offers.size() - 1) / 2;
        chests_.push_back(place(chest, {Detail.width / 2 + fromMiddle * ChestPitch, 200}));
    }
    auto* strip = addStrip(detail_, {Detail.width / 2, 60}, {Detail.width, 48});
    place(strip->add<Label>(TriggerDM::getDataById(encounter().triggerId).desc, FONTS_SIZE_SMALL, Hue::Cream),
          middleOf(strip));
}

void TriggerView::showOffer(const std::string& picture) {
    const Award& award = getTriggerDetail()[0].award;
    place(detail_->add<Sprite>(commonImage(picture)), middleOf(detail_));
    place(detail_->add<NinePatch>(commonImage("chose_bg_3.png"), Detail), middleOf(detail_));
    auto* view = place(detail_->add<ItemView>(award), {90, 230});
    view->extendItemViewToShowTipInfo();
    auto* plate = addStrip(detail_, {90, 152}, {146, 40});
    const std::string& caption = BagBO::getItemInfo(award.kind, award.id).name;
    auto* name = place(plate->add<Label>(caption, FONTS_SIZE_SMALL, Hue::Gold), middleOf(plate), Center);
    fit(name, 132);
    if (award.kind == BAG_KIND_HERO) {
        auto* strip = addStrip(detail_, {330, 235}, {340, 120});
        auto* desc =
            strip->add<Label>(TriggerDM::getDataById(encounter().triggerId).desc, FONTS_SIZE_SMALL, Hue::Cream);
        desc->setBox({316, 0});
        place(desc, middleOf(strip));
    }
    addChoice(-ChoicesFromMiddle, textItem("TriggerText", 7, 1), TRIGGER_IGNORE);
    addChoice(ChoicesFromMiddle, textItem("TriggerText", 7, 2), TRIGGER_ACCEPT);
}

void TriggerView::addChoice(double x, const std::string& label, Choice choice) {
    Vec2 at = {Detail.width / 2 + x, 45};
    place(detail_->add<MenuButton>(
              choice == TRIGGER_IGNORE ? "btn_1" : "btn_2", [this, choice] { buyBtnClicked(choice); }, label),
          at);
    double price = getPrice(encounter(), choice);
    if (price <= 0) return;
    auto* strip = addStrip(detail_, at + Vec2{0, 56}, {130, 40});
    Ref<Node> line = createAwardLine({{BAG_KIND_INGOT, 0, price}});
    strip->addChild(place(line.get(), middleOf(strip), Center));
}

void TriggerView::buyBtnClicked(Choice choice, int index) {
    if (encounter().type != TRIGGER_TYPE_3BAOXIANG && getTriggerDetail()[0].taken)
        return Toast::show(words(11));
    if (encounter().isOver()) return Toast::show(words(8));
    // Questions may outlive this screen.
    Listener<> go = {this, [this, choice, index] { accept(choice, index); }};
    if (choice == TRIGGER_IGNORE) return make<ConfirmDialog>(words(13), go)->open();
    double price = getPrice(encounter(), choice);
    if (price <= 0) return go();
    auto pay = [go, price] {
        if (session<Lord>().ingot >= price) return go();
        make<ConfirmDialog>(words(10), [] {
            UIDirector::pushUI(Doors::make("VipFrameView"), UIDirector::UI_LEVEL_MIN);
        })->open();
    };
    make<ConfirmDialog>(fill(textItem("TriggerText", 9, encounter().type), {price}), Listener<>{this, pay})
        ->open();
}

void TriggerView::accept(Choice choice, int index) {
    // It may have been taken, and the answer lost.
    auto refused = [this](int64_t code) {
        Toast::show(errorText(code));
        ManagerRequest::requestTriggerList(
            {this, [this] {
                 if (!isThere(encounter())) return initPageView();
                 asynTriggerDetail(encounter(), {this, [this] { showDetail(); }});
             }});
    };
    triggerAccept(encounter(), choice, index,
                  {this, [this, choice, index](const Taken& taken) { openBox(choice, index, taken); }},
                  {this, refused});
}

void TriggerView::openBox(Choice choice, int index, const Taken& taken) {
    Listener<> goOn = {this, [this, gone = taken.gone] {
                           if (gone) initPageView();
                       }};
    if (choice == TRIGGER_IGNORE) {
        Toast::show(fill(words(14), {ingnoreCoin}));
        return goOn();
    }
    // Other encounters may have come into sight while the answer was on its way.
    auto chest = static_cast<size_t>(index);
    if (chest >= chests_.size()) return BagBO::show(taken.granted, goOn);
    // Until the prizes are there, nothing else can be touched.
    auto* cover = add<Interlude>();
    cover->setZ(9999);
    after(chests_[chest]->open(), [this, cover, goOn, granted = taken.granted] {
        cover->remove();
        showDetail();
        BagBO::show(granted, goOn);
    });
}
