#pragma once

#include "engine/world/Scene.h"
#include "player/LordName.h"

class Sprite;
class TextBox;

/// A new player makes a lord: a name, with a dice for those who have none in mind, and a portrait.
class RoleScene : public Scene {
public:
    RoleScene();

protected:
    void onEnter() override;
    void onExit() override;

private:
    void buildLord(Vec2 at);
    void buildPortraits(Vec2 middle);
    void rollName();
    void choose(int portrait);
    void confirm();

    TextBox* name_;
    LordName::Dice dice_;
    /// 0: none chosen yet.
    int portrait_ = 0;
    Sprite* figure_;
};
