#pragma once

#include <atomic>
#include <functional>
#include <list>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>

/// A small HTTP server that only this machine can reach. It answers each request on a thread of its own.
///
/// A guest can't hold it up: whoever sends nothing, or takes no answer, is shown out after a while, and when
/// many are in, others wait outside.
class HttpServer {
public:
    struct Request {
        std::string method;
        /// With the query, "/list?page=2".
        std::string path;
        /// All lines, as they came.
        std::string headers;
        std::string body;

        /// What a line says, in whatever case its name came; empty without one.
        std::string header(std::string_view name) const;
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

    // Places to listen at. They throw, and say which and why, when one can't be had.

    /// 0 takes a free one.
    static int atPort(int port);
    /// Only who may enter the file's folder can come. What an earlier server left there gives way.
    static int atFile(const std::string& path);

    /// The handler is never called twice at once. The place is closed with the server.
    explicit HttpServer(Handler handler, int place = atPort(0));
    ~HttpServer();
    HttpServer(const HttpServer&) = delete;
    HttpServer& operator=(const HttpServer&) = delete;

    /// 0 for a file.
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
    int place_;
    int port_ = 0;
    std::atomic<bool> stopping_ = false;
    std::mutex mutex_;
    std::list<Connection> connections_;
    std::thread listener_;
};
