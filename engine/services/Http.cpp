#include "engine/services/Http.h"

#include "engine/services/Log.h"
#include "engine/world/Loop.h"

#include <algorithm>
#include <atomic>
#include <ctime>
#include <curl/curl.h>
#include <map>
#include <memory>
#include <mutex>
#include <thread>
#include <utility>

namespace {

/// One exchange on its way.
struct Transfer {
    int64_t id;
    Http::Request request;
    /// In place of the network.
    std::string socket;
    Http::Answer answer = {};
    CURL* handle = nullptr;
    curl_slist* headers = nullptr;

    Transfer(int64_t number, Http::Request what, std::string way)
        : id(number)
        , request(std::move(what))
        , socket(std::move(way)) {}
    Transfer(const Transfer&) = delete;
    Transfer& operator=(const Transfer&) = delete;
    ~Transfer() {
        curl_easy_cleanup(handle);
        curl_slist_free_all(headers);
    }
};

struct Exchange {
    std::function<void(const Http::Answer&)> done;
    bool onTheWire = false; ///< else somebody in this program answers
};

/// They stay with the game's thread; the other one knows them by their ids only.
std::map<int64_t, Exchange>& exchanges() {
    static std::map<int64_t, Exchange> all;
    return all;
}

void finish(int64_t id, const Http::Answer& answer) {
    auto entry = exchanges().extract(id);
    if (entry) entry.mapped().done(answer);
}

void postAnswer(int64_t id, Http::Answer answer) {
    Loop::post([id, answer = std::move(answer)] { finish(id, answer); });
}

/// Taking less than there is ends the transfer.
size_t receive(char* bytes, size_t size, size_t count, void* to) {
    auto* transfer = static_cast<Transfer*>(to);
    std::string& body = transfer->answer.body;
    if (body.size() + size * count > transfer->request.mostBytes) return 0;
    body.append(bytes, size * count);
    return size * count;
}

void limitTime(CURL* handle, const Http::Request& request) {
    auto milliseconds = static_cast<long>(request.timeout * 1000);
    if (!request.patient) {
        curl_easy_setopt(handle, CURLOPT_TIMEOUT_MS, milliseconds);
        return;
    }
    constexpr long Crawl = 100; // bytes a second, as good as none
    curl_easy_setopt(handle, CURLOPT_CONNECTTIMEOUT_MS, milliseconds);
    curl_easy_setopt(handle, CURLOPT_LOW_SPEED_LIMIT, Crawl);
    curl_easy_setopt(handle, CURLOPT_LOW_SPEED_TIME, std::max(1L, milliseconds / 1000));
}

/// The thread that talks to the servers.
class Wire {
public:
    Wire() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        multi_ = curl_multi_init();
        thread_ = std::thread([this] { run(); });
    }
    ~Wire() {
        stopping_ = true;
        {
            std::lock_guard lock(mutex_);
            curl_multi_wakeup(multi_);
        }
        thread_.join();
        for (auto& transfer : running_) curl_multi_remove_handle(multi_, transfer->handle);
        running_.clear();
        curl_multi_cleanup(multi_);
        curl_global_cleanup();
    }
    Wire(const Wire&) = delete;
    Wire& operator=(const Wire&) = delete;

    void take(std::unique_ptr<Transfer> transfer) {
        std::lock_guard lock(mutex_);
        arrived_.push_back(std::move(transfer));
        curl_multi_wakeup(multi_);
    }

private:
    void run() {
        while (!stopping_) {
            forgetOldConnections();
            startArrived();
            int active = 0;
            curl_multi_perform(multi_, &active);
            endFinished();
            curl_multi_poll(multi_, nullptr, 0, 1000, nullptr);
        }
    }

    /// After the device slept, or went over to another network, they lead nowhere, and nobody says so.
    void forgetOldConnections() {
        constexpr time_t Nap = 10;
        time_t now = std::time(nullptr);
        if (now - std::exchange(awake_, now) > Nap) doubtful_ = true;
        if (!doubtful_ || !running_.empty()) return;
        doubtful_ = false;
        std::lock_guard lock(mutex_);
        curl_multi_cleanup(multi_);
        multi_ = curl_multi_init();
    }

    void startArrived() {
        std::vector<std::unique_ptr<Transfer>> arrived;
        {
            std::lock_guard lock(mutex_);
            arrived.swap(arrived_);
        }
        for (auto& transfer : arrived) {
            prepare(*transfer);
            curl_easy_setopt(transfer->handle, CURLOPT_FRESH_CONNECT, long(doubtful_));
            curl_multi_add_handle(multi_, transfer->handle);
            running_.push_back(std::move(transfer));
        }
    }

