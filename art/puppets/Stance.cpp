#include "art/puppets/Stance.h"
#include "art/puppets/Weapon.h"

body::Pose stance(const Hero& h) {
    using weapon::Use;
    body::Pose q;
    if (h.beast()) {
        q.lean = 84, q.nod = -30, q.x = -18, q.nearX = 1, q.nearY = 31, q.farX = 5, q.farY = 30,
        q.farAngle = 78;
        q.nearFootX = -26, q.farFootX = -12;
        return q;
    }
    if (h.cart()) {
        q.nearX = 0;
        return q;
    }
    Use use = weapon::use(h.weapon);
    if (weapon::longShaft(h.weapon)) {
        // The shaft stands before the figure, its foot near the ground.
        q.nearX = 27, q.nearY = 13, q.nearAngle = 9;
        q.farX = 4, q.farY = 25;
    } else if (use == Use::Shoot) {
        q.farX = 20, q.farY = 18, q.farAngle = 12, q.nearX = 5, q.nearY = 26;
    } else if (use == Use::Cast) {
        q.nearX = 22, q.nearY = 16, q.nearAngle = 22, q.farX = 8, q.farY = 20;
        if (h.weapon == "featherfan" || h.weapon == "darkfan") q.nearX = 22, q.nearY = 21, q.nearAngle = 58;
        if (h.weapon == "lute") q.nearX = 14, q.nearY = 12, q.nearAngle = 34, q.farX = 14, q.farY = 4;
        if (h.weapon == "flute") q.nearX = 15, q.nearY = 2, q.nearAngle = 62, q.farX = 16, q.farY = 0;
    } else if (use == Use::Dance) {
        q.nearX = 24, q.nearY = 14, q.nearAngle = 48, q.farX = 16, q.farY = -4, q.farAngle = 20;
    } else {
        q.nearX = 13, q.nearY = 17, q.nearAngle = 32, q.farX = 15, q.farY = 13, q.farAngle = 50;
        if (h.other == "shield" || h.other == "rattan") q.farX = 20, q.farY = 13;
    }
    if (use == Use::Smash && !weapon::longShaft(h.weapon)) q.nearX = 20, q.nearY = 18, q.nearAngle = 52;
    if (h.weapon == "broadsword") q.nearX = 20, q.nearY = 19, q.nearAngle = 50; // clear of the face
    if (h.bearing == "fierce") q.lean = 5, q.y = 2.5, q.nearFootX = -15, q.farFootX = 12;
    if (h.bearing == "proud") q.lean = -3, q.nod = -2, q.nearFootX = -12, q.farFootX = 9;
    if (h.bearing == "stooped") q.lean = 9, q.nod = 4, q.y = 1.5;
    if (h.bearing == "light") q.lean = -2, q.nod = 3, q.nearFootX = -7, q.farFootX = 5;
    return q;
}
