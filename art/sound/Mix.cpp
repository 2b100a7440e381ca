#include "art/sound/Mix.h"
#include "art/sound/Tone.h"

#include <algorithm>
#include <cmath>

namespace mix {
namespace {
constexpr double Pi = 3.14159265358979323846;
using tone::Rate;

struct Comb {
    std::vector<double> line;
    size_t at = 0;
    double dull = 0;
    double operator()(double x, double keep) {
        double y = line[at];
        dull += 0.62 * (y - dull);
        line[at] = x + dull * keep;
        if (++at == line.size()) at = 0;
        return y;
    }
};
struct Spread {
    std::vector<double> line;
    size_t at = 0;
    double operator()(double x) {
        double old = line[at], y = old - 0.5 * x;
        line[at] = x + 0.5 * y;
        if (++at == line.size()) at = 0;
        return y;
    }
};

// The two filters of the common measure of loudness: the head lifts the treble, deep tones count less. A laptop
// plays nothing below 250 Hz; if that counted, the heaviest blows would be its softest sounds.
std::vector<double> weighed(const std::vector<double>& wave) {
    const double shelf[] = {1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241,
                            0.73248077421585};
    const double deep[] = {1, -2, 1, -1.99004745483398, 0.99007225036621};
    const double laptop[] = {0.97512807218620, -1.95025614437240, 0.97512807218620, -1.94963743587918,
                             0.95087485286563};
    std::vector<double> out = wave;
    for (auto* f : {shelf, deep, laptop, laptop}) {
        double x1 = 0, x2 = 0, y1 = 0, y2 = 0;
        for (double& v : out) {
            double y = f[0] * v + f[1] * x1 + f[2] * x2 - f[3] * y1 - f[4] * y2;
            x2 = x1, x1 = v, y2 = y1, y1 = y, v = y;
        }
    }
    return out;
}

void limit(Sound& s, double top) {
    size_t n = s.left.size(), reach = size_t(Rate * 0.004);
    std::vector<double> gain(n), soft(n);
    for (size_t i = 0; i < n; i++)
        gain[i] = std::min(1.0, top / std::max({1e-9, std::abs(s.left[i]), std::abs(s.right[i])}));
    // The smallest gain nearby, then its running mean: it has gone down when the peak comes.
    std::vector<double> least = gain;
    for (size_t i = 0; i < n; i++)
        if (gain[i] < 1)
            for (size_t k = 0; k <= 2 * reach; k++) {
                size_t at = i + k >= reach ? i + k - reach : i + k + n - reach;
                if (at >= n && !s.loop) break;
                least[at % n] = std::min(least[at % n], gain[i]);
            }
    double sum = 0;
    auto around = [&](long i) {
        return s.loop ? least[size_t((i + long(n) * 4) % long(n))]
                      : least[size_t(std::clamp(i, 0L, long(n) - 1))];
    };
    for (long k = -long(reach); k <= long(reach); k++) sum += around(k);
    for (size_t i = 0; i < n; i++) {
        soft[i] = sum / double(2 * reach + 1);
        sum += around(long(i + reach + 1)) - around(long(i) - long(reach));
    }
    for (size_t i = 0; i < n; i++) s.left[i] *= soft[i], s.right[i] *= soft[i];
}
} // namespace

void blend(Sound& s, const std::vector<std::pair<std::vector<double>, double>>& voices, double loop) {
    size_t length = size_t(std::lround(loop * Rate));
    for (auto& voice : voices) length = loop > 0 ? length : std::max(length, voice.first.size());
    s.left.assign(length, 0), s.right.assign(length, 0);
    for (auto& [wave, pan] : voices) {
        double angle = (pan + 1) * Pi / 4, l = std::cos(angle) * 1.414, r = std::sin(angle) * 1.414;
        for (size_t i = 0; i < wave.size(); i++)
            s.left[i % length] += wave[i] * l, s.right[i % length] += wave[i] * r;
    }
}

void hall(Sound& s, double amount) {
    if (amount <= 0 || s.left.empty()) return;
    const size_t combs[] = {1557, 1617, 1491, 1422, 1277, 1356, 1188, 1116}, spreads[] = {225, 556, 441, 341};
    size_t n = s.left.size(), full = Rate * 4, tail = s.loop ? 0 : size_t(Rate * 1.6);
    s.left.resize(n + tail, 0), s.right.resize(n + tail, 0);
    Sound dry = s;
    for (int side = 0; side < 2; side++) {
        std::vector<Comb> c;
        std::vector<Spread> a;
        for (size_t d : combs) c.push_back({std::vector<double>(d + (side ? 23 : 0), 0)});
        for (size_t d : spreads) a.push_back({std::vector<double>(d + (side ? 23 : 0), 0)});
        std::vector<double>& out = side ? s.right : s.left;
        // A loop's end goes first, so that the hall is already full when it begins.
        for (int round = s.loop ? 0 : 1; round < 2; round++)
            for (size_t i = round == 0 && n > full ? n - full : 0; i < dry.left.size(); i++) {
                double x = (dry.left[i] + dry.right[i]) * 0.5 * 0.03 + (side ? dry.right : dry.left)[i] * 0.01,
                       y = 0;
                for (Comb& comb : c) y += comb(x, 0.86);
                for (Spread& spread : a) y = spread(y);
                if (round == 1) out[i] += y * amount * 2.4;
            }
    }
}

void damp(Sound& s, double length, double ring) {
    size_t from = size_t(length * Rate), fade = size_t(ring * Rate);
    if (s.left.size() > from + fade) s.left.resize(from + fade), s.right.resize(from + fade);
    for (size_t i = from; i < s.left.size(); i++) {
        double v = 0.5 + 0.5 * std::cos(Pi * double(i - from) / double(fade));
        s.left[i] *= v, s.right[i] *= v;
    }
}

double loudness(const Sound& s) {
    std::vector<double> l = weighed(s.left), r = weighed(s.right);
    size_t window = s.loop ? size_t(Rate * 0.4) : size_t(Rate * 0.15), hop = window / 6;
    std::vector<double> powers;
    for (size_t at = 0; at == 0 || at + window / 2 < l.size(); at += hop) {
        double sum = 0;
        for (size_t i = at; i < std::min(at + window, l.size()); i++) sum += l[i] * l[i] + r[i] * r[i];
        powers.push_back(sum / double(window) + 1e-12);
    }
    auto decibels = [](double power) { return -0.691 + 10 * std::log10(power); };
    if (!s.loop) return decibels(*std::max_element(powers.begin(), powers.end()));
    double sum = 0, all = 0, count = 0, heard = 0;
    for (double p : powers) all += p, count++;
    for (double p : powers)
        if (p > all / count / 10) sum += p, heard++; // rests don't make it softer
    return decibels(sum / heard);
}

void master(Sound& s, double level) {
    constexpr double Usual = -19, Top = 0.84;
    for (auto* wave : {&s.left, &s.right}) { // nothing below hearing
        double mean = 0;
        for (double& v : *wave) mean += 0.002 * (v - mean), v -= mean;
    }
    double gain = std::pow(10, (Usual + level - loudness(s)) / 20);
    for (auto* wave : {&s.left, &s.right})
        for (double& v : *wave) v *= gain;
    limit(s, Top);
    if (s.loop) return;
    double peak = 0;
    for (size_t i = 0; i < s.left.size(); i++)
        peak = std::max({peak, std::abs(s.left[i]), std::abs(s.right[i])});
    size_t end = s.left.size(), fade = size_t(Rate * 0.06);
    while (end > fade && std::max(std::abs(s.left[end - 1]), std::abs(s.right[end - 1])) < peak * 0.003) end--;
    s.left.resize(end), s.right.resize(end);
    fade = std::min(fade, end / 3);
    for (size_t i = 0; i < fade; i++) {
        double v = 0.5 - 0.5 * std::cos(Pi * double(i) / double(fade));
        s.left[end - 1 - i] *= v, s.right[end - 1 - i] *= v;
    }
}

} // namespace mix
