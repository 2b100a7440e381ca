#include "lineup/result/HeroShowList.h"

#include "engine/pictures/Sprite.h"
#include "kit/Place.h"
#include "kit/icons/HeroHead.h"

namespace {

/// The room for a head, at full scale.
constexpr Size Place = {140, 136};
constexpr double FrontRoom = 0.85, RearRoom = 0.6;
constexpr double FrontHead = 0.75, RearHead = 0.55;
/// Between the columns, and between the rows.
constexpr Size Gap = {90, 10};

} // namespace

HeroShowList::HeroShowList(const FightList& heroes, FormatView::Direction direction) {
    double row = Place.height * FrontRoom;
    setAnchor(Center);
    setCascadeOpacity(true);
    setSize({Place.width * (FrontRoom + RearRoom) + Gap.width, LANES * row + (LANES - 1) * Gap.height});
    for (size_t i = 0; i < heroes.size(); ++i) {
        bool front = i < LANES;
        double edge = Place.width * (front ? FrontRoom : RearRoom) / 2;
        bool atRight = front == (direction == FormatView::FORMAT_DIRECTION_RIGHT);
        auto lane = static_cast<double>(i % LANES);
        Vec2 point = {atRight ? size().width - edge : edge,
                      size().height - (lane + 0.5) * row - lane * Gap.height};
        auto* frame = place(add<Sprite>(commonImage("head_q_0.png")), point);
        frame->setScale(front ? FrontHead : RearHead);
        if (heroes[i])
            place(frame->add<HeroHead>(*heroes[i]), middleOf(frame));
        else
            place(frame->add<Sprite>(commonImage(front ? "icon_1.png" : "icon_2.png")), middleOf(frame));
    }
}
