#pragma once

/// How the client starts, and starts again after an update.
///
///     StartUp::prepare(argc, argv);
///     if (!Window::open(...)) return 1;
///     StartUp::begin();
///     Window::run();
namespace StartUp {

/// Finishes an interrupted update, reads the settings and takes care of errors.
void prepare(int argumentCount = 0, const char* const* arguments = nullptr);
/// Shows the splash, after which the application runs.
void begin();
/// Forgets all data files, so that new ones show, and begins anew without starting the process again.
void restart();

} // namespace StartUp
