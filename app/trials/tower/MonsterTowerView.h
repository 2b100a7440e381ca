#pragma once

#include "kit/UIView.h"

class MonsterTowerStageInfoView;
class MosterTowerListView;

/// The monster tower: fifteen guarded floors, climbed in one run.
class MonsterTowerView : public UIView {
public:
    MonsterTowerView();

private:
    void addInfoBar();
    void showTower();
    void choose(int floor);
    void askRestart();

    MosterTowerListView* tower_ = nullptr;
    MonsterTowerStageInfoView* info_ = nullptr;
};
