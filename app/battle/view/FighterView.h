#pragma once

#include "battle/field/FigureView.h"
#include "engine/world/Node.h"

#include <optional>
#include <vector>

class Armature;
class BaseEntity;
class HpBar;

/// A fighter as it is seen: its figure, what strikes it and what works on it, and above all figures its hit
/// points and the numbers that rise from it.
class FighterView : public Node, public FigureView {
public:
    /// What is to be read lies in `overheads`, which is drawn over everybody.
    FighterView(const BaseEntity& entity, Node* overheads);

    /// Follows the fighter; once a step.
    void update();
    double height() const { return height_; }

    void play(const std::string& movement, bool loop, double speed) override;
    void playSkill(const std::string& actor, double speed) override;
    void endSkill() override;
    void stop() override;
    void pause(bool effectsToo) override;
    void resume() override;

    void addSkillEffect(const std::string& effect, int direction) override;
    void addLastSkill(const std::string& effect) override;
    void removeLastSkill() override;
    void clearEffects() override;
    void land() override;
    void knockUp() override;
    void revive() override;
    void fadeOut() override;

    void showHp(double change, bool crit) override;
    void showMana(double gain) override;
    void showKillMana(double gain) override;
    void showLabel(const std::string& name) override;
    void showBuffText(const Buff& first, size_t count) override;

    void addBuff(const BuffMovie& buff) override;
    void removeBuff(const BuffMovie& buff) override;
    void playBuff(const BuffMovie& buff) override;

protected:
    void onExit() override;

private:
    /// What a buff shows: round the figure, and a word over its head.
    struct BuffLook {
        const BuffMovie* buff;
        Ref<Node> movie;
        Ref<Node> caption;
        std::optional<Vec2> place = {}; ///< where a ghost stands, wherever the fighter goes
    };
    std::vector<BuffLook>::iterator lookOf(const BuffMovie& buff);
    /// The rules leave who waits as he was struck or came back: soon he would look like a statue.
    void breathe();
    void arrangeCaptions();

    const BaseEntity& entity_;
    Node* body_; ///< what flies up when a blow throws it
    Armature* figure_;
    Ref<Armature> skill_;
    Node* effects_;
    Node* behind_;
    Ref<Node> overhead_;
    HpBar* hpBar_;
    double height_;
    double aside_ = 0; ///< from where it stands, so that it is seen beside another
    std::vector<BuffLook> buffs_;
    bool paused_ = false;
    int still_ = 0; ///< steps without a movement
};
