#include "heroes/dialogs/YuanShenDropWayDlg.h"

#include "kit/Place.h"
#include "kit/icons/ItemView.h"
#include "kit/lists/ItemWayView.h"
#include "player/BagBO.h"

#include <algorithm>

YuanShenDropWayDlg::YuanShenDropWayDlg(int64_t heroId)
    : BaseDialog("dlg_bg_2.png") {
    Size board = bg()->size();
    auto* soul = place(bg()->add<ItemView>(BAG_KIND_YUANSHEN, heroId), {board.width / 2, board.height - 88});
    soul->setScale(0.9);
    std::vector<int64_t> stages = BagBO::getItemWay(BAG_KIND_YUANSHEN, heroId).stages;
    std::ranges::sort(stages);
    std::string name = BagBO::getItemInfo(BAG_KIND_YUANSHEN, heroId).name;
    auto* ways = bg()->add<ItemWayView>(BAG_KIND_YUANSHEN, heroId, stages, name, true);
    place(ways, {board.width / 2, 226});
    closeOutside();
}
