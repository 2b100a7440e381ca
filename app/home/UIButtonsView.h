#pragma once

#include "engine/world/Node.h"

#include <functional>

class MenuButton;

/// The way to the heroes in the lower left corner, and the bar beside it. The campaign's map shows it, too.
class UIButtonsView : public Node {
public:
    /// At home the bar has the bag as well, and its screens replace what else their level shows.
    enum Where { OnScreen, AtHome };
    explicit UIButtonsView(Where where = OnScreen);

private:
    MenuButton* addToBar(const char* look, std::function<void()> tapped);

    int places_ = 0;
};
