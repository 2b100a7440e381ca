#pragma once

#include "battle/fighter/BaseEntity.h"

/// A fighter of the player's, whose main skill waits for a tap on its head unless the lanes cast by themselves.
class ManualHeroEntity : public BaseEntity {
public:
    using BaseEntity::BaseEntity;

    bool isManual() const override { return true; }
    void setCell(HeadGroup* group) override;
    bool canDoMainSkill() override;
    void update() override;

protected:
    void setController(bool on) override;
    void exchangeHeads() override;
    Ref<BaseAction> createMainSkill(const FighterSkill& skill) override;

private:
    HeadGroup* group_ = nullptr;
};
