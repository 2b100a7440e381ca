#pragma once

#include <cstdint>
#include <string>

// Switches and measures that every floor reads.

/// Off: the client plays by itself on canned answers.
inline bool GLOBAL_NETWORK_ON = true;
inline bool GLOBAL_MSG_ENCODE = true;
inline bool GLOBAL_UPDATE_ON = true;
/// The cipher's key.
inline std::string GLOBAL_MAGIC_CODE;
/// Takes the switches from the settings, as each fresh start of the login does.
void loadLoginGlobals();

inline constexpr double FONTS_SIZE_HUGE = 32;
inline constexpr double FONTS_SIZE_BIG = 28;
inline constexpr double FONTS_SIZE_MEDIUM = 26;
inline constexpr double FONTS_SIZE_SMALL = 22;
inline constexpr double FONTS_SIZE_TINY = 18;

/// Where screens lay themselves out, in design units: the whole screen, or on nearly square ones a band of 640
/// in the middle.
inline double GAME_ORIGIANL_X = 0;
inline double GAME_ORIGIANL_Y = 0;
inline double GAME_SIZE_WIDTH = 1136;
inline double GAME_SIZE_HEIGHT = 640;
/// Takes the measures from the screen.
void measurePlayArea();

/// The hour at which a new day of the game begins.
inline constexpr int GAME_UPDATE_TIME = 0;

/// Instead of a hero's hit points: untouched, at full health.
inline constexpr int64_t INVALID_INDEX = 4294967295;

inline constexpr const char* IMAGE_COMMON = "image/common/";
inline constexpr const char* IMAGE_FONT = "image/font/";
inline constexpr const char* IMAGE_LEVEL = "image/level/";
