#pragma once

#include "engine/world/Node.h"

#include <functional>
#include <string>

class Label;
class Sprite;

/// A picture that is seen as far as something has got: experience, hit points, souls. Its position is its
/// centre.
///
///     auto* bar = place(card->add<ProgressBar>("bar_14.png", "bar_bg_14.png"), {150, 30});
///     bar->setPercent(souls / needed);
///     bar->setText("12/20");
class ProgressBar : public Node {
public:
    enum Direction { DIRECTION_HORIZONTAL, DIRECTION_VERTICAL };
    /// Fills from the left, or from the bottom.
    explicit ProgressBar(const std::string& bar, const std::string& background = {},
                         Direction direction = DIRECTION_HORIZONTAL);

    /// A share from 0 to 1.
    void setPercent(double share);
    double getPercent() const { return share_; }
    /// The picture behind it; nothing without one.
    Sprite* getBarBg() const { return bed_; }
    /// Another picture of the same size.
    void setBar(const std::string& bar);
    /// Words over the middle of the bar.
    void setText(std::string_view text);

    /// Moves from one share to another, a fiftieth a step, first through so many whole rounds: one for each
    /// level that was gained. `ended` is called at the end, unless another movement comes first.
    void animatePercent(double from, double to, int rounds = 0, std::function<void()> ended = {});
    /// Makes the next movements so many times as fast.
    void setAniScale(double scale) { speed_ = scale; }

private:
    void step();

    Sprite* bed_ = nullptr;
    Sprite* bar_;
    Label* label_ = nullptr;
    Size full_;
    Direction direction_;
    double share_ = 0;

    TimerId moving_ = 0;
    double reached_ = 0;
    double target_ = 0;
    double stride_ = 0;
    int rounds_ = 0;
    double speed_ = 1;
    std::function<void()> ended_;
};
