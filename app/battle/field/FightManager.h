#pragma once

#include "battle/clock/TimeUtil.h"
#include "battle/field/FightInfo.h"
#include "battle/field/Figure.h"
#include "battle/field/Rounds.h"
#include "battle/field/Spotlight.h"
#include "battle/skills/SkillManager.h"
#include "gamedata/Dice.h"
#include "gamedata/battle/BattleMode.h"
#include "gamedata/battle/Fighter.h"

#include <functional>
#include <memory>
#include <vector>

class BaseEntity;
class HeadGroup;
class Stage;

/// The director of a battle: sets the fighters on the field and answers their questions about it, whom to face
/// and where to step. It holds all that belongs to one battle.
class FightManager {
public:
    FightManager(BattleMode mode, Stage& stage);
    ~FightManager();
    FightManager(const FightManager&) = delete;

    const BattleMode mode;
    Stage& stage;
    /// Seeded by the device's clock, unless a wave brings a seed.
    Dice dice;
    TimeUtil clock;
    FightInfo info;
    Rounds rounds;
    SkillManager skills;
    Spotlight spotlight;

    using Entities = std::vector<BaseEntity*>;
    /// In the order of their records.
    const Entities& attackers() const { return attackers_; }
    const Entities& defenders() const { return defenders_; }
    Entities everybody() const;

    // A wave begins.

    /// Manual fighters leave their main skills to the player. Energy above 0 is what each lane begins with.
    void setAttacker(const std::vector<Fighter>& records, bool manual, double mp = 0);
    void setDefender(const std::vector<Fighter>& records, bool manual = false, double mp = 0);
    /// The head buttons of the player's lanes.
    void setCells(const ByLane<HeadGroup*>& cells);
    BaseEntity& addDefender(const Fighter& record);
    void removeDefender(BaseEntity& entity);

    struct Fronts {
        Entities attackers, defenders;
    };
    /// Without a seed the dice go on as they are. Gives the fighters who enter, row by row.
    Fronts startFight(std::optional<double> seed = {});
    /// Passive skills.
    void addDefaultSkill();
    void updateCells(bool show);
    /// Main skills may be cast.
    bool battleStart = false;
    bool battleCompleted() const { return battleCompleted_; }
    /// The lanes cast by themselves and nothing holds the battle for a caster.
    bool locked = false;

    // What fighters ask.

    BaseEntity* getHeorByRow(int row, int direction) const;
    BaseEntity* seekOpponent(const BaseEntity& entity) const;
    bool checkEntityRange(const BaseEntity& me, const BaseEntity& opponent) const;
    /// A free spot of a cell.
    Piece getMoveToPiece(const BaseEntity& entity, int row, int col) const;
    bool pieceIsFree(const Piece& piece) const;
    /// In whole units from where the fighter is.
    double getDistance(const BaseEntity& entity, const Piece& piece) const;
    void setEnterPiece(BaseEntity& entity, int col) const;
    BaseEntity* getHeroByPt(int pt, int direction, Figure::State state) const;
    BaseEntity* getStateHero(const BaseEntity& entity, Figure::State state) const;
    /// Its enemies forget that it aimed at one of them.
    void removeLockedMe(const BaseEntity& entity) const;
    /// Somebody does more than wait.
    void noteDeed() { lastDeed_ = clock.time(); }
    /// Fighters of the same side or the other in one of the states. It is one of them itself only when asked
    /// for, whatever its state.
    Entities getAllEntity(const BaseEntity& entity, bool isSelf, bool includeMe = false,
                          std::initializer_list<Figure::State> states = {Figure::State::Active}) const;

    // Deaths and the end.

    /// Called when somebody has fallen.
    std::function<void(BaseEntity&)> dieCallback;
    void updateDie(BaseEntity& entity);
    /// Tells the companions' buffs that it has fallen.
    void deathForBuff(const BaseEntity& entity) const;
    /// The rear of its lane comes on in its place, if one is left.
    void exchangeDown(BaseEntity& entity);
    bool checkAllDie(int direction) const;
    enum Result { Undecided = 0, Won = 1, Lost = 2 };
    Result checkResult() const;
    void finishBattle();
    void winOrLose(bool win);
    Entities getAliveHeros() const;
    /// What the attackers regain after a wave.
    void recoverAttakcer();
    /// The attackers as they are now, for the next wave.
    std::vector<Fighter> getFighterData() const;
    /// All fighters leave.
    void clear();

    // Pauses.

    void pauseAll(const BaseEntity* except = nullptr);
    void resumeAll(const BaseEntity* except = nullptr);
    void showBgMask(bool on, const BaseEntity* except = nullptr);
    /// Frees who has left. Between steps only.
    void freeGone();

private:
    using Side = std::vector<std::unique_ptr<BaseEntity>>;
    BaseEntity& createHero(const Fighter& record, int direction, bool manual);
    void setSide(Entities& side, const std::vector<Fighter>& records, int direction, bool manual, double mp);
    const Entities& sideOf(int direction) const { return direction > 0 ? attackers_ : defenders_; }

    Entities attackers_;
    Entities defenders_;
    /// Everybody of this wave, with those whom others have replaced.
    Side present_;
    Side gone_;
    ByLane<HeadGroup*> cells_ = {};
    bool battleCompleted_ = false;
    double lastDeed_ = 0;
};
