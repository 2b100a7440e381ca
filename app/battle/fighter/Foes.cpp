#include "battle/fighter/Foes.h"

#include "battle/fighter/BaseEntity.h"

#include <algorithm>

Foes::Foes(BaseEntity& entity)
    : entity_(entity)
    , lockedMe_(std::make_shared<std::vector<BaseEntity*>>()) {}

void Foes::setMyOpponent(BaseEntity* enemy) {
    if (myOpponent_ && myOpponent_ != enemy) myOpponent_->foes.removeLockedMe(entity_);
    myOpponent_ = enemy;
    if (enemy) removeLockedMe(*enemy);
}

void Foes::addLockedMe(BaseEntity& enemy) {
    if (myOpponent_ != &enemy) lockedMe_->push_back(&enemy);
}

void Foes::removeLockedMe(const BaseEntity& enemy) {
    auto first = std::find(lockedMe_->begin(), lockedMe_->end(), &enemy);
    if (first != lockedMe_->end()) lockedMe_->erase(first);
}

void Foes::clearOpponent() {
    setMyOpponent(nullptr);
    lockedMe_ = std::make_shared<std::vector<BaseEntity*>>();
}

void Foes::clearDieOpponent() {
    if (myOpponent_ && myOpponent_->hero.state() == Figure::State::Die) myOpponent_ = nullptr;
    std::erase_if(*lockedMe_, [](const BaseEntity* enemy) { return !enemy->hero.isActive(); });
}

void Foes::acceptOpp(Foes& other) {
    myOpponent_ = other.myOpponent_;
    lockedMe_ = other.lockedMe_;
    for (BaseEntity* enemy : *lockedMe_)
        if (enemy->foes.myOpponent_ == &other.entity_) enemy->foes.myOpponent_ = &entity_;
}
