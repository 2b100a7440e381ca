#include "home/ChatHandle.h"

#include "engine/pictures/Sprite.h"
#include "kit/Place.h"
#include "shell/Doors.h"
#include "shell/ManagerSound.h"

ChatHandle::ChatHandle(Node* home)
    : home_(home) {
    tab_ = add<Sprite>(commonImage("btn_7_normal.png"));
    setSize(tab_->size());
    place(tab_, middleOf(this));
    onTouch([this](const Touch& touch) { return take(touch); });
}

bool ChatHandle::take(const Touch& touch) {
    switch (touch.phase) {
    case TouchPhase::Began: {
        ManagerSound::playNormalButtonSound();
        Handle<Node> self = this;
        Ref<Node> panel = Doors::make("ChatMainDlg", {}, [self, tab = tab_](const Value&) {
            if (self) tab->setVisible(true);
        });
        tab_->setVisible(false);
        home_->addChild(panel, panel->z());
        panel_ = panel;
        break;
    }
    case TouchPhase::Moved:
        if (panel_) panel_->dispatchEvent({.name = "drag", .data = touch.point.x});
        break;
    case TouchPhase::Ended:
    case TouchPhase::Cancelled:
        if (panel_) panel_->dispatchEvent({.name = "open"});
        panel_ = {};
        break;
    }
    return true;
}
