#include "events/plans/SpringFestivalActivityView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "engine/services/Nth.h"
#include "events/plans/Pot.h"
#include "events/plans/ShowSpringAwardDlg.h"
#include "gamedata/Lord.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/Awards.h"
#include "kit/text/RichLabel.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

constexpr double Pitch = 245;

const std::string& words(int key) {
    return text("ActivityText", key);
}

} // namespace

SpringFestivalActivityView::SpringFestivalActivityView()
    : PlanPage(ACTIVITY_ID_CORNUCOPIA) {
    followEvent();
}

void SpringFestivalActivityView::showNoFundView() {
    double middle = Inside.width / 2;
    auto* plate = place(content_->add<Sprite>(commonImage("info_bg_104.png")), {middle, Inside.height - 20});
    place(plate->add<Sprite>(commonImage("activity/label_1.png")), middleOf(plate));
    for (int pot = 1; pot <= Pot::Count; ++pot) addPot(pot);
    place(content_->add<Label>(words(30), FONTS_SIZE_SMALL, Hue::Muted), {24, 26}, Left);
    auto showAll = [this] { make<ShowSpringAwardDlg>(event())->open(); };
    place(content_->add<MenuButton>("btn_1", showAll, words(29)), {Inside.width - 90, 28});
}

void SpringFestivalActivityView::addPot(int pot) {
    auto index = static_cast<size_t>(pot) - 1;
    if (index >= event().plans.size()) return;
    double x = Inside.width / 2 + (pot - 2) * Pitch;
    auto* button = content_->add<ScaleButton>(Pot::picture(pot), [this, pot] { chose(pot); });
    place(button, {x, 174});
    place(content_->add<Sprite>(Pot::namePicture(pot)), {x, 262});
    Ref<Node> price = createAwardLine({{BAG_KIND_INGOT, 0, event().plans[index].price}}, Hue::Gold);
    content_->addChild(place(price.get(), {x, 76}, Center));
}

void SpringFestivalActivityView::showOwnFundView() {
    constexpr double ListHeight = 280;
    auto* choice = place(content_->add<RichLabel>(), {150, (Inside.height + ListHeight) / 2});
    choice->print(words(27), FONTS_SIZE_SMALL, Hue::Gold);
    if (event().fundType > 0) choice->addIcon(make<Sprite>(Pot::namePicture(event().fundType)));
    choice->print(words(28), FONTS_SIZE_SMALL, Hue::Gold);
    addPrizes({0, 0, Inside.width, ListHeight}, Pot::RowHeight, Pot::drawPrize);
}

void SpringFestivalActivityView::chose(int pot) {
    if (session<Lord>().ingot < nth(event().plans, pot).price) return Toast::show(words(58));
    buy(fill(words(37), {Pot::name(pot)}), pot);
}
