#pragma once

#include "engine/world/Geometry.h"

/// The colours of words, so that all screens speak alike. Lacquer is dark, paper (`dlg_bg_1`, `dlg_bg_2`, the
/// cards and `info_bg_76`) is light.
namespace Hue {

// On lacquer.
inline constexpr Color Cream = {244, 234, 212};    ///< running text
inline constexpr Color Gold = {255, 214, 120};     ///< names, headings
inline constexpr Color PaleGold = {246, 220, 135}; ///< long texts, to read
inline constexpr Color Muted = {196, 166, 132};    ///< captions, what matters less
inline constexpr Color Good = {134, 226, 92};      ///< gained, enough, open
inline constexpr Color Bad = {255, 96, 76};        ///< missing, lost, locked

/// Round words on a picture, so that they can be read on any ground.
inline constexpr Color Edge = {52, 28, 14};

// On paper.
inline constexpr Color Ink = {66, 38, 22};
inline constexpr Color Brown = {134, 82, 44};
inline constexpr Color Seal = {178, 34, 20};  ///< what counts
inline constexpr Color Leaf = {48, 122, 0};   ///< better, enough
inline constexpr Color Amber = {196, 108, 0}; ///< the best quality

/// Of an item or a hero, 1 to 5: white, green, blue, purple, orange.
constexpr Color quality(int quality) {
    constexpr Color colors[] = {
        {236, 230, 220}, {134, 226, 92}, {96, 184, 255}, {206, 132, 255}, {255, 168, 62}};
    return colors[quality < 1 ? 0 : quality > 5 ? 4 : quality - 1];
}

} // namespace Hue
