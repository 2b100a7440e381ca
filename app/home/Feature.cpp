#include "home/Feature.h"

#include "shell/Doors.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

void openFeature(std::string_view screen, int level, bool clear, const Value& data) {
    if (Ref<Node> view = Doors::make(screen, data))
        UIDirector::pushUI(view, level, clear);
    else
        Doors::open("Toast", text("HomeText", 45));
}
