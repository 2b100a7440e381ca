#pragma once

#include <functional>
#include <memory>

/// Something that the clock of a battle will do. It ends with its holder.
class Timer {
public:
    Timer() = default;
    Timer(Timer&&) noexcept = default;
    Timer& operator=(Timer&& other) noexcept;
    ~Timer();

    /// Still to come, paused or not.
    bool pending() const;
    /// How much of its time has passed, from 0 to 1; 1 for none.
    double progress() const;

    void pause();
    void resume();
    void stop();

private:
    friend class TimeUtil;
    struct Alarm {
        std::function<void()> callback;
        int period; ///< in ticks or steps
        int left;
        bool repeats;
        bool paused = false;
        bool over = false;
    };
    explicit Timer(std::shared_ptr<Alarm> alarm);

    std::shared_ptr<Alarm> alarm_;
};
