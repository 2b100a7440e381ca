#pragma once

#include "battle/field/Stage.h"
#include "engine/world/Node.h"

#include <array>
#include <map>

class ChainMovie;
class FighterView;

/// The battlefield as it is seen: the place, the fighters on it, the effects over them. With several waves the
/// place is as many screens wide; the fighters' positions always count on the screen where the battle is.
class FightBackView : public Node, public Stage {
public:
    explicit FightBackView(const std::string& background);

    /// Follows the battle; once a step, after the battle's own.
    void update();
    /// Walks on to another screen of the place, counted from 1. Whoever is to stay in sight walks along, one
    /// `pageWidth` to the right.
    void scrollTo(int page, double seconds, std::function<void()> callback);
    /// From now on positions count on the new screen: when the fighters get new ones.
    void turnPage();
    static double pageWidth();
    /// Where a fighter stands on the screen.
    Vec2 onScreen(const BaseEntity& entity) const;

    FigureView* enter(const BaseEntity& entity) override;
    void leave(const BaseEntity& entity) override;

    void shake() override;
    void showMask(bool on) override;
    void showTimeUp() override;

    void playBisha(const std::function<void()>& callback) override;
    void playSuduxian(bool on) override;
    void scaleScene(bool near) override;
    void playShanbai() override;
    void skillShake() override;

    void playScreenSkill(const std::string& effect, double speed, const BaseEntity& caster,
                         const std::vector<BaseEntity*>& targets) override;
    void addChainEntity(const BaseEntity& entity, const SkillAsset* asset) override;
    void pauseSkills() override;
    void resumeSkills() override;
    void stopSkills() override;

    int64_t playSound(const std::string& name) override;
    void pauseSound(int64_t sound) override;
    void resumeSound(int64_t sound) override;
    void stopSound(int64_t sound) override;

private:
    void addPlace(const std::string& background);
    void prepareSkills(const BaseEntity& entity);

    Vec2 rest_; ///< where the field lies when nothing shakes it
    Node* place_;
    int pageNumber_ = 1;
    Node* mask_;
    Node* page_; ///< everything that belongs to the fighters
    Node* fightLayer_;
    Node* chainLayer_;
    Node* overheads_;
    Node* skillLayer_;
    Node* banner_;
    Ref<Node> suduxian_;
    int calm_ = 0; ///< steps until it may flash again
    std::map<const BaseEntity*, FighterView*> heroes_;
    std::array<ChainMovie*, 2> chains_;
    /// What will be seen, by name and folder: read one a step while both sides still enter.
    std::map<std::string, const char*> ahead_;
};
