#include "gangs/Fact.h"

#include "engine/pictures/Label.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "shell/Global.h"
#include "tables/Texts.h"

Label* addFact(Node* on, int caption, Vec2 at, std::string_view value) {
    constexpr double Gap = 6;
    auto* words = place(on->add<Label>(text("GangText", caption), FONTS_SIZE_SMALL, Hue::Muted), at, Left);
    Vec2 behind = at + Vec2{words->size().width + Gap, 0};
    return place(on->add<Label>(value, FONTS_SIZE_SMALL, Hue::Cream), behind, Left);
}
