#pragma once

#include "guide/GuideTip.h"

/// A hand that points to the only place that can be pressed; the rest of the screen rests.
class MaskBtnView : public GuideTip {
public:
    /// Hears of a press on the place: its beginning, then its end there or, elsewhere, that it was taken back.
    using Pressed = std::function<void(TouchPhase)>;
    explicit MaskBtnView(Vec2 place, Pressed pressed = {});
    /// Where a tap closes any dialog that closes by a tap beside it: over the screen's own way back, which says
    /// what for.
    static Vec2 beside();
    /// By which the guide hands the player's tap on.
    static constexpr int Finger = 99;
    void whenPressed(Pressed pressed) { pressed_ = std::move(pressed); }

    /// What is pointed at has moved.
    void pointAt(Vec2 place);
    /// A strip with a few words, on the side where there is room.
    void say(std::string_view words);
    std::optional<Vec2> wanted() const override { return place_; }

private:
    bool take(const Touch& touch);
    bool isAimedAt(Vec2 point) const;

    Vec2 place_;
    Pressed pressed_;
    Node* hand_;
    bool held_ = false;
};
