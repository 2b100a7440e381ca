#include "gems/GemDoors.h"

#include "gems/GemAttributeDlg.h"
#include "gems/GemEnterView.h"
#include "gems/GemMadeDlg.h"
#include "gems/GemUpgradeDlg.h"
#include "gems/GemView.h"
#include "gems/HeroEquipGemDlg.h"
#include "gems/platform/ZhanXingTaiView.h"
#include "shell/Doors.h"

namespace {

/// {keyId}
Ref<Node> gemAttributeDlg(const Value& gem, const Doors::Answer&) {
    return make<GemAttributeDlg>(gem["keyId"].toInt());
}

/// {keyId, equiped}: a gem that a hero wears, or one of the bag.
Ref<Node> gemUpgradeDlg(const Value& gem, const Doors::Answer&) {
    return make<GemUpgradeDlg>(gem["keyId"].toInt(), gem["equiped"].toBool());
}

/// {heroId, pos}: an empty slot, from 1.
Ref<Node> heroEquipGemDlg(const Value& slot, const Doors::Answer&) {
    return make<HeroEquipGemDlg>(slot["heroId"].toInt(), slot["pos"].toInt32());
}

/// {modelId}
Ref<Node> gemMadeDlg(const Value& model, const Doors::Answer&) {
    return make<GemMadeDlg>(model["modelId"].toInt());
}

} // namespace

void setGemDoors() {
    Doors::set("GemEnterView", Doors::maker<GemEnterView>());
    Doors::set("GemView", Doors::maker<GemView>());
    Doors::set("ZhanXingTaiView", Doors::maker<ZhanXingTaiView>());
    Doors::set("GemAttributeDlg", gemAttributeDlg);
    Doors::set("GemUpgradeDlg", gemUpgradeDlg);
    Doors::set("HeroEquipGemDlg", heroEquipGemDlg);
    Doors::set("GemMadeDlg", gemMadeDlg);
}
