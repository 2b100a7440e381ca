#include "mines/MinePage.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "engine/world/Screen.h"
#include "kit/Effect.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/text/CountdownLabel.h"
#include "kit/text/NumberHelper.h"
#include "player/mines/TreasureBO.h"
#include "shell/Global.h"
#include "tables/Texts.h"

#include <cmath>

namespace {

/// From the middle of the screen. A mine has the first of them; the others are sealed.
constexpr Vec2 Posts[] = {{-70, -90}, {-270, 150}, {340, 60}};
constexpr Vec2 Seals[] = {{}, {-280, 130}, {340, 45}};
constexpr Vec2 IsleBelow = {0, -66};
constexpr double RowPitch = 40;

EffectName lightOf(DefendPosState state) {
    switch (state) {
    case DEFEND_YIZHANLING: return {"baoshilan_mc", "ui_ore_blue_stone"};
    case DEFEND_TONGBANZHANLING: return {"baoshilv_mc", "ui_ore_green_stone"};
    default: return {"fire_mc", "ui_ore_fire"};
    }
}

/// Something to do there: an arrow says so.
Ref<Button> createFlag(const char* picture, double way) {
    auto flag = make<MenuButton>(picture);
    auto* arrow = place(flag->add<Sprite>(commonImage("arrow_8.png")), middleOf(flag.get()) + Vec2{0, 58});
    arrow->setScale(0.75);
    arrow->run(repeatForever(sequence({moveBy(0.75, {0, -way}), moveBy(0.75, {0, way})})));
    return flag;
}

Ref<Button> createPost(DefendPosState state) {
    switch (state) {
    case DEFEND_YAOQING: return createFlag("btn_invite", 24);
    case DEFEND_PAIZHU: return createFlag("btn_garrison", 20);
    default: {
        auto post = make<Button>();
        post->setAnchor(Center);
        post->setSize({120, 120});
        if (state == DEFEND_YIXIAOMIE) {
            auto* words =
                post->add<Label>(textEntry("TreasureText", "btnText")["allDie"].text(), FONTS_SIZE_BIG);
            place(words, middleOf(post.get()))->setOutline(Hue::Edge, 2);
        } else if (state != DEFEND_EMPTY) {
            addLoop(post.get(), middleOf(post.get()), lightOf(state));
        }
        return post;
    }
    }
}

/// The lines of the board, one beneath another.
class Board {
public:
    explicit Board(const Ore& ore)
        : ore_(ore) {}

    /// A caption, and how much of what the mine yields.
    void addYield(const char* words, double amount) {
        auto row = make<Node>();
        auto* caption =
            place(row->add<Label>(textItem("TreasureText", words, 1), FONTS_SIZE_SMALL, Hue::Muted), {}, Left);
        TreasureDM::Icon icon = TreasureDM::getYieldIcon(ore_);
        auto* picture = place(row->add<Sprite>(icon.path), {caption->size().width + 20, 0});
        picture->setScale(icon.scale * 0.9);
        std::string value = fill(textItem("TreasureText", words, 2), {written(amount)});
        place(row->add<Label>(value, FONTS_SIZE_SMALL, Hue::Cream), {caption->size().width + 42, 0}, Left);
        rows_.push_back(row);
    }
    void addCountdown(int64_t seconds, Color color, CountdownLabel::Write write) {
        auto time = make<CountdownLabel>(FONTS_SIZE_SMALL, color, std::move(write));
        time->start(seconds);
        time->setAnchor(Left);
        rows_.push_back(time);
    }
    Ref<Node> finish() const {
        double rows = static_cast<double>(rows_.size());
        Size extent = {370, 50 * rows};
        Ref<Node> board = make<NinePatch>(commonImage("info_bg_48.png"), extent);
        double y = (extent.height + RowPitch * (rows - 1)) / 2;
        for (const Ref<Node>& row : rows_) {
            row->setPosition(18, y);
            board->addChild(row);
            y -= RowPitch;
        }
        return board;
    }

private:
    /// Pills and ingots may come in tenths.
    static std::string written(double amount) {
        return amount == std::floor(amount) ? NumberHelper::grouped(amount) : Value(amount).toText();
    }

    const Ore& ore_;
    std::vector<Ref<Node>> rows_;
};

} // namespace

MinePage::MinePage(const Mine& mine, double mined, Chosen chosen) {
    setSize(Screen::size());
    addTreasure(mine);
    for (size_t post = 0; post < mine.defenders.size(); ++post) addPost(mine, post, chosen);
    addInfo(mine, mined);
}

void MinePage::addTreasure(const Mine& mine) {
    Vec2 middle = middleOf(this);
    place(add<Sprite>(commonImage("treasure/isle_1.png")), middle + Vec2{0, -150});
    place(add<Sprite>(TreasureDM::getInfo(mine.ore)), middle + Vec2{0, 92})->setScale(0.78);
    auto* plate = place(add<Sprite>(commonImage("info_bg_67.png")), middle + Vec2{0, -192});
    std::string title = "image/title/ui/title_kuang_" + std::to_string(mine.ore.oreId) + ".png";
    place(plate->add<Sprite>(title), middleOf(plate));
    for (size_t post = mine.defenders.size(); post < std::size(Posts); ++post) {
        place(add<Sprite>(commonImage("treasure/isle_2.png")), middle + Seals[post] + IsleBelow);
        std::string seal = post == 1 ? "style_19.png" : "style_18.png";
        place(add<Sprite>(commonImage(seal)), middle + Seals[post]);
    }
}

void MinePage::addPost(const Mine& mine, size_t post, const Chosen& chosen) {
    Vec2 spot = middleOf(this) + Posts[post];
    if (post > 0) place(add<Sprite>(commonImage("treasure/isle_2.png")), spot + IsleBelow);
    Ref<Button> button = createPost(mine.getDefendPosState(post));
    button->whenTapped([chosen, post] { chosen(post); });
    if (mine.getDefendPosState(post) == DEFEND_EMPTY) button->setSound("");
    addChild(place(button.get(), spot));
}

void MinePage::addInfo(const Mine& mine, double mined) {
    Board board(mine.ore);
    if (mine.state == Mine::Held) {
        board.addYield("myResDesp", mined);
        board.addYield("mySpeedDesp", mine.getMySpeed());
        if (!mine.isNonDefendTreasure())
            board.addCountdown(TreasureBO::getRemainTime(mine), Hue::Good, TreasureDM::getRemainTimeDesp);
    } else {
        if (mine.state == Mine::Hostile) board.addYield("plunderDesp", mine.getPlunderCount());
        board.addYield("speedDesp", mine.ore.perHour.count);
        if (mine.fightEnd > 0)
            board.addCountdown(TreasureBO::getFightTime(mine), Hue::Bad, TreasureDM::getFightRemainTimeDesp);
    }
    Ref<Node> panel = board.finish();
    Vec2 corner = {GAME_ORIGIANL_X + GAME_SIZE_WIDTH - 10, GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT - 54};
    addChild(place(panel.get(), corner, UpperRight));
}
