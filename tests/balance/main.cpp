#include "gamedata/DataUtil.h"
#include "gamedata/HeroDM.h"
#include "tests/battle/Lineups.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <map>
#include <random>

int main(int argc, char** argv) {
    int n = argc > 1 ? atoi(argv[1]) : 2000;
    int level = argc > 2 ? atoi(argv[2]) : 30;
    std::mt19937 random(7);
    auto all = HeroDM::getAllHero();
    std::map<int64_t, std::pair<int, int>> wins;
    std::map<int, int> results;
    double seconds = 0;
    std::vector<double> times;
    auto begun = std::chrono::steady_clock::now();
    for (int i = 0; i < n; ++i) {
        std::shuffle(all.begin(), all.end(), random);
        std::array<int64_t, 6> a, b;
        for (int k = 0; k < 6; ++k) {
            a[k] = all[k]->heroId;
            b[k] = all[k + 6]->heroId;
        }
        Grown g{.level = level, .quality = std::min(4, 1 + level / 15)};
        try {
            auto o = Lineups::fight(Lineups::fighters(a, g), {Lineups::fighters(b, g)}, 1 + i);
            results[o.result]++;
            if (o.result == 0) {
                std::printf("t %d", i + 1);
                for (auto h : a) std::printf(" %d", int(h));
                for (auto h : b) std::printf(" %d", int(h));
                std::printf("\n");
            }
            seconds += o.seconds;
            times.push_back(o.seconds);
            for (auto h : a) wins[h].first += o.result == 1, wins[h].second++;
            for (auto h : b) wins[h].first += o.result == 2, wins[h].second++;
        } catch (const std::exception& e) {
            std::printf("%d: %s\n", i, e.what());
        }
    }
    double took = std::chrono::duration<double>(std::chrono::steady_clock::now() - begun).count();
    std::sort(times.begin(), times.end());
    std::printf("%f s, %f ms each, %f times life; median %f p10 %f p90 %f\n", took, took * 1000 / n,
                seconds / took, times[times.size() / 2], times[times.size() / 10],
                times[times.size() * 9 / 10]);
    for (auto [r, c] : results) std::printf("result %d: %d\n", r, c);
    std::vector<std::pair<double, int64_t>> v;
    for (auto& [h, w] : wins) v.push_back({100.0 * w.first / w.second, h});
    std::sort(v.begin(), v.end());
    for (auto [w, h] : v)
        std::printf("%5.1f %2ld %s grade %d star %d spacial %d pos %d\n", w, long(h),
                    heroKind(h).heroName.c_str(), heroKind(h).grade, heroKind(h).defaltStar,
                    heroKind(h).spacial, heroKind(h).pos);
}
