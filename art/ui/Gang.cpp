/*
 * Draws the pictures of the gang screens: activity cards, small signs, menu buttons, the southern
 * king in his moods, strips for text, and the blessings with their titles. A Sign is a function
 * that draws one object round the origin; tables pair it with a file name, and tile, offered or
 * emblem sets it at the size and place needed. The cast is read once at the start, and the
 * drawings that show the king hold copies of him. In the composed cards the order carries the
 * look: the scene within a clip, greying after it, and last whatever must keep its colour.
 */
#include "art/emblem/Stuffs.h"
#include "art/emblem/Things.h"
#include "art/emblem/Weapons.h"
#include "art/scenes/Places.h"
#include "art/ui/Cast.h"
#include "art/ui/Look.h"

using namespace look;

namespace {
const std::string G = "image/common/gang/";
const Colour Red = rgb(0xc23b2a);
using Sign = std::function<void(Canvas&)>;

// A picture card with its name on a plate at the foot; the game writes some names itself.
void tile(Canvas& c, const std::string& place, const Sign& sign, const std::string& name) {
    // The sign is held by whichever side is tighter: on a 290 by 400 card 290 * 0.8 = 232 and 400
    // * 0.5 = 200, so it gets 200.
    double w = c.width(), h = c.height(), size = std::min(w * 0.8, h * 0.5);
    // Ends 7 above the picture's foot but starts 4 below its top, which leaves room for the
    // shadow.
    Path card = Path().roundRect(5, 4, w - 10, h - 11, 9);
    c.shadow(card, 4, 3);
    // The clip holds for the place and the sign; it has to end before the frame and plate are
    // drawn over the card's edge.
    c.push();
    c.clip(card);
    places::card(c, place, h * (w > 200 ? 0.66 : 0.62));
    // A table entry of {} makes an empty function, which tests false here. Calling it would throw,
    // so the test must stay.
    if (sign) emblem(c, w / 2, h * 0.42, size, sign);
    c.pop();
    // A width of 200 parts the two kinds of card: those 160 wide get thin frames and low plates,
    // those of 290 and 300 the heavier ones.
    frame(c, {5, 4, w - 10, h - 11}, w > 200 ? 11 : 8, w > 200 ? 38 : 26);
    double plateHeight = w > 200 ? 58 : 42;
    plate(c, {w * 0.13, h - plateHeight - 16, w * 0.74, plateHeight}, Tone::Vermilion, 8);
    // Sits 2 above the plate's middle: at a height of 420 the plate runs from 346 to 404, with its
    // middle at 375, and the word goes to 373.
    if (!name.empty()) word(c, {.text = name, .size = plateHeight * 0.58}, w / 2, h - plateHeight / 2 - 18);
}

// A gift to the gods on their altar.
Sign offered(const Sign& gift) {
    // The gift is copied into the returned function, so a temporary may be passed in. Drawing goes
    // from back to front: legs, cloth, fringe, table top, and the gift last so that it stands
    // before them.
    return [=](Canvas& c) {
        form(c, Path().rect(-37, 30, 8, 30).rect(29, 30, 8, 30), rgb(0x5a1f14), 1);
        form(c, Path().rect(-33, 26, 66, 24), palette::vermilion, 1);
        // Five points hang from the cloth's lower edge at 50. Their centres run from -26 to 26 and
        // each is 12 wide, so the row spans -32 to 32, just inside the cloth.
        for (int i = -2; i <= 2; i++)
            c.fill(Path().polygon({{i * 13.0 - 6, 50}, {i * 13.0 + 6, 50}, {i * 13.0, 56}}), palette::gold);
        metal(c, Path().rect(-33, 46, 66, 3), palette::gold, 0.6);
        form(c, Path().roundRect(-46, 21, 92, 7, 2), rgb(0x7a2c1c), 1);
        emblem(c, 0, -9, 62, gift);
    };
}

// What isn't open yet.
void closeTile(Canvas& c) {
    // Must run after tile. The greying takes in the finished card and the veil darkens it, while
    // the padlock and the words come later and so keep their colours.
    c.grey(0.85);
    c.fill(Path().roundRect(5, 4, c.width() - 10, c.height() - 11, 9), rgb(0x0c0403).with(0.35));
    emblem(c, c.width() / 2, c.height() * 0.42, 110, [](Canvas& e) { things::padlock(e, rgb(0xc08a3e)); });
    word(c, {.text = "敬请期待", .size = 32}, c.width() / 2, c.height() * 0.64);
}

// He sits on the ground, his chin on his chest, his weapon beside him.
void dozing(Canvas& c, const Hero& hero) {
    // Starts from the hero's usual stance, so whatever isn't set below, such as how he holds his
    // weapon, stays as stance gives it.
    body::Pose pose = stance(hero);
    pose.y = 36, pose.lean = 14, pose.nod = 24, pose.asleep = 1;
    pose.nearFootX = 34, pose.farFootX = 42, pose.nearFootTurn = pose.farFootTurn = -40;
    pose.nearX = 18, pose.nearY = 24, pose.nearAngle = 96, pose.farX = 20, pose.farY = 20;
    c.push();
    // Placed for the king's card of 211 by 282; another card size needs other numbers here.
    c.move(72, 246);
    c.scale(1.32, 1.32);
    body::draw(c, hero, pose);
    c.pop();
}

const Family gang(__FILE__, [](Jobs& jobs) {
    // Has to hold a hero under "nanmw", who is looked up for the invasion card and again for the
    // boss pictures.
    Cast cast = readCast(jobs);
    // A closed tile is drawn like the others and then covered by closeTile. The flag has a
    // default, so open entries can leave it out.
    struct Tile {
        const char *file, *name;
        int w, h;
        const char* place;
        Sign sign;
        bool closed = false;
    };
    for (const Tile& t :
         std::vector<Tile>{{"fun_1", "", 160, 220, "hall", {}},
                           {"fun_2", "", 160, 220, "temple", {}},
                           {"fun_3", "", 160, 220, "festival", {}},
                           {"fun_4", "", 160, 220, "shop", {}},
                           {"fun_5", "", 160, 220, "camp", {}},
                           {"kowtow1", "上香", 290, 400, "offering",
                            offered([](Canvas& c) { stuffs::censer(c, rgb(0xc89040)); })},
                           {"kowtow2", "敬酒", 290, 400, "offering",
                            offered([](Canvas& c) { things::jar(c, rgb(0xb0482c), "酒"); })},
                           {"kowtow3", "献宝", 290, 400, "offering", offered([](Canvas& c) {
                                // Lowers the diamond towards the table top, as y grows downwards.
                                c.move(0, 15);
                                things::diamond(c);
                            })},
                           {"gangActive1", "南蛮入侵", 300, 420, "lair",
                            [king = cast.at("nanmw")](Canvas& c) { figure(c, king, -4, 56, 100); }},
                           {"gangActive2", "军团副本", 300, 420, "raid", {}, true},
                           {"gangActive3", "军团争霸", 300, 420, "camp", {}, true}}) {
        // The table is a temporary that ends with the loop, so the drawing gets a copy of its own,
        // sign included. The names still point to string literals, which last.
        Tile tileOf = t;
        jobs.picture(G + t.file, t.w, t.h, [=](Canvas& c) {
            tile(c, tileOf.place, tileOf.sign, tileOf.name);
            if (tileOf.closed) closeTile(c);
        });
    }
    auto sign = [&](const std::string& name, int w, int h, double size, Sign draw) {
        jobs.picture(G + name, w, h, [=](Canvas& c) { emblem(c, w / 2.0, h / 2.0, size, draw); });
    };
    sign("infoBg1", 90, 90, 84, [](Canvas& c) { things::tent(c, rgb(0x9a9088)); });
    sign("activeIcon", 40, 40, 39, [](Canvas& c) { things::soul(c, rgb(0xf07a2a)); });
    // The arrow covers y from -2 to 46, with its middle at 22. For the way in, it is moved to the
    // origin, flipped and moved back, so the tip goes from -2 to 46 and the arrow keeps its place
    // on the sack.
    auto arrow = [](Canvas& c, bool out, Colour colour) {
        things::sack(c);
        Path up = Path().polygon({{26, -2}, {46, 20}, {34, 20}, {34, 46}, {18, 46}, {18, 20}, {6, 20}});
        form(c, out ? up : up.moved(-26, -22).scaled(1, -1).moved(26, 22), colour, 4);
    };
    sign("givePower", 40, 40, 38, [=](Canvas& c) { arrow(c, true, rgb(0xf0a02c)); });
    sign("getPower", 40, 40, 38, [=](Canvas& c) { arrow(c, false, rgb(0x5cc040)); });
    sign("crown", 60, 50, 52, [](Canvas& c) { things::crown(c); });
    jobs.picture(G + "selectBg", 260, 40, [](Canvas& c) {
        Path box = Path().roundRect(2, 2, 256, 36, 7);
        c.fill(box, rgb(0x1c0a07).with(0.9));
        c.innerShadow(box, 4, 2);
        c.stroke(box, palette::gold.with(0.8), 1.5);
    });
    const char* duties[] = {"入团申请", "成员管理", "军团宣言", "军团设置", "解散军团"};
    // File names count from 1 and the duties from 0, hence i - 1 below. Each duty gets a wooden
    // plate and, with "_s", a paper one for the chosen state.
    for (int i = 1; i <= 5; i++)
        for (bool chosen : {false, true})
            jobs.picture(G + "manaBtn" + std::to_string(i) + (chosen ? "_s" : ""), 240, 64,
                         [=, duty = std::string(duties[i - 1])](Canvas& c) {
                             plate(c, {0, 0, 240, 64}, chosen ? Tone::Paper : Tone::Wood, 8);
                             word(c, {.text = duty, .size = 34}, 120, 32);
                         });

    // The southern king
    Hero king = cast.at("nanmw");
    jobs.picture(
        G + "boss1", 80, 80,
        [=](Canvas& c) {
            Path disc = Path().circle(40, 40, 37);
            c.fill(disc, Paint::radial({40, 34}, 40, {{0, rgb(0xf0b050)}, {1, rgb(0x6a1a10)}}));
            // The clip keeps the bust inside the disc. It ends before the gold line, whose outer
            // half would otherwise be cut away.
            c.push();
            c.clip(disc);
            body::drawBust(c, king, 40, 46, 0.58);
            c.pop();
            kit::goldLine(c, disc, 3);
        },
        king.line);
    for (const char* state : {"sleep", "normal", "lock"}) {
        // A string rather than the bare pointer, so that the comparisons below go by the letters
        // and not by addresses.
        std::string mood = state;
        jobs.picture(
            G + "boss_" + mood, 211, 282,
            [=](Canvas& c) {
                Path card = Path().roundRect(5, 4, 201, 271, 9);
                c.shadow(card, 4, 3);
                // Whatever is neither normal nor asleep gets the grey tone, so a new state would
                // look locked until it has a branch here.
                Colour tone = mood == "normal"  ? rgb(0xb0341c)
                              : mood == "sleep" ? rgb(0x2c3f6a)
                                                : rgb(0x4a4644);
                c.fill(card, Paint::vertical(4, 275, tone.lighter(0.35), tone.darker(0.7)));
                c.push();
                c.clip(card);
                kit::rays(c, 105, 120, 190, 20, tone.lighter(0.6).with(0.35), 4);
                if (mood == "sleep")
                    dozing(c, king);
                else
                    figure(c, king, 98, 262, 218);
                // The flames stand at 26, 66, 106, 146 and 186, with 50 and 72 taking turns. Their
                // foot at 276 is just below the card's edge at 275, and being inside the clip they
                // end flush with it.
                if (mood == "normal")
                    for (int i = 0; i < 5; i++)
                        kit::flame(c, 26 + i * 40.0, 276, 42, 50 + i % 2 * 22.0, uint64_t(i));
                // The night veil goes over the king and the rays but under the letters, which are
                // drawn after it and stay bright.
                if (mood == "sleep") c.fill(card, rgb(0x101c3a).with(0.45));
                c.pop();
                // The letters climb to the right and grow: sizes 28, 37 and 46 at (128, 82), (150,
                // 60) and (172, 38).
                if (mood == "sleep")
                    for (int i = 0; i < 3; i++)
                        word(c,
                             {.text = "Z",
                              .size = 28.0 + i * 9,
                              .top = rgb(0xd8ecff),
                              .bottom = rgb(0x7aa8e0),
                              .rim = rgb(0x0c1830),
                              .glow = palette::clear},
                             128 + i * 22.0, 82 - i * 22.0);
                // Greying comes after the scene but before the padlock and the gold line, which
                // keep their colour.
                if (mood == "lock") {
                    c.grey(0.8);
                    emblem(c, 105, 150, 92, [](Canvas& e) { things::padlock(e, rgb(0xc08a3e)); });
                }
                kit::goldLine(c, card, 3);
            },
            king.line);
    }
    jobs.picture(G + "bossNameBg", 260, 50, [](Canvas& c) { plate(c, {0, 0, 260, 50}, Tone::Vermilion, 8); });
    auto heading = [&](const char* name, int w, int h, const char* text, double size) {
        jobs.picture(G + name, w, h, [=, text = std::string(text)](Canvas& c) {
            word(c, {.text = text, .size = size}, w / 2.0, h / 2.0);
        });
    };
    heading("fighting", 90, 40, "战斗中", 25), heading("tit_award_rank", 200, 40, "领取记录", 33);

    jobs.picture(G + "mask", 210, 250,
                 [](Canvas& c) { c.fill(Path().roundRect(4, 4, 202, 242, 10), rgb(0x0c0403).with(0.62)); });
    jobs.picture(G + "killed", 210, 250, [](Canvas& c) {
        // Moving first makes the point (105, 130) the centre of the turn; turning first would
        // swing the seal round the picture's corner.
        c.move(105, 130);
        c.turn(-12);
        kit::seal(c, 0, 0, 118, "击败", rgb(0xb02a1a));
    });
    jobs.picture(G + "rankAllBg", 730, 92, [](Canvas& c) {
        Path row = Path().roundRect(3, 3, 724, 84, 9);
        c.shadow(row, 3, 2);
        kit::woodPanel(c, row, 90, 500);
        // A half clear tint over the wood, dark enough to read on while the grain still shows.
        c.fill(row, rgb(0x2a0f0a).with(0.45));
        kit::goldLine(c, row, 1.8);
    });
    jobs.picture(G + "buffDescBg", 380, 80, [](Canvas& c) {
        Path bed = Path().roundRect(2, 2, 376, 76, 8);
        c.fill(bed, rgb(0x140706).with(0.72));
        c.innerShadow(bed, 5, 2);
    });
    jobs.picture(G + "combatInfoBg", 1000, 64, [](Canvas& c) {
        // The ends use the same colour with no opacity, so the strip fades out without changing
        // hue. Each fade takes 12 in a hundred, 120 of the 1000.
        c.fill(c.whole(), Paint::linear({0, 0}, {1000, 0},
                                        {{0, rgb(0x32130d).with(0)},
                                         {0.12, rgb(0x32130d).with(0.92)},
                                         {0.88, rgb(0x32130d).with(0.92)},
                                         {1, rgb(0x32130d).with(0)}}));
        for (double y : {2.0, 62.0})
            c.stroke(
                Path().moveTo(60, y).lineTo(940, y),
                Paint::linear({60, 0}, {940, 0},
                              {{0, palette::gold.with(0)}, {0.5, palette::gold}, {1, palette::gold.with(0)}}),
                1.6);
    });

    const Colour lacquer = rgb(0x8a3a24), ink = rgb(0x2c4a6f), moss = rgb(0x2f6045), plum = rgb(0x5f3a78),
                 bronze = rgb(0x8a6a34);
    struct Blessing {
        const char* name;
        Sign sign;
        Colour colour;
    };
    // The position in this list gives the number in the file names, so the first is icon_1 and
    // tit_1. Putting a blessing in the middle would shift the pictures of those after it; new ones
    // belong at the end.
    const std::vector<Blessing> blessings{
        {"铁壁", [](Canvas& c) { weapons::shield(c, rgb(0x5a6a7a), rgb(0xc8d2da)); }, ink},
        {"御魔", [](Canvas& c) { stuffs::talisman(c); }, plum},
        {"长气", [](Canvas& c) { things::soul(c, rgb(0x4fb0f5)); }, ink},
        {"集中", [](Canvas& c) { weapons::bow(c, 5, Red); }, moss},
        {"破军",
         [](Canvas& c) {
             emblem(
                 c, 0, 0, 110, [](Canvas& e) { weapons::halberd(e, 1, Red); }, 40);
         },
         lacquer},
        {"术灵", [](Canvas& c) { things::crystal(c, rgb(0xb86af0)); }, plum},
        {"无敌", [](Canvas& c) { things::bell(c); }, bronze},
        {"坚韧", [](Canvas& c) { weapons::armour(c, 5, Red); }, lacquer}};
    for (size_t i = 0; i < blessings.size(); i++) {
        // One copy per round, captured by both drawings, so neither leans on the list, which ends
        // with this function.
        Blessing b = blessings[i];
        jobs.picture(G + "icon_" + std::to_string(i + 1), 100, 100, [=](Canvas& c) {
            // The two radii leave a gold ring 6 wide round the coloured face.
            Path rim = Path().circle(50, 49, 46), face = Path().circle(50, 49, 40);
            c.fill(rim, Paint::metal(3, 95, palette::gold));
            c.fill(face,
                   Paint::radial({44, 36}, 62,
                                 {{0, b.colour.lighter(0.4)}, {0.5, b.colour}, {1, b.colour.darker(0.6)}}));
            c.innerShadow(face, 5, 2);
            emblem(c, 50, 49, 70, b.sign);
        });
        jobs.picture(G + "tit_" + std::to_string(i + 1), 180, 50,
                     [=](Canvas& c) { word(c, {.text = b.name, .size = 40}, 90, 25); });
    }
});
} // namespace