    static void prepare(Transfer& transfer) {
        const Http::Request& request = transfer.request;
        CURL* handle = transfer.handle = curl_easy_init();
        curl_easy_setopt(handle, CURLOPT_URL, request.url.c_str());
        curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
        // An exchange that times out closes its connection. With HTTP/2 all later ones would be sent down a
        // dead one.
        curl_easy_setopt(handle, CURLOPT_HTTP_VERSION, static_cast<long>(CURL_HTTP_VERSION_1_1));
        if (!transfer.socket.empty())
            curl_easy_setopt(handle, CURLOPT_UNIX_SOCKET_PATH, transfer.socket.c_str());
        // The device's proxy may be another machine, for which this address is its own.
        if (!transfer.socket.empty() || request.url.starts_with("http://127.0.0.1"))
            curl_easy_setopt(handle, CURLOPT_PROXY, "");
        curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
        // Nobody waits at the program's end for a name that no server knows.
        curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L);
        limitTime(handle, request);
        curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, receive);
        curl_easy_setopt(handle, CURLOPT_WRITEDATA, &transfer);
        curl_easy_setopt(handle, CURLOPT_PRIVATE, &transfer);
        if (!request.cookie.empty()) curl_easy_setopt(handle, CURLOPT_COOKIE, request.cookie.c_str());
        if (request.method == "POST") {
            curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
            curl_easy_setopt(handle, CURLOPT_POSTFIELDS, request.body.data());
            // Spares the wait for a go-ahead that small servers never send.
            transfer.headers = curl_slist_append(transfer.headers, "Expect:");
        }
        for (const std::string& header : request.headers)
            transfer.headers = curl_slist_append(transfer.headers, header.c_str());
        curl_easy_setopt(handle, CURLOPT_HTTPHEADER, transfer.headers);
    }

    void endFinished() {
        int left = 0;
        while (CURLMsg* message = curl_multi_info_read(multi_, &left)) {
            if (message->msg != CURLMSG_DONE) continue;
            CURL* handle = message->easy_handle;
            CURLcode result = message->data.result;
            Transfer* transfer = nullptr;
            curl_easy_getinfo(handle, CURLINFO_PRIVATE, &transfer);
            curl_multi_remove_handle(multi_, handle);
            // Those that wait beside it may be as dead.
            if (result == CURLE_OPERATION_TIMEDOUT) doubtful_ = true;
            end(*transfer, result);
            std::erase_if(running_, [transfer](const auto& each) { return each.get() == transfer; });
        }
    }

    static void end(Transfer& transfer, CURLcode result) {
        // The server went before it had answered, or in the middle of it.
        for (CURLcode broken : {CURLE_GOT_NOTHING, CURLE_PARTIAL_FILE, CURLE_SEND_ERROR, CURLE_RECV_ERROR})
            if (result == broken) result = CURLE_COULDNT_CONNECT;
        long status = 0;
        curl_easy_getinfo(transfer.handle, CURLINFO_RESPONSE_CODE, &status);
        if (result == CURLE_OK && status != 0) {
            if (status != 200) Log::detail(transfer.request.url + " answers " + std::to_string(status));
            transfer.answer.status = static_cast<int>(status);
            return postAnswer(transfer.id, std::move(transfer.answer));
        }
        std::string why = result == CURLE_OK ? "no answer" : curl_easy_strerror(result);
        Log::detail(transfer.request.url + ": " + why);
        long sentBytes = 0;
        curl_easy_getinfo(transfer.handle, CURLINFO_REQUEST_SIZE, &sentBytes);
        postAnswer(transfer.id, {.error = result, .wasSent = sentBytes > 0, .message = why});
    }

    CURLM* multi_ = nullptr;
    time_t awake_ = std::time(nullptr);
    /// Whether connections from before may lead nowhere.
    bool doubtful_ = false;
    std::atomic<bool> stopping_ = false;
    std::mutex mutex_;
    std::vector<std::unique_ptr<Transfer>> arrived_;
    std::vector<std::unique_ptr<Transfer>> running_;
    std::thread thread_;
};

bool offline = false;
std::string socketPath;
Http::Transport substitute;

bool isWebAddress(const std::string& url) {
    std::string start = url.substr(0, 8);
    std::transform(start.begin(), start.end(), start.begin(), [](unsigned char c) { return std::tolower(c); });
    return start.starts_with("http://") || start == "https://";
}

} // namespace

bool Http::send(const Request& request, std::function<void(const Answer&)> done) {
    static int64_t lastId = 0;
    if (!isWebAddress(request.url)) return false;
    int64_t id = ++lastId;
    Exchange& exchange = exchanges()[id];
    exchange.done = std::move(done);
    if (offline) {
        postAnswer(id, {.error = NotConnected, .message = "offline"});
        return true;
    }
    if (substitute) {
        substitute(request, [id](const Answer& answer) { postAnswer(id, answer); });
        return true;
    }
    static Wire wire;
    exchange.onTheWire = true;
    wire.take(std::make_unique<Transfer>(id, request, socketPath));
    return true;
}

int Http::pending() {
    return static_cast<int>(exchanges().size());
}

void Http::keepPace(double seconds) {
    if (std::ranges::any_of(exchanges(), [](const auto& exchange) { return exchange.second.onTheWire; }))
        Loop::awaitPost(seconds);
}

void Http::setOffline(bool on) {
    offline = on;
}

void Http::setSocket(const std::string& path) {
    socketPath = path;
}

void Http::setTransport(Transport transport) {
    substitute = std::move(transport);
}
