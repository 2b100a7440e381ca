#include "art/puppets/Moves.h"
#include "art/puppets/Stance.h"
#include "art/puppets/Weapon.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace {
using body::Pose;
using weapon::Use;
constexpr double Pi = 3.14159265358979323846;

constexpr double Pose::*Values[] = {
    &Pose::moveX,     &Pose::moveY,        &Pose::turn,     &Pose::x,        &Pose::y,
    &Pose::lean,      &Pose::nod,          &Pose::nearX,    &Pose::nearY,    &Pose::nearAngle,
    &Pose::farX,      &Pose::farY,         &Pose::farAngle, &Pose::hold,     &Pose::nearFootX,
    &Pose::nearFootY, &Pose::nearFootTurn, &Pose::farFootX, &Pose::farFootY, &Pose::farFootTurn,
    &Pose::asleep,    &Pose::drawn};

// How a pose is reached: softly; ever faster, as a blow; fast and then slower; beyond and back.
enum Way { Soft, Rush, Brake, Over };

double eased(Way way, double t) {
    switch (way) {
    case Soft: return 0.5 - 0.5 * std::cos(t * Pi);
    case Rush: return t * t * t;
    case Brake: return 1 - std::pow(1 - t, 3);
    case Over: {
        double u = t - 1;
        return 1 + 2.4 * u * u * u + 1.4 * u * u;
    }
    }
    return t;
}

struct Beat {
    double at; // frame at which the pose is reached
    Way way;
    Pose pose;
};

std::function<Pose(double)> beats(std::vector<Beat> list) {
    return [list = std::move(list)](double frame) {
        size_t next = 1;
        while (next + 1 < list.size() && list[next].at < frame) next++;
        if (list.size() == 1) return list[0].pose;
        const Beat &a = list[next - 1], &b = list[next];
        double t = eased(b.way, std::clamp((frame - a.at) / (b.at - a.at), 0.0, 1.0));
        Pose pose;
        for (auto value : Values) pose.*value = a.pose.*value + (b.pose.*value - a.pose.*value) * t;
        return pose;
    };
}

template<class Change>
Pose with(Pose pose, Change change) {
    change(pose);
    return pose;
}

// Light that comes and goes at a place: from frame, to frame.
std::vector<Key> flare(double from, double to, double x, double y, double turn, double start, double end) {
    double peak = from + (to - from) * 0.3;
    return {{0, x, y, turn, start, start, 0},
            {from, x, y, turn, start, start, 0},
            {peak, x, y, turn, start + (end - start) * 0.6, start + (end - start) * 0.6, 1},
            {to, x, y, turn, end, end, 0}};
}

// The bright trace of a blade, swept round the figure.
std::vector<Key> sweep(double blow, double x, double y, double from, double to, double size) {
    return {{0, x, y, from, size * 0.7, size * 0.7, 0},
            {blow - 5, x, y, from, size * 0.8, size * 0.8, 0},
            {blow, x, y, from + (to - from) * 0.75, size, size, 1},
            {blow + 5, x, y, to, size * 1.08, size * 1.08, 0.7},
            {blow + 13, x, y, to + (to - from) * 0.1, size * 1.14, size * 1.14, 0}};
}

// Sparks of the element: they rise round the figure while it gathers strength, and fly apart where it strikes.
void gatherMotes(Move& m) {
    double n = m.frames;
    for (int i = 0; i < Motes; i++) {
        double start = n * 0.1 + i * n * 0.055, end = std::min(n * 0.97, start + n * 0.45);
        std::vector<Key> keys{{0, 0, 0, 0, 0.5, 0.5, 0}, {start, std::cos(i * 2.4) * 62, 4, 0, 0.5, 0.5, 0}};
        for (int k = 1; k <= 8; k++) {
            double t = k / 8.0, angle = i * 2.4 + t * 5, width = 62 * (1 - t * 0.62);
            keys.push_back({start + (end - start) * t, std::cos(angle) * width,
                            4 + t * t * 128 + std::sin(angle) * 9, 22 * std::sin(angle), 0.6 + t * 0.4,
                            0.6 + t * 0.4, t < 0.95 ? std::min(1.0, t * 4) : 0});
        }
        m.lights.emplace_back("mote" + std::to_string(i), keys);
    }
}

void scatterMotes(Move& m, double at, double x, double y) {
    for (int i = 0; i < Motes; i++) {
        double angle = -1.3 + i * 2.9 / Motes, speed = 7 + (i * 5 % 4) * 1.6, life = 26 + i * 3 % 9;
        std::vector<Key> keys;
        if (at > 0) keys.push_back({0, x, y, 0, 1, 1, 0}), keys.push_back({at - 1, x, y, 0, 1, 1, 0});
        for (int k = 0; k <= 5; k++) {
            double t = k / 5.0, f = t * life;
            keys.push_back({at + f, x + std::cos(angle) * speed * f * (1 - t * 0.35),
                            y + std::sin(angle) * speed * f * (1 - t * 0.35) - 0.09 * f * f,
                            (i % 2 ? 1 : -1) * 9 * f, 1.1 - t * 0.5, 1.1 - t * 0.5, t < 0.5 ? 1 : 2 - 2 * t});
        }
        m.lights.emplace_back("mote" + std::to_string(i), keys);
    }
}

