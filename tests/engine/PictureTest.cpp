#include "engine/input/TextBox.h"
#include "engine/pictures/Armature.h"
#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/ColorLayer.h"
#include "engine/pictures/DigitStrip.h"
#include "engine/pictures/Disc.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/pictures/Window.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "tests/support/LeakSuppression.h"
#include "tests/support/Scratch.h"

#include <SDL_image.h>
#include <gtest/gtest.h>

#include <cstdlib>
#include <optional>

namespace {

const std::string folder = scratchFolder("pictures");

/// A square of 40 pixels: red and green above, blue and white below.
void paint(const std::string& file) {
    SDL_Surface* picture = SDL_CreateRGBSurfaceWithFormat(0, 40, 40, 32, SDL_PIXELFORMAT_ARGB8888);
    const uint32_t colors[] = {0xffff0000, 0xff00ff00, 0xff0000ff, 0xffffffff};
    for (int i = 0; i < 4; ++i) {
        SDL_Rect quarter = {i % 2 * 20, i / 2 * 20, 20, 20};
        SDL_FillRect(picture, &quarter, colors[i]);
    }
    IMG_SavePNG(picture, (file + ".png").c_str());
    IMG_SaveJPG(picture, (file + ".jpg").c_str(), 100);
    SDL_FreeSurface(picture);
}

/// A figure of one arm that hangs on a shoulder and turns by 90 degrees in 30 frames.
const char* const puppet = R"({"armatures":{"puppet":{"size":[40,80],"first":"wave",
    "bones":[{"name":"arm","parent":"shoulder","frame":"arm","pivot":[20,0]},{"name":"shoulder"}],
    "movements":{"bow":{"length":12,"tracks":{}},
                 "wave":{"length":30,"tracks":{"shoulder":[[0,0,0,0],[30,0,0,90]]}}}}}})";

void writeFiles() {
    paint(folder + "square");
    // Some tools leave room between the parts.
    Files::write(folder + "square.jpg", Files::read(folder + "square.jpg")->insert(2, "\xff\xff\xff"));
    Files::write(folder + "atlas.plist",
                 R"({"frames":{"arm":[0,0,40,40],"f01.png":[0,0,20,20],"f02.png":[20,0,20,20]}})");
    Files::write(folder + "puppet.xml", puppet);
    Files::write(folder + "num.fnt", R"({"picture":"square.png","height":20,
        "glyphs":{"1":[0,0,20,20,22],"级":[20,0,20,20,20]}})");
    Files::write(folder + "text.png", "not a picture");
    std::string square = *Files::read(folder + "square.png");
    Files::write(folder + "half.png", square.substr(0, 60));
    // The part behind the head is the background's colour; a decoder that believes its length reads on for
    // ever.
    constexpr size_t HeadEnd = 33;
    std::string colored = square.insert(HeadEnd, std::string("\0\0\0\6bKGD\0\0\0\0\0\0....", 18));
    Files::write(folder + "cut.png", colored.substr(0, HeadEnd + 10));
    colored[HeadEnd + 2] = 'F';
    Files::write(folder + "long.png", colored);
    // Few bytes, which a decoder would give gigabytes of room.
    constexpr size_t Width = 16;
    Files::write(folder + "huge.png", square.replace(Width, 8, std::string("\0\0\x75\x30\0\0\x75\x30", 8)));
    Files::write(folder + "broken.json", "{\"frames\":");
    Files::write(folder + "odd.xml", R"({"armatures":{"odd":{"size":"big",
        "bones":[{"name":"a","parent":"b","frame":"none"},{"name":"b","parent":"a","frame":"arm"},5],
        "movements":{"m":{"length":-3,"tracks":{"a":[7,[2]],"c":[]}}}}}})");
}

/// A scene of its own for each test, in a folder with the files above.
class Pictures : public testing::Test {
protected:
    static void SetUpTestSuite() {
        writeFiles();
        Files::setSearchPaths({folder, "res/"});
    }
    void SetUp() override { Scene::show(make<Scene>()); }
    void TearDown() override {
        Scene::clear();
        Loop::step();
        Window::close();
    }
};

/// Puts a node at (100, 100).
template<class T, class... Args>
T* put(Args&&... args) {
    T* node = Scene::running()->add<T>(std::forward<Args>(args)...);
    node->setPosition(100, 100);
    return node;
}

