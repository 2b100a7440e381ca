#include "engine/input/Input.h"
#include "engine/input/TextBox.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "engine/world/Touch.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <sstream>

namespace {

/// "Left" is a key, "+Left" that with Shift, "^A" with Ctrl; "@30,10" a click and "@30,10~50,10" a pull; "=ni"
/// is being composed. The rest is typed.
void act(const std::string& deed) {
    Vec2 from, to;
    int numbers = sscanf(deed.c_str(), "@%lf,%lf~%lf,%lf", &from.x, &from.y, &to.x, &to.y);
    if (numbers > 0) {
        Touches::began(from);
        if (numbers > 2) Touches::moved(to);
        return Touches::cancelAll();
    }
    if (deed[0] == '=') return TextBox::active()->compose(deed.substr(1));
    bool shift = deed[0] == '+', control = deed[0] == '^';
    SDL_Event event = {SDL_KEYDOWN};
    SDL_Keysym& key = event.key.keysym;
    key.scancode = SDL_GetScancodeFromName(deed.c_str() + (shift || control));
    if (key.scancode == SDL_SCANCODE_UNKNOWN) return TextBox::active()->type(deed);
    key.sym = SDL_GetKeyFromScancode(key.scancode);
    key.mod = shift ? KMOD_LSHIFT : control ? KMOD_LCTRL : KMOD_NONE;
    // Whoever has far to go holds the key.
    event.key.repeat = !control;
    Input::take(nullptr, event);
}

} // namespace

TEST(Typing, GoesWhereTheCaretIs) {
    enum Kind { Line, Secret, Sheet, Four };
    struct Case {
        Kind kind;
        const char* text;
        const char* deeds;
        /// With the caret, or in the place of what is marked.
        const char* result;
    };
    const Case cases[] = {
        {Line, "刘玄德", "", "刘玄德|"},
        {Line, "刘玄德", "Left Backspace 备", "刘备|德"},
        {Line, "刘玄德", "Home Left Backspace Delete Right Delete", "玄|"},
        {Line, "刘玄德", "Home Up Right Down Home Delete End Right Delete", "玄德|"},
        {Line, "刘玄德", "Left +Left +Left +Right 备", "刘备|德"},
        {Line, "刘玄德", "+Home Right 公", "刘玄德公|"},
        {Line, "刘玄德", "^A Left 公", "公|刘玄德"},
        {Line, "刘玄德", "^A 曹 操", "曹操|"},
        {Line, "刘玄德", "+Left ^X Home ^V ^X ^C ^V", "德德|刘玄"},
        {Line, "刘玄德", "+Left ^C Backspace ^V ^V", "刘玄德德|"},
        {Secret, "abc", "+Left ^C ^X Left Left ^V", "a?|bc"},
        {Four, "一二三", "+Left 四五六", "一二四五|"},
        {Four, "一二三四", "Left 五", "一二三|四"},
        {Line, "cafe\u0301s", "Left Backspace", "caf|s"},
        {Line, "cafe\u0301s", "Home Right Right Right Delete", "caf|s"},
        {Sheet, "一二三四五六七八九", "Up", "一二三四|五六七八九"},
        {Sheet, "一二三四五六七八九", "Home", "一二三四五|六七八九"},
        {Sheet, "一二三四五六七八九", "Up Left Down Down", "一二三四五六七八|九"},
        {Sheet, "一二三四五六七八九", "Up End End", "一二三四五|六七八九"},
        {Sheet, "一二\n\n三四五", "Up", "一二\n|\n三四五"},
        {Sheet, "一二\r\n三四五", "Left Left Up +End Backspace", "一|\r\n三四五"},
        {Line, "刘玄德", "@22,45 备", "刘备|玄德"},
        {Line, "刘玄德", "@2,45~38,45 备", "备|德"},
        {Line, "一二三四五六七八九", "@60,45", "一二三四五六七|八九"},
        {Line, "一二三四五六七八九", "Left Left Left Left Left Left @2,45", "一二三|四五六七八九"},
        {Secret, "abc", "@9,45", "a|bc"},
        {Sheet, "一二三四五六七八九", "@42,60", "一二三四五六七|八九"},
        {Sheet, "一二三四五六七八九", "@42,5~2,85 零", "零|八九"},
        {Line, "刘德", "Left =玄 Backspace Left ^A 玄", "刘玄|德"},
        {Line, "刘备德", "Left +Left =xuan = 玄", "刘玄|德"},
        {Line, "刘德", "Left =玄 @2,45", "|刘玄德"},
    };
    ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_VIDEO), 0);
    Scene::show(make<Scene>());
    for (const Case& one : cases) {
        SDL_SetClipboardText("?");
        // Five characters wide, from the lower left corner of the screen.
        auto* box = Scene::running()->add<TextBox>(Size{100, 90}, 20);
        box->setPosition(50, 45);
        box->setMasked(one.kind == Secret);
        box->setMultiline(one.kind == Sheet);
        box->setMaxLength(one.kind == Four ? 4 : 0);
        box->setText(one.text);
        box->beginEntry();
        std::istringstream deeds(one.deeds);
        for (std::string deed; deeds >> deed;) act(deed);
        box->setMaxLength(0);
        box->type("|");
        EXPECT_EQ(box->text(), one.result) << one.text << ": " << one.deeds;
        box->remove();
    }
    Scene::clear();
    Loop::step();
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}