struct Actor {
    const Hero& h;
    Pose rest;
    Use use;
    bool shaft;
    explicit Actor(const Hero& hero)
        : h(hero)
        , rest(stance(hero))
        , use(weapon::use(hero.weapon))
        , shaft(weapon::longShaft(hero.weapon)) {
        if (shaft && use != Use::Thrust && use != Use::Slash && use != Use::Smash) use = Use::Cast;
    }

    // A blow in three poses: drawn back, struck, swung through. `high` blows come from above the head.
    struct Blow {
        Pose back, struck, through;
    };
    Blow blow(double force = 1, bool high = true) const {
        Pose s = rest;
        double f = force;
        if (h.beast())
            return {with(s,
                         [&](Pose& q) {
                             q.lean -= 26, q.x -= 7 * f, q.y += 3, q.nearX += 9, q.nearY -= 12, q.farX += 12,
                                 q.farY -= 15, q.nearAngle = 6, q.farAngle += 25;
                         }),
                    with(s,
                         [&](Pose& q) {
                             q.moveX = 34 * f, q.moveY = -8, q.lean += 2, q.nod -= 6, q.nearX += 16,
                             q.nearY -= 8, q.farX += 18, q.farY -= 6, q.nearFootX -= 12, q.farFootX -= 12,
                             q.nearAngle = 34, q.farAngle -= 30;
                         }),
                    with(s, [&](Pose& q) {
                        q.moveX = 30 * f, q.lean += 5, q.nod += 12, q.y += 4, q.nearX += 8, q.nearAngle = -3,
                        q.farAngle -= 8;
                    })};
        if (h.cart())
            return {with(s, [&](Pose& q) { q.nearX = -25 * f, q.lean = -3, q.moveX = -8; }),
                    with(s, [&](Pose& q) { q.nearX = 30 * f, q.lean = 3, q.moveX = 12, q.nearFootTurn = 60; }),
                    with(s, [&](Pose& q) { q.nearX = 18 * f, q.lean = 1, q.moveX = 12, q.nearFootTurn = 60; })};
        double hold = shaft ? 1 : 0;
        switch (use) {
        case Use::Thrust:
            return {with(s,
                         [&](Pose& q) {
                             q.lean = -9 * f, q.x = -9 * f, q.y = 4, q.nod = 7, q.nearX = -10, q.nearY = 13,
                             q.nearAngle = 84, q.hold = hold, q.farX = 22, q.farY = 4, q.farAngle = 80,
                             q.nearFootX = -17, q.farFootX = 11;
                         }),
                    with(s,
                         [&](Pose& q) {
                             q.lean = 17 * f, q.x = 15 * f, q.y = 8, q.nod = -8, q.nearX = 24, q.nearY = 6,
                             q.nearAngle = 89, q.hold = 0, q.farX = -8, q.farY = 18, q.farAngle = 60,
                             q.nearFootX = -20, q.nearFootTurn = 12, q.farFootX = 29, q.moveX = 12;
                         }),
                    with(s, [&](Pose& q) {
                        q.lean = 14 * f, q.x = 14 * f, q.y = 7, q.nod = -6, q.nearX = 20, q.nearY = 8,
                        q.nearAngle = 86, q.farX = -6, q.farY = 18, q.farAngle = 66, q.nearFootX = -20,
                        q.nearFootTurn = 10, q.farFootX = 28, q.moveX = 12;
                    })};
        case Use::Shoot: { // the near hand goes to the string, draws it to the cheek and lets it go
            auto aim = [&](double drawn, double lean) {
                return with(s, [&](Pose& q) {
                    q.lean = lean * f, q.x = -3, q.y = 3, q.nod = -lean * f, q.drawn = drawn;
                    q.farX = 27, q.farY = -9, q.farAngle = 0;
                    q.nearX = 12 * body::build(h).width + q.farX + weapon::stringAt(drawn), q.nearY = q.farY;
                    q.nearFootX = -16, q.farFootX = 14;
                });
            };
            return {aim(0, 2), aim(1, -4),
                    with(aim(0, 1), [](Pose& q) { q.nearX = -12, q.nearY = -4, q.farY = -5, q.farAngle = 8; })};
        }
        case Use::Throw:
            return {with(s,
                         [&](Pose& q) {
                             q.lean = -14 * f, q.x = -8, q.y = 3, q.nod = 8, q.nearX = -18, q.nearY = -14,
                             q.nearAngle = -50, q.farX = 22, q.farY = -4, q.farAngle = 40, q.nearFootX = -16,
                             q.farFootX = 10;
                         }),
                    with(s,
                         [&](Pose& q) {
                             q.lean = 16 * f, q.x = 13, q.y = 5, q.nod = -6, q.nearX = 29, q.nearY = -2,
                             q.nearAngle = 95, q.farX = -12, q.farY = 18, q.farAngle = 130, q.nearFootX = -16,
                             q.nearFootTurn = 14, q.farFootX = 22;
                         }),
                    with(s, [&](Pose& q) {
                        q.lean = 13 * f, q.x = 11, q.y = 5, q.nod = -4, q.nearX = 22, q.nearY = 15,
                        q.nearAngle = 120, q.farX = -10, q.farY = 18, q.farAngle = 110, q.nearFootX = -16,
                        q.nearFootTurn = 8, q.farFootX = 22;
                    })};
        case Use::Cast:
            return {with(s,
                         [&](Pose& q) {
                             q.lean = -11 * f, q.x = -5, q.y = 2, q.nod = -5, q.nearX = 21, q.nearY = -25,
                             q.nearAngle = s.nearAngle - 44, q.farX = 16, q.farY = -18, q.farAngle = -10;
                         }),
                    with(s,
                         [&](Pose& q) {
                             q.lean = 10 * f, q.x = 8, q.y = 4, q.nod = 3, q.nearX = 30, q.nearY = 3,
                             q.nearAngle = s.nearAngle + 34, q.farX = 27, q.farY = -6, q.farAngle = 50,
                             q.farFootX = 17;
                         }),
                    with(s, [&](Pose& q) {
                        q.lean = 7 * f, q.x = 7, q.y = 3, q.nod = 2, q.nearX = 27, q.nearY = 8,
                        q.nearAngle = s.nearAngle + 24, q.farX = 24, q.farY = 1, q.farAngle = 40,
                        q.farFootX = 17;
                    })};
        case Use::Dance:
            return {with(s,
                         [&](Pose& q) {
                             q.lean = -12 * f, q.x = -4, q.nod = 10, q.nearX = -20, q.nearY = -12,
                             q.nearAngle = -60, q.farX = -8, q.farY = -22, q.farAngle = -40, q.nearFootX = 2,
                             q.farFootY = -12, q.farFootX = 10, q.farFootTurn = 25;
                         }),
                    with(s,
                         [&](Pose& q) {
                             q.lean = 12 * f, q.x = 8, q.nod = -6, q.nearX = 30, q.nearY = -6, q.nearAngle = 74,
                             q.farX = 22, q.farY = -16, q.farAngle = 40, q.nearFootX = -14, q.nearFootY = -8,
                             q.nearFootTurn = 40, q.farFootX = 10;
                         }),
                    with(s, [&](Pose& q) {
                        q.lean = 8 * f, q.x = 6, q.nod = -2, q.nearX = 26, q.nearY = 8, q.nearAngle = 96,
                        q.farX = 20, q.farY = 2, q.farAngle = 70, q.nearFootX = -12, q.nearFootY = -2,
                        q.nearFootTurn = 15, q.farFootX = 10;
                    })};
        default: break;
        }
        if (!high) // from below, rising
            return {with(s,
                         [&](Pose& q) {
                             q.lean = 6 * f, q.x = -6, q.y = 8, q.nod = -4, q.nearX = -14, q.nearY = 24,
                             q.nearAngle = shaft ? 248 : 205, q.hold = hold, q.farX = 14, q.farY = 16,
                             q.farAngle = 150, q.nearFootX = -18, q.farFootX = 13;
                         }),
                    with(s,
                         [&](Pose& q) {
                             q.lean = 4 * f, q.x = 12, q.y = 2, q.nod = 4, q.nearX = 26, q.nearY = -8,
                             q.nearAngle = 70, q.hold = hold, q.farX = 24, q.farY = -14, q.farAngle = 40,
                             q.nearFootX = -16, q.nearFootTurn = 12, q.farFootX = 21;
                         }),
                    with(s, [&](Pose& q) {
                        q.lean = -4 * f, q.x = 10, q.y = 1, q.nod = 6, q.nearX = 14, q.nearY = -24,
                        q.nearAngle = 10, q.hold = hold, q.farX = 18, q.farY = -22, q.farAngle = 0,
                        q.nearFootX = -16, q.nearFootTurn = 10, q.farFootX = 21;
                    })};
        double heavy = use == Use::Smash ? 1 : 0;
        return {with(s,
                     [&](Pose& q) {
                         q.lean = (-14 - 4 * heavy) * f, q.x = -9, q.y = 3, q.nod = 8, q.nearX = -8,
                         q.nearY = -20, q.nearAngle = -58, q.hold = hold * 0.9, q.farX = 12, q.farY = -16,
                         q.farAngle = -44, q.nearFootX = -17, q.farFootX = 8;
                     }),
                with(s,
                     [&](Pose& q) {
                         q.lean = (19 + 5 * heavy) * f, q.x = 14, q.y = 7 + 3 * heavy, q.nod = -8, q.nearX = 27,
                         q.nearY = 8 + 4 * heavy, q.nearAngle = 104, q.hold = hold, q.farX = 24, q.farY = 12,
                         q.farAngle = 112, q.nearFootX = -19, q.nearFootTurn = 14, q.farFootX = 26;
                     }),
                with(s, [&](Pose& q) {
                    q.lean = (22 + 4 * heavy) * f, q.x = 13, q.y = 9 + 2 * heavy, q.nod = -9, q.nearX = 20,
                    q.nearY = 20, q.nearAngle = 126, q.hold = hold, q.farX = 18, q.farY = 20, q.farAngle = 132,
                    q.nearFootX = -19, q.nearFootTurn = 12, q.farFootX = 26;
                })};
    }

