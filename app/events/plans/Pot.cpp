#include "events/plans/Pot.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/ItemView.h"
#include "shell/Global.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr const char* metals[Pot::Count] = {"tong", "yin", "jin"};

/// When to come for it.
std::string reminderOf(const ServerActivityPrize& prize) {
    if (prize.days == ServerActivityPrize::LoginDays) return text("ActivityText", 32);
    if (prize.days != ServerActivityPrize::EventDays) return "";
    const std::string& day = textItem("Activity7DaysText", 1, static_cast<int64_t>(prize.need));
    // The fourth day has a name, the eighth has none.
    return fill(text("ActivityText", 33),
                {day.empty() ? fill("%s", {prize.need}) + text("ActivityText", 17) : day});
}

} // namespace

std::string Pot::picture(int pot) {
    return commonImage(std::string("activity/") + metals[pot - 1] + "_pen.png");
}

std::string Pot::namePicture(int pot) {
    return commonImage(std::string("activity/") + metals[pot - 1] + "_pen_text.png");
}

const std::string& Pot::name(int pot) {
    return text("ActivityText", 33 + pot);
}

void Pot::drawPrize(Node* card, const ServerActivityPrize& prize) {
    constexpr double Pitch = 140, Scale = 0.8, HeadHeight = 38, StateRoom = 160;
    Size size = {card->size().width - 6, card->size().height - 4};
    auto* sheet = place(card->add<NinePatch>(commonImage("info_bg_75.png"), size), middleOf(card), Center);
    auto* head = place(sheet->add<Sprite>(commonImage("info_bg_106.png")), {size.width / 2, size.height}, Top);
    auto* title = place(head->add<Label>(prize.desc, FONTS_SIZE_SMALL, Hue::Gold), {20, HeadHeight / 2}, Left);
    place(head->add<Label>(reminderOf(prize), FONTS_SIZE_SMALL, Hue::Good),
          {30 + title->size().width, HeadHeight / 2}, Left);
    auto* things = place(sheet->add<Node>(), {10, (size.height - HeadHeight) / 2});
    double end = 0;
    for (const Award& award : prize.awards) {
        auto* item = place(things->add<ItemView>(award), {end + Pitch / 2, 0});
        item->setScale(Scale);
        item->extendItemViewToShowTipInfo();
        end += Pitch;
    }
    // Many draw together: beside them stands whether they can be claimed.
    things->setScale(std::min(1.0, (size.width - StateRoom) / std::max(end, 1.0)));
}
