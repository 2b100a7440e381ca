#pragma once

#include "gamedata/items/GemDM.h"
#include "kit/dialogs/BaseDialog.h"

class ScrollPage;

/// Tells all about a gem: what it gives at each of its steps, and in full also the set that it belongs to and
/// the skill that the set brings.
class GemAttributeDlg : public BaseDialog {
public:
    enum Extent { Full, Brief };
    explicit GemAttributeDlg(int64_t keyId, Extent extent = Full);

private:
    void addGem(const Gem& gem, Extent extent);
    void addSet(const HeroKind& hero);
    void addSkill(const HeroKind& hero);
    void addSteps(const Gem& gem);
    void turn(int direction);
    void showTitle(size_t step);

    std::vector<const Gem*> steps_;
    ScrollPage* pages_ = nullptr;
    Node* title_ = nullptr;
};