    // Light where the blow falls, by what strikes.
    void lights(Move& m, double at, double size, bool high, const std::string& arc = "arc1") const {
        if (h.beast() || h.cart()) {
            m.lights.emplace_back("flash", flare(at - 1, at + 11, h.cart() ? 96 : 88, 46, 0, 0.4, 0.95));
            return;
        }
        switch (use) {
        case Use::Thrust:
            m.lights.emplace_back("flash", flare(at - 2, at + 10, shaft ? 122 : 88, 62, 0, 0.3, size));
            break;
        case Use::Shoot:
        case Use::Throw:
            m.lights.emplace_back("bolt", std::vector<Key>{{0, 30, 76, 0, 1, 1, 0},
                                                           {at - 1, 30, 76, 0, 1, 1, 0},
                                                           {at, 40, 76, 0, 1, 1, 1},
                                                           {at + 9, 290, 80, 0, 1.1, 1, 1},
                                                           {at + 12, 360, 80, 0, 1.1, 1, 0}});
            m.lights.emplace_back("flash", flare(at - 1, at + 8, 38, 76, 0, 0.2, size * 0.6));
            break;
        case Use::Cast:
            m.lights.emplace_back("ring", flare(at - 24, at, 16, 100, 0, 0.9, 0.25));
            m.lights.emplace_back("flash", flare(at - 3, at + 16, 46, 78, 40, 0.3, size * 1.15));
            break;
        case Use::Dance:
            m.lights.emplace_back("ring", flare(at - 6, at + 16, 30, 66, 0, 0.3, size * 1.1));
            [[fallthrough]];
        default:
            m.lights.emplace_back(arc, high ? sweep(at, 12, 62, -80, 40, size * (shaft ? 1.25 : 0.95))
                                            : sweep(at, 12, 62, 100, -40, size * (shaft ? 1.25 : 0.95)));
        }
    }
};

