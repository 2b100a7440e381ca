#include "engine/pictures/Window.h"

#include "engine/input/Input.h"
#include "engine/pictures/SdlCanvas.h"
#include "engine/pictures/Texture.h"
#include "engine/services/Audio.h"
#include "engine/services/Files.h"
#include "engine/services/Integrity.h"
#include "engine/services/Log.h"
#include "engine/world/Clock.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "engine/world/Screen.h"

#include <SDL.h>
#include <SDL_image.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <memory>
#include <optional>

namespace {

/// A renderer with its window: the one that players see, or one kept aside for pictures.
struct Stage {
    SDL_Window* window = nullptr;
    SDL_Renderer* renderer = nullptr;

    bool open(const std::string& title, SDL_Rect place, uint32_t flags) {
        if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
        window = SDL_CreateWindow(title.c_str(), place.x, place.y, place.w, place.h,
                                  flags | SDL_WINDOW_ALLOW_HIGHDPI);
        if (window) renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_PRESENTVSYNC);
        if (!renderer) {
            std::string reason = SDL_GetError();
            close();
            SDL_SetError("%s", reason.c_str());
            return false;
        }
        Textures::setRenderer(renderer);
        return true;
    }

    void close() {
        if (renderer) {
            Textures::setRenderer(nullptr);
            SDL_DestroyRenderer(renderer);
        }
        if (window) SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        renderer = nullptr;
        window = nullptr;
    }

    SDL_Point pixels() const {
        SDL_Point size = {};
        SDL_GetRendererOutputSize(renderer, &size.x, &size.y);
        return size;
    }

    /// Where the game is: in the middle, when the window was given another shape.
    SDL_Rect part() const {
        SDL_Point all = pixels();
        int width = std::min(all.x, static_cast<int>(Screen::pixels().width));
        int height = std::min(all.y, static_cast<int>(Screen::pixels().height));
        return {(all.x - width) / 2, (all.y - height) / 2, width, height};
    }

    void draw() const {
        SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
        SDL_RenderClear(renderer);
        SDL_Rect place = part();
        SDL_RenderSetViewport(renderer, &place);
        SdlCanvas canvas(renderer);
        Scene::drawRunning(canvas);
    }
};

Stage shown;
Stage aside;

SDL_Surface* readPicture(const Stage& stage, uint32_t format) {
    SDL_Rect part = stage.part();
    SDL_Surface* picture = SDL_CreateRGBSurfaceWithFormat(0, part.w, part.h, 32, format);
    if (picture && SDL_RenderReadPixels(stage.renderer, &part, format, picture->pixels, picture->pitch) == 0)
        return picture;
    SDL_FreeSurface(picture);
    return nullptr;
}

/// Keeps what the old scene shows, for a fade.
Scene::Still keepPicture() {
    shown.draw();
    SDL_Surface* picture = readPicture(shown, SDL_PIXELFORMAT_XRGB8888);
    if (!picture) return nullptr;
    std::shared_ptr<const Texture> still = Texture::fromSurface(picture);
    return [still](Canvas& canvas) {
        canvas.transform = {};
        canvas.color = {};
        canvas.opacity = 255;
        canvas.picture(*still, {0, 0, double(still->width()), double(still->height())},
                       {0, 0, Screen::size().width, Screen::size().height});
    };
}

/// For pictures without a display. SDL's environment variables still choose another driver.
bool openAside() {
    if (aside.renderer) {
        SDL_Point size = aside.pixels();
        if (size.x == Screen::pixels().width && size.y == Screen::pixels().height) return true;
        aside.close();
    }
    SDL_Rect place = {0, 0, static_cast<int>(Screen::pixels().width),
                      static_cast<int>(Screen::pixels().height)};
    for (const char* driver : {"offscreen", "dummy"}) {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, driver);
        bool opened = aside.open("", place, SDL_WINDOW_HIDDEN);
        SDL_ResetHint(SDL_HINT_VIDEODRIVER);
        if (opened) return true;
    }
    return false;
}

/// Minimised, or on another of the player's desktops.
bool isAway() {
    return SDL_GetWindowFlags(shown.window) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN);
}

/// A display stays lit for who watches a long battle, but not for a game that waits behind other windows.
void keepLit(uint8_t change) {
    if (change == SDL_WINDOWEVENT_FOCUS_GAINED) SDL_DisableScreenSaver();
    if (change == SDL_WINDOWEVENT_FOCUS_LOST) SDL_EnableScreenSaver();
}

void take(const SDL_Event& event) {
    if (event.type == SDL_QUIT) return Loop::quit();
    // Others that come and go have no number.
    if (event.type == SDL_AUDIODEVICEREMOVED && event.adevice.which != 0) return Audio::reopen();
    if (event.type == SDL_WINDOWEVENT) keepLit(event.window.event);
    Loop::guard([&] { Input::take(shown.window, event); });
}

void showWindow() {
    SDL_Point size = shown.pixels();
    Screen::fit(size.x, size.y);
    Input::showPlace(shown.window);
    if (isAway()) return;
    shown.draw();
    SDL_RenderPresent(shown.renderer);
}

