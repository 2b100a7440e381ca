#include "social/fame/ModifyFameMessageDlg.h"

#include "tables/Texts.h"

ModifyFameMessageDlg::ModifyFameMessageDlg(FameRankBo::Board board, Listener<> changed)
    : InputDialog(text("FameRankText", 3), [this, board, changed = std::move(changed)] {
        FameRankBo::asynSetMessage(board, input(), {this, [this, changed] {
                                                        changed();
                                                        cancel();
                                                    }});
    }) {
    setInput(FameRankBo::getMyMessage(board));
    addDice([this] { setInput(FameRankBo::getRandomMessage(rolled_++)); });
    closeOutside();
}