Move waiting(const Actor& a, int frames) {
    const Hero& h = a.h;
    Pose s = a.rest;
    double liveliness = h.bearing == "fierce" ? 1.5 : h.bearing == "light" ? 1.15 : 1;
    bool wood = h.wooden(), cart = h.cart(), beast = h.beast();
    return {"wait",
            frames,
            true,
            [=](double f) {
                double t = f / frames * 2 * Pi;
                Pose q = s;
                if (wood || cart) {
                    q.lean += (cart ? 0.5 : 0.8) * std::sin(t);
                    q.nearX += (cart ? 3 : 0.6) * std::sin(t - 0.9);
                    return q;
                }
                double breath = std::sin(t) * liveliness;
                q.y += 1.0 * (1 + breath);
                q.lean += 1.6 * std::sin(t - 0.5) * liveliness;
                q.nod += 1.8 * std::sin(t - 1.2);
                if (beast) {
                    q.farAngle += 14 * std::sin(t - 1);
                    q.nearAngle = 3 + 3 * std::sin(t);
                    return q;
                }
                q.nearY += 1.8 * std::sin(t - 0.9) * liveliness;
                q.farY += 1.1 * std::sin(t - 1.3) * liveliness;
                q.nearAngle += 1.7 * std::sin(t - 1.4) * (a.shaft ? 0.5 : 1.6);
                q.farAngle += 2.5 * std::sin(t - 1.8);
                return q;
            },
            {},
            {}};
}

