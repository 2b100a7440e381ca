#pragma once

#include "engine/world/Node.h"

#include <functional>

class Label;

/// Chooses how many, from 1 to a limit: one by one, by a slider, or all at once. It stands on paper.
class CountBox : public Node {
public:
    /// `changed` hears of every other number.
    explicit CountBox(std::function<void(int count)> changed);

    int count() const { return count_; }
    void setLimit(int limit);

    static constexpr Size Extent = {340, 118};

private:
    void addTrack();
    void slideTo(Vec2 screenPoint);
    void set(int count);
    void showKnob();

    int limit_ = 1;
    int count_ = 1;
    std::function<void(int)> changed_;
    Label* number_;
    Node* track_ = nullptr;
    Node* knob_ = nullptr;
};
