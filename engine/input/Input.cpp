#include "engine/input/Input.h"

#include "engine/input/FormKeys.h"
#include "engine/input/TextBox.h"
#include "engine/world/Screen.h"
#include "engine/world/Touch.h"
#include "engine/world/Wheel.h"

#include <SDL.h>

#include <algorithm>
#include <cctype>
#include <memory>
#include <string>
#include <utility>

namespace {

/// How the screen lies in a window, in the units of the desktop: on some displays each is several pixels.
struct Frame {
    explicit Frame(SDL_Window* window) {
        SDL_GetWindowSize(window, &width, &height);
        Size screen = Screen::size();
        unit = std::min(width / screen.width, height / screen.height);
        left = (width - screen.width * unit) / 2;
        foot = (height + screen.height * unit) / 2;
    }

    Vec2 toScreen(double x, double y) const { return {(x - left) / unit, (foot - y) / unit}; }
    Vec2 toScreen(const SDL_TouchFingerEvent& finger) const {
        return toScreen(double(finger.x) * width, double(finger.y) * height);
    }
    SDL_Rect around(const Node& node, Rect part) const {
        Vec2 low = node.toScreen({part.x, part.y});
        Vec2 high = node.toScreen({part.x + part.width, part.y + part.height});
        return {static_cast<int>(left + low.x * unit), static_cast<int>(foot - high.y * unit),
                static_cast<int>((high.x - low.x) * unit), static_cast<int>((high.y - low.y) * unit)};
    }

