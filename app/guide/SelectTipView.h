#pragma once

#include "guide/GuideTip.h"

#include <string>

/// A scene of the opening: a picture, a few words, and what the player answers.
class SelectTipView : public GuideTip {
public:
    /// Yes or no.
    static Ref<SelectTipView> question(const std::string& words, std::function<void(bool agreed)> answered);
    /// What came of it.
    static Ref<SelectTipView> outcome(bool agreed, const std::string& words, std::function<void()> seen);

    SelectTipView(const std::string& picture, const std::string& words);
    std::optional<Vec2> wanted() const override;

protected:
    void onEnter() override;

private:
    void addButton(const std::string& caption, double x, std::function<void()> tapped);

    Node* scenery_;
    Node* button_ = nullptr;
};
