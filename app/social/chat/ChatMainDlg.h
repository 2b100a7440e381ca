#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "player/social/ChatDM.h"

#include <map>

class ChatPage;
class MultiPageView;

/// What players say to each other, on a panel that is pulled out of the left edge and pushed back there. While
/// it is open it asks for news.
///
/// It hears "drag" with the finger's x while it is pulled, then "open".
class ChatMainDlg : public BaseDialog {
public:
    ChatMainDlg(ChatDM::Channel channel, std::function<void()> closed);

protected:
    void onShowEnd() override;

private:
    void addEnds();
    void addEdge(std::function<void()> closed);
    void setOffset(double offset);
    void open();
    void poll();
    void talkTo(const ChatPlayer& player);

    std::vector<ChatDM::Channel> channels_;
    std::map<ChatDM::Channel, ChatPage*> pages_;
    MultiPageView* tabs_;
};
