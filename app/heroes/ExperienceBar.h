#pragma once

#include "engine/world/Node.h"

class BitmapLabel;
class ProgressBar;

/// A hero's experience within its level, "120/400". Its position is its centre.
class ExperienceBar : public Node {
public:
    explicit ExperienceBar(double width);
    void show(int level, int64_t exp);
    /// Moves there, once through the whole bar for each level gained.
    void growTo(int level, int64_t exp, int levelsGained);
    /// Until it shows another value.
    void clearNumbers();

private:
    double write(int level, int64_t exp);

    ProgressBar* bar_;
    BitmapLabel* numbers_;
};
