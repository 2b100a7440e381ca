/*
 * Draws any kind of bag item in a square frame and adds count, stars, marks and tip as needed. The
 * table in lookOf decides how a kind differs from the plain case, and build follows it once, in
 * the constructor. The methods that write a count share one label, made at the first need;
 * showOwned goes through setCount and then may replace the text with progress towards a merge. The
 * free function at the end gives the same picture without a frame, for lines of text.
 */
#include "kit/icons/ItemView.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Sprite.h"
#include "engine/services/Files.h"
#include "engine/world/Action.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/items/MetaDM.h"
#include "kit/Place.h"
#include "kit/icons/HeroHead.h"
#include "kit/icons/ItemTip.h"
#include "kit/text/NumberHelper.h"
#include "player/BagBO.h"
#include "player/heroes/HeroRecord.h"

#include <algorithm>
#include <map>

namespace {

constexpr double Side = 119;
/// The frames' windows lie a little above the middle.
constexpr Vec2 Middle = {Side / 2, Side / 2 + 2};
constexpr double Window = 106;
constexpr int CountDigits = 8;

// An entry with isCurrency must also name an icon, because build makes the heap's file name from
// it without asking.
struct Look {
    const char* icon = nullptr; ///< the bare picture; the item's own when absent
    const char* mark = nullptr; ///< in the upper left corner
    bool hasQuality = false;    ///< shown by the frame
    bool isCurrency = false;    ///< a heap of it fills the frame, and there is nothing to tell about it
};

// Kinds without an entry, such as heroes, get the plain look. Both objects are static, so the
// reference stays good.
const Look& lookOf(BagKind kind) {
    static const std::map<BagKind, Look> looks = {
        {BAG_KIND_CAILIAO, {.hasQuality = true}},
        {BAG_KIND_YUANSHEN, {.icon = "icon_yuanshen_normal.png", .mark = "icon_yuanshen_normal.png"}},
        {BAG_KIND_PIECE, {.mark = "icon_piece.png", .hasQuality = true}},
        {BAG_KIND_COIN, {.icon = "icon_coin.png", .isCurrency = true}},
        {BAG_KIND_INGOT, {.icon = "icon_ingot.png", .isCurrency = true}},
        {BAG_KIND_EXP, {.icon = "label_exp.png", .isCurrency = true}},
        {BAG_KIND_ACTION, {.icon = "icon_action.png", .isCurrency = true}},
        {BAG_KIND_TOWER_COIN, {.icon = "icon_coin_tower.png", .isCurrency = true}},
        {BAG_KIND_PARTY_COIN, {.icon = "icon_coin_party.png", .isCurrency = true}},
        {BAG_KIND_ARENA_COIN, {.icon = "icon_coin_arena.png", .isCurrency = true}},
        {BAG_KIND_GEM, {.hasQuality = true}},
        {BAG_KIND_GEM_HANDBOOK, {.mark = "icon_model.png", .hasQuality = true}},
        {BAG_KIND_GEM_CREAM, {.hasQuality = true}},
        {BAG_KIND_VIGOR, {.icon = "icon_vigor.png", .isCurrency = true}},
    };
    static const Look plain;
    auto found = looks.find(kind);
    return found == looks.end() ? plain : found->second;
}

/// "icon_coin_0.jpg" for "icon_coin.png"; the icon itself where there is no heap.
std::string heapOf(const std::string& icon) {
    std::string heap = commonImage(icon.substr(0, icon.rfind('.')) + "_0.jpg");
    return Files::exists(heap) ? heap : commonImage(icon);
}

std::string numbered(const char* name, int number) {
    return commonImage(name + std::to_string(number) + ".png");
}

} // namespace

ItemView::ItemView(BagKind kind, int64_t id)
    : kind_(kind)
    , id_(id) {
    setAnchor(Center);
    setSize({Side, Side});
    setCascadeOpacity(true);
    build();
}

ItemView::ItemView(const Award& award)
    : ItemView(award.kind, award.id) {
    setCount(award.count);
}

