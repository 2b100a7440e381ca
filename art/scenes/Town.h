#pragma once

// Where the houses of the home town stand: the middle of their foot on the ground picture, from its lower left
// corner, and the size of their own pictures. The client places them by the same numbers.
struct Plot {
    const char* key;
    const char* name; // on its board
    double x, y;
    int width, height;
};
inline constexpr int TownWidth = 2048, TownHeight = 640;
inline constexpr Plot Plots[] = {
    {"qyh", "军团", 218, 180, 130, 170},      {"ore", "虚灵幻境", 635, 475, 200, 130},
    {"tower", "试炼", 848, 301, 160, 170},    {"zxg", "招贤馆", 713, 130, 260, 200},
    {"fame", "名人堂", 1048, 427, 142, 140},  {"zhp", "神秘商店", 1046, 208, 208, 130},
    {"manor", "领地", 1290, 295, 180, 190},   {"mail", "飞鸽传书", 1263, 143, 164, 120},
    {"arena", "演武场", 1591, 342, 120, 180}, {"dianfeng", "巅峰竞技场", 485, 270, 304, 170},
    {"hs", "黑市", 403, 406, 126, 120},       {"bw", "宝物", 1543, 167, 90, 120}};
