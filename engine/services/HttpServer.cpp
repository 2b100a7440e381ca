#include "engine/services/HttpServer.h"

#include <algorithm>
#include <arpa/inet.h>
#include <cctype>
#include <cerrno>
#include <chrono>
#include <cstdlib>
#include <cstring>
#include <netinet/in.h>
#include <poll.h>
#include <sstream>
#include <stdexcept>
#include <sys/socket.h>
#include <sys/un.h>
#include <unistd.h>

namespace {

using namespace std::chrono_literals;

/// For a whole request to come, and for its answer to be taken.
constexpr auto Patience = 20s;
constexpr size_t MostGuests = 64;
/// Longer than anything that a client sends.
constexpr size_t LongestText = 16 << 20;

/// One side of a connection while a request comes or its answer goes. All gives false once the other has gone,
/// has taken too long, or the server stops.
class Socket {
public:
    Socket(int connection, const std::atomic<bool>& stopping)
        : connection_(connection)
        , stopping_(stopping) {}

    bool receiveMore(std::string& text) {
        char buffer[65536];
        ssize_t count = await(POLLIN) ? recv(connection_, buffer, sizeof buffer, MSG_DONTWAIT) : 0;
        if (count > 0) text.append(buffer, static_cast<size_t>(count));
        return count > 0;
    }
    bool sendAll(std::string_view text) {
        while (!text.empty()) {
            ssize_t count =
                await(POLLOUT) ? send(connection_, text.data(), text.size(), MSG_NOSIGNAL | MSG_DONTWAIT) : 0;
            if (count <= 0) return false;
            text.remove_prefix(static_cast<size_t>(count));
        }
        return true;
    }

private:
    bool await(short what) {
        pollfd waiting{connection_, what, 0};
        while (!stopping_ && std::chrono::steady_clock::now() < end_)
            if (poll(&waiting, 1, 20) > 0) return true;
        return false;
    }

    int connection_;
    const std::atomic<bool>& stopping_;
    std::chrono::steady_clock::time_point end_ = std::chrono::steady_clock::now() + Patience;
};

/// Binds and listens.
template<class Address>
int open(const Address& address, const std::string& name) {
    int place = socket(reinterpret_cast<const sockaddr&>(address).sa_family, SOCK_STREAM, 0), again = 1;
    setsockopt(place, SOL_SOCKET, SO_REUSEADDR, &again, sizeof again);
    if (bind(place, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0 && listen(place, 64) == 0)
        return place;
    std::string why = std::strerror(errno);
    close(place);
    throw std::runtime_error(name + " can't be had: " + why);
}

} // namespace

std::string HttpServer::Request::header(std::string_view name) const {
    std::istringstream lines(headers);
    for (std::string line; std::getline(lines, line, '\r'); lines.ignore()) {
        size_t end = std::min(line.find(':'), line.size());
        if (!std::ranges::equal(line.substr(0, end), name, {}, tolower, tolower)) continue;
        size_t start = line.find_first_not_of(" :", end);
        return start == line.npos ? "" : line.substr(start);
    }
    return {};
}

int HttpServer::atPort(int port) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_port = htons(static_cast<uint16_t>(port));
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    return open(address, "Port " + std::to_string(port));
}

int HttpServer::atFile(const std::string& path) {
    sockaddr_un address{};
    address.sun_family = AF_UNIX;
    if (path.size() >= sizeof address.sun_path) throw std::runtime_error(path + " is too long for a socket");
    path.copy(address.sun_path, path.size());
    unlink(path.c_str());
    return open(address, path);
}

HttpServer::HttpServer(Handler handler, int place)
    : handler_(std::move(handler))
    , place_(place) {
    sockaddr_in address{};
    socklen_t size = sizeof address;
    getsockname(place_, reinterpret_cast<sockaddr*>(&address), &size);
    if (address.sin_family == AF_INET) port_ = ntohs(address.sin_port);
    listener_ = std::thread([this] { listen(); });
}

HttpServer::~HttpServer() {
    stopping_ = true;
    listener_.join();
    for (Connection& connection : connections_) connection.thread.join();
    close(place_);
}

std::string HttpServer::address() const {
    return "http://127.0.0.1" + (port_ ? ":" + std::to_string(port_) : "");
}

void HttpServer::listen() {
    pollfd waiting{place_, POLLIN, 0};
    while (!stopping_) {
        dropOver();
        bool full = connections_.size() >= MostGuests;
        if (poll(&waiting, full ? 0 : 1, 20) <= 0) continue;
        int guest = accept(place_, nullptr, nullptr);
        if (guest < 0) continue;
        Connection& connection = connections_.emplace_back();
        connection.thread = std::thread([this, guest, &connection] {
            serve(guest);
            close(guest);
            connection.over = true;
        });
    }
}

void HttpServer::dropOver() {
    std::erase_if(connections_, [](Connection& connection) {
        bool over = connection.over;
        if (over) connection.thread.join();
        return over;
    });
}

void HttpServer::serve(int connection) {
    Socket coming(connection, stopping_);
    std::string text;
    size_t headEnd = 0;
    while ((headEnd = text.find("\r\n\r\n")) == text.npos)
        if (text.size() > LongestText || !coming.receiveMore(text)) return;
    Request request;
    size_t lineEnd = text.find("\r\n");
    std::string line = text.substr(0, lineEnd);
    size_t path = line.find(' ') + 1, version = line.rfind(' ');
    if (path == 0 || version < path) return;
    request.method = line.substr(0, path - 1);
    request.path = line.substr(path, version - path);
    request.headers = text.substr(lineEnd + 2, headEnd - lineEnd);
    request.body = text.substr(headEnd + 4);
    size_t length = std::strtoull(request.header("Content-Length").c_str(), nullptr, 10);
    if (length > LongestText) return;
    while (request.body.size() < length)
        if (!coming.receiveMore(request.body)) return;

    Reply reply;
    {
        std::lock_guard lock(mutex_);
        reply = handler_(request);
    }
    while (reply.silent && !stopping_) std::this_thread::sleep_for(std::chrono::milliseconds(5));
    std::string answer = "HTTP/1.1 " + std::to_string(reply.status) + " -\r\nConnection: close\r\n" +
                         reply.headers + "Content-Length: " + std::to_string(reply.body.size()) + "\r\n\r\n" +
                         reply.body;
    if (reply.breakOff) answer.erase(answer.size() - (reply.body.size() + 1) / 2);
    if (!reply.silent) Socket(connection, stopping_).sendAll(answer);
}
