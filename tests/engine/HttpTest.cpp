#include "engine/services/Http.h"
#include "engine/services/HttpServer.h"
#include "engine/world/Loop.h"
#include "tests/support/Exchanges.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <netinet/in.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace {

Http::Answer exchange(const Http::Request& request) {
    Http::Answer answer;
    int calls = 0;
    EXPECT_TRUE(Http::send(request, [&](const Http::Answer& given) {
        answer = given;
        ++calls;
    }));
    EXPECT_EQ(calls, 0) << "never inside send";
    finishExchanges();
    EXPECT_EQ(calls, 1);
    return answer;
}

/// A server on a slow line: its answer of 3,000 bytes takes 1.5 s.
class SlowServer {
public:
    SlowServer() {
        sockaddr_in place{
            .sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
        socklen_t size = sizeof place;
        bind(socket_, reinterpret_cast<sockaddr*>(&place), size);
        listen(socket_, 8);
        getsockname(socket_, reinterpret_cast<sockaddr*>(&place), &size);
        address = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port));
    }
    ~SlowServer() {
        for (std::thread& each : answers_) each.join();
        close(socket_);
    }
    void answerOne() {
        answers_.emplace_back([this] {
            int connection = accept(socket_, nullptr, nullptr);
            std::string part = "HTTP/1.1 200 -\r\nContent-Length: 3000\r\n\r\n";
            for (int i = 0; i <= 30; ++i, part = std::string(100, 'x')) {
                send(connection, part.data(), part.size(), MSG_NOSIGNAL);
                std::this_thread::sleep_for(std::chrono::milliseconds(50));
            }
            close(connection);
        });
    }
    std::string address;

private:
    int socket_ = socket(AF_INET, SOCK_STREAM, 0);
    std::vector<std::thread> answers_;
};

} // namespace

TEST(Http, WaitsForALargeFileWhileItComes) {
    SlowServer slow;
    HttpServer silent([](const auto&) { return HttpServer::Reply{.silent = true}; });
    struct {
        Http::Request request;
        size_t bytes;
        int error;
        Http::Answer answer = {};
    } cases[] = {
        {{.url = slow.address, .timeout = 1}, 0, Http::TimedOut},
        {{.url = slow.address, .timeout = 10, .patient = true}, 3000, 0},
        {{.url = slow.address, .timeout = 10, .patient = true, .mostBytes = 2999}, 0, 23},
        {{.url = silent.address(), .timeout = 1, .patient = true}, 0, Http::TimedOut},
    };
    for (auto& each : cases) {
        if (each.request.url == slow.address) slow.answerOne();
        Http::send(each.request, [&each](const Http::Answer& answer) { each.answer = answer; });
    }
    finishExchanges();
    for (const auto& each : cases) {
        EXPECT_EQ(each.answer.body.size(), each.bytes);
        EXPECT_EQ(each.answer.error, each.error);
    }
}

TEST(Http, EndsOnceWithAStatusOrAnError) {
    HttpServer server([](const HttpServer::Request& request) -> HttpServer::Reply {
        if (request.path == "/moved") return {.status = 301, .headers = "Location: /elsewhere\r\n"};
        if (request.path == "/missing") return {.body = "gone", .status = 404};
        if (request.path == "/silent") return {.silent = true};
        if (request.path == "/broken") return {.body = std::string(1000, 'x'), .breakOff = true};
        return {.body = std::string("a\0b", 3)};
    });
    int closedPort = HttpServer([](const auto&) { return HttpServer::Reply(); }).port();
    // A proxy would have its own word for a name that nobody knows.
    setenv("no_proxy", "*", 1);
    struct Case {
        std::string url;
        int status;
        std::string body;
        int error;
    };
    for (const Case& expected : std::vector<Case>{
             {server.address() + "/bytes", 200, std::string("a\0b", 3), 0},
             {server.address() + "/missing", 404, "gone", 0},
             {server.address() + "/moved", 301, "", 0},
             {server.address() + "/silent", 0, "", Http::TimedOut},
             {server.address() + "/broken", 0, "", Http::NotConnected},
             {"http://127.0.0.1:" + std::to_string(closedPort), 0, "", Http::NotConnected},
             // Longer than any name may be, so no name server is asked.
             {"http://" + std::string(64, 'x') + ".test/", 0, "", Http::HostNotFound},
         }) {
        Http::Answer answer =
            exchange({.url = expected.url, .timeout = expected.error == Http::TimedOut ? 0.3 : 20});
        EXPECT_EQ(answer.status, expected.status) << expected.url;
        EXPECT_EQ(answer.body, expected.body) << expected.url;
        EXPECT_EQ(answer.error, expected.error) << expected.url;
    }
    for (const char* url : {"file:///etc/passwd", "ftp://127.0.0.1/", "", "127.0.0.1"})
        EXPECT_FALSE(Http::send({.url = url}, [](const auto&) { ADD_FAILURE(); })) << url;
    unsetenv("no_proxy");
}

