#pragma once

#include "kit/lists/MapPager.h"

class GangRaidBar;
class PreGangCombatDlg;
struct GangCombat;

/// The raids of the gang as maps, one a chapter, over the bar with what the player needs for them. A chapter
/// can be turned to once the player's own campaign is past it. Each map is asked for anew whenever it comes
/// into sight.
class GangScrollPage : public MapPager {
public:
    /// Shows a chapter, or (0) the last one that the player has passed.
    explicit GangScrollPage(int chapter);

protected:
    void onEnter() override;

private:
    void refresh(bool hasShade = true);
    void chose(const GangCombat& combat);

    GangRaidBar* bottomUi_;
    Handle<PreGangCombatDlg> dialog_;
};
