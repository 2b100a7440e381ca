#pragma once

#include "engine/world/Geometry.h"
#include "engine/world/Loop.h"

#include <deque>
#include <optional>
#include <string>
#include <string_view>

/// Plays the game by itself from a written list of steps, as a player would who reads the screen:
///
///     登录; btn_close.png              taps what is written, or a picture; of several alike the one drawn last
///     购买#1; icon.png#2                taps the first or the second of its like, as one reads
///     aside; @300,200                  taps beside what is in front; a point (x right, y up)
///     drag 900,300 200,300             pulls from one point to another, or on to more
///     hold 300,200                     rests a finger there until the next tap
///     box 军团名称; write 曹操           taps the field beside a caption; fills the field that was tapped
///     tab; enter                       goes on to the next field; ends it, and sends the form after the last
///     see 进入游戏                      waits until it can be seen
///     guide                            taps what the newbie guide asks for
///     wait 2; shot town.png            lets seconds pass; saves a picture
///
/// Each step waits until it can be done.
class TapScript {
public:
    explicit TapScript(std::string_view steps);
    ~TapScript();
    TapScript(const TapScript&) = delete;
    TapScript& operator=(const TapScript&) = delete;

    /// Told once, whether it got to its end or not.
    void whenOver(std::function<void()> ended) { ended_ = std::move(ended); }
    bool over() const { return steps_.empty() || !failure_.empty(); }
    /// Why it could not go on; empty when all went well.
    const std::string& failure() const { return failure_; }

private:
    void beat();
    void wait();
    void fail(const std::string& why);
    void end();
    bool take(const std::string& step);
    void press(Vec2 point);
    bool pressWhenStill(std::optional<Vec2> point);
    bool drag(const std::string& points);
    bool hold(const std::string& point);

    std::deque<std::string> steps_;
    /// Where the thing to tap was seen last.
    std::optional<Vec2> seen_;
    /// Where the finger rests, and the points over which it goes before it is lifted.
    std::optional<Vec2> pressed_;
    std::deque<Vec2> way_;
    double waited_ = 0;
    std::string failure_;
    std::function<void()> ended_;
    Loop::TimerId timer_;
};
