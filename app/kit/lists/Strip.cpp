#include "kit/lists/Strip.h"

#include "kit/Place.h"

NinePatch* addStrip(Node* card, Size size, bool own) {
    const char* picture = own ? "info_bg_53.png" : "info_bg_62.png";
    return place(card->add<NinePatch>(commonImage(picture), size), middleOf(card));
}