void ItemView::build() {
    const Look& look = lookOf(kind_);
    ItemInfo info = BagBO::getItemInfo(kind_, id_);
    bool isGem = kind_ == BAG_KIND_GEM;
    // A kind without quality has the frame of quality 1, and so has an item whose quality is 0.
    int quality = look.hasQuality ? std::max(info.quality, 1) : 1;

    place(add<Sprite>(isGem ? numbered("gem_q_", quality) : commonImage("item_q_0.png")), middleOf(this));
    // Only two kinds have a coloured ground: one by its grade, the other always the first. For the
    // rest 0 means none.
    int ground = kind_ == BAG_KIND_YUANSHEN ? groundOfGrade(info.grade) : kind_ == BAG_KIND_XIAOHAOPIN ? 1 : 0;
    if (ground > 0) place(add<Sprite>(portraitGround(ground)), Middle)->setScale(0.85);
    std::string file = kind_ == BAG_KIND_HERO ? heroPortrait(heroKind(id_)) : info.asset;
    // The icon counts here only for currencies. BAG_KIND_YUANSHEN also names one, yet shows its
    // own picture here and keeps the icon for createItemSprite.
    auto* picture = place(add<Sprite>(look.isCurrency ? heapOf(look.icon) : file), Middle);
    // Portraits are larger than the pictures of things, bare icons smaller.
    double most = std::max(picture->size().width, picture->size().height);
    // A picture of 212 is halved to 106, one of 40 is enlarged to 76, and sizes from 53 to 106
    // stay as they are. A size of 0 is left out, as it would be divided by.
    if (most > Window || (most > 0 && most < Window / 2))
        picture->setScale((most > Window ? Window : 76) / most);
    if (!isGem) place(add<Sprite>(numbered("item_q_", quality)), middleOf(this));

    if (look.mark) place(add<Sprite>(commonImage(look.mark)), {5, Side - 5}, UpperLeft);
    if (isGem) {
        // The stars hang on a node of their own, so that deleteGemStar can take them away
        // together.
        stars_ = add<Node>();
        for (int i = 0; i < info.star; ++i) {
            auto* star = stars_->add<Sprite>(commonImage("star.png"));
            // Steps are 4 less than a star's width, so neighbours overlap: stars 24 wide stand at
            // 46, 66 and 86.
            star->setPosition(36 + (i + 0.5) * (star->size().width - 4), 17);
        }
    }
}

void ItemView::deleteGemStar() {
    if (stars_) stars_->remove();
    stars_ = nullptr;
}

void ItemView::write(const std::string& count) {
    if (!count_) count_ = place(add<BitmapLabel>(numberFont(CountDigits)), {Side - 10, 18}, Right);
    count_->setText(count);
    // Fitted again after each text, since a longer count needs more room; the width allowed is
    // 101.
    fit(count_, Side - 18);
}

void ItemView::setCount(double count) {
    // A hero is one of a kind.
    if (kind_ != BAG_KIND_HERO) write(NumberHelper::whole(count));
}

// Pieces that can be merged read "30/50" and bear a tick once there are enough; all others keep
// the plain count.
void ItemView::showOwned() {
    double owned = BagBO::count(kind_, id_);
    setCount(owned);
    if (kind_ != BAG_KIND_PIECE || BagBO::getItemInfo(kind_, id_).isShenBing) return;
    auto merge = MetaDM::getPeiceMergeById(id_);
    if (!merge) return;
    write(NumberHelper::whole(owned) + "/" + NumberHelper::whole(merge->pieces));
    if (!ready_) ready_ = place(add<Sprite>(commonImage("chose_1.png")), {10, 10}, LowerLeft);
    // The tick is hidden rather than removed, so a later call can bring it back when the count has
    // changed.
    ready_->setVisible(owned >= merge->pieces);
}

void ItemView::pulseCount() {
    if (!count_) return;
    // The label may already be shrunk to fit, so the pulse starts from its present scale: 0.8
    // grows to 1.12 and returns to 0.8. A pulse begun during another would take the enlarged scale
    // as its end.
    double scale = count_->scaleX();
    count_->run(sequence({scaleTo(0.15, 1.4 * scale), delay(0.2), scaleTo(0.1, scale)}));
}

void ItemView::extendItemViewToShowTipInfo(Node* picture, BagKind kind, int64_t id) {
    // A hero's tip comes from HeroHead, which copies the table it is given.
    if (kind == BAG_KIND_HERO)
        return HeroHead::extendItemViewToShowTipInfo(picture, HeroRecord::defaultHeroTable(id));
    if (lookOf(kind).isCurrency) return;
    ItemTip::show(picture, [kind, id] {
        ItemInfo info = BagBO::getItemInfo(kind, id);
        ItemTip::Content content{.picture = make<ItemView>(kind, id), .name = info.name, .text = info.desc};
        // Without a price the tip has no coin line, and that is what gems get.
        if (kind != BAG_KIND_GEM) content.price = info.price;
        return content;
    });
}

// A hero gives its bare portrait, a kind with an icon that icon, and anything else the item's own
// picture. The size is that of the file, so the caller scales it.
Ref<Sprite> createItemSprite(BagKind kind, int64_t id) {
    if (kind == BAG_KIND_HERO) return make<Sprite>(heroPortrait(heroKind(id)));
    const char* icon = lookOf(kind).icon;
    return make<Sprite>(icon ? commonImage(icon) : BagBO::getItemInfo(kind, id).asset);
}
