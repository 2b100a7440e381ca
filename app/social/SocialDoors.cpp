#include "social/SocialDoors.h"

#include "engine/services/Nth.h"
#include "kit/dialogs/RivalDlg.h"
#include "kit/text/NumberHelper.h"
#include "player/social/FameRankBo.h"
#include "shell/Doors.h"
#include "social/chat/ChatBlackListDlg.h"
#include "social/chat/ChatMainDlg.h"
#include "social/fame/FameRankTopView.h"
#include "social/mail/MailsView.h"
#include "tables/Texts.h"

namespace {

/// With the private channel as data it opens there.
Ref<Node> chatMainDlg(const Value& channel, const Doors::Answer& closed) {
    auto page = channel == ChatDM::TYPE_PRIVATE ? ChatDM::TYPE_PRIVATE : ChatDM::TYPE_WORLD;
    return make<ChatMainDlg>(page, [closed] {
        if (closed) closed(true);
    });
}

/// {board, lordId}: where the player found the lord.
Ref<Node> fameRankRivalDlg(const Value& found, const Doors::Answer&) {
    auto board = found["board"] == FameRankBo::RANK_LEVEL ? FameRankBo::RANK_LEVEL : FameRankBo::RANK_FIGHT;
    int place = FameRankBo::getRank(board, found["lordId"].toInt());
    // Others may have risen above the last place meanwhile.
    if (place == 0) return {};
    const FameRank& lord = nth(FameRankBo::getAll(board), place);
    std::vector<RivalDlg::Line> lines = {{text("ArenaText", 29), std::to_string(place)},
                                         {text("ArenaText", 31), NumberHelper::whole(lord.fightValue)}};
    return make<RivalDlg>(RivalDlg::Rival{lord.lordIcon, lord.lordName, lord.lordLevel, lines});
}

} // namespace

void setSocialDoors() {
    Doors::set("MailsView", Doors::maker<MailsView>());
    Doors::set("ChatMainDlg", chatMainDlg);
    Doors::set("ChatBlackListDlg", Doors::maker<ChatBlackListDlg>());
    Doors::set("FameRankTopView", Doors::maker<FameRankTopView>());
    Doors::set("FameRankRivalDlg", fameRankRivalDlg);
}