/// In the middle of the display, in its own shape: smaller on a small one. The usual window is larger where
/// pixels are small; who asks for another size gets that.
SDL_Rect placeFor(int width, int height) {
    // Nobody tells its height before the window is there.
    constexpr int TitleBar = 40;
    constexpr double UsualHeight = 1200;
    SDL_Rect room = {};
    bool known = !SDL_getenv("SDL_VIDEODRIVER") && SDL_GetDisplayUsableBounds(0, &room) == 0;
    room.h -= TitleBar;
    if (!known || room.w <= 0 || room.h <= 0)
        return {SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height};
    double most = std::min(double(room.w) / width, double(room.h) / height);
    bool isUsual = Size{double(width), double(height)} == Screen::Design;
    double share = std::min(most, isUsual ? std::max(1.0, room.h / UsualHeight) : 1.0);
    width = static_cast<int>(width * share);
    height = static_cast<int>(height * share);
    return {SDL_WINDOWPOS_CENTERED, room.y + (room.h - height) / 2, width, height};
}

/// Without a display, SDL takes to a window that nobody sees. That is only right where somebody asked for it.
bool unseen() {
    return !SDL_getenv("SDL_VIDEODRIVER") && SDL_GetCurrentVideoDriver() == std::string("offscreen");
}

double frameSeconds() {
    SDL_DisplayMode mode = {};
    bool known = shown.window && SDL_GetWindowDisplayMode(shown.window, &mode) == 0 && mode.refresh_rate > 0;
    return 1.0 / (known ? mode.refresh_rate : 60);
}

bool savePicture(SDL_Surface* picture, const std::string& file) {
    constexpr int Quality = 88;
    Files::makeFolders(std::filesystem::path(file).parent_path());
    return (file.ends_with(".jpg") ? IMG_SaveJPG(picture, file.c_str(), Quality)
                                   : IMG_SavePNG(picture, file.c_str())) == 0;
}

} // namespace

bool Window::open(const std::string& title, int width, int height) {
    close();
    // A press is either the mouse's or a finger's, never both.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    // Or a long composition comes in pieces.
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
    // So the desktop calls it where it shows who makes sound or keeps the display awake.
    SDL_SetHint(SDL_HINT_APP_NAME, title.c_str());
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    // By this name a desktop finds the entry that `run` leaves for it.
    SDL_setenv("SDL_VIDEO_X11_WMCLASS", "three-kingdoms", 0);
    // Held for both: some displays begin anew, and refuse for a moment, when their last program lets go.
    bool held = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    bool opened = shown.open(title, placeFor(width, height), SDL_WINDOW_RESIZABLE);
    if (held) SDL_QuitSubSystem(SDL_INIT_VIDEO);
    if (!opened) {
        Log::error(std::string("No window can be opened: ") + SDL_GetError());
        return false;
    }
    if (unseen()) {
        close();
        Log::error("There is no display for the window. SDL_VIDEODRIVER=dummy plays without one.");
        return false;
    }
    SDL_StopTextInput();
    Scene::setStillMaker(keepPicture);
    SDL_Point size = shown.pixels();
    float dots = 0;
    bool known = SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(shown.window), &dots, nullptr, nullptr) == 0;
    // A pointer goes further than the hand that leads it, and slips while it presses.
    constexpr double PointerTravel = 3;
    Screen::setPixels(size.x, size.y, PointerTravel * (known && dots > 0 ? dots : 96));
    return true;
}

void Window::setIcon(const std::string& file) {
    std::optional<std::string> bytes = Files::read(file);
    if (!bytes || !shown.window || !pictureSize(*bytes)) return;
    SDL_Surface* icon = IMG_Load_RW(SDL_RWFromConstMem(bytes->data(), static_cast<int>(bytes->size())), 1);
    if (icon) SDL_SetWindowIcon(shown.window, icon);
    SDL_FreeSurface(icon);
}

bool Window::isOpen() {
    return shown.renderer;
}

void Window::run() {
    double last = Clock::steady();
    double rest = frameSeconds();
    while (!Loop::quitting()) {
        for (SDL_Event event; shown.window && SDL_PollEvent(&event);) take(event);
        double now = Clock::steady();
        Loop::advance(now - last);
        last = now;
        if (shown.renderer) showWindow();
        // Not every display makes the program wait for its next picture.
        double early = now + rest - Clock::steady();
        if (early > 0.001) SDL_Delay(static_cast<uint32_t>(early * 1000));
    }
    Scene::clear();
    Node::freeRemoved();
    close();
}

void Window::close() {
    Scene::setStillMaker(nullptr);
    if (shown.renderer) shown.close();
    if (aside.renderer) aside.close();
}

bool Window::renderToFile(const std::string& file) {
    if (!shown.renderer && !openAside()) {
        Log::error(std::string("No picture can be drawn: ") + SDL_GetError());
        return false;
    }
    const Stage& stage = shown.renderer ? shown : aside;
    stage.draw();
    SDL_Surface* picture = readPicture(stage, SDL_PIXELFORMAT_RGB24);
    bool saved = picture && savePicture(picture, file);
    if (!saved) Log::error("Screenshot can't be saved: " + file + " (" + SDL_GetError() + ")");
    SDL_FreeSurface(picture);
    return saved;
}
