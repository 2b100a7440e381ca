#pragma once
#include "art/puppets/Hero.h"
#include "art/puppets/Pen.h"

#include <array>

// The jointed body of a puppet. Units are pixels of the battlefield, y runs down, the feet stand at y 0 and the
// figure faces right. "Near" is the side towards the viewer.
namespace body {

// Joints in the order in which their parts are drawn.
enum Joint {
    Cape,
    Back,
    FarWeapon,
    FarArm,
    FarSleeve,
    FarFore,
    FarFoot,
    FarShin,
    FarLeg,
    NearFoot,
    NearShin,
    NearLeg,
    SkirtBack,
    SkirtFront,
    Torso,
    Head,
    Lid, // of the closed eye
    Beard,
    Bow1, // drawn a third, two thirds, and fully, an arrow on it
    Bow2,
    Bow3,
    NearWeapon,
    NearArm,
    NearSleeve,
    NearFore,
    Hip,
    Count
};
const char* name(Joint joint);
Joint parent(Joint joint); // Hip has itself

// Lengths between the joints.
struct Build {
    double thigh = 22, shin = 21, foot = 5, torso = 36, arm = 16, fore = 17, head = 0.5, width = 1, size = 1.1;
    bool fourLegs =
        false; // the trunk lies, the hands are forefeet, the cape is the tail, the beard the lower jaw
    bool wheels = false; // a cart: its beam is the head, arms are wheels
    double hip() const { return thigh + shin + foot - 1.2; }
};
Build build(const Hero& hero);

// Where the hands and feet are; the joints between follow from it.
struct Pose {
    double moveX = 0, moveY = 0;  // the whole figure, away from its place
    double turn = 0;              // of the whole figure round its hip, degrees clockwise as all angles
    double x = 0, y = 0;          // hip, from where it is when standing straight
    double lean = 0, nod = 0;     // trunk; head against the trunk
    double nearX = 8, nearY = 26; // hand, from the shoulder
    double nearAngle = 0;         // of what it holds; 0 points up
    double farX = 8, farY = 26, farAngle = 0;
    double hold = 0; // 1: the far hand holds what the near hand holds, a grip above it
    double nearFootX = -10, nearFootY = 0, nearFootTurn = 0;
    double farFootX = 7, farFootY = 0, farFootTurn = 0;
    double asleep = 0; // 1: the eyes are closed
    double drawn = 0;  // how far the string of a bow, 0 to 1
};

struct Place {
    double x = 0, y = 0, turn = 0;
};
using Places = std::array<Place, Count>;
Places place(const Build& build, const Pose& pose); // cloth and hair hang at rest

// Draws the part that hangs from a joint, the joint at 0,0, unturned. Nothing, when the figure has none.
void part(Pen& pen, const Hero& hero, Joint joint);
// Closed eyes and drawn bows are pictures that take the place of others.
bool shows(const Hero& hero, const Pose& pose, Joint joint);
// The whole figure. `shortGrip`: a long weapon is held near its point.
void draw(Canvas& canvas, const Hero& hero, const Pose& pose, bool shortGrip = false);
void drawBust(Canvas& canvas, const Hero& hero, double faceX, double faceY,
              double size); // without hands; size 1: as tall as 80
// As large as the canvas, with all that it holds and wears; `half`: from the hip upwards.
void drawFitted(Canvas& canvas, const Hero& hero, Pose pose, bool half);

} // namespace body
