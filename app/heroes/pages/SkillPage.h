#pragma once

#include "heroes/HeroPage.h"

#include <array>

class BitmapLabel;
class Label;

/// The hero's skills: the main one, three passive ones that better equipment opens, and the one that its gems
/// give. Skill points and coins raise the first four.
class SkillPage : public HeroPage {
public:
    explicit SkillPage(const ShownHero& shown);
    void refresh() override;

private:
    /// One of the first four: what the player sees of it, and of raising it.
    struct Slot {
        Node* bed = nullptr;
        Node* icon = nullptr;
    };
    void addPoints();
    void showPoints(int64_t held, int64_t cap);
    void showSkill(int index);
    void addRaise(int index);
    void showGemSkill();
    void raise(int index);
    void celebrate(int index);

    Node* plate_ = nullptr;
    Node* points_ = nullptr;
    Label* time_ = nullptr;
    std::array<Slot, 4> slots_ = {};
    Node* gains_ = nullptr; ///< words of what the last raise has brought
    Node* gemBed_;
};
