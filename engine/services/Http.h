#pragma once

#include <functional>
#include <string>
#include <vector>

/// Exchanges with servers over http and https. Several run at once; no cookies are kept, no redirects followed.
namespace Http {

/// Plain data: fill it now, keep it as long as you like, send it later.
struct Request {
    std::string url;
    std::string method = "GET";
    std::string body = {};
    /// One line each: "Content-Type:text/plain".
    std::vector<std::string> headers = {};
    /// The whole cookie line; none is sent when it is empty.
    std::string cookie = {};
    /// Seconds from the start to the end of the answer.
    double timeout = 20;
    /// For a file that may take long on a slow line: only so many seconds without progress end it.
    bool patient = false;
    /// The most bytes that the answer may have; a longer one ends as an error.
    size_t mostBytes = 64 << 20;
};

/// Either a status with a body, whatever the status says, or an error code with a message.
struct Answer {
    int status = 0;
    std::string body = {};
    int error = 0;
    /// Beside an error: the server may have got the request, and done what it asks for.
    bool wasSent = false;
    std::string message = {};

    bool arrived() const { return status != 0; }
};

/// The errors worth telling apart.
enum Error { Unknown = 0, HostNotFound = 6, NotConnected = 7, TimedOut = 28 };

/// Starts an exchange; `done` runs exactly once, between two steps of the loop, never inside this call. Gives
/// false, and never calls, when the request can't be made at all (an address that is neither http nor https).
bool send(const Request& request, std::function<void(const Answer&)> done);
/// Exchanges that haven't called yet.
int pending();
/// For whoever steps the loop by hand and would else outrun the network: lets wall time pass, at most so many
/// seconds, while an exchange is on its way.
void keepPace(double seconds);

/// Reaches no server: every exchange ends as "not connected" in the next step.
void setOffline(bool offline);

/// Takes every exchange to the server that listens at this file, whatever host its address names. An empty path
/// gives the network back.
void setSocket(const std::string& path);

/// Takes the network's place, for games that must play out alike each time: gets every exchange, and answers it
/// once, in its own time, from the game's thread. An empty one gives the network back.
using Transport = std::function<void(const Request& request, std::function<void(const Answer&)> answer)>;
void setTransport(Transport transport);

} // namespace Http
