#pragma once

#include "gamedata/battle/Fighter.h"
#include "kit/dialogs/Dialog.h"

#include <string>
#include <vector>

/// Another lord on a card: who it is, a few lines about it, and its lineup.
///
///     make<RivalDlg>(RivalDlg::Rival{lord.icon, lord.nick, lord.level, {{"排名: ", "3"}}})->open();
class RivalDlg : public Dialog {
public:
    struct Line {
        std::string caption;
        std::string value;
    };
    struct Rival {
        int64_t portrait = 0;
        std::string name = {};
        int level = 0;
        std::vector<Line> lines = {}; ///< three at most
        std::string footer = {};
        /// By default the one that the server was last asked about ("getRivalHeros").
        std::optional<Wave> lineup = {};
    };
    explicit RivalDlg(const Rival& rival);
};
