#pragma once

#include "engine/pictures/NinePatch.h"

#include <string>

class Label;

/// What a destiny level gives, under its name. A level that doesn't exist has question marks.
class DestinyColumn : public NinePatch {
public:
    /// The values' colour tells the present level from the next.
    DestinyColumn(int level, Size size, Color values);

    /// What it takes to get there, beside the level's name.
    void addCondition(const std::string& words, Color color);

private:
    Label* name_;
};
