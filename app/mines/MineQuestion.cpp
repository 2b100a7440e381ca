#include "mines/MineQuestion.h"

#include "player/mines/TreasureBO.h"

MineQuestion::MineQuestion(const Mine& mine, Answered ok)
    : ConfirmDialog("", std::move(ok)) {
    closeWhen([id = mine.treasureId] {
        const Mine* now = TreasureBO::getShownById(id);
        return !now || now->over;
    });
}
