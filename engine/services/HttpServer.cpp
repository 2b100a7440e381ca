#include "engine/services/HttpServer.h"

#include <arpa/inet.h>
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

size_t contentLength(const std::string& headers) {
    size_t at = headers.find("Content-Length:");
    return at == headers.npos ? 0 : std::stoul(headers.substr(at + 15));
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
    for (std::thread& connection : connections_) connection.join();
    close(socket_);
}

std::string HttpServer::address() const {
    return "http://127.0.0.1:" + std::to_string(port_);
}

void HttpServer::listen() {
    pollfd waiting{socket_, POLLIN, 0};
    while (!stopping_) {
        if (poll(&waiting, 1, 20) <= 0) continue;
        int connection = accept(socket_, nullptr, nullptr);
        connections_.emplace_back([this, connection] { serve(connection); });
    }
}

void HttpServer::serve(int connection) {
    std::string text;
    size_t headEnd = 0;
    while ((headEnd = text.find("\r\n\r\n")) == text.npos)
        if (!receiveMore(connection, text, stopping_)) return void(close(connection));
    Request request;
    size_t lineEnd = text.find("\r\n");
    std::string line = text.substr(0, lineEnd);
    request.method = line.substr(0, line.find(' '));
    request.path = line.substr(request.method.size() + 1, line.rfind(' ') - request.method.size() - 1);
    request.headers = text.substr(lineEnd + 2, headEnd - lineEnd);
    request.body = text.substr(headEnd + 4);
    while (request.body.size() < contentLength(request.headers))
        if (!receiveMore(connection, request.body, stopping_)) return void(close(connection));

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
    close(connection);
}
