#include "shell/start/HotUpdate.h"
#include "engine/services/Files.h"
#include "engine/services/Http.h"
#include "engine/services/HttpServer.h"
#include "engine/services/Settings.h"
#include "engine/world/Loop.h"
#include "shell/Global.h"
#include "shell/start/GameConfig.h"
#include "shell/start/GameParam.h"
#include "tables/Texts.h"
#include "tests/support/Exchanges.h"
#include "tests/support/Scratch.h"

#include <algorithm>
#include <cctype>
#include <cerrno>
#include <cstring>
#include <gtest/gtest.h>
#include <map>
#include <sys/syscall.h>
#include <unistd.h>

namespace {

/// Moves and removals that the disk still carries out; after that it stands as it would for a killed process.
int movesLeft = 1 << 30;

bool takeMove() {
    errno = EIO;
    return movesLeft > 0 && movesLeft-- > 0;
}

} // namespace

// The standard library's file functions end here, so that a test can stop the disk between any two of them.
extern "C" int rename(const char* from, const char* to) {
    return takeMove() ? static_cast<int>(syscall(SYS_rename, from, to)) : -1;
}

extern "C" int remove(const char* path) {
    if (!takeMove()) return -1;
    return unlink(path) == 0 || rmdir(path) == 0 ? 0 : -1;
}

namespace {

/// Where the self-run channel's files lie on its host.
const std::string Root = "quarrow_1.0.1/";

using Contents = std::map<std::string, std::string>;

class HotUpdateTest : public testing::Test {
protected:
    HotUpdateTest()
        : server_([this](const HttpServer::Request& request) { return answer(request.path); }) {
        startAnew();
        Http::setOffline(false);
    }
    ~HotUpdateTest() override {
        const char* words[] = {"client"};
        startAnew();
        Settings::load(1, words);
    }

    /// A device that has never updated.
    void startAnew() {
        folder_ = scratchFolder("hot-update");
        Files::useFolder(folder_);
        Files::replaced();
        gameConfig().downRootURL = server_.address() + "/" + Root;
    }

    void publish(const std::string& version, const Contents& files) {
        Value stage = Value::list();
        for (const auto& [name, content] : files)
            stage.push(Value::record({{"name", name}, {"code", HotUpdate::code(content)}}));
        site_ = files;
        site_["ver.manifest"] = version;
        site_["cache.manifest"] = Value::record({{"ver", version}, {"stage", stage}}).json();
    }

    HttpServer::Reply answer(const std::string& path) {
        if (path == "/serverlist.json") return {.body = R"({"list":[]})"};
        size_t query = path.find("?dev=windows");
        std::string name = path.substr(1, query - 1);
        if (name.starts_with(Root)) name = name.substr(Root.size());
        asked_.push_back(name);
        if (query == path.npos || !site_.contains(name)) return {.status = 404};
        return {.body = site_[name], .breakOff = name == breaksOff_};
    }

    static std::string hostOf(const HttpServer& server) { return server.address().substr(strlen("http://")); }
    /// An update's settings.
    static std::string moveTo(const std::string& host) {
        return R"({"servers":{"hosts":{"self_client":")" + host + "\"}}}";
    }

    /// Made for this server.
    void startClient() {
        std::string host = "servers.host=" + hostOf(server_);
        const char* words[] = {"client", "network=true", host.c_str()};
        Settings::load(3, words);
        loadLoginGlobals();
        bool started = false;
        GameParam::init("self_client", [&] { started = true; });
        finishExchanges();
        EXPECT_TRUE(started);
    }

    /// Runs an update to its end, which comes once.
    HotUpdate::Result update() {
        asked_.clear();
        auto update = std::make_shared<HotUpdate>();
        std::vector<HotUpdate::Result> ends;
        update->onText = [this](const std::string& text) { text_ = text; };
        update->onEnd = [&ends](HotUpdate::Result result) { ends.push_back(result); };
        update->start();
        while (ends.empty()) {
            finishExchanges();
            Loop::step();
        }
        EXPECT_EQ(ends.size(), 1u);
        return ends.front();
    }

