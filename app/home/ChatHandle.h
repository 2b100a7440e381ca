#pragma once

#include "engine/world/Node.h"

/// The tab at the left edge of the screen from which the player pulls out the chat.
///
/// The door "ChatMainDlg" gives the panel. It hears "drag" with the finger's x, then "open", and answers when
/// it has closed. It hangs on `home`, and stays there when the town is built anew.
class ChatHandle : public Node {
public:
    explicit ChatHandle(Node* home);

private:
    bool take(const Touch& touch);

    Node* home_;
    Node* tab_;
    Handle<Node> panel_;
};
