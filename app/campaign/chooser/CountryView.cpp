#include "campaign/chooser/CountryView.h"

#include "engine/pictures/Sprite.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "player/campaign/CombatProgress.h"
#include "shell/Global.h"
#include "tables/Texts.h"

#include <array>

namespace {

/// By chapter.
constexpr std::array<Vec2, 2> Cities = {{{575, 360}, {485, 240}}};

} // namespace

CountryView::CountryView() {
    auto* map = place(add<Sprite>("image/map/map_country.png"), {0, 0}, LowerLeft);
    setSize(map->size());
    place(add<Sprite>(commonImage("choseLevel/country_info.png")), {size().width, size().height}, LowerRight);
    for (size_t i = 0; i < Cities.size(); ++i) {
        int chapter = static_cast<int>(i) + 1;
        bool taken = chapter < CombatProgress::getProgressChapterId();
        auto* city = place(
            add<MenuButton>(taken ? "choseLevel/country_capture.png" : "choseLevel/country_not_capture.png"),
            Cities[i]);
        place(city->add<Sprite>(IMAGE_LEVEL + ("country_" + std::to_string(chapter)) + ".png"),
              {city->size().width / 2, 0});
        if (taken) continue;
        city->whenTapped([] {
            if (!Toast::isShow()) Toast::show(text("ChoseLevelText", "notTaken"));
        });
    }
}