// `strides` double steps in the movement.
std::function<Pose(double)> running(const Actor& a, int frames, int strides, double reach) {
    Pose s = a.rest;
    bool shaft = a.shaft, beast = a.h.beast(), cart = a.h.cart(),
         gown = a.h.lady() && a.h.dress.style == "gown";
    if (gown) reach *= 0.72;
    return [=](double f) {
        double t = f / frames * 2 * Pi * strides;
        Pose q = s;
        if (cart) {
            q.nearFootTurn = f / frames * 360 * strides;
            q.y = -1.2 * std::abs(std::sin(t));
            q.lean = 1.2 * std::sin(t);
            q.nearX = 4 * std::sin(t - 1);
            return q;
        }
        auto foot = [&](double phase, double centre, double& x, double& y, double& turn) {
            x = centre + std::cos(phase) * reach;
            y = -std::max(0.0, -std::sin(phase)) * reach * 0.62;
            turn = -std::sin(phase) < 0 ? 0 : 34 * -std::sin(phase) * (std::cos(phase) < 0.2 ? 1 : 0.2);
        };
        if (beast) {
            foot(t, s.nearFootX, q.nearFootX, q.nearFootY, q.nearFootTurn);
            foot(t + 0.7, s.farFootX, q.farFootX, q.farFootY, q.farFootTurn);
            q.nearFootTurn = q.farFootTurn = 0;
            q.nearX += std::cos(t + 2.6) * reach, q.nearY -= std::max(0.0, -std::sin(t + 2.6)) * 10;
            q.farX += std::cos(t + 3.3) * reach, q.farY -= std::max(0.0, -std::sin(t + 3.3)) * 10;
            q.lean += 5 * std::sin(t + 1), q.y -= 3 * std::sin(t + 0.4), q.nod -= 4 * std::sin(t);
            q.farAngle += 15 + 10 * std::sin(t);
            return q;
        }
        foot(t, -2, q.nearFootX, q.nearFootY, q.nearFootTurn);
        foot(t + Pi, 3, q.farFootX, q.farFootY, q.farFootTurn);
        q.y = 2.2 + 2.2 * std::cos(2 * t + 0.5);
        q.lean = 9 + 1.5 * std::sin(2 * t);
        q.nod = -4 + 2 * std::sin(2 * t - 0.8);
        double swing = std::cos(t);
        if (shaft) {
            q.nearX = 12 - 5 * swing, q.nearY = 20 + 2 * std::sin(2 * t),
            q.nearAngle = 50 + 4 * std::sin(2 * t), q.hold = 0;
            q.farX = 4 + 15 * swing, q.farY = 21 - 4 * std::abs(swing);
        } else {
            q.nearX = 4 - 14 * swing, q.nearY = 22 - 5 * std::abs(swing),
            q.nearAngle = s.nearAngle + 18 - 16 * swing;
            q.farX = 6 + 14 * swing, q.farY = 21 - 5 * std::abs(swing),
            q.farAngle = s.farAngle + 10 + 14 * swing;
        }
        return q;
    };
}

Move attacking(const Actor& a, const Length& l) {
    Actor::Blow b = a.blow();
    double hit = l.blow;
    Move m{"attack",
           l.frames,
           false,
           beats({{0, Soft, a.rest},
                  {hit * 0.5, Soft, b.back},
                  {hit * 0.82, Soft, with(b.back, [](Pose& q) { q.lean -= 3, q.x -= 1.5; })},
                  {hit, Rush, b.struck},
                  {hit + 8, Brake, b.through},
                  {hit + 22, Soft, b.through},
                  {l.frames - 6.0, Over, a.rest},
                  {double(l.frames), Soft, a.rest}}),
           {},
           {}};
    if (a.use == Use::Shoot && !a.h.beast()) // the string is drawn until it is let go
        m.pose = beats({{0, Soft, a.rest},
                        {hit * 0.4, Soft, b.back},
                        {hit * 0.85, Soft, b.struck},
                        {hit, Soft, b.struck},
                        {hit + 5, Brake, b.through},
                        {hit + 24, Soft, b.through},
                        {double(l.frames), Soft, a.rest}});
    a.lights(m, hit, 0.9, true);
    return m;
}

Pose struckBack(const Actor& a) {
    return with(a.rest, [&](Pose& q) {
        if (a.h.cart()) {
            q.lean = -5, q.moveX = -6;
            return;
        }
        if (a.h.beast()) {
            q.asleep = 1;
            q.lean -= 12, q.x -= 8, q.nod -= 14, q.nearAngle = 22, q.farAngle -= 30, q.nearX += 5, q.farX += 4;
            return;
        }
        q.asleep = 1;
        q.lean = -19, q.x = -10, q.y = 3, q.nod = -13, q.nearX += 4, q.nearY -= 8, q.farX += 5, q.farY -= 9,
        q.nearAngle += 14, q.farAngle += 14, q.nearFootX -= 5;
    });
}

