#include "social/SocialDoors.h"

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

/// {board, place}: where the player found the lord.
Ref<Node> fameRankRivalDlg(const Value& found, const Doors::Answer&) {
    auto board = found["board"] == FameRankBo::RANK_LEVEL ? FameRankBo::RANK_LEVEL : FameRankBo::RANK_FIGHT;
    auto place = static_cast<size_t>(found["place"].toInt());
    const std::vector<FameRank>& ranks = FameRankBo::getAll(board);
    if (place < 1 || place > ranks.size()) return {};
    const FameRank& lord = ranks[place - 1];
    std::vector<std::string> lines = {text("ArenaText", 29) + std::to_string(place),
                                      text("ArenaText", 31) + NumberHelper::whole(lord.fightValue)};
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
