/*
 * Turns a hero into a skeleton with pictures. The constructor draws lights and body parts one by
 * one, trims them and records a bone for each in drawing order, while the pictures go to the
 * atlas. armature() then samples the movements frame by frame, lets cloth and hair lag behind, and
 * writes each joint relative to the one that carries it. Bones and tracks meet by name. Pictures
 * and positions are kept larger than the battlefield by Detail, and the root bone shrinks them
 * back.
 */
#include "art/puppets/PuppetSet.h"
#include "art/puppets/Element.h"

#include <algorithm>
#include <cmath>
#include <functional>

namespace {
using namespace body;
constexpr double Pi = 3.14159265358979323846;
constexpr double Detail = 1.5; // pixels of the atlas for one of the battlefield, for large windows

// Cuts off the empty rim; `joint` moves along.
Canvas trimmed(const Canvas& c, Point& joint) {
    Box full = c.drawn();
    // A part that draws nothing becomes a canvas of no size and its joint stays put; add() tells
    // the case by the width.
    if (full.w == 0) return Canvas(0, 0);
    // One pixel of rim is kept where the canvas allows. For paint starting at x = 12, `left` is 11
    // and a joint at 130 moves to 119.
    int left = std::max(0, int(full.x) - 1), top = std::max(0, int(full.y) - 1);
    Canvas cut(std::min(c.width(), int(full.right()) + 1) - left,
               std::min(c.height(), int(full.bottom()) + 1) - top);
    cut.draw(c, -left, -top);
    joint = {joint.x - left, joint.y - top};
    return cut;
}

// How cloth and hair swing: pull back to rest, loss, and how far running drags them.
struct Sway {
    Joint joint;
    // Per frame: `pull` is the share of the distance to the target that is added to the speed,
    // `loss` the share of the speed taken away, `drag` the degrees of lean per unit of movement.
    double pull, loss, drag;
};
constexpr Sway Swaying[] = {{Cape, 0.022, 0.14, 5.5},     {Back, 0.035, 0.14, 4},
                            {Beard, 0.05, 0.17, 3},       {NearSleeve, 0.045, 0.15, 4},
                            {FarSleeve, 0.045, 0.15, 4},  {SkirtBack, 0.09, 0.28, 2.2},
                            {SkirtFront, 0.09, 0.28, 2.2}};

// Lets what hangs swing behind the joints that carry it.
void swing(std::vector<Places>& path, bool loop, const Places& rest, bool beast) {
    int n = int(path.size());
    for (const Sway& s : Swaying) {
        if (beast && (s.joint == Beard || s.joint == Cape)) continue;
        std::vector<double> turns(n);
        double angle = rest[s.joint].turn, speed = 0, carried = 0;
        // A loop is run five times and only the last round's angles remain, so the swing has had
        // time to settle into its rhythm.
        for (int round = loop ? -4 : 0; round <= 0; round++)
            for (int i = 0; i < n; i++) {
                const Places& now = path[i];
                // In a loop the last pose counts as the same moment as the first, so the one
                // before 0 is n - 2; n - 1 would give a step of zero.
                const Places& before = path[i > 0 ? i - 1 : loop ? n - 2 : 0];
                // The joint's step, smoothed by taking in 0.3 of the change each frame. At a
                // steady 2 units per frame the cape aims at 2 * 5.5 = 11 degrees beyond its posed
                // angle.
                carried += ((now[s.joint].x - before[s.joint].x) - carried) * 0.3;
                double target = now[s.joint].turn + std::clamp(carried * s.drag, -38.0, 38.0);
                bool lying = std::abs(now[Hip].turn) > 40; // the ground holds cloth fast
                speed += (target - angle) * s.pull - speed * (lying ? s.loss * 2.6 : s.loss);
                angle += speed;
                turns[i] = angle;
            }
        // A movement begins and ends as the next one expects it.
        for (int i = 0; i < n && !loop; i++) {
            double end = path[n - 1][s.joint].turn;
            // Over the last ten frames the swing fades into the posed angle. With 61 poses it
            // starts after frame 50, is half way at 55 and complete at 60.
            double late = std::clamp((i - (n - 11)) / 10.0, 0.0, 1.0);
            turns[i] += (end - turns[i]) * late * late * (3 - 2 * late);
        }
        if (loop) {
            // Spreads the gap between the two ends over the whole loop, so that the last angle
            // equals the first and no jerk shows.
            double gap = turns[n - 1] - turns[0];
            for (int i = 0; i < n; i++) turns[i] -= gap * (double(i) / (n - 1));
        }
        for (int i = 0; i < n; i++) path[i][s.joint].turn = turns[i];
    }
}

double rounded(double v) {
    return std::round(v * 10) / 10;
}

// The colours of a figure's light.
struct Shine {
    Colour tone, warm;
    Shine(const Hero& h, const std::string& element)
        : tone(dye(h.dress.trim == "silver" || h.dress.trim == "white" ? "sky" : h.dress.trim)
                   .mix(dye(h.hat.trim), 0.35)) {
        if (!element.empty()) tone = element::colour(element).lighter(0.15);
        warm = tone.mix(Lamp, 0.45);
    }
};

void aura(Canvas& c, const Shine& s, const Hero&) {
    for (int i = 0; i < 13; i++) {
        double x = (i - 6) * 7, tall = (135 - std::abs(i - 6) * 12) * (i % 2 ? 0.8 : 1);
        c.fill(Path().ellipse(x, -tall * 0.45, 5, tall * 0.5),
               Paint::linear({0, -tall}, {0, 0},
                             {{0, s.tone.with(0)}, {0.7, s.warm.with(0.42)}, {1, s.tone.with(0)}}));
    }
    c.push();
    c.scale(1, 0.3);
    c.fill(Path().circle(0, -8, 62),
           Paint::radial({0, -8}, 62, {{0, s.warm.with(0.7)}, {0.6, s.tone.with(0.3)}, {1, s.tone.with(0)}}));
    c.pop();
    c.blur(5);
}

void ring(Canvas& c, const Shine& s, const Hero&) {
    c.stroke(Path().circle(0, 0, 42), s.tone.with(0.8), 7);
    c.blur(7);
    c.stroke(Path().circle(0, 0, 42), Lamp, 2.4);
    for (int i = 0; i < 8; i++) c.fill(Path().star(0, -42, 6, 2, 4).turned(i * 45), Lamp);
}

// What a blow leaves in the air.
void arc(Canvas& c, const Shine& s, const Hero&) {
    std::vector<Point> outer, inner;
    for (int i = 0; i <= 24; i++) {
        double t = i / 24.0, angle = (-150 + t * 165) * Pi / 180, r = 76,
               thick = 26 * std::sin(t * Pi * 0.97) * (0.35 + t * 0.65);
        outer.push_back({std::cos(angle) * r, std::sin(angle) * r});
        inner.push_back({std::cos(angle) * (r - thick), std::sin(angle) * (r - thick)});
    }
    std::vector<Point> crescent = outer;
    // The inner points go in backwards, so the outline runs out along one edge and back along the
    // other without crossing.
    crescent.insert(crescent.end(), inner.rbegin(), inner.rend());
    Path shape = Path().polygon(crescent);
    c.fill(shape, s.tone.with(0.75));
    c.blur(5);
    c.fill(shape,
           Paint::radial({0, 0}, 78, {{0.6, s.warm.with(0)}, {0.9, s.warm.with(0.5)}, {1, rgb(0xfffbe8)}}));
    c.stroke(Path().spline(outer), rgb(0xfffbe8), 1.6);
}

void flash(Canvas& c, const Shine& s, const Hero&) {
    for (int i = 0; i < 12; i++) {
        double length = i % 3 == 0 ? 54 : i % 3 == 1 ? 34 : 43;
        c.fill(Path().polygon({{-3.4, -8}, {0, -length}, {3.4, -8}}).turned(i * 30 + 7),
               Paint::vertical(-length, 0, s.warm.with(0.3), Lamp));
    }
    c.fill(Path().circle(0, 0, 44),
           Paint::radial({0, 0}, 44, {{0, rgb(0xfffdf0)}, {0.25, s.warm.with(0.85)}, {1, s.tone.with(0)}}));
}

// An arrow or a thrown knife.
void bolt(Canvas& c, const Shine&, const Hero& h) {
    bool knife = h.weapon == "knives";
    c.fill(Path().polygon({{-52, 0}, {8, -3}, {8, 3}}), Lamp.with(0.45));
    c.fill(Path().rect(-22, -1, 38, 2), dye(knife ? "iron" : "umber"));
    c.fill(Path().polygon({{14, -4}, {28, 0}, {14, 4}}), rgb(0xe8eef2));
    c.stroke(Path().polygon({{14, -4}, {28, 0}, {14, 4}}), palette::ink, 0.8);
    if (!knife)
        c.fill(Path().polygon({{-22, 0}, {-29, -5}, {-17, -4}, {-12, 0}, {-17, 4}, {-29, 5}}),
               dye("vermilion"));
}

// Where a joint is from the one that carries it, frame by frame. `seen` tells how opaque it is.
std::vector<Key> keysOf(Joint joint, const std::vector<Places>& path, const std::function<double(int)>& seen) {
    std::vector<Key> keys;
    double last = 0;
    for (int i = 0; i < int(path.size()); i++) {
        const Place& own = path[i][joint];
        Place up = joint == Hip ? Place{} : path[i][parent(joint)];
        // Turning by minus the parent's angle expresses the offset in the parent's own axes.
        double angle = -up.turn * Pi / 180, dx = own.x - up.x, dy = own.y - up.y;
        // The shorter way round from the frame before.
        double turn = own.turn - up.turn;
        while (i > 0 && turn - last > 180) turn -= 360;
        while (i > 0 && turn - last < -180) turn += 360;
        // Kept unwrapped: after 170 degrees a raw -175 becomes 185, a turn of 15 instead of 345
        // the other way.
        last = turn;
        double x = (dx * std::cos(angle) - dy * std::sin(angle)) * Detail,
               y = (dx * std::sin(angle) + dy * std::cos(angle)) * Detail;
        // `y` changes sign because heights count upwards in the skeleton, as with the pivot in
        // add().
        keys.push_back({double(i), rounded(x), rounded(-y), rounded(turn), 1, 1, seen(i)});
    }
    return keys;
}

std::vector<Key> keysOf(const std::string& light, const Move& m) {
    std::vector<Key> keys;
    auto shining =
        std::find_if(m.lights.begin(), m.lights.end(), [&](auto& entry) { return entry.first == light; });
    if (shining != m.lights.end())
        for (Key k : shining->second) {
            if (k.t < 0) continue;
            k.x *= Detail;
            k.y *= Detail;
            // The canvas of a light is not scaled by Detail as that of a body part is, so its size
            // has to grow here along with its place before the root shrinks both.
            k.scaleX *= Detail;
            k.scaleY *= Detail;
            keys.push_back(k);
        }
    // A movement without this light still gets a key, with opacity 0, which keeps the light out of
    // sight.
    if (keys.empty()) keys.push_back({0, 0, 0, 0, 1, 1, 0});
    return keys;
}
} // namespace