Move dying(const Actor& a, int frames) {
    Pose hurt = struckBack(a), lying = a.rest, knees = a.rest;
    double tall = body::build(a.h).hip() * body::build(a.h).size;
    if (a.h.cart()) {
        knees.lean = -7, knees.y = 2;
        lying.lean = 13, lying.y = 7, lying.nearX = 22, lying.nod = 14, lying.nearFootTurn = 50;
    } else if (a.h.beast()) {
        knees.y += 8, knees.lean += 8, knees.nod += 25, knees.nearX += 8;
        lying.y += 23, lying.lean += 5, lying.nod += 42,
            lying.nearX = 15, lying.nearY = 12, lying.farX = 18, lying.farY = 12, lying.nearFootX -= 12,
            lying.farFootX += 15, lying.farAngle -= 55, lying.nearAngle = 10;
    } else {
        knees.y = 15, knees.x = -3, knees.lean = 14, knees.nod = 16, knees.nearY = 27, knees.nearX = 10,
        knees.farY = 27, knees.nearAngle = a.shaft ? 30 : 100, knees.farAngle = 110;
        lying.turn = -86, lying.moveY = tall - 8, lying.moveX = 12, lying.lean = -2, lying.nod = 3,
        lying.nearX = a.shaft ? 6 : -2, lying.nearY = 30, lying.nearAngle = a.shaft ? -3 : 172, lying.farX = 5,
        lying.farY = 30, lying.farAngle = 174;
        lying.nearFootX = -4, lying.farFootX = 7, lying.nearFootTurn = 12, lying.farFootTurn = 18;
    }
    knees.asleep = lying.asleep = 1;
    Pose bounce = lying;
    if (a.h.person() || a.h.wooden()) bounce.moveY -= 7, bounce.turn += 6, bounce.nod -= 6;
    if (a.h.beast() || a.h.cart()) bounce.y -= 3;
    return {"die",
            frames,
            false,
            beats({{0, Soft, a.rest},
                   {7, Brake, hurt},
                   {22, Soft, knees},
                   {38, Rush, lying},
                   {42, Brake, bounce},
                   {47, Rush, lying},
                   {double(frames), Soft, lying}}),
            {},
            {}};
}

// In the air: knees drawn up, arms out.
Pose airborne(const Actor& a, double x, double y) {
    return with(a.rest, [&](Pose& q) {
        q.moveX = x, q.moveY = y;
        if (a.h.cart()) {
            q.lean = -8;
            return;
        }
        if (a.h.beast()) {
            q.lean -= 14, q.nearX += 12, q.nearY -= 6, q.farX += 13, q.farY -= 6, q.nearFootX -= 12,
                q.nearFootY -= 8, q.farFootX -= 12, q.farFootY -= 8, q.farAngle -= 20;
            return;
        }
        q.lean = 12, q.nod = -6, q.nearFootX = -14, q.nearFootY = -13, q.nearFootTurn = 40, q.farFootX = 13,
        q.farFootY = -20, q.farFootTurn = 10;
        q.nearX = -12, q.nearY = 6, q.nearAngle = a.shaft ? 40 : -30, q.farX = 20, q.farY = -4, q.farAngle = 20;
    });
}

Pose crouched(const Actor& a) {
    return with(a.rest, [&](Pose& q) {
        if (a.h.cart()) {
            q.lean = 4, q.y = 2;
            return;
        }
        if (a.h.beast()) {
            q.y += 8, q.nearY -= 8, q.farY -= 8, q.nod += 10;
            return;
        }
        q.y = 14, q.lean = 20, q.nod = -12, q.nearFootX = -16, q.farFootX = 14, q.nearX += 2, q.farX = 18,
        q.farY = 20;
    });
}

// From (x, y) to its place in an arc.
std::function<Pose(double)> leapingIn(const Actor& a, int frames, double x, double rise, bool settle) {
    Pose air = airborne(a, 0, 0), crouch = crouched(a), rest = a.rest;
    double land = settle ? frames * 0.62 : frames * 0.88;
    auto ground =
        beats({{0, Soft, air},
               {land * 0.7, Soft, air},
               {land, Soft,
                with(air, [](Pose& q) { q.nearFootY = q.farFootY = q.nearFootTurn = q.farFootTurn = 0; })},
               {land + frames * 0.12, Brake, crouch},
               {double(frames), Soft, settle ? rest : crouch}});
    return [=](double f) {
        Pose q = ground(f);
        double t = std::min(1.0, f / land);
        q.moveX = x * (1 - t);
        q.moveY = -rise * 4 * t * (1 - t) - (1 - t) * rise * 0.6;
        return q;
    };
}

std::function<double(double)> appearing(double until) {
    return [=](double f) { return std::clamp(f / until, 0.0, 1.0); };
}

