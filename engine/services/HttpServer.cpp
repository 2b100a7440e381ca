#include "engine/services/HttpServer.h"

#include <algorithm>
#include <arpa/inet.h>
#include <charconv>
#include <chrono>
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

namespace {

/// Reads on until the text ends as asked for; false when the other side has gone or the server stops.
bool receiveMore(int connection, std::string& text, const std::atomic<bool>& stopping) {
    pollfd waiting{connection, POLLIN, 0};
    while (!stopping && poll(&waiting, 1, 20) == 0) {
    }
    char buffer[65536];
    ssize_t count = stopping ? 0 : recv(connection, buffer, sizeof buffer, 0);
    if (count > 0) text.append(buffer, static_cast<size_t>(count));
    return count > 0;
}

/// Longer than anything that a client sends.
constexpr size_t LongestText = 16 << 20;

/// 0 when the headers don't tell.
size_t contentLength(const std::string& headers) {
    constexpr std::string_view Name = "Content-Length:";
    size_t at = headers.find(Name), length = 0;
    if (at == headers.npos) return 0;
    at = std::min(headers.find_first_not_of(' ', at + Name.size()), headers.size());
    std::from_chars(headers.data() + at, headers.data() + headers.size(), length);
    return length;
}

} // namespace

HttpServer::HttpServer(Handler handler, int port)
    : handler_(std::move(handler))
    , socket_(socket(AF_INET, SOCK_STREAM, 0)) {
    int again = 1;
    setsockopt(socket_, SOL_SOCKET, SO_REUSEADDR, &again, sizeof again);
    sockaddr_in place{};
    place.sin_family = AF_INET;
    place.sin_port = htons(static_cast<uint16_t>(port));
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof place;
    bind(socket_, reinterpret_cast<sockaddr*>(&place), size);
    ::listen(socket_, 64);
    getsockname(socket_, reinterpret_cast<sockaddr*>(&place), &size);
    port_ = ntohs(place.sin_port);
    listener_ = std::thread([this] { listen(); });
}

HttpServer::~HttpServer() {
    stopping_ = true;
    listener_.join();
    for (Connection& connection : connections_) connection.thread.join();
    close(socket_);
}

std::string HttpServer::address() const {
    return "http://127.0.0.1:" + std::to_string(port_);
}

void HttpServer::listen() {
    pollfd waiting{socket_, POLLIN, 0};
    while (!stopping_) {
        if (poll(&waiting, 1, 20) <= 0) continue;
        int socket = accept(socket_, nullptr, nullptr);
        if (socket < 0) continue;
        dropOver();
        Connection& connection = connections_.emplace_back();
        connection.thread = std::thread([this, socket, &connection] {
            serve(socket);
            close(socket);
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
    std::string text;
    size_t headEnd = 0;
    while ((headEnd = text.find("\r\n\r\n")) == text.npos)
        if (text.size() > LongestText || !receiveMore(connection, text, stopping_)) return;
    Request request;
    size_t lineEnd = text.find("\r\n");
    std::string line = text.substr(0, lineEnd);
    size_t path = line.find(' ') + 1, version = line.rfind(' ');
    if (path == 0 || version < path) return;
    request.method = line.substr(0, path - 1);
    request.path = line.substr(path, version - path);
    request.headers = text.substr(lineEnd + 2, headEnd - lineEnd);
    request.body = text.substr(headEnd + 4);
    size_t length = contentLength(request.headers);
    if (length > LongestText) return;
    while (request.body.size() < length)
        if (!receiveMore(connection, request.body, stopping_)) return;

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
    if (!reply.silent) send(connection, answer.data(), answer.size(), MSG_NOSIGNAL);
}
