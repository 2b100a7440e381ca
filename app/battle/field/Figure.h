#pragma once

#include "battle/clock/TimeUtil.h"
#include "battle/field/FigureView.h"
#include "battle/field/Piece.h"

#include <optional>
#include <string>
#include <vector>

/// A fighter's figure as the rules see it: where it stands, what it does and when it has done it.
class Figure {
public:
    enum class State {
        None,
        Ready,  ///< on the field, not fighting yet
        Active, ///< fighting
        Rest,   ///< a rear fighter off the field, or one that comes back to life
        Change, ///< a front fighter that steps aside for its rear
        Die,
    };
    enum class Act { None, Wait, Walk, Attack, Hurt, Skill, Win, Fall };

    /// `asset` names the animation; `direction` is 1 for attackers, who face right, -1 for defenders.
    Figure(TimeUtil& clock, const std::string& asset, int direction);

    /// Who shows it; nobody at first.
    void setView(FigureView* view);
    FigureView& view() const { return *view_; }

    // What views read.
    const std::string& asset() const { return asset_; }
    int direction() const { return direction_; }
    /// 1 to the right, -1 to the left.
    int facing() const { return facing_; }
    Vec2 position() const;
    /// Higher ones are drawn before lower ones.
    int order() const;
    double scale() const { return big_ ? 1 : 0.85; }
    bool visible() const { return visible_; }
    bool dark() const { return dark_ && !spotlit_; }

    State state() const { return state_; }
    Act act() const { return act_; }
    bool isActive() const { return state_ == State::Active; }
    /// Fighting, or about to.
    bool onField() const { return state_ == State::Active || state_ == State::Ready; }
    bool alive() const { return state_ != State::None && state_ != State::Die; }
    /// The speed of its attack or skill, which effects across the screen follow.
    double freq() const { return freq_; }

    const Piece& piece() const { return piece_; }
    /// Where it is going.
    const std::optional<Piece>& toPiece() const { return toPiece_; }
    bool pieceIn(int row, int col, int index) const;
    void setToPiece(std::optional<Piece> piece) { toPiece_ = piece; }
    /// It stands there from now on; its picture may still be on the way.
    void setNewPiece(const Piece& piece);
    /// Puts it where its piece is.
    void updatePos();
    /// Puts its picture anywhere; its piece stays.
    void placeAt(Vec2 position);
    void moveTo(Vec2 position, double seconds, std::function<void()> callback = {});
    void stopMove();

    void active() { state_ = State::Active; }
    void ready() { state_ = State::Ready; }
    void rest();
    void setChangeState();
    /// One that enters the battle dead.
    void setDead() { state_ = State::Die; }

    void setVisible(bool visible) { visible_ = visible; }
    void bigSize() { big_ = true; }
    void normalSize() { big_ = false; }
    void darken(bool dark) { dark_ = dark; }
    /// Seen in the dark, too: another may hold the battle already when it begins to cast.
    void spotlight(bool on) { spotlit_ = on; }
    void toLayer(bool raised);
    void topLayer() { layer_ = Layer::Top; }
    void forward() { facing_ = direction_; }
    void backward() { facing_ = -direction_; }

    void wait();
    void walk();
    void provoke(std::function<void()> callback = {});
    void win();
    /// Its own blow, stretched to this time.
    void attack(double seconds, std::function<void()> callback = {});
    /// Somebody with two looks casts each skill in its own.
    std::string actorOf(const std::string& skill) const;
    /// A skill's figure plays in its place; some jump to their target for it.
    void triggerSkill(const std::string& actor, double seconds, const Figure* target);
    void removeSkillAct();
    void hitAndWait();
    /// How it takes a blow of strength 1 (flinches), 2 (flies up) or 3 (is thrown back).
    void breakAct(int strength, std::function<void()> callback);
    void die(std::function<void()> callback);
    void relive(std::function<void()> callback);
    /// Without delay, if it is coming back to life.
    bool getUp();
    void jump(std::function<void()> callback);
    void jumpIn(std::function<void()> callback);
    /// Steps aside, and back again.
    void jumpBack(bool returns, std::function<void()> callback);
    /// Leaves the field sideways.
    void out(double seconds, std::function<void()> callback);
    /// Runs to a piece that is its own at once. Dummies drop in instead.
    void rush(const Piece& piece, double seconds, std::function<void()> callback);

    /// `onHit` comes when the effect strikes.
    void addSkillEffect(const std::string& effect, int direction, std::function<void()> onHit = {});
    void addLastSkill(const std::string& effect);
    void clearEffects();

    void pause(bool effectsToo = true);
    void resume();
    /// Ends what it does, except dying.
    void stop();

private:
    enum class Layer { Base, Raised, Top };

    /// Nothing happens when it plays that movement already.
    void playView(const std::string& movement, bool loop = false, double speed = 1);
    /// Once the movement has had its time; the last request counts.
    void addTickEvt(const std::string& movement, std::function<void()> callback);
    void playThen(const std::string& movement, std::function<void()> callback);
    void hit(std::function<void()> callback = {});
    void fallDead(std::function<void()> callback);
    void skillIsOver();
    void playStages(double seconds, std::optional<Vec2> target);

    TimeUtil& clock_;
    FigureView* view_;
    std::string asset_;
    bool isDummy_;
    int direction_;
    int facing_;

    State state_ = State::None;
    Act act_ = Act::None;
    Layer layer_ = Layer::Base;
    bool visible_ = true;
    bool big_ = false;
    bool dark_ = false;
    bool spotlit_ = false;
    double freq_ = 1;

    Piece piece_;
    std::optional<Piece> toPiece_;
    Vec2 from_, to_;
    std::string frame_;            ///< the movement that it plays
    std::optional<Vec2> leftFrom_; ///< before it jumped to the target of a skill
    bool inSkill_ = false;

    Timer move_;
    Timer actTimer_;
    Timer dying_;
    Timer skillTimer_;
    Timer reviveTimer_;
    std::vector<Timer> effects_;
};
