#pragma once

#include "engine/world/Node.h"

#include <functional>
#include <vector>

class ProgressBar;
class ScaleButton;
struct GangCombat;

/// The map of one raid chapter, with its cities and how far the siege of each has got.
class GangScrollPageCell : public Node {
public:
    /// `chosen` is told of each open city that the player taps.
    GangScrollPageCell(int chapter, std::function<void(const GangCombat&)> chosen);

    /// Shows what was asked for last, which must be this chapter.
    void updateCombatUi();

private:
    struct City {
        const GangCombat* combat;
        ScaleButton* button;
        ProgressBar* bar;
        bool open = true; ///< until the server has told how far the siege is
    };
    void addCity(const GangCombat& combat);
    void choose(size_t index);

    std::vector<City> cities_;
    std::function<void(const GangCombat&)> chosen_;
};
