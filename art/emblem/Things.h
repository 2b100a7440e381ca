#pragma once
#include "art/emblem/Form.h"

#include <string>

// Goods and implements. Each fills the square from -50 to 50.
namespace things {
void coin(Canvas& c, Colour colour = rgb(0xd79a45), const std::string& sign = ""); // round with a square hole
void ingot(Canvas& c, Colour colour = rgb(0xf2c14e));                              // boat-shaped, of metal
void diamond(Canvas& c);                                                           // what players pay with
void jade(Canvas& c, Colour colour = palette::jade);                               // ring on a cord
void sack(Canvas& c, Colour colour = rgb(0xc99a5c), const std::string& sign = "");
void pouch(Canvas& c, Colour colour);
void flag(Canvas& c, Colour colour, const std::string& sign = "");
void scroll(Canvas& c, Colour colour);
void book(Canvas& c, Colour colour, const std::string& title = "兵法"); // one or two signs
void letter(Canvas& c, bool open, Colour strip = palette::vermilion, const std::string& title = "信函");
void chest(Canvas& c, Colour wood, Colour fittings, bool open = false);
void gourd(Canvas& c, Colour colour);
void pill(Canvas& c, Colour colour);
void jar(Canvas& c, Colour colour, const std::string& sign = "");
void crystal(Canvas& c, Colour colour, int style = 0);
void rawStone(Canvas& c, Colour colour, const std::string& sign = "");
void ore(Canvas& c, Colour colour, int style = 0);
void bar(Canvas& c, Colour colour);                                  // cast metal
void sheet(Canvas& c, Colour colour, const std::string& sign = "");  // a written deed or note
void tablet(Canvas& c, Colour colour, const std::string& sign = ""); // a token of command
void lantern(Canvas& c, Colour colour);
void drum(Canvas& c, bool silent = false);
void bell(Canvas& c);
void anvil(Canvas& c);
void clock(Canvas& c);
void dice(Canvas& c);
void padlock(Canvas& c, Colour colour);
void door(Canvas& c);
void thumb(Canvas& c);
void magnifier(Canvas& c);
void crown(Canvas& c, Colour colour = palette::vermilion); // of gold, for tied hair
void stamp(Canvas& c, Colour colour);                      // a lord's seal with its knob
void arena(Canvas& c, Colour colour);
void tower(Canvas& c, Colour colour);
void tent(Canvas& c, Colour colour);
void moneyTree(Canvas& c);
void furnace(Canvas& c);
void bowl(Canvas& c);
void cauldron(Canvas& c, Colour colour = rgb(0xa87838));
void taiji(Canvas& c, double turn = 0);
void trigrams(Canvas& c);
void lotus(Canvas& c, Colour colour);
void root(Canvas& c);   // ginseng
void waves(Canvas& c);  // along the lower edge, for what floats
void bottle(Canvas& c); // on the waves
void ring(Canvas& c, Colour colour);
void mask(Canvas& c, bool smiling);
void dummy(Canvas& c); // of wood, for practice
void gift(Canvas& c, Colour colour);
void card(Canvas& c, Colour colour, const std::string& sign);
void medal(Canvas& c, Colour colour, const std::string& sign);
void star(Canvas& c, Colour colour);
void soul(Canvas& c, Colour colour); // a ghostly flame
void bolt(Canvas& c, Colour colour);
void heart(Canvas& c);
void feather(Canvas& c, Colour colour);
} // namespace things
