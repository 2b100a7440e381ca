#include "tests/chaos/Home.h"

#include "engine/services/Cipher.h"
#include "engine/services/Files.h"
#include "server/Accounts.h"
#include "server/RecordStore.h"
#include "shell/Global.h"
#include "tests/chaos/Program.h"
#include "tests/play/Phone.h"
#include "tests/support/Scratch.h"

#include <csignal>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <set>
#include <sstream>
#include <sys/socket.h>
#include <sys/un.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace {

const std::string FirstTime = LogIn + "进入游戏; see icon_coin.png; ";
const std::string NextTime = "label_click_screen_star.png; 登录; 进入游戏; see icon_coin.png";
constexpr double LongestPlay = 120;

/// A lord who has played for some days lives there.
void furnish(const std::string& home) {
    Files::makeFolders(home);
    TestServer server;
    takeGifts(server);
    Accounts(home + "accounts.json").add("test", "test");
    RecordStore::save(home + "test-1.json", server.world.state());
}

/// The process, what it started, and so on.
std::vector<pid_t> family(pid_t process) {
    std::vector<pid_t> all = {process};
    std::string number = std::to_string(process);
    std::ifstream children("/proc/" + number + "/task/" + number + "/children");
    for (pid_t child; children >> child;)
        for (pid_t each : family(child)) all.push_back(each);
    return all;
}

/// "socket:[4711]" for each door that is open to the network, to this machine's own programs too.
std::set<std::string> openDoors() {
    std::set<std::string> doors;
    for (const char* table : {"/proc/net/tcp", "/proc/net/tcp6"}) {
        std::ifstream rows(table);
        for (std::string row; std::getline(rows, row);) {
            std::istringstream cells(row);
            std::vector<std::string> cell{std::istream_iterator<std::string>(cells), {}};
            if (cell[3] == "0A") doors.insert("socket:[" + cell[9] + "]");
        }
    }
    return doors;
}

bool listensToTheNetwork(const std::vector<pid_t>& processes) {
    std::set<std::string> doors = openDoors();
    for (pid_t process : processes)
        for (const auto& file : fs::directory_iterator("/proc/" + std::to_string(process) + "/fd")) {
            std::error_code closedMeanwhile;
            if (doors.contains(fs::read_symlink(file, closedMeanwhile).string())) return true;
        }
    return false;
}

/// Asks for more than a connection holds, and never reads a word of it.
class Guest {
public:
    explicit Guest(const std::string& socket) {
        sockaddr_un address{};
        address.sun_family = AF_UNIX;
        socket.copy(address.sun_path, sizeof address.sun_path - 1);
        std::string items = "[{}";
        for (int i = 0; i < 300'000; ++i) items += ",{}";
        std::string body = Cipher::encrypt(items + "]", GLOBAL_MAGIC_CODE);
        std::string text =
            "POST / HTTP/1.1\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
        cameIn = connect(line_, reinterpret_cast<sockaddr*>(&address), sizeof address) == 0 &&
                 send(line_, text.data(), text.size(), MSG_NOSIGNAL) == ssize_t(text.size());
    }
    ~Guest() { close(line_); }
    Guest(const Guest&) = delete;
    Guest& operator=(const Guest&) = delete;

    bool cameIn;

private:
    int line_ = socket(AF_UNIX, SOCK_STREAM, 0);
};

/// Who begins anew, or from a backup, may start the next game before he ends the one that is open.
std::string exchangeFolders(const std::string& device, const Program::Setup& setup) {
    std::string home = device + "three-kingdoms", begun = device + "begun.png", anew = device + "anew.png";
    Program before("shot " + begun + "; wait 999", setup);
    if (!before.shows(begun, LongestPlay)) return "doesn't begin";
    fs::rename(home, device + "before");
    Program after("shot " + anew + "; wait 999", setup);
    if (!after.shows(anew, LongestPlay)) return "doesn't begin in a new folder";
    before.kill();
    usleep(500'000);
    return fs::exists(home + "/home/server.socket") ? "" : "an old game takes the new one's server along";
}

} // namespace

std::string playAtHome() {
    std::string device = scratchFolder("home"), home = device + "three-kingdoms/home/";
    furnish(home);
    Program::Setup setup{.program = PLAY_PROGRAM, .environment = {{"XDG_DATA_HOME", device}}};

    std::string inTown = device + "town.png", inShop = device + "shop.png";
    Program first(FirstTime + "shot " + inTown +
                      "; wait 3; drag 900,350 500,350; wait 1; title_zhp_normal.png; " +
                      "确认; see 热卖; shot " + inShop + "; wait 999",
                  setup);
    if (!first.shows(inTown, LongestPlay)) return "doesn't get into town";
    std::vector<pid_t> processes = family(first.process());
    if (processes.size() != 3) return std::to_string(processes.size()) + " processes";
    if (listensToTheNetwork(processes)) return "listens to the network";
    kill(processes.back(), SIGSEGV);
    if (!first.shows(inShop, LongestPlay)) return "doesn't get on without the server that fell";

    Guest guest(home + "server.socket");
    if (!guest.cameIn) return "no guest can come";
    usleep(500'000);
    first.kill();
    std::string again = device + "again.png";
    Program next(NextTime + "; shot " + again + "; wait 999", setup);
    if (!next.shows(again, LongestPlay)) return "a guest keeps the next game waiting";
    // What ends by itself sends first what waits to be sent.
    kill(next.process(), SIGHUP);
    if (!next.ends(LongestPlay)) return "the game outlives its terminal";
    if (next.result() != 0) return "the next game ended with " + std::to_string(next.result());
    return exchangeFolders(device, setup);
}
