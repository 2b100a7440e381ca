#include "gangs/hall/MemberCount.h"

#include "engine/pictures/Label.h"
#include "kit/Follow.h"
#include "kit/Place.h"
#include "player/gangs/Gang.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

void addMemberCount(Node* on, Vec2 at) {
    auto* count = place(on->add<Label>("", FONTS_SIZE_MEDIUM, textColor("GangText", 41)), at, Left);
    follow(
        count, [] { return session<Gang>().lordList.size(); },
        [count](size_t members) {
            count->setText(text("GangText", 41) + fill(text("GangText", 35), {members}));
        });
}
