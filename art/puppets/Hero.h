#pragma once
#include <string>
#include <vector>

// How one figure looks: a line of res/puppets.txt. Every picture of the figure is made from it.
struct Hero {
    std::string name;
    struct {
        std::string shape, skin, eyes, brows, hair;
    } face;
    struct {
        std::string style, colour;
    } beard;
    struct {
        std::string style, colour, trim;
    } hat;
    struct {
        std::string style, main, second, trim;
    } dress;
    std::string weapon, other; // in the near hand, in the far hand
    std::string build, bearing;
    std::string cape; // its colour, or -
    std::string line; // as written

    bool lady() const { return face.shape == "lady"; }
    bool beast() const { return face.shape == "tiger" || face.shape == "bear"; } // on four legs
    bool cart() const { return face.shape == "cart"; }
    bool wooden() const { return face.shape == "wood"; }
    bool person() const { return !beast() && !cart() && !wooden(); }
};

std::vector<Hero> readHeroes(const std::string& resources);
