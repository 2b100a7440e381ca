#pragma once

#include "shell/Owner.h"

#include <functional>
#include <string_view>

/// The application: how it starts, and its one channel of events.
namespace MyApp {

/// Asks for the distribution channel and enters the first scene.
void run();
void enterNotice();
/// Takes the switches from the settings again.
void enterLogin();
/// A scene by its class name, at once or through black.
void enterScene(std::string_view name, double fadeSeconds = 0);

/// Names compare without case. The listener ends with its owner.
ListenerId addEventListener(const Owner& owner, std::string_view name, EventListener listener);
void removeEventListener(ListenerId id);
void dispatchEvent(Event event);

} // namespace MyApp
