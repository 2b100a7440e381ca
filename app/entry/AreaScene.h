#pragma once

#include "entry/EntryScene.h"

struct Zone;

/// The choice of a game server: the one played on last, or any from the whole list.
class AreaScene : public EntryScene {
public:
    AreaScene();

private:
    void showServer(int64_t id);
    void showAllServers();
    Node* newView(Size size, Vec2 position);

    void enterServer();
    void enterServer(const Zone& zone);

    /// One of the two is there at a time.
    Node* view_ = nullptr;
};
