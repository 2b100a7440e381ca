#pragma once

#include <cstdint>
#include <optional>
#include <string>

/// A countdown on the device's clock that may repeat: a point of power every six minutes.
class TimeHandler {
public:
    /// Without seconds it has no end until `setTime`.
    explicit TimeHandler(std::optional<int64_t> seconds = {});
    void setTime(int64_t seconds);
    /// Seconds of each further round; without one it ends once.
    void setCycle(int64_t seconds) { cycle_ = seconds; }

    struct Left {
        int64_t seconds = 0;
        /// Rounds that ran out since the last call.
        int64_t cycles = 0;
    };
    Left getTime();
    /// Seconds to the end; negative after it.
    int64_t getTimeValue() const;

    void start() { running_ = true; }
    void stop() { running_ = false; }
    bool isRunning() const { return running_; }
    /// "01:02:05"; empty when stopped.
    std::string toString() const;

private:
    std::optional<int64_t> endTime_;
    int64_t cycle_ = 0;
    bool running_ = true;
};