PuppetSet::PuppetSet(const Hero& hero, const std::string& element)
    : hero_(hero) {
    auto drawn = [&](int width, int height, Point joint, auto draw) {
        Canvas c(width, height);
        c.move(joint.x, joint.y);
        draw(c);
        return c;
    };
    Shine shine(hero_, element);
    auto lit = [&](const std::string& name, auto draw, Point joint = {130, 130}, bool added = true) {
        add(name, "root", drawn(260, 260, joint, [&](Canvas& c) { draw(c, shine, hero_); }), joint, added);
    };
    lit("aura", aura, {130, 220});
    for (int j = 0; j < Hip; j++) {
        Point joint{300, 320};
        Canvas part = drawn(560, 560, joint, [&](Canvas& c) {
            c.scale(Detail, Detail);
            Pen pen(c);
            body::part(pen, hero_, Joint(j));
        });
        add(body::name(Joint(j)), body::name(parent(Joint(j))), std::move(part), joint, false);
    }
    lit("ring", ring);
    lit("arc1", arc);
    lit("arc2", arc);
    lit("flash", flash);
    lit("bolt", bolt, {130, 130}, false);
    if (element.empty()) return;
    Point joint{40, 40};
    add("mote0", "root", drawn(80, 80, joint, [&](Canvas& c) { element::mote(c, element); }), joint, false);
    for (int i = 1; i < Motes; i++) {
        // The copies keep the frame name of mote0, so the sparks share one picture in the atlas.
        frames_.push_back(frames_.back());
        frames_.back().bone = "mote" + std::to_string(i);
    }
}

