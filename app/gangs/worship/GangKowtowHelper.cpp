#include "gangs/worship/GangKowtowHelper.h"

#include "engine/pictures/Label.h"
#include "gamedata/Lord.h"
#include "gangs/worship/KowtowDlg.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/LordPortrait.h"
#include "kit/lists/Strip.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

constexpr Size Row = {565, 100};

} // namespace

Ref<Node> GangKowtowHelper::createItemView(const GangMember& member) {
    const GangLord& lord = member.lord;
    if (lord.lordId == 0) return {};
    auto row = make<Node>();
    row->setSize(Row);
    auto* strip = addStrip(row.get(), Row);
    double middle = Row.height / 2;
    place(strip->add<LordPortrait>(lord.lordIcon, lord.lordLevel), {60, middle})->setScale(0.76);
    bool officer = member.official > OFFICIAL_MEMBER;
    auto* name = strip->add<Label>(lord.lordName, FONTS_SIZE_MEDIUM, Hue::Gold);
    place(name, {124, middle + (officer ? 16 : 0)}, Left);
    if (officer)
        place(strip->add<Label>(textItem("GangText", 49, member.official), FONTS_SIZE_SMALL, Hue::Bad),
              {124, middle - 18}, Left);
    const Lord& me = session<Lord>();
    if (lord.lordId == me.lordId || lord.lordLevel <= me.level) return row;
    place(strip->add<MenuButton>(
              "btn_1", [member] { kowtowHandle(member); }, text("GangText", 62)),
          {Row.width - 92, middle});
    return row;
}

void GangKowtowHelper::kowtowHandle(const GangMember& member) {
    if (session<Gang>().kowtowCount <= 0) return Toast::show(text("GangText", 64));
    make<KowtowDlg>(member.lord.lordId)->open();
}
