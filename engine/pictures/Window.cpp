#include "engine/pictures/Window.h"

#include "engine/pictures/SdlCanvas.h"
#include "engine/pictures/TextBox.h"
#include "engine/pictures/Texture.h"
#include "engine/services/Log.h"
#include "engine/world/Clock.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "engine/world/Screen.h"
#include "engine/world/Touch.h"

#include <SDL.h>
#include <SDL_image.h>

#include <algorithm>
#include <cmath>

namespace {

/// A renderer with its window: the one that players see, or one kept aside for pictures.
struct Stage {
    SDL_Window* window = nullptr;
    SDL_Renderer* renderer = nullptr;

    bool open(const std::string& title, int width, int height, uint32_t flags) {
        if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
        window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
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

    void draw() const {
        SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
        SDL_RenderClear(renderer);
        SdlCanvas canvas(renderer);
        Scene::drawRunning(canvas);
    }
};

Stage shown;
Stage aside;

/// Where the game is in a window: in its middle, when the window was given another shape.
SDL_Rect shownPart(const Stage& stage) {
    int width = 0, height = 0;
    float across = 1, down = 1;
    SDL_GetRendererOutputSize(stage.renderer, &width, &height);
    SDL_RenderGetScale(stage.renderer, &across, &down);
    int usedWidth = std::min(width, static_cast<int>(std::lround(Screen::pixels().width * across)));
    int usedHeight = std::min(height, static_cast<int>(std::lround(Screen::pixels().height * down)));
    return {(width - usedWidth) / 2, (height - usedHeight) / 2, usedWidth, usedHeight};
}

SDL_Surface* readPicture(const Stage& stage, uint32_t format) {
    SDL_Rect part = shownPart(stage);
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
        int width = 0, height = 0;
        SDL_GetRendererOutputSize(aside.renderer, &width, &height);
        if (width == Screen::pixels().width && height == Screen::pixels().height) return true;
        aside.close();
    }
    int width = static_cast<int>(Screen::pixels().width), height = static_cast<int>(Screen::pixels().height);
    for (const char* driver : {"offscreen", "dummy"}) {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, driver);
        bool opened = aside.open("", width, height, SDL_WINDOW_HIDDEN);
        SDL_ResetHint(SDL_HINT_VIDEODRIVER);
        if (opened) return true;
    }
    return false;
}

Vec2 toScreen(double pixelX, double pixelY) {
    return {pixelX / Screen::scale(), (Screen::pixels().height - pixelY) / Screen::scale()};
}

Vec2 fingerPoint(const SDL_TouchFingerEvent& finger) {
    return toScreen(finger.x * Screen::pixels().width, finger.y * Screen::pixels().height);
}

/// Fingers count from 1, the mouse is 0.
int fingerNumber(const SDL_TouchFingerEvent& finger) {
    return static_cast<int>(finger.fingerId) + 1;
}

void key(SDL_Keycode code) {
    TextBox* box = TextBox::active();
    if (!box) return;
    if (code == SDLK_BACKSPACE) box->eraseLast();
    if (code == SDLK_RETURN || code == SDLK_KP_ENTER) box->pressReturn();
    if (code == SDLK_ESCAPE) box->endEntry();
}

void take(const SDL_Event& event) {
    switch (event.type) {
    case SDL_QUIT: return Loop::quit();
    case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_LEFT) Touches::began(toScreen(event.button.x, event.button.y));
        return;
    case SDL_MOUSEMOTION:
        if (event.motion.state & SDL_BUTTON_LMASK) Touches::moved(toScreen(event.motion.x, event.motion.y));
        return;
    case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT) Touches::ended(toScreen(event.button.x, event.button.y));
        return;
    case SDL_FINGERDOWN: return Touches::began(fingerPoint(event.tfinger), fingerNumber(event.tfinger));
    case SDL_FINGERMOTION: return Touches::moved(fingerPoint(event.tfinger), fingerNumber(event.tfinger));
    case SDL_FINGERUP: return Touches::ended(fingerPoint(event.tfinger), fingerNumber(event.tfinger));
    case SDL_WINDOWEVENT:
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) Touches::cancelAll();
        return;
    case SDL_KEYDOWN: return key(event.key.keysym.sym);
    case SDL_TEXTINPUT:
        if (TextBox* box = TextBox::active()) box->type(event.text.text);
        return;
    case SDL_TEXTEDITING:
        if (TextBox* box = TextBox::active()) box->compose(event.edit.text);
        return;
    default: return;
    }
}

/// On a small display the window is smaller too, in the same shape.
void fitDisplay(int& width, int& height) {
    SDL_Rect room = {};
    if (SDL_getenv("SDL_VIDEODRIVER")) return;
    if (SDL_GetDisplayUsableBounds(0, &room) == 0 && room.w > 0 && room.h > 0) {
        double share = std::min({1.0, double(room.w) / width, double(room.h) / height});
        width = static_cast<int>(width * share);
        height = static_cast<int>(height * share);
    }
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
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    // Held for both: some displays begin anew, and refuse for a moment, when their last program lets go.
    bool held = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    if (held) fitDisplay(width, height);
    bool opened = shown.open(title, width, height, 0);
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
    SDL_GetRendererOutputSize(shown.renderer, &width, &height);
    // Should a desktop give the window another size later, picture and mouse are scaled to it.
    SDL_RenderSetLogicalSize(shown.renderer, width, height);
    float dots = 0;
    bool known = SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(shown.window), &dots, nullptr, nullptr) == 0;
    Screen::setPixels(width, height, known && dots > 0 ? dots : 160);
    return true;
}

bool Window::isOpen() {
    return shown.renderer;
}

void Window::run() {
    double last = Clock::steady();
    double rest = frameSeconds();
    while (!Loop::quitting()) {
        for (SDL_Event event; shown.window && SDL_PollEvent(&event);) Loop::guard([&] { take(event); });
        double now = Clock::steady();
        Loop::advance(now - last);
        last = now;
        if (shown.renderer) {
            shown.draw();
            SDL_RenderPresent(shown.renderer);
        }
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
