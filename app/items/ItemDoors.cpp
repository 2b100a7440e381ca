#include "items/ItemDoors.h"

#include "items/BagView.h"
#include "items/ShowSomePropDlg.h"
#include "shell/Doors.h"

void setItemDoors() {
    Doors::set("BagView", Doors::maker<BagView>());
    Doors::set("ShowSomePropDlg", [](const Value& items, const Doors::Answer&) {
        return Ref<Node>(make<ShowSomePropDlg>(readAwardRecords(items)));
    });
}
