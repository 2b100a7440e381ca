#pragma once
#include "art/Atlas.h"
#include "art/Table.h"
#include "art/puppets/Body.h"

#include <functional>

// One movement of a puppet as poses over time.
struct Move {
    std::string name;
    int frames = 60;
    bool loop = false;
    std::function<body::Pose(double frame)> pose;
    std::function<double(double frame)> opacity;                  // absent: fully there
    std::vector<std::pair<std::string, std::vector<Key>>> lights; // tracks of the light effects, see PuppetSet
};

// Sparks that may fly in a skill: tracks "mote0" and so on.
inline constexpr int Motes = 9;

// The battle movements of a figure, in the order of the list.
std::vector<Move> battleMoves(const Hero& hero, const std::vector<Length>& lengths);
// A skill: `grand` for the main one.
std::vector<Move> skillMoves(const Hero& hero, const std::vector<Length>& lengths, bool grand);

// Running on the spot; `strides` double steps.
std::function<body::Pose(double frame)> run(const Hero& hero, int frames, int strides);

// The moment in which its blow falls.
body::Pose striking(const Hero& hero);