    int width = 0;
    int height = 0;
    double unit;
    double left;
    double foot;
};

constexpr int Mouse = 0;

int numberOf(const SDL_TouchFingerEvent& finger) {
    return static_cast<int>(finger.fingerId) + 1;
}

bool held(uint32_t buttons) {
    return buttons & SDL_BUTTON_LMASK;
}

/// The button went up while the window was away: nobody told of it, and nobody tells of the next press.
bool pressUntold = false;

/// Beside the screen there is nothing to press, whatever the game keeps out there.
void press(Vec2 point, int finger = Mouse) {
    if (finger == Mouse) pressUntold = false;
    if (Rect{0, 0, Screen::size().width, Screen::size().height}.contains(point)) Touches::began(point, finger);
}

void move(Vec2 point) {
    if (pressUntold && held(SDL_GetGlobalMouseState(nullptr, nullptr))) press(point);
    Touches::moved(point);
}

void lift(Vec2 point) {
    if (pressUntold) press(point);
    Touches::ended(point);
}

void changeWindow(uint8_t change) {
    if (change == SDL_WINDOWEVENT_FOCUS_LOST) {
        Touches::cancelAll();
        // The input method drops what it was composing, and some desktops don't tell.
        if (TextBox* box = TextBox::active()) box->compose("");
    }
    if (change == SDL_WINDOWEVENT_HIDDEN) pressUntold = held(SDL_GetMouseState(nullptr, nullptr));
}

void toggleFullScreen(SDL_Window* window) {
    bool full = SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN;
    SDL_SetWindowFullscreen(window, full ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
}

constexpr std::pair<SDL_Keycode, TextBox::Key> EditingKeys[] = {
    {SDLK_LEFT, TextBox::Key::Left},
    {SDLK_RIGHT, TextBox::Key::Right},
    {SDLK_UP, TextBox::Key::Up},
    {SDLK_DOWN, TextBox::Key::Down},
    {SDLK_HOME, TextBox::Key::Home},
    {SDLK_END, TextBox::Key::End},
    {SDLK_BACKSPACE, TextBox::Key::Backspace},
    {SDLK_DELETE, TextBox::Key::Delete},
};

void copy(const TextBox* box) {
    std::string text = box->marked();
    if (!text.empty()) SDL_SetClipboardText(text.c_str());
}

void paste(TextBox* box) {
    std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
    if (text) box->type(text.get());
}

/// What Ctrl does with a letter.
void pressWithCtrl(TextBox* box, int letter) {
    if (letter == SDLK_a) box->markAll();
    if (letter == SDLK_c || letter == SDLK_x) copy(box);
    if (letter == SDLK_x && !box->marked().empty()) box->press(TextBox::Key::Delete);
    if (letter == SDLK_v) paste(box);
}

/// The Latin letter on a key, also where it writes another script; 0 without one.
int letterOn(const SDL_Keysym& key) {
    if (key.sym >= SDLK_a && key.sym <= SDLK_z) return key.sym;
    if (key.scancode < SDL_SCANCODE_A || key.scancode > SDL_SCANCODE_Z) return 0;
    int usual = 'a' + (key.scancode - SDL_SCANCODE_A);
    return SDL_GetScancodeFromKey(usual) == SDL_SCANCODE_UNKNOWN ? usual : 0;
}

/// The letter or digit that a key writes, or nothing.
std::string signOn(const SDL_Keysym& key) {
    if (key.mod & (KMOD_CTRL | KMOD_ALT | KMOD_GUI)) return {};
    if (int letter = letterOn(key)) {
        bool large = !(key.mod & KMOD_SHIFT) != !(key.mod & KMOD_CAPS);
        return {static_cast<char>(large ? toupper(letter) : letter)};
    }
    // Some keyboards want Shift for their digits, others don't; and not every display knows of Num Lock.
    for (int first : {SDL_SCANCODE_1, SDL_SCANCODE_KP_1})
        if (key.scancode >= first && key.scancode < first + 10)
            return std::to_string((key.scancode - first + 1) % 10);
    return {};
}

void pressKey(SDL_Window* window, const SDL_KeyboardEvent& event) {
    const SDL_Keysym& key = event.keysym;
    std::string sign = signOn(key);
    auto editing = std::ranges::find(EditingKeys, key.sym, &std::pair<SDL_Keycode, TextBox::Key>::first);
    bool edits = editing != std::end(EditingKeys);
    // Held down too long, Enter would run through a whole form and send it.
    if (event.repeat && !edits && sign.empty()) return;
    bool enter = key.sym == SDLK_RETURN || key.sym == SDLK_KP_ENTER;
    if (key.sym == SDLK_F11 || (enter && key.mod & KMOD_ALT)) return toggleFullScreen(window);
    if (key.sym == SDLK_TAB) return FormKeys::pressTab(key.mod & KMOD_SHIFT);
    TextBox* box = TextBox::active();
    if (!box) return;
    // The keyboard that a phone shows only ends the entry.
    if (enter) return SDL_IsScreenKeyboardShown(window) ? box->pressReturn() : FormKeys::pressEnter();
    if (key.mod & KMOD_CTRL) pressWithCtrl(box, letterOn(key));
    if (edits) box->press(editing->second, key.mod & KMOD_SHIFT);
    if (!SDL_IsTextInputActive()) box->type(sign);
    if (key.sym == SDLK_ESCAPE) box->endEntry();
}

} // namespace

void Input::take(SDL_Window* window, const SDL_Event& event) {
    Frame frame(window);
    const SDL_MouseButtonEvent& button = event.button;
    const SDL_TouchFingerEvent& finger = event.tfinger;
    switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
        if (button.button == SDL_BUTTON_LEFT) press(frame.toScreen(button.x, button.y));
        return;
    case SDL_MOUSEMOTION:
        if (held(event.motion.state)) move(frame.toScreen(event.motion.x, event.motion.y));
        return;
    case SDL_MOUSEBUTTONUP:
        if (button.button == SDL_BUTTON_LEFT) lift(frame.toScreen(button.x, button.y));
        return;
    case SDL_MOUSEWHEEL:
        return turnWheel(frame.toScreen(event.wheel.mouseX, event.wheel.mouseY),
                         Vec2(event.wheel.x, -event.wheel.y));
    case SDL_FINGERDOWN: return press(frame.toScreen(finger), numberOf(finger));
    case SDL_FINGERMOTION: return Touches::moved(frame.toScreen(finger), numberOf(finger));
    case SDL_FINGERUP: return Touches::ended(frame.toScreen(finger), numberOf(finger));
    case SDL_WINDOWEVENT: return changeWindow(event.window.event);
    case SDL_KEYDOWN: return pressKey(window, event.key);
    case SDL_TEXTINPUT:
        if (TextBox* box = TextBox::active()) box->type(event.text.text);
        return;
    case SDL_TEXTEDITING:
        if (TextBox* box = TextBox::active()) box->compose(event.edit.text);
        return;
    case SDL_TEXTEDITING_EXT:
        if (TextBox* box = TextBox::active()) box->compose(event.editExt.text);
        return SDL_free(event.editExt.text);
    default: return;
    }
}

void Input::showPlace(SDL_Window* window) {
    static SDL_Rect shown;
    const TextBox* box = TextBox::active();
    if (!box) return;
    SDL_Rect place = Frame(window).around(*box, box->entryPlace());
    if (!SDL_RectEquals(&place, &shown)) SDL_SetTextInputRect(&(shown = place));
}
