#include "player/LordName.h"

#include "engine/services/Utf8.h"
#include "gamedata/Lord.h"
#include "gamedata/WordsDM.h"
#include "player/UserInfo.h"
#include "protocol/requests/LordRequests.h"
#include "shell/Doors.h"
#include "shell/Session.h"
#include "shell/phone/TKGame.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr size_t NameMin = 2;
constexpr size_t NameMax = 6;
constexpr size_t NamesABatch = 6;

struct Suggestions {
    std::vector<std::string> names;
};

void keepNames(Request& answered) {
    if (!answered.data["names"]) return;
    auto& names = session<Suggestions>().names;
    names.clear();
    for (const Value& name : answered.data["names"].items())
        if (!name.toText().empty() && names.size() < NamesABatch) names.push_back(name.toText());
}

void takeName(Request& answered) {
    session<Lord>().nick = answered.param["nick"].toText();
    Doors::open("Toast", text("HomeText", 42));
    UserInfo::reduceIngot(LordName::modifyNickNeed);
    TKGame::onPurchase(text("TKText", 27), 1, LordName::modifyNickNeed);
}

} // namespace

void LordName::connect() {
    Request::onAnswer("beginGame", keepNames);
    Request::onAnswer("getNames", keepNames);
    Request::onAnswer("updateNick", takeName);
}

std::string LordName::clean(std::string_view typed) {
    std::string name(typed);
    std::erase(name, ' ');
    return name;
}

std::string LordName::refusal(const std::string& name) {
    if (Utf8::isBlank(name) || name == text("LoginText", 30)) return text("LoginText", 30);
    if (WordsDM::hasSensitiveWords(name)) return text("LoginText", 38);
    size_t length = Utf8::length(name);
    if (length < NameMin || length > NameMax) return fill(text("LoginText", 37), {NameMin, NameMax});
    return {};
}

void LordName::asynRename(const std::string& name, Listener<> done) {
    std::string reason = session<Lord>().ingot < modifyNickNeed ? text("ShopText", 11) : refusal(name);
    if (!reason.empty()) return void(Doors::open("Toast", reason));
    ManagerRequest::requestUpdateNick(done, name);
}

void LordName::Dice::roll(const Owner& owner, std::function<void(const std::string&)> show) {
    const auto& names = session<Suggestions>().names;
    if (shown_ < names.size()) return show(names[shown_++]);
    shown_ = 0;
    ManagerRequest::requestGetNames({owner, [this, show = std::move(show)] {
                                         const auto& fresh = session<Suggestions>().names;
                                         if (shown_ < fresh.size()) show(fresh[shown_++]);
                                     }});
}
