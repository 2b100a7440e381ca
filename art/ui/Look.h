#pragma once
#include "art/Art.h"

// What the pictures of the interface share. Writing on dark grounds is white, cream or gold; on paper it is
// dark brown.
namespace look {

enum class Tone { Vermilion, Lacquer, Gold, Paper, Wood, Jade, Indigo, Bronze };

// A lacquered name or button plate with bitten corners and a gold line.
void plate(Canvas& c, const Box& box, Tone tone, double notch = 9);

// The shadow-play screen: dark cloth with a warm light behind its middle.
void litSilk(Canvas& c, const Path& path);

// A wooden frame with gold lines round an empty middle, bronze fittings on its corners.
void frame(Canvas& c, const Box& box, double thickness, double corner = 34);
void fitting(Canvas& c, double x, double y, double size, double right,
             double down); // one corner; signs say where to

// Small boxes for stretching: all that matters lies in the outer 20 pixels.
void well(Canvas& c, Colour fill, double line);   // sunk, for lists
void raised(Canvas& c, Colour fill, double line); // a row or card on it

// `word` in the lettering of titles; with the size of the picture that holds it.
struct Word {
    std::string text;
    double size = 34;
    Colour top = palette::brightGold, bottom = rgb(0xd08a2e);
    Colour rim = rgb(0x2a0d08);
    Colour glow = rgb(0xff9a3c).with(0.35);
};
void word(Canvas& c, const Word& word, double x, double y);
int wordWidth(const std::string& text, double size);
void wordPicture(Jobs& jobs, const std::string& path, const Word& word, int height);

// A button's pictures: `draw` gives the normal one, and the pressed and the grey ones follow from it. States
// are letters: n normal, s selected, d disabled.
void button(Jobs& jobs, const std::string& path, int width, int height, std::function<void(Canvas&)> draw,
            const std::string& states = "ns", bool shrinks = false);

// An emblem of the square -50 to 50, drawn `size` wide round x, y.
void emblem(Canvas& c, double x, double y, double size, const std::function<void(Canvas&)>& draw,
            double turn = 0);

// A seal pressed aslant over the whole picture.
void stampWord(Canvas& c, const std::string& text, Colour colour, double turn);
} // namespace look
