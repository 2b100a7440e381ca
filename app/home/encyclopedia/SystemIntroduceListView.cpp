#include "home/encyclopedia/SystemIntroduceListView.h"

#include "engine/pictures/Sprite.h"
#include "home/encyclopedia/IntroduceDlg.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "tables/DataBase.h"

namespace {

constexpr size_t PerRow = 5;
constexpr double RowHeight = 165;
constexpr Size Extent = {120, 150};

/// The emblem over its name; under a finger both are lit.
Ref<Node> createEmblem(const std::string& asset, bool lit) {
    auto emblem = make<Node>();
    emblem->setSize(Extent);
    emblem->setAnchor(Center);
    Vec2 middle = {Extent.width / 2, 95};
    if (lit) place(emblem->add<Sprite>(commonImage("info_bg_107.png")), middle);
    place(emblem->add<Sprite>("image/scene/icon_" + asset + ".png"), middle);
    std::string name = "image/scene/title_" + asset + (lit ? "_selected.png" : "_normal.png");
    place(emblem->add<Sprite>(name), {Extent.width / 2, 20});
    return emblem;
}

void introduce(const Table::Row& system) {
    std::string asset = system["asset"].text();
    std::string title = "image/title/ui/title_" + asset + ".png";
    make<IntroduceDlg>(title, createEmblem(asset, false), system["descs"].text())->open();
}

} // namespace

SystemIntroduceListView::SystemIntroduceListView(Rect place)
    : CardList(place, PerRow, RowHeight, [](Node* card, const Table::Row& system) {
        std::string asset = system["asset"].text();
        auto* button = card->add<MenuButton>(ButtonLook(createEmblem(asset, false), createEmblem(asset, true)),
                                             [system] { introduce(system); });
        ::place(button, middleOf(card))->setSound("");
    }) {
    fill(DataBase::table("c_encyc_system").all());
    addShades();
}
