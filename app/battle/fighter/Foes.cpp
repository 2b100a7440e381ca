#include "battle/fighter/Foes.h"

#include "battle/fighter/BaseEntity.h"

#include <algorithm>

Foes::Foes(BaseEntity& entity)
    : entity_(entity)
    , lockedMe_(std::make_shared<std::vector<BaseEntity*>>()) {}

void Foes::setMine(BaseEntity* enemy) {
    if (mine_ && mine_ != enemy) mine_->foes.removeLockedMe(entity_);
    mine_ = enemy;
    if (enemy) removeLockedMe(*enemy);
}

void Foes::addLockedMe(BaseEntity& enemy) {
    if (mine_ != &enemy) lockedMe_->push_back(&enemy);
}

void Foes::removeLockedMe(const BaseEntity& enemy) {
    auto first = std::find(lockedMe_->begin(), lockedMe_->end(), &enemy);
    if (first != lockedMe_->end()) lockedMe_->erase(first);
}

void Foes::clear() {
    setMine(nullptr);
    lockedMe_ = std::make_shared<std::vector<BaseEntity*>>();
}

void Foes::clearDie() {
    if (mine_ && mine_->hero.state() == Figure::State::Die) mine_ = nullptr;
    std::erase_if(*lockedMe_, [](const BaseEntity* enemy) { return !enemy->hero.isActive(); });
}

void Foes::accept(Foes& other) {
    mine_ = other.mine_;
    lockedMe_ = other.lockedMe_;
    for (BaseEntity* enemy : *lockedMe_)
        if (enemy->foes.mine_ == &other.entity_) enemy->foes.mine_ = &entity_;
}
