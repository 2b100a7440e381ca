#include "items/ItemDoors.h"

#include "gamedata/heroes/Hero.h"
#include "gamedata/heroes/Roster.h"
#include "items/BagView.h"
#include "items/ShowSomePropDlg.h"
#include "items/equip/EquipMergeDlg.h"
#include "items/equip/EquipShenJieSuccDlg.h"
#include "shell/Doors.h"
#include "shell/Session.h"

namespace {

/// {heroId, slot}: a piece of an own hero's equipment. It places itself on the screen, since it leads to
/// others.
Ref<Node> equipMergeDlg(const Value& piece, const Doors::Answer&) {
    make<EquipMergeDlg>(piece["heroId"].toInt(), piece["slot"].toInt32())->open();
    return {};
}

/// {heroId}: the hero whose equipment was promoted.
Ref<Node> equipShenJieSuccDlg(const Value& promoted, const Doors::Answer&) {
    const HeroTable* hero = session<Roster>().find(promoted["heroId"].toInt());
    return hero ? Ref<Node>(make<EquipShenJieSuccDlg>(*hero)) : Ref<Node>();
}

Ref<Node> showSomePropDlg(const Value& items, const Doors::Answer&) {
    return make<ShowSomePropDlg>(readAwardRecords(items));
}

} // namespace

void setItemDoors() {
    Doors::set("BagView", Doors::maker<BagView>());
    Doors::set("ShowSomePropDlg", showSomePropDlg);
    Doors::set("EquipMergeDlg", equipMergeDlg);
    Doors::set("EquipShenJieSuccDlg", equipShenJieSuccDlg);
}
