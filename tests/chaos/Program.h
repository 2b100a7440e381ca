#pragma once

#include <map>
#include <string>
#include <sys/types.h>

/// The client as a process of its own, with a device of its own, against a server in this program or at home.
class Program {
public:
    struct Setup {
        std::string program = CLIENT_PROGRAM;
        std::map<std::string, std::string> environment = {};
        /// As on the command line.
        std::string settings = {};
        bool diskIsFull = false;
    };

    /// Plays these steps and ends.
    Program(const std::string& steps, const Setup& setup);
    ~Program();
    Program(const Program&) = delete;
    Program& operator=(const Program&) = delete;

    /// Serves it for so many seconds at most; false while it still runs.
    bool ends(double seconds);
    /// How it ended: 0 when it got to the end of its steps without an error.
    int result() const { return result_; }
    /// Waits for a picture that its steps save; false when it takes longer.
    bool shows(const std::string& picture, double seconds);
    void kill();
    pid_t process() const { return process_; }

private:
    pid_t process_;
    int result_ = -1;
};
