#pragma once

#include "lineup/result/BalanceDlg.h"

/// How a duel has ended. It leads on to the next one, or after the last one, with a look back at all of them,
/// to the hall of the rings.
class RingBalanceDlg : public BalanceDlg {
public:
    RingBalanceDlg(const Fight& game, bool won);

private:
    void onShowEnd() override;
    void addWords();
    void addHistory();
    void addButton();
    void leave();

    bool over_;              ///< the ring, not only the duel
    Node* prizes_ = nullptr; ///< of a victory: they follow the words
};
