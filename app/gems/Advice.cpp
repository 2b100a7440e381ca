#include "gems/Advice.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/heroes/Roster.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Dialog.h"
#include "kit/icons/HeroHead.h"
#include "player/heroes/HeroRecord.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

#include <utility>

void addAdvice(Node* sheet, const HeroTable& owner, bool glad, std::string_view words,
               std::string_view regret) {
    Size size = sheet->size();
    place(sheet->add<HeroHead>(owner), {92, size.height - 92})->setScale(0.8);
    Ref<Node> plate = createHeroPlate(owner);
    plate->setScale(0.86);
    sheet->addChild(place(plate.get(), {156, size.height - 70}, Left));

    Size box = {size.width - 48, 303};
    auto* paper =
        place(sheet->add<NinePatch>(commonImage("info_bg_76.png"), box), {size.width / 2, 118}, Bottom);
    place(paper->add<Sprite>(commonImage(glad ? "icon_face_smile.png" : "icon_jiong.png")),
          {box.width / 2, box.height - 66});
    double top = box.height - 128;
    for (auto [line, color] : {std::pair(regret, Hue::Seal), std::pair(words, Hue::Ink)}) {
        if (line.empty()) continue;
        auto* label = place(paper->add<Label>(line, FONTS_SIZE_SMALL, color), {box.width / 2, top}, Top);
        label->setBox({box.width - 48, 0});
        label->setAlign(Align::Center);
        top -= label->size().height;
    }
}

void addWayToStars(Node* sheet, Dialog* from) {
    auto leave = [from] {
        from->startCloseDialog([] { UIDirector::pushUI(Doors::make("ZhanXingTaiView"), {}, true); });
    };
    auto* button = sheet->add<MenuButton>("btn_2", leave, text("GemText", 68));
    place(button, {sheet->size().width / 2, 66});
}

HeroTable findOwner(int64_t heroId) {
    const HeroTable* own = session<Roster>().find(heroId);
    return own ? *own : HeroRecord::defaultHeroTable(heroId);
}