    /// What the game would read.
    static Contents seen(const Contents& names) {
        Contents found;
        for (const auto& [name, content] : names) found[name] = Files::read(name.substr(4)).value_or("none");
        return found;
    }

    std::string folder_;
    Contents site_;
    std::vector<std::string> asked_;
    std::string breaksOff_;
    std::string text_;
    HttpServer server_;
};

using Result = HotUpdate::Result;

} // namespace

TEST_F(HotUpdateTest, BringsNewFilesThatShowWithoutANewProcess) {
    EXPECT_NE(text("InitText", 6), "new");
    publish("1.1", {{"res/texts/InitText.json", R"({"6":"new"})"}, {"res/new/deep/file.txt", "1"}});
    site_["ver.manifest"] += "\r\n"; // as an editor leaves it
    EXPECT_EQ(update(), Result::Updated);
    Files::replaced();
    EXPECT_EQ(text("InitText", 6), "new");
    EXPECT_EQ(Files::read("new/deep/file.txt"), "1");
    EXPECT_EQ(gameConfig().ver, "1.1");

    EXPECT_EQ(update(), Result::NothingNew);
    EXPECT_EQ(asked_, std::vector<std::string>{"ver.manifest"});
    EXPECT_EQ(gameConfig().ver, "1.1");

    publish("1.2", {{"res/texts/InitText.json", R"({"6":"new"})"}, {"res/new/deep/file.txt", "2"}});
    EXPECT_EQ(update(), Result::Updated);
    EXPECT_EQ(asked_.back(), "res/new/deep/file.txt");
    EXPECT_EQ(asked_.size(), 3u) << "only what changed is fetched";
    EXPECT_EQ(Files::read("new/deep/file.txt"), "2");
}

TEST_F(HotUpdateTest, ChangesNothingWhenAnythingIsWrong) {
    const Contents old = {{"res/a.json", "[1]"}, {"res/b.json", "[1]"}};
    const Contents next = {{"res/a.json", "[2]"}, {"res/b.json", "[2]"}};
    auto list = [](const std::string& entry) { return R"({"ver":"2","stage":[)" + entry + "]}"; };
    struct Case {
        const char* what;
        std::function<void()> harm;
    };
    for (const Case& each : std::vector<Case>{
             {"a damaged file", [this] { site_["res/b.json"] = "[3]"; }},
             {"a missing file", [this] { site_.erase("res/b.json"); }},
             {"a server that goes in the middle", [this] { breaksOff_ = "res/b.json"; }},
             {"a list that is a program", [this] { site_["cache.manifest"] = "os.exit()"; }},
             {"a list without files", [this] { site_["cache.manifest"] = R"({"ver":"2"})"; }},
             {"a way out", [&] { site_["cache.manifest"] = list(R"({"name":"res/../../x","code":"1"})"); }},
             {"an absolute path", [&] { site_["cache.manifest"] = list(R"({"name":"/tmp/x","code":"1"})"); }},
             {"a backslash", [&] { site_["cache.manifest"] = list(R"({"name":"..\\x","code":"1"})"); }},
             {"a drive", [&] { site_["cache.manifest"] = list(R"({"name":"c:x","code":"1"})"); }},
             {"our own files",
              [&] { site_["cache.manifest"] = list(R"({"name":"ver.manifest","code":"1"})"); }},
             {"no server", [] { gameConfig().downRootURL = "http://127.0.0.1:1/"; }},
             {"no address", [] { gameConfig().downRootURL = ""; }},
         }) {
        startAnew();
        breaksOff_.clear();
        publish("1", old);
        ASSERT_EQ(update(), Result::Updated);
        publish("2", next);
        each.harm();
        EXPECT_EQ(update(), Result::Failed) << each.what;
        EXPECT_EQ(seen(old), old) << each.what;
        EXPECT_EQ(HotUpdate::localVersion(), "1") << each.what;
    }
}

