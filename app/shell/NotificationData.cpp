#include "shell/NotificationData.h"

#include "shell/Session.h"
#include "shell/start/MyApp.h"

#include <map>
#include <string>

namespace {

struct Payloads {
    std::map<std::string, Value, std::less<>> last;
};

std::string channelName(std::string_view event) {
    return std::string(event) + "_UPDATE";
}

} // namespace

void NotificationData::notify(std::string_view event, Value data) {
    session<Payloads>().last.insert_or_assign(std::string(event), data);
    MyApp::dispatchEvent({.name = channelName(event), .data = std::move(data)});
}

ListenerId NotificationData::bindUpdate(const Owner& owner, std::string_view event,
                                        std::function<void()> listener) {
    return MyApp::addEventListener(owner, channelName(event),
                                   [listener = std::move(listener)](Event&) { listener(); });
}

ListenerId NotificationData::bindUpdate(const Owner& owner, std::string_view event,
                                        std::function<void(const Value& data)> listener) {
    return MyApp::addEventListener(owner, channelName(event),
                                   [listener = std::move(listener)](Event& each) { listener(each.data); });
}

void NotificationData::unBindUpdate(ListenerId id) {
    MyApp::removeEventListener(id);
}

const Value& NotificationData::getData(std::string_view event) {
    static const Value none = Value::record();
    const auto& last = session<Payloads>().last;
    auto payload = last.find(event);
    return payload == last.end() ? none : payload->second;
}
