#include "art/ui/Look.h"

using namespace look;

// Panels and dialogs. Upright ones (dlg_bg_1, dlg_bg_2, info_bg_76) are of paper and take dark writing; all
// others are lit silk or dark lacquer and take white, cream and gold.
namespace {
Box inside(const Canvas& c, double margin) {
    return {margin, margin, c.width() - 2 * margin, c.height() - 2 * margin};
}
Path rounded(const Box& b, double radius) {
    return Path().roundRect(b.x, b.y, b.w, b.h, radius);
}

// A shadow play along the foot of a large panel: ridges, pines and a pagoda before the lit cloth.
void shadowPlay(Canvas& c, const Box& b, uint64_t seed) {
    Canvas scene(int(b.w), int(b.h));
    double foot = b.h + 4;
    kit::ridge(scene, foot + 50, 150, palette::black, seed);
    kit::house(scene, b.w * 0.84, foot - 22, 120, 92, 3);
    for (double x : {0.07, 0.11, 0.73, 0.94})
        kit::pine(scene, b.w * x, foot - 8, 84 + x * 20, seed + uint64_t(x * 100));
    scene.shade([](int, int, Colour old) { return Colour{0.05, 0.015, 0.01, old.a}; });
    c.draw(scene, b.x, b.y, 1, 0.34);
    for (double x : {0.24, 0.55})
        kit::cloud(c, b.x + b.w * x, b.bottom() - 34, 150, rgb(0xe0a060).with(0.1), seed);
}

void silkDialog(Canvas& c, const Box& b, double thickness, double corner) {
    double in = thickness - 2;
    c.shadow(rounded(b, 9), 5, 2, palette::black.with(0.8));
    litSilk(c, rounded({b.x + in, b.y + in, b.w - 2 * in, b.h - 2 * in}, 4));
    frame(c, b, thickness, corner);
}
void silkDialog(Canvas& c, double thickness, double corner) {
    silkDialog(c, inside(c, 6), thickness, corner);
}

void paperDialog(Canvas& c, double thickness, double corner) {
    Box b = inside(c, 6);
    c.shadow(rounded(b, 9), 5, 2, palette::black.with(0.8));
    Box p = inside(c, 6 + thickness - 2);
    kit::paperPanel(c, rounded(p, 4), 200, 120);
    Box line = inside(c, 6 + thickness + 8);
    c.stroke(Path().notched(line.x, line.y, line.w, line.h, 10), rgb(0x9a6a34).with(0.6), 1.3);
    frame(c, b, thickness, corner);
}

const Family panels(__FILE__, [](Jobs& jobs) {
    const std::string C = "image/common/";

    jobs.picture(C + "ui_panel", 1000, 540, [](Canvas& c) {
        Box b{8, 8, 984, 522};
        c.shadow(rounded(b, 9), 6, 3, palette::black.with(0.85));
        Box in{26, 26, 948, 486};
        litSilk(c, rounded(in, 4));
        shadowPlay(c, in, 3);
        c.stroke(Path().notched(in.x + 9, in.y + 9, in.w - 18, in.h - 18, 14), palette::gold.with(0.28), 1.2);
        frame(c, b, 20, 52);
    });
    jobs.picture(C + "ui_title_bg_1", 320, 66, [](Canvas& c) {
        for (int s : {-1, 1}) kit::cloud(c, 160 + s * 122, 43, 74, palette::gold, 3);
        plate(c, {34, 4, 252, 60}, Tone::Lacquer, 12);
    });
    jobs.picture(C + "style_16", 330, 66, [](Canvas& c) {
        for (int s : {-1, 1}) kit::cloud(c, 165 + s * 126, 43, 76, palette::gold, 3);
        plate(c, {34, 4, 262, 60}, Tone::Vermilion, 12);
    });

    jobs.picture(C + "dlg_bg_1", 400, 490, [](Canvas& c) { paperDialog(c, 14, 40); });
    jobs.picture(C + "dlg_bg_2", 470, 570, [](Canvas& c) { paperDialog(c, 15, 44); });
    jobs.picture(C + "dlg_bg_3", 620, 380, [](Canvas& c) { silkDialog(c, 15, 46); });
    jobs.picture(C + "dlg_bg_9", 400, 300, [](Canvas& c) { silkDialog(c, 12, 36); });
    jobs.picture(C + "dlg_bg_13", 560, 320, [](Canvas& c) { silkDialog(c, 14, 40); });
    jobs.picture(C + "dlg_bg_4", 940, 330, [](Canvas& c) {
        // It rises from below the screen: only its upper edge is a frame.
        Path sheet = Path().roundRect(6, 10, 928, 340, 12);
        c.shadow(sheet, 6, -1, palette::black.with(0.8));
        litSilk(c, sheet);
        frame(c, {6, 10, 928, 340}, 13, 0);
        fitting(c, 6, 10, 46, 1, 1);
        fitting(c, 934, 10, 46, -1, 1);
    });
    jobs.picture(C + "dlg_bg_5", 870, 470, [](Canvas& c) {
        // Results stand on the left; the right sixth is a board for the round buttons.
        Path board = Path().roundRect(720, 62, 130, 398, 10);
        c.shadow(board, 5, 2, palette::black.with(0.8));
        kit::woodPanel(c, board, 300, 40);
        kit::goldLine(c, board, 1.6);
        c.stroke(Path().notched(732, 73, 108, 376, 12), palette::gold.with(0.45), 1.2);
        silkDialog(c, {6, 6, 742, 458}, 16, 50);
    });
    jobs.picture(C + "balance/arena_bg", 734, 470, [](Canvas& c) { silkDialog(c, 16, 50); });
    jobs.picture(C + "dlg_bg_11", 890, 550, [](Canvas& c) {
        silkDialog(c, 16, 50);
        Box head{24, 22, 842, 46};
        c.fill(Path().rect(head.x, head.y, head.w, head.h), Paint::linear({24, 0}, {866, 0},
                                                                          {{0, rgb(0x7a2413).with(0)},
                                                                           {0.3, rgb(0x8f2a17).with(0.85)},
                                                                           {0.7, rgb(0x8f2a17).with(0.85)},
                                                                           {1, rgb(0x7a2413).with(0)}}));
        for (double y : {22.0, 68.0})
            c.stroke(
                Path().moveTo(120, y).lineTo(770, y),
                Paint::linear({120, 0}, {770, 0},
                              {{0, palette::gold.with(0)}, {0.5, palette::gold}, {1, palette::gold.with(0)}}),
                1.4);
        shadowPlay(c, {22, 20, 846, 508}, 7);
    });
    jobs.picture(C + "dlg_bg_12", 560, 640, [](Canvas& c) {
        Path sheet = Path().rect(-20, -10, 556, 660);
        c.shadow(sheet, 6, 0, palette::black.with(0.85));
        litSilk(c, sheet);
        Path rail = Path().rect(510, -10, 26, 660);
        kit::woodPanel(c, rail);
        for (double x : {510.0, 535.0}) kit::goldLine(c, Path().moveTo(x, -4).lineTo(x, 644), 1.6);
        // The handle by which the sheet is pulled.
        Path grip = Path().roundRect(520, 258, 36, 124, 14);
        c.shadow(grip, 4, 2);
        c.fill(grip, Paint::metal(250, 390, rgb(0xb9812f)));
        c.relief(grip, 2, 0.5);
        c.fill(Path().polygon({{546, 306}, {533, 320}, {546, 334}}), rgb(0x3a1c0a));
    });
    jobs.picture(C + "dlg_bg_top5", 700, 250, [](Canvas& c) { silkDialog(c, 13, 40); });
    jobs.picture(C + "dlg_bg_shade", 100, 360, [](Canvas& c) {
        c.fill(c.whole(), Paint::linear({0, 0}, {0, 360},
                                        {{0, palette::black.with(0)},
                                         {0.35, palette::black.with(0.5)},
                                         {1, palette::black.with(0.75)}}));
    });

    // Boxes that are stretched.
    struct Stretched {
        const char* name;
        bool up;
        Colour fill;
        double line;
    };
    const Colour night = rgb(0x140706), row = rgb(0x5a2518), card = rgb(0x32130d);
    for (const Stretched& s : std::vector<Stretched>{{"info_bg_5", false, night.with(0.5), 0.75},
                                                     {"info_bg_8", false, night.with(0.6), 0.7},
                                                     {"info_bg_13", false, night.with(0.5), 0.6},
                                                     {"info_bg_38", false, night.with(0.82), 0.9},
                                                     {"info_bg_48", true, card.with(0.9), 0.7},
                                                     {"info_bg_53", true, row.with(0.85), 0.8},
                                                     {"info_bg_62", true, row.with(0.92), 0.7},
                                                     {"info_bg_73", false, night.with(0.55), 0.65},
                                                     {"info_bg_75", true, card.with(0.92), 0.85}}) {
        jobs.picture(C + s.name, 60, 60,
                     [=](Canvas& c) { s.up ? raised(c, s.fill, s.line) : well(c, s.fill, s.line); });
    }
    jobs.picture(C + "info_bg", 60, 60, [](Canvas& c) {
        Path box = Path().roundRect(3, 3, 54, 54, 10);
        c.shadow(box, 2, 0, palette::black.with(0.6));
        c.fill(box, rgb(0x1a0a08).with(0.82));
        c.stroke(box, palette::gold.with(0.75), 1.3);
    });
    jobs.picture(C + "info_bg_35", 60, 60, [](Canvas& c) {
        Path box = Path().notched(3, 3, 54, 54, 8);
        c.shadow(box, 3, 1, palette::black.with(0.8));
        c.fill(box, rgb(0x2a110c).with(0.97));
        c.stroke(box, rgb(0x0c0403), 3.4);
        c.stroke(box, palette::gold, 1.6);
        c.stroke(Path().notched(7, 7, 46, 46, 8), palette::gold.with(0.35), 1);
    });
    jobs.picture(C + "info_bg_76", 60, 60, [](Canvas& c) {
        Path box = Path().roundRect(2, 2, 56, 56, 6);
        c.fill(box, rgb(0xe6d3a6));
        c.innerShadow(box, 7, 1, rgb(0x7a4a1c).with(0.6));
        c.stroke(box, rgb(0x8a5a2a), 1.5);
    });
    jobs.picture(C + "info_bg_85", 60, 60, [](Canvas& c) {
        Path box = Path().roundRect(1, 1, 58, 58, 7);
        c.fill(box, rgb(0x120605).with(0.62));
        c.innerShadow(box, 4, 1, palette::black.with(0.6));
    });
    jobs.picture(C + "info_bg_95", 60, 60, [](Canvas& c) {
        // A band may be wider than its panel: it ends softly.
        auto fading = [](Colour colour) {
            Colour gone = colour.with(0);
            return Paint::linear({0, 0}, {60, 0}, {{0, gone}, {1 / 3.0, colour}, {2 / 3.0, colour}, {1, gone}});
        };
        c.fill(c.whole(), fading(rgb(0x1c0a07).with(0.75)));
        for (double y : {1.5, 58.5})
            c.stroke(Path().moveTo(0, y).lineTo(60, y), fading(palette::gold.with(0.8)), 1.4);
    });
    jobs.picture(C + "style_9", 60, 60, [](Canvas& c) {
        c.fill(c.whole(), Paint::linear({0, 0}, {60, 0},
                                        {{0, palette::black.with(0.78)},
                                         {0.4, palette::black.with(0.36)},
                                         {1, palette::black.with(0)}}));
    });
});
} // namespace
