#pragma once

#include "gamedata/heroes/Hero.h"
#include "kit/dialogs/BaseDialog.h"

/// A hero has risen and stands in turning light, under a title and over a box that tells what it has gained.
/// Any tap closes it.
class RisenHeroDlg : public BaseDialog {
public:
    RisenHeroDlg(const std::string& title, const HeroTable& hero);

protected:
    Node* head() const { return head_; }
    Node* box() const { return box_; }
    void onShowEnd() override;

private:
    Node* head_;
    Node* box_;
};