void PuppetSet::add(const std::string& name, const std::string& parent, Canvas drawn, Point joint, bool added) {
    Canvas cut = trimmed(drawn, joint);
    // Read before the canvas is moved into the atlas. A part without a picture still gets its
    // bone, since others may hang from it and tracks name it.
    bool shows = cut.width() > 0;
    frames_.push_back({name, shows ? name : "", parent, {joint.x, cut.height() - joint.y}, added});
    if (shows) atlas_.add(name, std::move(cut));
}

Armature PuppetSet::armature(const std::string& name, const std::vector<Move>& moves) const {
    Build b = build(hero_);
    // The first frame of the first movement is the rest from which swinging starts in every
    // movement, so `moves` must not be empty.
    Places still = place(b, moves[0].pose(0));
    Armature a;
    a.name = name;
    a.width = 70 * b.size * b.width;
    a.height = hero_.cart() ? 104 : hero_.beast() ? 92 * b.size : (b.hip() + b.torso + 106 * b.head) * b.size;
    a.bones.push_back({"root", "", "", {}, false});
    a.bones.push_back({body::name(Hip), "root", "", {}, false});
    std::vector<std::string> lights;
    for (const Frame& f : frames_) {
        a.bones.push_back({f.bone, f.parent, f.frame, f.pivot, f.added});
        if (f.parent == "root") lights.push_back(f.bone);
    }

    for (const Move& m : moves) {
        std::vector<Places> path;
        std::vector<Pose> poses;
        // Both ends count: 60 frames give 61 poses. `pose` is asked several times for one frame
        // and has to answer the same each time.
        for (int i = 0; i <= m.frames; i++) {
            path.push_back(place(b, m.pose(i)));
            poses.push_back(m.pose(i));
            // A string that is let go is straight at once, its arrow in the air.
            if (i > 0 && m.pose(i).drawn < m.pose(i - 1).drawn) poses[i].drawn = 0;
        }
        swing(path, m.loop, still, hero_.beast() || hero_.cart());
        Movement out{m.name, m.frames, {}};
        out.tracks.push_back({"root", {{0, 0, 0, 0, 1 / Detail, 1 / Detail, 1}}});
        for (int j = 0; j < Count; j++) {
            auto seen = [&](int i) {
                // A hidden joint gets 0 whatever the movement's opacity says; the hip, which has
                // no picture, is left out of the fading.
                return !shows(hero_, poses[i], Joint(j)) ? 0 : m.opacity && j != Hip ? m.opacity(i) : 1;
            };
            out.tracks.push_back({body::name(Joint(j)), thinned(keysOf(Joint(j), path, seen))});
        }
        for (const std::string& light : lights) out.tracks.push_back({light, keysOf(light, m)});
        a.movements.push_back(std::move(out));
    }
    return a;
}