TEST(Http, SendsWhatIsGivenAndKeepsNoCookies) {
    std::vector<HttpServer::Request> seen;
    HttpServer server([&](const HttpServer::Request& request) -> HttpServer::Reply {
        seen.push_back(request);
        return {.headers = "Set-Cookie: sticky=1\r\n"};
    });
    std::string body(200000, '\0');
    exchange({.url = server.address() + "/a?b=c",
              .method = "POST",
              .body = body,
              .headers = {"Content-Type:text/plain"},
              .cookie = "JSESSIONID=7"});
    exchange({.url = server.address()});
    // Proxies on the way write names in small letters.
    exchange({.url = server.address(),
              .method = "POST",
              .body = body,
              .headers = {"content-length: 200000", "cookie: JSESSIONID=7"}});
    ASSERT_EQ(seen.size(), 3u);
    EXPECT_EQ(seen[0].method + " " + seen[0].path, "POST /a?b=c");
    EXPECT_EQ(seen[0].body, body);
    EXPECT_NE(seen[0].headers.find("Content-Type:text/plain\r\n"), std::string::npos);
    EXPECT_NE(seen[0].headers.find("Cookie: JSESSIONID=7\r\n"), std::string::npos);
    EXPECT_EQ(seen[1].headers.find("Cookie"), std::string::npos) << "neither the given nor the server's";
    EXPECT_EQ(seen[2].body.size(), body.size());
    EXPECT_EQ(seen[2].header("Cookie"), "JSESSIONID=7");
}

TEST(Http, ReachesThisMachineWithoutTheDevicesProxy) {
    HttpServer server([](const auto&) { return HttpServer::Reply(); });
    setenv("http_proxy", "http://127.0.0.1:1", 1);
    EXPECT_EQ(exchange({.url = server.address()}).status, 200);
    unsetenv("http_proxy");
}

TEST(Http, APortThatCannotBeHadIsAnError) {
    HttpServer server([](const auto&) { return HttpServer::Reply(); });
    try {
        HttpServer::atPort(server.port());
        ADD_FAILURE();
    } catch (const std::runtime_error& error) {
        EXPECT_NE(std::string(error.what()).find(std::to_string(server.port())), std::string::npos);
    }
}

TEST(Http, RunsSeveralAtOnceAndOfflineReachesNobody) {
    int served = 0, ended = 0;
    HttpServer server([&](const auto&) {
        ++served;
        return HttpServer::Reply();
    });
    for (int i = 0; i < 20; ++i) Http::send({.url = server.address()}, [&](const auto&) { ++ended; });
    EXPECT_EQ(Http::pending(), 20);
    finishExchanges();
    EXPECT_EQ(ended, 20);

    Http::setOffline(true);
    int error = 0;
    Http::send({.url = server.address()}, [&](const Http::Answer& answer) { error = answer.error; });
    Loop::step();
    Http::setOffline(false);
    EXPECT_EQ(error, Http::NotConnected);
    EXPECT_EQ(served, 20);
}
