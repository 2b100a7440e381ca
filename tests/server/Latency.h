#pragma once

#include "engine/services/Http.h"
#include "tests/server/TestServer.h"

/// What a server gets of an exchange.
HttpServer::Request onTheWire(const Http::Request& request);

/// Takes the network's place: each exchange with the server takes its seconds of the game's own time, however
/// busy this machine is.
class Latency {
public:
    explicit Latency(TestServer& server);
    ~Latency();
    Latency(const Latency&) = delete;
    Latency& operator=(const Latency&) = delete;

    /// Half of them on each way.
    double seconds = 0;
};
