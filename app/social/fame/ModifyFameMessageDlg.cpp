#include "social/fame/ModifyFameMessageDlg.h"

#include "tables/Texts.h"

ModifyFameMessageDlg::ModifyFameMessageDlg(FameRankBo::Board board)
    : InputDialog(text("FameRankText", 3), [this, board] {
        FameRankBo::asynSetMessage(board, input(), {this, [this] { cancel(); }});
    }) {
    setInput(FameRankBo::getMyMessage(board));
    addDice([this] { setInput(FameRankBo::getRandomMessage(rolled_++)); });
    closeOutside();
}
