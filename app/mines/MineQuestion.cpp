#include "mines/MineQuestion.h"

#include "kit/Follow.h"
#include "player/mines/TreasureBO.h"

MineQuestion::MineQuestion(const Mine& mine, Answered ok)
    : ConfirmDialog("", std::move(ok)) {
    auto isOver = [id = mine.treasureId] {
        const Mine* now = TreasureBO::getShownById(id);
        return !now || now->over;
    };
    follow(this, isOver, [this](bool over) {
        if (over) startCloseDialog();
    });
}
