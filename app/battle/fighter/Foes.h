#pragma once

#include <memory>
#include <vector>

class BaseEntity;

/// Whom a fighter attacks, and who attacks it: it answers those before it looks for others.
class Foes {
public:
    explicit Foes(BaseEntity& entity);

    /// Nobody while it looks for one.
    BaseEntity* myOpponent() const { return myOpponent_; }
    void setMyOpponent(BaseEntity* enemy);
    /// Others who attack this fighter, in the order in which they began. One may be there twice, and leaves it
    /// once at a time.
    const std::vector<BaseEntity*>& lockedMe() const { return *lockedMe_; }
    void addLockedMe(BaseEntity& enemy);
    void removeLockedMe(const BaseEntity& enemy);

    void clearOpponent();
    /// Forgets those who have fallen or left.
    void clearDieOpponent();
    /// Takes over both sides of it from a fighter whose place it takes.
    void acceptOpp(Foes& other);

private:
    BaseEntity& entity_;
    BaseEntity* myOpponent_ = nullptr;
    /// Who stands in for another shares its list.
    std::shared_ptr<std::vector<BaseEntity*>> lockedMe_;
};
