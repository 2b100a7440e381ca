#include "art/sound/Tone.h"
#include "art/Random.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <stdexcept>

namespace tone {
namespace {
constexpr double Pi = 3.14159265358979323846;

constexpr size_t Slow = 32; // samples between two looks at what changes slowly

double clamp01(double v) {
    return std::clamp(v, 0.0, 1.0);
}
double cents(double n) {
    return std::exp2(n / 1200);
}

// Makes room for `seconds` from the note's start and gives the place of its first sample.
double* room(const Note& n, double seconds, Wave& out, size_t& count) {
    size_t first = size_t(std::lround(n.start * Rate));
    count = size_t(seconds * Rate);
    if (out.size() < first + count) out.resize(first + count, 0);
    return out.data() + first;
}

// A resonance: lets through what is near its pitch.
class Band {
public:
    Band(double pitch, double width) { tune(pitch, width); }
    void tune(double pitch, double width) {
        pitch = std::clamp(pitch, 20.0, Rate * 0.45);
        double w = 2 * Pi * pitch / Rate, alpha = std::sin(w) * width / pitch / 2;
        b0_ = alpha / (1 + alpha), a1_ = -2 * std::cos(w) / (1 + alpha), a2_ = (1 - alpha) / (1 + alpha);
    }
    double operator()(double x) {
        double y = b0_ * (x - x2_) - a1_ * y1_ - a2_ * y2_;
        x2_ = x1_, x1_ = x, y2_ = y1_, y1_ = y;
        return y;
    }

private:
    double b0_, a1_, a2_, x1_ = 0, x2_ = 0, y1_ = 0, y2_ = 0;
};

class Low { // dulls
public:
    explicit Low(double pitch)
        : part_(1 - std::exp(-2 * Pi * pitch / Rate)) {}
    // The trace that is added keeps silence from ending in numbers that are slow to reckon with.
    double operator()(double x) { return y_ += part_ * (x - y_) + 1e-30; }

private:
    double part_, y_ = 0;
};

// A string is a loop of samples that loses its brightness at each round.
struct String {
    double ring;       // seconds until it has died away, at 220 Hz
    double bright;     // of the pluck, Hz
    double full;       // partials that sound in full strength
    double loss;       // how fast the brightness goes, 0 to 0.5
    double place;      // where it is plucked, part of its length
    double sway;       // cents that the left hand bends a long note
    double body[3][3]; // pitch, width, strength of the box's resonances
    double direct;     // how much of the string itself is heard
};

void pluck(const String& s, const Note& n, Wave& out) {
    double ring = s.ring * std::pow(220 / n.pitch, 0.45);
    size_t count;
    double* at = room(n, ring + 0.05, out, count);
    double period = Rate / n.pitch;
    constexpr size_t Size = 4096; // of the loop; a power of two, for speed
    std::vector<double> loop(Size, 0), push(size_t(period) + 2, 0);
    Random random(n.seed);
    // The finger lets go: a short push, the harder the stroke the shorter, with the scratch of the nail.
    double bright = s.bright * (0.45 + 0.9 * n.force),
           width = std::min(double(push.size()) - 1, Rate / bright * 1.1);
    Low dull(bright);
    for (size_t i = 0; i < push.size(); i++)
        push[i] = (double(i) < width ? 1 - std::cos(2 * Pi * double(i) / width) : 0) +
                  0.5 * dull(random.range(-1, 1));
    double mean = 0, power = 0;
    for (double v : push) mean += v / double(push.size());
    for (double& v : push) v -= mean, power += v * v;
    power = std::sqrt(power / double(push.size())) + 1e-9;
    Low warm(n.pitch * s.full); // a string moves least in its highest partials
    size_t gap = std::max<size_t>(1, size_t(period * s.place));
    Band a(s.body[0][0], s.body[0][1]), b(s.body[1][0], s.body[1][1]), c(s.body[2][0], s.body[2][1]);
    double keep = std::pow(0.001, 1 / (n.pitch * ring)), last = 0, glide = n.to / n.pitch;
    size_t whole = 0;
    double near[4] = {}, loudest = 1;
    for (size_t i = 0; i < count; i++) {
        double t = double(i) / Rate;
        if (i % Size == 0) {
            if (loudest < 0.001) break;
            loudest = 0;
        }
        if (i % Slow == 0) {
            double bend = cents(9 * std::exp(-t * 30)) * std::pow(glide, clamp01(t / std::max(0.05, n.length)));
            if (n.length > 0.5)
                bend *= cents(s.sway * clamp01((t - 0.28) / 0.3) * std::exp(-t) * std::sin(2 * Pi * 5.1 * t));
            double delay = std::min(period / bend - s.loss, double(Size) - 3);
            whole = size_t(delay);
            // Between two samples a curve through four: a straight line would damp some notes more than others.
            double part = delay - double(whole), p = part + 1, q = part - 1, r = part - 2;
            near[0] = -part * q * r / 6, near[1] = p * q * r / 2, near[2] = -p * part * r / 2,
            near[3] = p * part * q / 6;
        }
        double old = 0;
        for (size_t k = 0; k < 4; k++) old += near[k] * loop[(i - whole + 1 - k) % Size];
        double soft = (1 - s.loss) * old + s.loss * last;
        last = old;
        double fresh = 0;
        if (i < push.size()) fresh += push[i] / power;
        if (i >= gap && i - gap < push.size()) fresh -= push[i - gap] / power * 0.9;
        double x = keep * soft + 1.6 * warm(fresh);
        loop[i % Size] = x;
        loudest = std::max(loudest, std::abs(x));
        double heard = s.direct * x + s.body[0][2] * a(x) + s.body[1][2] * b(x) + s.body[2][2] * c(x);
        double end = clamp01((double(count) - double(i)) / (0.05 * Rate));
        at[i] += heard * n.force * 0.2 * end * clamp01(t / 0.0008);
    }
}

struct Blown {
    std::vector<double> partials;
    double attack, release, breath; // seconds, seconds, part of noise
    double sway, scoop;             // cents of vibrato; cents from which the note is reached
    double shine;                   // how much force adds to the upper partials
    int players = 1;
};

void blow(const Blown& b, const Note& n, Wave& out) {
    size_t count;
    double* at = room(n, n.length + b.release, out, count);
    for (int player = 0; player < b.players; player++) {
        Random random(n.seed * 31 + unsigned(player));
        // One leads, else the voices would now and then cancel each other out.
        double part = player == 0 ? 1 : 0.55, tune = player > 0 ? cents(random.range(-14, 14)) : 1,
               late = player > 0 ? random.range(0, 0.04) : 0, rate = random.range(4.7, 5.4),
               phase = random.unit();
        Band air(n.pitch * 2, n.pitch * 1.2), high(std::min(9000.0, n.pitch * 5), 2500);
        double step = 0, settled = 1, chiff = 1, players = std::sqrt(1 + 0.3 * (b.players - 1));
        double swell = 0.26 * clamp01((n.length - 0.4) / 0.8); // a long note blooms and yields
        std::vector<double> strength(b.partials.size(), 0);
        for (size_t i = size_t(late * Rate); i < count; i++) {
            double t = double(i) / Rate - late;
            double up = clamp01(t / b.attack), down = clamp01((n.length + b.release - late - t) / b.release);
            double env = up * up * (3 - 2 * up) * down * down * settled;
            if (step == 0 || i % Slow == 0) {
                double wobble = std::sin(2 * Pi * rate * t) * clamp01((t - 0.25) / 0.35);
                double pitch = n.pitch * std::pow(n.to / n.pitch, clamp01(t / n.length)) * tune *
                               cents(b.sway * wobble - b.scoop * std::exp(-t * 22));
                step = pitch / Rate, settled = 0.9 - swell + 1.3 * swell * std::sin(Pi * clamp01(t / n.length)),
                chiff = 1 + 2.5 * std::exp(-t * 25);
                double force = 0.75 + 0.25 * n.force + 0.05 * wobble;
                for (size_t k = 0; k < strength.size(); k++)
                    strength[k] =
                        pitch * double(k + 1) > Rate * 0.4
                            ? 0
                            : b.partials[k] * std::pow(clamp01(env * force), b.shine * double(k) * 0.35);
            }
            phase += step;
            // Each partial follows from the two before it.
            double angle = 2 * Pi * (phase - std::floor(phase)), now = std::sin(angle), before = 0, v = 0,
                   twice = 2 * std::cos(angle);
            for (double part : strength) {
                v += part * now;
                double next = twice * now - before;
                before = now, now = next;
            }
            double noise = random.range(-1, 1);
            v += b.breath * (2.2 * air(noise) + 0.25 * high(noise)) * chiff;
            at[i] += v * env * n.force * 0.16 * part / players;
        }
    }
}

// Plates, skins and wood: partials that each ring for their own time.
struct Partial {
    double ratio, strength, ring;
};
struct Struck {
    std::vector<Partial> partials;
    double click = 0, clickPitch = 2000, clickRing = 0.01; // the stick
    double drop = 0, dropTime = 0.03;                      // how much higher it begins, and for how long
    double swell = 0;                                      // seconds until the upper partials have come up
};

void strike(const Struck& s, const Note& n, Wave& out) {
    double longest = 0.06;
    for (const Partial& p : s.partials) longest = std::max(longest, p.ring * 1.1);
    size_t count;
    double* at = room(n, longest, out, count);
    Random random(n.seed);
    double glide = std::log2(n.to / n.pitch);
    for (size_t k = 0; k < s.partials.size(); k++) {
        const Partial& p = s.partials[k];
        double phase = random.unit(), detune = cents(random.range(-6, 6));
        if (n.pitch * p.ratio > Rate * 0.42) continue;
        double env = 1, fade = std::exp(-6.9 / (p.ring * Rate));
        double loud = p.strength * (k == 0 ? 1 : 0.45 + 0.55 * n.force) * n.force * 0.35;
        for (size_t block = 0; block < count && env > 0.0008; block += Slow) {
            double t = double(block) / Rate, up = 1;
            if (s.swell > 0 && k > 1) up = clamp01(0.25 + t / (s.swell * (1 + 0.2 * double(k))));
            double step = n.pitch * p.ratio * detune * (1 + s.drop * std::exp(-t / s.dropTime)) *
                          std::exp2(glide * clamp01(t / std::max(0.03, n.length))) / Rate;
            double sine = std::sin(2 * Pi * phase), cosine = std::cos(2 * Pi * phase),
                   turn = std::sin(2 * Pi * step), stay = std::cos(2 * Pi * step);
            for (size_t i = block; i < std::min(block + Slow, count); i++, env *= fade) {
                double attack = i < 70 ? double(i) / 70 : 1;
                at[i] += loud * env * up * attack * sine;
                double next = sine * stay + cosine * turn;
                cosine = cosine * stay - sine * turn, sine = next;
            }
            phase += step * Slow;
            phase -= std::floor(phase);
        }
    }
    Band stick(s.clickPitch, s.clickPitch);
    for (size_t i = 0; i < std::min(count, size_t(s.clickRing * 7 * Rate)); i++) {
        double t = double(i) / Rate;
        at[i] +=
            s.click * stick(random.range(-1, 1)) * std::exp(-t / s.clickRing) * clamp01(t / 0.001) * n.force;
    }
}

// Moving air: noise round a pitch that wanders.
void breeze(const Note& n, Wave& out, double width, double attack) {
    size_t count;
    double* at = room(n, n.length, out, count);
    Random random(n.seed);
    Band a(n.pitch, n.pitch * width), b(n.pitch, n.pitch * width);
    for (size_t i = 0; i < count; i++) {
        double u = double(i) / double(count);
        if (i % Slow == 0) {
            double pitch = n.pitch * std::pow(n.to / n.pitch, u);
            a.tune(pitch, pitch * width), b.tune(pitch * 1.02, pitch * width);
        }
        double env = std::pow(clamp01(u / attack), 1.5) * std::pow(clamp01((1 - u) / (1 - attack)), 1.8);
        at[i] += b(a(random.range(-1, 1))) * env * n.force * 1.1 / std::sqrt(width);
    }
}

// Thunder, and the stones that it rolls: all that is heard of it from a laptop, which has nothing below 250 Hz.
void rumble(const Note& n, Wave& out) {
    breeze(n, out, 0.9, 0.06);
    Note stones = n;
    stones.pitch *= 5, stones.to *= 5, stones.force *= 0.7, stones.seed++;
    breeze(stones, out, 0.9, 0.06);
}

void crackle(const Note& n, Wave& out) {
    size_t count;
    double* at = room(n, n.length, out, count);
    Random random(n.seed);
    Band body(n.pitch, n.pitch * 1.6);
    double spark = 0;
    for (size_t i = 0; i < count; i++) {
        double u = double(i) / double(count);
        if (random.unit() < 0.006) {
            spark = random.range(0.25, 0.75);
            if (random.unit() < 0.5) spark = -spark;
        }
        spark *= 0.985;
        double env = clamp01(u / 0.08) * std::pow(1 - u, 1.2);
        at[i] += body(spark * random.range(0.2, 1)) * env * n.force * 2.2;
    }
}

void bubbles(const Note& n, Wave& out) {
    Random random(n.seed);
    int drops = std::max(1, int(n.length / 0.035));
    for (int k = 0; k < drops; k++) {
        Note drop = n;
        drop.start += n.length * k / drops + random.range(0, 0.02);
        double pitch = n.pitch * std::exp2(random.range(-0.5, 0.7)), ring = random.range(0.03, 0.07), phase = 0;
        size_t count;
        double* at = room(drop, ring * 2.2, out, count);
        for (size_t i = 0; i < count; i++) {
            double t = double(i) / Rate;
            phase += pitch * (1 + 5 * t) / Rate;
            at[i] += std::sin(2 * Pi * phase) * std::exp(-t / ring * 2.4) * clamp01(t / 0.003) * n.force *
                     random.range(0.22, 0.24) * (1 - 0.5 * k / drops);
        }
    }
}

// Many throats at once, each with its own pitch, all on an open vowel.
void crowd(const Note& n, Wave& out) {
    size_t count;
    double* at = room(n, n.length, out, count);
    Wave sum(count, 0);
    Random random(n.seed);
    for (int voice = 0; voice < 34; voice++) {
        double base = n.pitch * std::exp2(random.range(-0.9, 0.7)), late = random.range(0, 0.1) * n.length,
               phase = random.unit(), lift = random.range(0.1, 0.35), shake = random.range(4, 7);
        for (size_t i = size_t(late * Rate); i < count; i++) {
            double t = double(i) / Rate - late, u = t / (n.length - late);
            double pitch = base * std::exp2(lift * std::sin(Pi * std::min(1.0, u * 1.5)) +
                                            0.015 * std::sin(2 * Pi * shake * t));
            phase += pitch / Rate;
            double x = phase - std::floor(phase);
            sum[i] += (2 * x - 1) * std::sqrt(clamp01(u / 0.1)) * std::pow(clamp01(1 - u), 0.8) * 0.12;
        }
    }
    Band a(760, 160), b(1250, 220), c(2700, 500), air(3200, 3000);
    for (size_t i = 0; i < count; i++) {
        double u = double(i) / double(count), noise = random.range(-1, 1) * clamp01(u / 0.1) * (1 - u);
        at[i] += (a(sum[i]) + 0.7 * b(sum[i]) + 0.35 * c(sum[i]) + 0.12 * air(noise)) * n.force;
    }
}

const std::map<std::string, String> strings = {
    {"zither", {5.2, 7500, 4.2, 0.13, 0.13, 16, {{210, 90, 0.5}, {430, 160, 0.42}, {1150, 500, 0.3}}, 0.55}},
    {"lute", {1.7, 7500, 5.5, 0.2, 0.11, 10, {{330, 140, 0.6}, {720, 260, 0.45}, {1800, 700, 0.28}}, 0.5}},
    {"qin", {5.0, 1900, 3.2, 0.34, 0.2, 22, {{150, 70, 0.6}, {290, 120, 0.45}, {620, 260, 0.25}}, 0.6}}};

const std::map<std::string, Blown> winds = {
    {"flute", {{1, 0.42, 0.22, 0.1, 0.05, 0.02}, 0.075, 0.13, 0.08, 13, 35, 1.0}},
    {"fiddle",
     {{0.7, 0.62, 0.44, 0.4, 0.22, 0.24, 0.16, 0.1, 0.1, 0.06, 0.05, 0.03}, 0.11, 0.16, 0.05, 17, 28, 0.6}},
    {"horn",
     {{0.8, 0.84, 0.74, 0.6, 0.46, 0.35, 0.26, 0.19, 0.14, 0.1, 0.07, 0.05, 0.03},
      0.06,
      0.14,
      0.02,
      6,
      40,
      1.6,
      3}},
    {"choir", {{0.9, 0.34, 0.26, 0.1, 0.05, 0.04, 0.02}, 0.35, 0.6, 0.03, 9, 12, 0.5, 5}}};

const std::map<std::string, Struck> bodies = {
    {"drum",
     {{{1, 0.75, 0.7},
       {1.59, 0.6, 0.38},
       {2.14, 0.65, 0.3},
       {2.65, 0.5, 0.24},
       {3.5, 0.4, 0.17},
       {4.6, 0.25, 0.12}},
      1.2,
      1000,
      0.012,
      0.7,
      0.028}},
    {"tom", {{{1, 1, 0.36}, {1.59, 0.4, 0.2}, {2.3, 0.24, 0.12}}, 0.45, 900, 0.008, 0.45, 0.02}},
    {"block", {{{1, 1, 0.09}, {1.47, 0.5, 0.06}, {2.71, 0.3, 0.035}}, 0.35, 2400, 0.003}},
    {"clap", {{{1, 0.7, 0.05}, {2.1, 0.5, 0.04}, {3.3, 0.4, 0.03}}, 0.9, 1900, 0.006}},
    {"gong",
     {{{1, 1, 4.2},
       {1.48, 0.5, 3.4},
       {2.05, 0.55, 3.2},
       {2.62, 0.4, 2.8},
       {3.22, 0.42, 2.5},
       {3.97, 0.3, 2.2},
       {4.74, 0.28, 1.9},
       {5.81, 0.2, 1.6},
       {7.1, 0.14, 1.2}},
      0.25,
      500,
      0.02,
      0.012,
      0.3,
      0.12}},
    {"smallgong",
     {{{1, 1, 1.1}, {1.52, 0.5, 0.8}, {2.43, 0.45, 0.6}, {3.3, 0.3, 0.45}, {4.6, 0.2, 0.3}},
      0.3,
      2500,
      0.006,
      -0.09,
      0.09}},
    {"cymbal",
     {{{1, 0.3, 1.2},
       {1.34, 0.32, 1.1},
       {1.79, 0.34, 1.0},
       {2.21, 0.32, 0.9},
       {2.83, 0.32, 0.8},
       {3.47, 0.3, 0.7},
       {4.19, 0.26, 0.6},
       {5.3, 0.2, 0.5},
       {6.7, 0.16, 0.4}},
      1.6,
      6500,
      0.13}},
    {"bell",
     {{{1, 1, 1.3}, {2.0, 0.18, 0.9}, {2.76, 0.36, 0.6}, {5.4, 0.16, 0.28}, {8.93, 0.06, 0.14}},
      0.05,
      4000,
      0.003}},
    {"steel",
     {{{1, 0.6, 0.5},
       {1.43, 0.7, 0.42},
       {2.09, 0.6, 0.36},
       {2.71, 0.5, 0.3},
       {3.58, 0.4, 0.24},
       {4.9, 0.3, 0.18}},
      0.9,
      4200,
      0.009}}};

// A note is worked out by itself and then laid into the rest.
void render(const std::string& name, const Note& n, Wave& own) {
    if (auto s = strings.find(name); s != strings.end()) return pluck(s->second, n, own);
    if (auto w = winds.find(name); w != winds.end()) return blow(w->second, n, own);
    if (auto b = bodies.find(name); b != bodies.end()) return strike(b->second, n, own);
    if (name == "wind") return breeze(n, own, 0.55, 0.45);
    if (name == "paper") return breeze(n, own, 1.5, 0.3);
    if (name == "rumble") return rumble(n, own);
    if (name == "crackle") return crackle(n, own);
    if (name == "bubble") return bubbles(n, own);
    if (name == "crowd") return crowd(n, own);
    throw std::runtime_error("no instrument " + name);
}

} // namespace

void play(const std::string& name, const Note& note, Wave& out) {
    // dB that make all instruments equally loud in their usual places.
    static const std::map<std::string, double> balance = {
        {"zither", 2.5}, {"lute", 4.5}, {"qin", -7},    {"choir", 2},    {"drum", -3},   {"tom", 1},
        {"block", 8},    {"clap", 9},   {"gong", -6.5}, {"cymbal", -12}, {"bell", -3.5}, {"smallgong", -4},
        {"steel", -1},   {"rumble", 9}, {"crackle", 3}, {"bubble", 4},   {"crowd", -2}};
    Note alone = note;
    alone.start = 0;
    Wave own;
    render(name, alone, own);
    auto found = balance.find(name);
    double gain = found == balance.end() ? 1 : std::pow(10, found->second / 20);
    size_t first = size_t(std::lround(note.start * Rate));
    if (out.size() < first + own.size()) out.resize(first + own.size(), 0);
    for (size_t i = 0; i < own.size(); i++) out[first + i] += gain * own[i];
}

} // namespace tone
