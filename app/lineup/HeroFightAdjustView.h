#pragma once

#include "gamedata/battle/Formation.h"
#include "lineup/LineupView.h"
#include "protocol/Listener.h"

/// Sets up a lineup that fights without the player. The return button sends it to the server, and leads away
/// once it is accepted.
class HeroFightAdjustView : public LineupView {
public:
    /// `VIEW_FOR_ARENA_DEF`: the player's defence in the arena. The others are for a mine: new defenders, or
    /// other ones for a post that the player holds.
    enum Use : int { VIEW_FOR_ARENA_DEF = 1, VIEW_FOR_ORE_GARRISON = 2, VIEW_FOR_ORE_ADJUST = 3 };
    /// {viewFor}, one of these. For a mine also its {oreId}, and to change a lineup {orePosition}: the post.
    explicit HeroFightAdjustView(const Value& data);
    /// Over the present screen, to send heroes to a mine's free post.
    static void openGarrison(int64_t oreId);

private:
    void onReturnCallback() override;

    void takeOverPost();
    void sendDefence();
    void sendGarrison();
    /// Tells why and leaves, with everything as it was: trying again would only be refused again.
    Listener<int64_t> refused();
    void leave();

    Use use_;
    int64_t oreId_;
    int orePosition_;
    /// The arena's defence, in case the server refuses another.
    Formation before_;
    /// Who had defenders can't take them all away.
    bool needsHero_ = false;
};