char letter(uint32_t color) {
    const std::pair<uint32_t, char> known[] = {{0x000000, 'k'}, {0xff0000, 'r'}, {0x00ff00, 'g'},
                                               {0x0000ff, 'b'}, {0xffffff, 'w'}, {0xffff00, 'y'}};
    for (auto [value, name] : known)
        if (value == color) return name;
    return (color & 255) == (color >> 8 & 255) && (color & 255) == color >> 16 ? 'e' : '?';
}

/// The colours around (100, 100), a letter each; grey is e.
std::string seen(const std::vector<Vec2>& ways) {
    std::string file = folder + "shot.png", letters;
    if (!Window::renderToFile(file)) return "nothing";
    SDL_Surface* read = IMG_Load(file.c_str());
    SDL_Surface* shot = SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_ARGB8888, 0);
    for (Vec2 way : ways) {
        auto* row = static_cast<uint8_t*>(shot->pixels) + (shot->h - 100 - int(way.y)) * shot->pitch;
        letters += letter(reinterpret_cast<uint32_t*>(row)[100 + int(way.x)] & 0xffffff);
    }
    SDL_FreeSurface(read);
    SDL_FreeSurface(shot);
    return letters;
}

TEST_F(Pictures, LookAlikeOnEachRenderer) {
    const std::vector<Vec2> quarters = {{-10, 10}, {10, 10}, {-10, -10}, {10, -10}};
    const std::vector<Vec2> diamond = {{0, 14}, {28, 0}, {-28, 0}, {0, -14}};
    struct Case {
        const char* name;
        std::function<void()> build;
        std::vector<Vec2> places;
        const char* colors;
    };
    auto sprite = [] { return put<Sprite>("square.png"); };
    auto figure = [](int steps) {
        Armatures::load("square.png", "atlas.plist", "puppet.xml");
        put<Armature>("puppet")->play();
        Loop::steps(steps);
    };
    auto spriteIn = [](double scaleX, double rotation) {
        Node* holder = put<Node>();
        holder->setScale(scaleX, 1);
        holder->add<Sprite>("square.png")->setRotation(rotation);
        return holder;
    };
    auto added = [&] {
        put<ColorLayer>(Color{255, 0, 0})->setPosition(0, 0);
        sprite()->setBlend(Blend::Add);
    };
    auto frames = [] {
        Frames::load("atlas.plist", "square.png");
        put<Sprite>()->playFrames(Frames::series("f%02d.png"));
        Loop::steps(2);
    };
    const Case cases[] = {
        {"plain", [&] { sprite(); }, quarters, "rgbw"},
        {"of another tool", [] { put<Sprite>("square.jpg"); }, {{10, -10}}, "w"},
        {"turned", [&] { sprite()->setRotation(90); }, quarters, "brwg"},
        {"huge and turned",
         [&] {
             Sprite* picture = sprite();
             picture->setRotation(90);
             picture->setScale(100);
         },
         {{-70, 70}, {70, 70}, {-70, -70}, {70, -70}},
         "brwg"},
        {"mirrored by scale", [&] { sprite()->setScale(-1, 1); }, quarters, "grwb"},
        {"mirrored", [&] { sprite()->setMirrored(true); }, quarters, "grwb"},
        {"sheared", [&] { spriteIn(2, 45); }, diamond, "rgbw"},
        {"sheared and mirrored", [&] { spriteIn(-2, 45); }, diamond, "rbgw"},
        {"clipped",
         [&] {
             spriteIn(1, 0)->setClip({-50, -50, 50, 100});
         },
         quarters, "rkbk"},
        {"cropped",
         [&] {
             sprite()->setCrop({20, 0, 50, 20});
         },
         {{0, 0}, {-15, 0}, {0, 15}},
         "gkk"},
        {"grey", [&] { sprite()->setGrey(true); }, quarters, "eeew"},
        {"tinted",
         [&] {
             sprite()->setColor({0, 0, 255});
         },
         quarters, "kkbb"},
        {"added", added, quarters, "ry?w"},
        {"a sector", [&] { sprite()->setSweep(25); }, quarters, "kgkk"},
        {"nine-patch",
         [] {
             put<NinePatch>("square.png", Size{100, 60}, Rect{19, 19, 2, 2});
         },
         {{-45, 25}, {45, 25}, {-45, -25}, {45, -25}},
         "rgbw"},
        {"disc",
         [] {
             put<Disc>(20.0, Color{255, 0, 0});
         },
         {{0, 0}, {13, 13}, {17, 17}},
         "rrk"},
        {"number font", [] { put<BitmapLabel>("num.fnt", "1x级"); }, {{-15, 0}, {0, 0}, {10, 0}}, "rkg"},
        {"digit cells",
         [] {
             put<DigitStrip>("square.png", Size{20, 20}, "10");
         },
         {{-10, 0}, {10, 0}},
         "gr"},
        {"figure", [&] { figure(0); }, {{-10, 30}, {10, 30}, {-10, 10}, {10, 10}}, "rgbw"},
        {"figure at its last frame", [&] { figure(40); }, {{30, 10}, {30, -10}, {10, 10}, {10, -10}}, "rgbw"},
        {"frames", frames, {{0, 0}}, "g"},
    };
    for (const char* driver : {"dummy", "offscreen"}) {
        setenv("SDL_VIDEODRIVER", driver, 1);
        std::optional<LeakSuppression> graphicsDriver;
        if (driver == std::string("offscreen")) graphicsDriver.emplace();
        for (const Case& one : cases) {
            Scene::show(make<Scene>());
            one.build();
            EXPECT_EQ(seen(one.places), one.colors) << one.name << " on " << driver;
        }
        Scene::clear();
        Window::close();
    }
    setenv("SDL_VIDEODRIVER", "dummy", 1);
}

