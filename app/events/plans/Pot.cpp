#include "events/plans/Pot.h"

#include "kit/Place.h"
#include "tables/Texts.h"

namespace {

constexpr const char* metals[Pot::Count] = {"tong", "yin", "jin"};

} // namespace

std::string Pot::picture(int pot) {
    return commonImage(std::string("activity/") + metals[pot - 1] + "_pen.png");
}

std::string Pot::namePicture(int pot) {
    return commonImage(std::string("activity/") + metals[pot - 1] + "_pen_text.png");
}

const std::string& Pot::name(int pot) {
    return text("ActivityText", 33 + pot);
}
