#include "heroes/dialogs/HeroUseExpItemDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "heroes/ExperienceBar.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/TouchButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/HeroHead.h"
#include "kit/icons/ItemView.h"
#include "player/BagBO.h"
#include "protocol/requests/ItemRequests.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr Vec2 HeadPlace = {110, 290};
constexpr double Column = 200; // where the hero's words begin
constexpr double ItemsRow = 112;
constexpr double ItemPitch = 200;
/// One item each so many steps, the first at once.
constexpr int HoldPace = 10;

} // namespace

HeroUseExpItemDlg::HeroUseExpItemDlg(int64_t heroId)
    : BaseDialog("info_bg_110.png", {.enter = ENTER_ACTION_SCALE})
    , fed_(heroId) {
    place(bg()->add<Sprite>(commonImage("label_exp.png")), {Column + 22, 258});
    bar_ = place(bg()->add<ExperienceBar>(322), {Column + 212, 258});
    bar_->show(fed_.hero().heroLv, fed_.hero().heroExp);
    showHero();
    place(bg()->add<Sprite>(commonImage("style_14.png")), {bg()->size().width / 2, 196})->setScale(0.7, 1);

    for (int64_t item : Items)
        if (BagBO::count(BAG_KIND_XIAOHAOPIN, item) > 0) addStock(item);
    double left = bg()->size().width / 2 - ItemPitch * (static_cast<double>(stocks_.size()) - 1) / 2;
    for (size_t i = 0; i < stocks_.size(); ++i)
        stocks_[i].button->setPosition(left + ItemPitch * static_cast<double>(i), ItemsRow);
    if (stocks_.empty()) {
        auto* hint = bg()->add<Label>(text("HeroText", 141), FONTS_SIZE_SMALL, Hue::Muted);
        place(hint, {bg()->size().width / 2, ItemsRow}, Center);
    }
    closeOutside([this] { send(); });
    whenExit(Listener<>{Owner::login(), [this] { send(); }});
}

void HeroUseExpItemDlg::addStock(int64_t itemId) {
    size_t index = stocks_.size();
    auto view = make<ItemView>(BAG_KIND_XIAOHAOPIN, itemId);
    auto* button = bg()->add<TouchButton>(view);
    button->setSound("");
    button->whenPressed([this, index](Vec2) { hold(index); });
    button->whenMoved([this, button](Vec2 point) {
        if (!button->covers(point)) letGo();
    });
    button->whenReleased([this](Vec2) { letGo(); });
    stocks_.push_back({itemId, 0, button});
    follow(
        button, [this, index] { return leftOf(stocks_[index]); },
        [this, shown = view.get()](double left) {
            // What was used is on its way then, and not booked yet.
            if (!closing()) shown->setCount(left);
        });
}

double HeroUseExpItemDlg::leftOf(const Stock& stock) {
    return BagBO::count(BAG_KIND_XIAOHAOPIN, stock.itemId) - static_cast<double>(stock.used);
}

void HeroUseExpItemDlg::hold(size_t stock) {
    letGo();
    held_ = stock;
    frames_ = 0;
    holding_ = everyStep([this] {
        if (frames_++ % HoldPace == 0) useHeld();
    });
}

void HeroUseExpItemDlg::letGo() {
    stopTimer(holding_);
}

void HeroUseExpItemDlg::useHeld() {
    Stock& stock = stocks_[held_];
    std::string refusal = fed_.refusal();
    if (refusal.empty() && leftOf(stock) <= 0) refusal = text("HeroText", 142);
    if (!refusal.empty()) {
        letGo();
        return Toast::show(refusal);
    }
    stock.used += 1;
    int levels = fed_.feed(stock.itemId);
    bar_->growTo(fed_.hero().heroLv, fed_.hero().heroExp, levels);
    showHero();
    celebrateFeeding(bg(), HeadPlace, levels > 0);
}

void HeroUseExpItemDlg::showHero() {
    if (plate_) plate_->remove();
    if (head_) head_->remove();
    Ref<Node> plate = createHeroPlate(fed_.hero());
    bg()->addChild(place(plate.get(), {Column, 316}, Left));
    plate_ = plate.get();
    head_ = place(bg()->add<HeroHead>(fed_.hero()), HeadPlace);
}

void HeroUseExpItemDlg::send() {
    std::map<int64_t, int64_t> used;
    for (Stock& stock : stocks_) used[stock.itemId] = std::exchange(stock.used, 0);
    ManagerRequest::requestUseItemExt({}, fed_.hero().heroId, used);
}
