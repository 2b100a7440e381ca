#pragma once
#include "art/puppets/Hero.h"
#include "art/puppets/Pen.h"

// The head of a puppet in profile, facing right. The neck's joint is at 0,0, the chin about there, the crown at
// y -77; headdresses rise above.
namespace head {
void back(Pen& p, const Hero& hero);  // what hangs or sways behind: plumes, veils, long hair
void front(Pen& p, const Hero& hero); // face, hair, headdress
void lid(Pen& p, const Hero& hero);   // lies over the open eye
void beard(Pen& p, const Hero& hero); // hangs from the chin, its joint at Chin
inline constexpr Point Chin{27, -3};
inline constexpr Point Nape{-22, -52}; // joint of what sways behind
} // namespace head
