#pragma once

#include "engine/pictures/Canvas.h"
#include "engine/world/Node.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Armature;

enum class MovementEvent { Start, Complete, LoopComplete };
using MovementHandler =
    std::function<void(MovementEvent event, const std::string& movement, Armature* armature)>;

/// A figure of jointed parts that plays movements: each hero, effect and living decoration. Its feet (or
/// centre) stand at its position. Lengths and sizes are known, and movements end on time, without a window too.
class Armature : public Node {
public:
    /// Names that were never registered give an empty figure.
    explicit Armature(const std::string& name);
    bool empty() const { return !skeleton_; }
    const std::string& name() const { return name_; }

    /// Starts a movement anew, the first one without a name. Played once, it holds its last frame.
    /// False (and nothing changes) when the figure has no such movement.
    bool play(std::string_view movement = {}, bool loop = false);
    /// Stops where it is, with no further event.
    void stop();
    void pause() { paused_ = true; }
    void resume() { paused_ = false; }
    bool playing() const { return moving_ && !paused_; }
    /// The movement last played; empty before the first.
    const std::string& movement() const;
    void setSpeed(double speed) { speed_ = speed; }
    double speed() const { return speed_; }

    bool hasMovement(std::string_view movement) const;
    /// In frames of 1/60 s at speed 1; 0 for a movement that is not there.
    int movementLength(std::string_view movement) const;
    std::vector<std::string> movements() const;

    /// One handler, told of start, end and each round; it may remove the figure. Nothing takes it off.
    void onMovement(MovementHandler handler);

    void setBlend(Blend blend) { blend_ = blend; }
    void setGrey(bool grey) { grey_ = grey; }

protected:
    void paint(Canvas& canvas) override;

private:
    static void advanceAll();
    void advance();
    void tell(MovementEvent event);

    std::string name_;
    std::shared_ptr<const struct Skeleton> skeleton_;
    std::shared_ptr<const Texture> texture_;
    /// The one that gives the pose: the first until another is played.
    const struct Movement* movement_ = nullptr;
    MovementHandler handler_;
    double frame_ = 0;
    double speed_ = 1;
    /// Counts the movements played, to tell an old one from the present.
    int plays_ = 0;
    bool loop_ = false;
    bool moving_ = false;
    bool begun_ = false;
    bool paused_ = false;
    bool grey_ = false;
    Blend blend_ = Blend::Normal;
};

/// The animation files that figures are made from: an atlas picture, its list of frames and the skeletons.
///
/// The skeletons are JSON, each with its movements of so many frames at 60 a second:
/// `{"armatures":{"caocao":{"size":[width,height],"first":"wait",
///   "bones":[{"name":"torso","parent":"hip","frame":"torso","pivot":[x,y],"blend":"add"}, ...],
///   "movements":{"wait":{"length":60,"tracks":{"torso":[[t,x,y,rotation,scaleX,scaleY,opacity], ...]}}}}}}`.
/// Bones are drawn in their order; one without a frame only carries others. The pivot is the joint, in pixels
/// from the frame's lower left. Keys count from the parent's joint, y up, degrees clockwise; what they leave
/// out at the end reads 0, 0, 0, 1, 1, 1.
namespace Armatures {

/// Makes the skeletons of a file known by name. Loading again is free. False when the skeleton file is missing
/// or broken.
bool load(const std::string& pictureFile, const std::string& framesFile, const std::string& skeletonFile);
/// A hint that memory may be freed: living figures keep their data, and the names stay known.
void unload(const std::string& pictureFile, const std::string& framesFile, const std::string& skeletonFile);
/// Reads everything anew when it is next asked for, so that changed files show.
void forget();

} // namespace Armatures