TEST_F(HotUpdateTest, TakesFilesAsTheyWerePublished) {
    const std::string cutShort = R"({"6":)", whole = R"({"6":"new"})", shipped = text("InitText", 6);
    struct Case {
        const char* what;
        std::string content;
        std::string code;
        std::string seen;
    };
    std::string capitals = HotUpdate::code(whole), small = capitals;
    std::ranges::transform(capitals, capitals.begin(), toupper);
    std::ranges::transform(small, small.begin(), tolower);
    for (const Case& each : std::vector<Case>{
             {"digits in capitals", whole, capitals, "new"},
             {"small digits", whole, small, "new"},
             {"no digest", whole, "", "new"},
             {"cut short when it was published", cutShort, HotUpdate::code(cutShort), shipped},
         }) {
        SCOPED_TRACE(each.what);
        startAnew();
        HotUpdate::finishInterrupted();
        publish("1", {{"res/texts/InitText.json", "{}"}});
        ASSERT_EQ(update(), Result::Updated);
        Files::remove(folder_ + "cache/res/texts/InitText.json");
        site_ = {
            {"ver.manifest", "2"},
            {"cache.manifest", "return { ver = '2', stage = { {name = 'res/texts/InitText.json', code = '" +
                                   each.code + "'}, }, }"},
            {"res/texts/InitText.json", each.content}};
        EXPECT_EQ(update(), Result::Updated);
        Files::replaced();
        EXPECT_EQ(text("InitText", 6), each.seen);
        EXPECT_EQ(update(), Result::NothingNew) << "the same files don't come twice";
    }
    startAnew();
}

TEST_F(HotUpdateTest, GoesOnWhereItWasInterrupted) {
    const Contents files = {{"res/a.json", "1"}, {"res/b.json", "2"}, {"res/c.json", "3"}};
    publish("1", files);
    breaksOff_ = "res/b.json";
    EXPECT_EQ(update(), Result::Failed);
    breaksOff_.clear();
    EXPECT_EQ(update(), Result::Updated);
    EXPECT_EQ(asked_, (std::vector<std::string>{"ver.manifest", "cache.manifest", "res/b.json", "res/c.json"}));
    EXPECT_EQ(seen(files), files);
}

TEST_F(HotUpdateTest, KilledAnywhereLeavesTheOldFilesOrTheNew) {
    const Contents old = {{"res/a.json", "[1]"}, {"res/b.json", "[1]"}, {"res/c.json", "none"}};
    const Contents next = {{"res/a.json", "[2]"}, {"res/b.json", "[2]"}, {"res/c.json", "[2]"}};
    int olds = 0, news = 0;
    for (int moves = 0;; ++moves) {
        ASSERT_LT(moves, 100);
        startAnew();
        publish("1", {{"res/a.json", "[1]"}, {"res/b.json", "[1]"}});
        ASSERT_EQ(update(), Result::Updated);
        publish("2", next);
        movesLeft = moves;
        bool finished = update() == Result::Updated;
        movesLeft = 1 << 30;

        HotUpdate::finishInterrupted();
        bool isNew = HotUpdate::localVersion() == "2";
        EXPECT_EQ(seen(old), isNew ? next : old) << "killed after " << moves << " moves";
        EXPECT_TRUE(isNew || !finished);
        ++(isNew ? news : olds);
        if (finished) break;
        EXPECT_EQ(update(), isNew ? Result::NothingNew : Result::Updated);
        EXPECT_EQ(seen(next), next);
    }
    EXPECT_GT(olds, 3);
    EXPECT_GT(news, 3);
}

