#pragma once

#include "guide/GuideTip.h"

#include <string>

/// Somebody speaks to the player, who taps anywhere to go on.
class AssistSceneTipView : public GuideTip {
public:
    struct Speech {
        std::string text;
        int picture; ///< the speaker's portrait
        bool onRight = false;
        bool last = false; ///< the scene lights up at once: it doesn't wait for another speaker
    };
    explicit AssistSceneTipView(const Speech& speech, std::function<void()> heard);

    /// Offers a way out of the guide.
    void offerSkip(std::function<void()> skip);
    Vec2 wanted() const override;

protected:
    void onEnter() override;

private:
    Node* veil_;
};