Move boasting(const Actor& a, int frames) {
    double n = frames;
    Pose up = with(a.rest, [&](Pose& q) {
        if (a.h.beast()) {
            q.lean -= 24, q.nod -= 22, q.nearAngle = 38, q.nearX += 4, q.nearY -= 2, q.farAngle += 30;
            return;
        }
        if (a.h.cart()) {
            q.nearX = 20, q.lean = -3;
            return;
        }
        q.lean = -10, q.nod = -6, q.x = -2, q.nearX = 14, q.nearY = -24, q.nearAngle = 14, q.farX = -6,
        q.farY = 20, q.farAngle = 150, q.farFootX += 4;
        if (a.h.other != "-" || a.use == Use::Shoot) q.farX = 20, q.farY = -18, q.farAngle = 30;
    });
    Pose gather = with(crouched(a), [](Pose& q) { q.y *= 0.5; });
    Move m{"ready",
           frames,
           false,
           beats({{0, Soft, a.rest},
                  {n * 0.2, Soft, gather},
                  {n * 0.38, Over, up},
                  {n * 0.75, Soft, with(up, [](Pose& q) { q.lean -= 2, q.nearY -= 1; })},
                  {n, Soft, a.rest}}),
           {},
           {}};
    if (a.h.person())
        m.lights.emplace_back("flash", flare(n * 0.34, n * 0.62, 12, a.shaft ? 160 : 128, 20, 0.2, 0.8));
    return m;
}

// Tracks of one light one after the other; each begins and ends dark.
void join(Move& m) {
    std::vector<std::pair<std::string, std::vector<Key>>> joined;
    for (auto& [bone, keys] : m.lights) {
        auto same = std::find_if(joined.begin(), joined.end(),
                                 [&bone = bone](auto& entry) { return entry.first == bone; });
        if (same == joined.end()) {
            joined.emplace_back(bone, keys);
            continue;
        }
        for (const Key& k : keys)
            if (k.t > same->second.back().t) same->second.push_back(k);
    }
    m.lights = joined;
}
} // namespace

std::vector<Move> battleMoves(const Hero& h, const std::vector<Length>& lengths) {
    Actor a(h);
    std::vector<Move> moves;
    for (const Length& l : lengths) {
        int n = l.frames;
        const std::string& name = l.movement;
        Move m{name, n, false, {}, {}, {}};
        if (name == "wait") m = waiting(a, n);
        if (name == "walk") m.loop = true, m.pose = running(a, n, 2, 17);
        if (name == "attack") m = attacking(a, l);
        if (name == "hurt1")
            m.pose = beats({{0, Soft, a.rest},
                            {n * 0.45, Brake, struckBack(a)},
                            {double(n), Soft, with(struckBack(a), [](Pose& q) { q.lean += 3, q.nod += 4; })}});
        if (name == "hurt2")
            m.pose = beats({{0, Soft, with(struckBack(a), [](Pose& q) { q.lean += 3, q.nod += 4; })},
                            {double(n), Over, a.rest}});
        if (name == "die") m = dying(a, n);
        if (name == "jump1") m.pose = leapingIn(a, n, -300, 120, false), m.opacity = appearing(4);
        if (name == "jump2")
            m.pose = beats({{0, Soft, crouched(a)},
                            {n * 0.25, Soft, with(crouched(a), [](Pose& q) { q.y *= 1.15; })},
                            {n * 0.8, Over, a.rest},
                            {double(n), Soft, a.rest}});
        if (name == "back2" || name == "in")
            m.pose = leapingIn(a, n, name == "in" ? -220 : -160, 90, true), m.opacity = appearing(5);
        if (name == "back1") {
            m.pose = beats({{0, Soft, a.rest},
                            {n * 0.3, Soft, crouched(a)},
                            {n * 0.55, Soft, airborne(a, -60, -90)},
                            {double(n), Soft, airborne(a, -260, -70)}});
            m.opacity = [n](double f) { return std::clamp((n - f) / 6, 0.0, 1.0); };
        }
        if (name == "change") m.pose = running(a, n, 1, 19);
        if (name == "ready") m = boasting(a, n);
        if (name == "fall") {
            Pose stiff = a.rest, tilt = with(a.rest, [](Pose&q) { q.lean = 7, q.nod = 6, q.y = 3; });
            double land = n * 0.45;
            auto settle = beats(
                {{0, Soft, stiff}, {land, Soft, stiff}, {land + 4, Brake, tilt}, {double(n), Over, stiff}});
            m.pose = [=](double f) {
                Pose q = settle(f);
                double t = std::min(1.0, f / land),
                       hop = f > land ? std::sin(std::min(1.0, (f - land) / (n * 0.3)) * Pi) : 0;
                q.moveY = -420 * (1 - t * t) - 9 * hop;
                return q;
            };
        }
        if (!m.pose) throw std::runtime_error("movements.txt: unknown movement " + name);
        join(m);
        moves.push_back(std::move(m));
    }
    return moves;
}

