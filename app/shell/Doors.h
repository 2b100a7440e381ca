#pragma once

#include "engine/world/Node.h"

#include <any>
#include <functional>
#include <map>
#include <string>
#include <string_view>

/// A registry of factories: by name, a lower floor opens what a higher one builds, be it a dialog, a screen, a
/// scene or a refresh.
///
/// Each feature sets its own: `Doors::set("ExchangeCoinDlg", Doors::maker<ExchangeCoinDlg>());`
namespace Doors {

/// Tells the one who opened how it ended: a dialog's choice, a refresh's result.
using Answer = std::function<void(const Value& result)>;
/// Gives the node that it makes, or nothing when it does its work by itself. Must accept an empty answer.
using Door = std::function<Ref<Node>(const Value& data, const Answer& answer)>;

void set(std::string_view name, Door door);
bool has(std::string_view name);

/// Doors to what is made from more than data are functions of their own type; whoever makes such nodes wraps
/// these two, as `FightDoors` does. An unknown door gives nothing but an error in the log.
void setAny(std::string_view name, std::any door);
const std::any* use(std::string_view name);

/// Makes a node for the caller to place. An unknown door gives nothing but an error in the log.
Ref<Node> make(std::string_view name, const Value& data = {}, const Answer& answer = {});
/// Makes a node and puts it on the screen that is seen, with which it goes.
Ref<Node> open(std::string_view name, const Value& data = {}, const Answer& answer = {});
/// The same over everything, for news that belong to no screen.
Ref<Node> openOverAll(std::string_view name, const Value& data = {}, const Answer& answer = {});

/// How often each door was opened so far; for tests that shall get everywhere.
std::map<std::string, int> uses();

/// The door to a node that is made without anything.
template<class T>
Door maker() {
    return [](const Value&, const Answer&) { return Ref<Node>(::make<T>()); };
}

} // namespace Doors