TEST_F(Pictures, GoOnWhenFilesAreMissingOrBroken) {
    const std::pair<const char*, std::function<bool()>> cases[] = {
        {"missing picture", [] { return !put<Sprite>("none.png")->empty(); }},
        {"text for a picture", [] { return !put<Sprite>("text.png")->empty(); }},
        {"half a picture", [] { return !put<NinePatch>("half.png")->empty(); }},
        {"a picture cut within a part", [] { return !put<Sprite>("cut.png")->empty(); }},
        {"a part longer than the picture", [] { return !put<Sprite>("long.png")->empty(); }},
        {"a picture larger than any screen", [] { return !put<Sprite>("huge.png")->empty(); }},
        {"missing atlas", [] { return Frames::load("none.plist", "square.png"); }},
        {"broken atlas", [] { return Frames::load("broken.json", "square.png"); }},
        {"broken skeleton", [] { return Armatures::load("square.png", "atlas.plist", "broken.json"); }},
        {"unknown figure", [] { return put<Armature>("nobody")->play(); }},
        {"unknown movement", [] { return put<Armature>("puppet")->play("fly"); }},
        {"broken number font", [] { return put<BitmapLabel>("broken.json", "1")->size().width > 0; }},
        {"bones in a ring", [] { return !Armatures::load("none.png", "atlas.plist", "odd.xml"); }},
        {"odd figure", [] { return !put<Armature>("odd")->play("m", true); }},
    };
    for (const auto& [name, works] : cases) EXPECT_FALSE(works()) << name;
    Loop::steps(3);
    EXPECT_EQ(seen({{0, 0}}), "k");

    int errors = Log::errorCount();
    put<Sprite>("none.png");
    EXPECT_EQ(Log::errorCount(), errors) << "told once is enough";
}

TEST_F(Pictures, AreSharedAndFreedWhenNobodyShowsThem) {
    std::weak_ptr<const Texture> texture = Textures::load("square.png");
    Sprite* sprite = put<Sprite>("square.png");
    Textures::purge();
    EXPECT_EQ(Textures::load("square.png"), texture.lock()) << "shown, so still shared";
    Textures::unload("square.png");
    sprite->remove();
    EXPECT_FALSE(texture.expired()) << "a removed node lives to the end of the step";
    Loop::step();
    EXPECT_TRUE(texture.expired());

    TexturePtr old = Textures::load("square.png");
    Files::replaced();
    EXPECT_NE(Textures::load("square.png"), old) << "an update may have brought another";
}

