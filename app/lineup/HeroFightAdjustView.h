#pragma once

#include "gamedata/battle/Formation.h"
#include "lineup/LineupView.h"
#include "protocol/Listener.h"

/// Sets up a lineup that fights without the player. The return button sends it to the server, and leads away
/// once it is accepted; closing the game sends it, too.
class HeroFightAdjustView : public LineupView {
public:
    enum Use {
        VIEW_FOR_ARENA_DEF = 1, ///< the player's defence in the arena
        VIEW_FOR_ORE_GARRISON,  ///< new defenders for a mine
        VIEW_FOR_ORE_ADJUST     ///< other ones for a post that the player holds, from 1
    };
    explicit HeroFightAdjustView(Use use, int64_t oreId = 0, int orePosition = 0);
    /// Over the present screen, to send heroes to a mine's free post.
    static void openGarrison(int64_t oreId);

private:
    void onReturnCallback() override;

    bool isForMine() const { return use_ != VIEW_FOR_ARENA_DEF; }

    void takeOverPost();
    void send();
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
    bool sent_ = false;
};