TEST_F(HotUpdateTest, ArrivesWhateverWasThereBefore) {
    const Contents old = {{"res/a.json", "[1]"}, {"res/b.json", "[1]"}};
    const Contents next = {{"res/a.json", "[2]"}, {"res/b.json", "[1]"}, {"res/new/c.txt", "2"}};
    auto send = [this](const std::string& name) {
        publish("9", {{name, "strange"}});
        update();
    };
    struct Case {
        const char* what;
        std::function<void()> before;
    };
    for (const Case& each : std::vector<Case>{
             {"a new version with the list of the old one, from a cache on the way",
              [&] {
                  startAnew();
                  site_["ver.manifest"] = "2";
                  update();
              }},
             {"folders in the place of our own files",
              [&] {
                  for (const char* name : {"ver.manifest/x", "cache.manifest/x", "cache.manifest.upd/x",
                                           "cache.manifest.upd.part/x", "install.manifest/x"})
                      send(name);
              }},
             {"a file in the place of all folders", [&] { send("res"); }},
             {"a file in the place of a folder", [&] { send("res/new"); }},
             {"a folder in the place of a file", [&] { send("res/a.json/x"); }},
             {"a folder in the place of a file on its way", [&] { send("res/new/c.txt.upd/x"); }},
             {"a journal that can't be read",
              [&] {
                  breaksOff_ = "res/new/c.txt";
                  publish("2", next);
                  update();
                  breaksOff_.clear();
                  Files::write(folder_ + "cache/install.manifest", "{");
                  HotUpdate::finishInterrupted();
              }},
             {"a file that the disk damaged",
              [&] {
                  Files::write(folder_ + "cache/res/b.json", "[1");
                  HotUpdate::finishInterrupted();
                  EXPECT_FALSE(Files::read("b.json")) << "none has shipped";
              }},
         }) {
        SCOPED_TRACE(each.what);
        startAnew();
        publish("1", old);
        ASSERT_EQ(update(), Result::Updated);
        each.before();
        publish("2", next);
        EXPECT_EQ(update(), Result::Updated);
        EXPECT_EQ(seen(next), next);
        EXPECT_EQ(HotUpdate::localVersion(), "2");
    }
}

TEST_F(HotUpdateTest, LeavesAWayToTheNextOne) {
    HttpServer newServer([this](const HttpServer::Request& request) { return answer(request.path); });
    struct Case {
        std::string settings;
        const HttpServer& leadsTo;
    };
    for (const Case& each : std::vector<Case>{
             {R"({"hotUpdate":false,"network":false,"simulator":true,"platform":"android"})", server_},
             {R"({"servers":"none"})", server_},
             {R"({"servers":{"protocol":"htp"}})", server_},
             {R"({"servers":{"socket":"/none"}})", server_},
             {moveTo(""), server_},
             {moveTo("127.0.0.1:1"), server_},
             {moveTo(hostOf(newServer)), newServer},
         }) {
        SCOPED_TRACE(each.settings);
        startAnew();
        publish("1", {{"res/settings.json", each.settings}});
        ASSERT_EQ(update(), Result::Updated);
        startClient();
        EXPECT_TRUE(GLOBAL_UPDATE_ON && !Settings::on("simulator"));
        EXPECT_EQ(gameConfig().downRootURL, each.leadsTo.address() + "/" + Root);
        publish("2", {{"res/new.txt", "2"}});
        EXPECT_EQ(update(), Result::Updated);
    }
}

TEST_F(HotUpdateTest, StaysWithMovedServersThatAreAway) {
    bool away = false;
    HttpServer newServer([&](const HttpServer::Request& request) {
        return away ? HttpServer::Reply{.status = 503} : answer(request.path);
    });
    publish("1", {{"res/settings.json", moveTo(hostOf(newServer))}});
    ASSERT_EQ(update(), Result::Updated);
    for (bool now : {false, true}) {
        away = now;
        startClient();
        EXPECT_EQ(gameConfig().downRootURL, newServer.address() + "/" + Root);
    }
}

TEST_F(HotUpdateTest, EndsOnAHostWithoutAny) {
    publish("2", {{"res/new.txt", "2"}});
    EXPECT_EQ(update(), Result::Updated);
    site_ = {{"ver.manifest", "1.0.0"}};
    EXPECT_EQ(update(), Result::Updated) << "it has nothing but what ships";
    EXPECT_FALSE(Files::exists("new.txt"));
    EXPECT_EQ(update(), Result::NothingNew);
}