TEST_F(Pictures, FiguresKeepTimeAndTheirFiles) {
    auto load = [] { return Armatures::load("square.png", "atlas.plist", "puppet.xml"); };
    ASSERT_TRUE(load());
    std::string story;
    auto tell = [&](MovementEvent event, const std::string& movement, Armature*) {
        story += "SCL"[int(event)] + movement + std::to_string(Loop::stepCount()) + " ";
    };
    auto at = [start = Loop::stepCount()](int steps) { return std::to_string(start + steps) + " "; };

    Armature* first = put<Armature>("puppet");
    EXPECT_EQ(first->size(), (Size{40, 80}));
    first->onMovement(tell);
    first->setSpeed(2);
    first->play();
    Loop::steps(20);
    EXPECT_EQ(story, "Swave" + at(1) + "Cwave" + at(15));
    EXPECT_EQ(first->movementLength("wave"), 30);

    Armatures::unload("square.png", "atlas.plist", "puppet.xml");
    Textures::purge();
    story.clear();
    first->setSpeed(1);
    first->play("bow", true);
    Armature* second = put<Armature>("puppet");
    EXPECT_TRUE(second->play());
    second->onMovement([](MovementEvent, const std::string&, Armature* figure) { figure->remove(); });
    Loop::steps(20);
    first->pause();
    Loop::steps(20);
    first->resume();
    Loop::steps(4);
    EXPECT_EQ(story, "Sbow" + at(21) + "Lbow" + at(32) + "Lbow" + at(64));

    story.clear();
    Ref<Armature> held = first;
    Scene::show(make<Scene>());
    Loop::steps(20);
    EXPECT_EQ(story, "") << "rests outside of the running scene";
    held->onMovement(tell);
    Scene::running()->addChild(held);
    Loop::steps(12);
    EXPECT_EQ(story, "Lbow" + at(96)) << "and plays on in the next";
}

TEST_F(Pictures, TextWrapsAndMeasures) {
    struct Case {
        const char* text;
        double width;
        std::vector<std::string> lines;
    };
    const Case cases[] = {
        {"", 0, {""}},
        {"一二三四五", 40, {"一二", "三四", "五"}},
        {"一二\r\n三\n\n四", 0, {"一二", "三", "", "四"}},
        {"一二 \r\n三", 40, {"一二 ", "三"}},
        {"攻击1234567", 100, {"攻击", "1234567"}},
        {"00000", Font::width("00", 20), {"00", "00", "0"}},
        {"一二，三", 40, {"一", "二，", "三"}},
        {"\xff\xe4\xb8", 0, {"\xff\xe4\xb8"}},
    };
    for (const Case& one : cases) EXPECT_EQ(Font::wrap(one.text, 20, one.width), one.lines) << one.text;

    Label label("曹操", 20);
    EXPECT_EQ(label.size(), (Size{40, label.lineHeight()}));
    EXPECT_EQ(Font::width("曹🔥操", 20), 40) << "what can't be written takes no room";
    label.setBox({100, 0});
    label.setText("曹操\n刘备");
    EXPECT_EQ(label.size(), (Size{100, 2 * label.lineHeight()}));
}

TEST_F(Pictures, TextBoxesTakeWhatIsTyped) {
    TextBox* box = put<TextBox>(Size{100, 30});
    std::string story;
    box->onChange([&](TextBox::Change change) { story += "BCRE"[int(change)] + box->text() + " "; });
    Node* send = put<Node>();
    send->setPosition(300, 100);
    send->setSize({50, 50});
    send->onTouch([&](const Touch& touch) {
        if (touch.phase == TouchPhase::Began) story += "send";
        return true;
    });
    auto tap = [](Vec2 point) {
        Touches::began(point);
        Touches::ended(point);
    };

    box->setMaxLength(3);
    tap({100, 100});
    box->type("刘玄德公");
    box->press(TextBox::Key::Backspace);
    tap({320, 120});
    EXPECT_EQ(story, "B C刘玄德 C刘玄 E刘玄 send");

    story.clear();
    box->setNumeric(true);
    box->setText("");
    tap({100, 100});
    box->type("a1b2");
    box->pressReturn();
    EXPECT_EQ(story, "B C12 R12 E12 ");

    story.clear();
    box->setNumeric(false);
    box->setText("诸");
    tap({100, 100});
    box->compose("葛");
    tap({320, 120});
    EXPECT_EQ(story, "B诸 C诸葛 E诸葛 send") << "what an input method composes is kept";

    story.clear();
    box->setText("");
    tap({100, 100});
    box->type("\u200b赵\u202e\t云\ufeff🔥");
    box->pressReturn();
    EXPECT_EQ(story, "B C赵云 R赵云 E赵云 ") << "what can't be seen stays out";

    story.clear();
    box->setText("12");
    tap({100, 100});
    Scene::running()->setVisible(false);
    box->type("3");
    Loop::step();
    EXPECT_EQ(story, "B12 E12 ") << "a hidden box takes nothing";
    EXPECT_EQ(TextBox::active(), nullptr);
}

} // namespace