std::vector<Move> skillMoves(const Hero& h, const std::vector<Length>& lengths, bool grand) {
    Actor a(h);
    Actor::Blow high = a.blow(1.1), low = a.blow(1.1, false);
    Pose gather = with(crouched(a), [](Pose& q) { q.y *= 0.6; });
    double lift = grand && !h.cart() ? (a.use == Use::Cast || a.use == Use::Dance ? 30 : 62) : 0;
    Pose leap = with(high.back, [&](Pose& q) {
        q.moveY = -lift, q.moveX += lift > 40 ? 10 : 0;
        if (lift > 0 && !h.beast()) q.nearFootY = -10, q.farFootY = -16, q.nearFootTurn = 30;
    });
    std::vector<Move> moves;
    bool stages = lengths.size() > 2;
    for (const Length& l : lengths) {
        double n = l.frames;
        const std::string& name = l.movement;
        Move m{name, l.frames, false, {}, {}, {}};
        if (name == "start") {
            m.pose = stages ? beats({{0, Soft, a.rest}, {n * 0.5, Soft, gather}, {n, Over, high.back}})
                            : beats({{0, Soft, a.rest},
                                     {n * 0.34, Soft, gather},
                                     {n * 0.62, Over, leap},
                                     {n * 0.86, Soft, with(leap, [](Pose& q) { q.lean -= 4, q.moveY -= 3; })},
                                     {n, Rush, high.struck}});
            m.lights.emplace_back("aura", std::vector<Key>{{0, 0, 0, 0, 0.7, 0.3, 0},
                                                           {n * 0.3, 0, 0, 0, 1, 0.9, 0.9},
                                                           {n * 0.75, 0, 0, 0, 1.1, 1.15, 0.8},
                                                           {n, 0, 0, 0, 0.8, 1.3, 0}});
            m.lights.emplace_back("ring", std::vector<Key>{{0, 0, 4, 0, 1.9, 0.5, 0},
                                                           {n * 0.14, 0, 4, 0, 1.7, 0.45, 0.9},
                                                           {n * 0.5, 0, 4, 0, 0.5, 0.14, 0.6},
                                                           {n * 0.55, 0, 4, 0, 0.4, 0.1, 0}});
            gatherMotes(m);
            if (!stages) a.lights(m, n, 1.2, true);
        } else if (name == "attack") {
            m.pose = beats({{0, Soft, high.back},
                            {n * 0.4, Soft, with(high.back, [](Pose& q) { q.lean -= 4; })},
                            {n, Rush, high.struck}});
            a.lights(m, n - 2, 1.25, true);
            m.lights.emplace_back("aura",
                                  std::vector<Key>{{0, 0, 0, 0, 1, 1, 0.8}, {n, 0, 0, 0, 1.1, 1.2, 0.4}});
        } else if (name == "over")
            m.pose = beats({{0, Soft, low.through},
                            {n * 0.35, Soft, with(low.through, [](Pose& q) { q.lean -= 2; })},
                            {n * 0.85, Over, a.rest},
                            {n, Soft, a.rest}});
        else { // the blow lands; a rising one follows, and for the great skills a third
            double second = stages ? n * 0.6 : n * 0.27, third = n * 0.5;
            std::vector<Beat> list{{0, Soft, high.struck},
                                   {6, Brake, high.through},
                                   {second - 12, Soft, low.back},
                                   {second, Rush, low.struck},
                                   {second + 7, Brake, low.through}};
            if (!stages) {
                if (grand)
                    list.insert(list.end(), {{third - 9, Soft, leap},
                                             {third, Rush, high.struck},
                                             {third + 8, Brake, high.through}});
                double calm = grand ? third + 22 : second + 26;
                list.insert(list.end(),
                            {{calm, Soft, list.back().pose}, {n * 0.9, Over, a.rest}, {n, Soft, a.rest}});
            } else
                list.push_back({n, Soft, low.through});
            m.pose = beats(list);
            m.lights.emplace_back("flash", flare(-2, 12, 60, 60, 10, 0.5, 1.5));
            scatterMotes(m, 0, 66, 62);
            a.lights(m, second, 1.2, false, "arc2");
            if (grand && !stages) {
                a.lights(m, third, 1.35, true);
                scatterMotes(m, third, 66, 50);
            }
        }
        join(m);
        moves.push_back(std::move(m));
    }
    return moves;
}

std::function<Pose(double)> run(const Hero& h, int frames, int strides) {
    return running(Actor(h), frames, strides, 18);
}

Pose striking(const Hero& h) {
    Pose pose = Actor(h).blow(1.1).struck;
    pose.moveX = pose.moveY = 0;
    return pose;
}
