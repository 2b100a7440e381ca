#pragma once

#include "guide/GuideTip.h"

#include <string>

class Sprite;

/// People speak to the player, who taps anywhere to go on. The scene lies in the dark from their first words
/// until the guide lights it up again.
class AssistSceneTipView : public GuideTip {
public:
    AssistSceneTipView();

    struct Speech {
        std::string text;
        int picture; ///< the speaker's portrait
        bool onRight = false;
    };
    /// Who speaks on as soon as he is heard stays where he is.
    void say(const Speech& speech, std::function<void()> heard);
    /// Offers a way out of the guide beside these words.
    void offerSkip(std::function<void()> skip);
    void lightUp();
    std::optional<Vec2> wanted() const override;

private:
    void showSpeaker(const Speech& speech);
    void darken(int opacity);
    void hear();

    Sprite* veil_;
    int darkness_ = 0; ///< to which the veil is on its way
    Node* words_ = nullptr;
    std::function<void()> heard_;

    Sprite* speaker_ = nullptr;
    Speech speech_; ///< by which he came
};
