#pragma once

#include <atomic>
#include <functional>
#include <list>
#include <mutex>
#include <string>
#include <thread>

/// A small HTTP server that only this machine can reach. It answers each request on a thread of its own.
class HttpServer {
public:
    struct Request {
        std::string method;
        /// With the query, "/list?page=2".
        std::string path;
        /// All lines, as they came.
        std::string headers;
        std::string body;
    };
    struct Reply {
        std::string body = {};
        int status = 200;
        /// Whole lines, each with "\r\n".
        std::string headers = {};
        /// Closes the connection in the middle of the body.
        bool breakOff = false;
        /// Never answers.
        bool silent = false;
    };
    using Handler = std::function<Reply(const Request&)>;

    /// The handler is never called twice at once. Port 0 takes a free one.
    explicit HttpServer(Handler handler, int port = 0);
    ~HttpServer();
    HttpServer(const HttpServer&) = delete;
    HttpServer& operator=(const HttpServer&) = delete;

    int port() const { return port_; }
    /// "http://127.0.0.1:PORT"
    std::string address() const;

private:
    struct Connection {
        std::thread thread;
        std::atomic<bool> over = false;
    };
    void listen();
    void serve(int connection);
    void dropOver();

    Handler handler_;
    int socket_;
    int port_ = 0;
    std::atomic<bool> stopping_ = false;
    std::mutex mutex_;
    std::list<Connection> connections_;
    std::thread listener_;
};
