#pragma once

// Where the houses of the home town stand: the middle of their foot on the ground picture, from its lower left
// corner, and the size of their own pictures. The client places them by the same numbers.
struct Plot {
    const char* key;
    double x, y;
    int width, height;
};
inline constexpr int TownWidth = 2048, TownHeight = 640;
inline constexpr Plot Plots[] = {
    {"qyh", 218, 180, 130, 170},      {"ore", 635, 475, 200, 130},   {"tower", 848, 301, 160, 170},
    {"zxg", 713, 130, 260, 200},      {"fame", 1048, 427, 142, 140}, {"zhp", 1046, 208, 208, 130},
    {"manor", 1290, 295, 180, 190},   {"mail", 1263, 143, 164, 120}, {"arena", 1591, 342, 120, 180},
    {"dianfeng", 485, 270, 304, 170}, {"hs", 403, 406, 126, 120},    {"bw", 1543, 167, 90, 120}};
