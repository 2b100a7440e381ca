/*
 * Chooses the drawing for one piece of gear. Outfit and slot select the routine, while quality
 * sets the colours and, for many pieces, the style number. Each branch returns straight from the
 * drawing call, so just one piece is painted.
 */
#include "art/emblem/Gear.h"
#include "art/Kit.h"
#include "art/emblem/Stuffs.h"
#include "art/emblem/Things.h"
#include "art/emblem/Weapons.h"

namespace {
// The push and pop keep the turn and the enlargement from reaching later drawing.
void slanted(Canvas& c, double degrees, const std::function<void(Canvas&)>& draw) {
    c.push();
    c.turn(degrees);
    c.scale(1.12, 1.12);
    draw(c);
    c.pop();
}
} // namespace

void gearPiece(Canvas& c, int outfit, int slot, int quality) {
    using namespace stuffs;
    constexpr Colour clothes[] = {rgb(0x8a7a6a), rgb(0x3f8a54), rgb(0x3568a8), rgb(0x8a45b5)};
    constexpr Colour trims[] = {rgb(0xb08a54), rgb(0xcfd6da), palette::gold, rgb(0xffd76a)};
    // Quality must be 1 to 4, as it indexes both tables without a check.
    Colour cloth = clothes[quality - 1], trim = trims[quality - 1];
    // Qualities 1 to 4 become 1, 2, 6 and 7, skipping the styles between.
    int rich = quality + (quality > 2 ? 3 : 0); // weapons from style 5 on carry chased ornaments
    switch (slot) {
    case 1:
        switch (outfit) {
        case 1: return slanted(c, 42, [&](Canvas& e) { weapons::sabre(e, rich, cloth); });
        case 2: return slanted(c, 42, [&](Canvas& e) { weapons::spear(e, quality, cloth); });
        case 3: return weapons::bow(c, rich, cloth);
        case 4: return weapons::fan(c, rich, cloth);
        case 5: return things::tablet(c, quality < 3 ? rgb(0xc08a3e) : palette::gold, "虎");
        case 6: return slanted(c, 20, [&](Canvas& e) { staff(e, cloth.lighter(0.3)); });
        case 7: return hairpin(c, cloth.lighter(0.35));
        default: return slanted(c, 40, [&](Canvas& e) { fang(e, rgb(0xf0dfb8).mix(cloth, 0.2)); });
        }
    case 2:
        switch (outfit) {
        case 4: return cap(c, cloth, trim, 0);
        case 5: return cap(c, cloth.lighter(0.2), palette::gold, 1);
        case 6: return cap(c, cloth, trim, 2);
        case 7: return hairpin(c, cloth.lighter(0.3), true);
        case 8: return cap(c, cloth, trim, 3);
        default:
            // Outfit 1 alternates between styles 6 and 5, outfit 2 keeps 4, and the rest climb
            // from 2 to 5.
            return weapons::helmet(c, outfit == 1 ? 5 + quality % 2 : outfit == 2 ? 4 : 1 + quality, cloth);
        }
    case 3:
        switch (outfit) {
        case 4:
        case 5:
        case 6: return robe(c, outfit == 6 ? cloth.mix(rgb(0x2a2a34), 0.35) : cloth, trim);
        case 7: return robe(c, cloth.lighter(0.25), trim, true);
        case 8: return hide(c, rgb(0x9a6a3a).mix(cloth, 0.4));
        default:
            // Over the four qualities outfit 1 gets styles 2, 3, 7, 8, outfit 2 gets 3 to 6 and
            // the rest 3, 5, 7, 9.
            return weapons::armour(c,
                                   outfit == 1   ? rich + 1
                                   : outfit == 2 ? 2 + quality
                                                 : 1 + quality * 2,
                                   cloth);
        }
    // Any slot other than 1, 2 or 3 ends up here as footwear.
    default:
        switch (outfit) {
        case 4:
        case 7: return shoes(c, outfit == 7 ? cloth.lighter(0.25) : cloth, trim);
        case 6: return shoes(c, rgb(0xd8b870), cloth, true);
        default:
            // The sum lets neighbouring outfits share styles: outfit 1 at quality 2 and outfit 2
            // at quality 1 both give 3.
            return weapons::boots(c, outfit + quality, outfit == 8 ? rgb(0x9a7a54).mix(cloth, 0.3) : cloth);
        }
    }
}
