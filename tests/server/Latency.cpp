#include "tests/server/Latency.h"

#include "engine/world/Loop.h"

#include <algorithm>

HttpServer::Request onTheWire(const Http::Request& request) {
    size_t host = request.url.find("//") + 2;
    size_t path = std::min(request.url.find('/', host), request.url.size());
    return {.method = request.method,
            .path = request.url.substr(path),
            .headers = "Cookie: " + request.cookie + "\r\n",
            .body = request.body};
}

Latency::Latency(TestServer& server) {
    Http::setTransport(
        [this, &server](const Http::Request& request, std::function<void(const Http::Answer&)> answer) {
            double way = seconds / 2;
            Loop::after(way, [&server, request, answer, way] {
                HttpServer::Reply reply = server.reply(onTheWire(request));
                Loop::after(way, [reply, answer] {
                    answer(reply.breakOff ? Http::Answer{.error = Http::TimedOut, .wasSent = true}
                                          : Http::Answer{.status = reply.status, .body = reply.body});
                });
            });
        });
}

Latency::~Latency() {
    Http::setTransport({});
}
