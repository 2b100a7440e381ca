#pragma once

#include <string>

/// The window: shows the running scene, takes touches and keys, drives the loop.
///
///     if (!Window::open("三国", 1136, 640)) return 1;
///     Scene::show(make<LoginScene>());
///     Window::run();
namespace Window {

/// False, with a clear message in the log, when there is no display.
bool open(const std::string& title, int width, int height);
bool isOpen();
/// What a task bar shows, beside the title.
void setIcon(const std::string& file);
/// Lives at the display's rate until `Loop::quit`, then ends the scene and closes. Without a window that was
/// opened, the game lives on all the same, unseen.
void run();
void close();

/// Saves what the running scene shows now, as a PNG or, when the name ends in ".jpg", as a JPEG; makes the
/// folder, too. Works without a window and without a display: then the picture is drawn aside, in the size that
/// `Screen` has.
bool renderToFile(const std::string& file);

} // namespace Window
