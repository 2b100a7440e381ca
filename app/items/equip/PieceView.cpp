#include "items/equip/PieceView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/battle/SkillDM.h"
#include "gamedata/heroes/Attribute.h"
#include "gamedata/heroes/AttributeDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/items/EquipDM.h"
#include "items/equip/ImbuedLine.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/EquipView.h"
#include "shell/Global.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr double BoxTop = 440, BoxBottom = 92;
constexpr Rect SkillBox = {24, 92, 392, 126};
constexpr double Now = 162, Next = 292; // columns

/// One line of the table; a note fills the whole line.
struct Row {
    std::string name = {};
    std::string now = {};
    std::string next = {};
    Color color = Hue::Ink;
};

const std::string& words(int number) {
    return text("EquipMergeText", number);
}

AttributeSums totalOf(int64_t equipId, int level) {
    const EquipDM::Level* row = EquipDM::getEquipInfo(equipId, level);
    return row ? row->total : AttributeSums();
}

std::vector<Row> listAttributes(const EquipPiece& piece) {
    int level = piece.level();
    bool forged = level > 0, full = level >= EquipDM::getEquipMaxLv(piece.slot());
    AttributeSums now = totalOf(piece.equipId(), std::max(level, 1));
    AttributeSums next = forged && !full ? totalOf(piece.equipId(), level + 1) : AttributeSums();
    std::vector<Row> rows = {{"", words(forged ? 30 : 43), next.empty() ? "" : words(23), Hue::Brown}};
    for (const auto& [attribute, value] : now)
        rows.push_back({AttributeDM::getAttribute(attribute).name + " :",
                        AttributeDM::formatBonus(attribute, value),
                        next.empty() ? "" : AttributeDM::formatBonus(attribute, next[attribute])});
    if (!forged) return rows;
    for (const EquipDM::Imbued& line : EquipDM::getEquipFuMoAttriInfo(piece.hero(), piece.slot()))
        rows.push_back({AttributeDM::getAttribute(line.attributeId).name + ":", describeImbued(line), "",
                        imbuedColor(line)});
    if (next.size() > now.size() || EquipDM::equipOpenFuMo(piece.quality(), piece.slot(), level))
        rows.push_back({words(41), "", "", Hue::Leaf});
    return rows;
}

} // namespace

PieceView::PieceView(Size size, const EquipPiece& piece)
    : piece_(piece) {
    setSize(size);
    refresh();
}

Node* PieceView::icon() const {
    return icon_;
}

void PieceView::refresh() {
    removeAllChildren();
    addIcon();
    addName();
    if (piece_.isWeapon()) addSkill();
    addAttributes(piece_.isWeapon() ? SkillBox.y + SkillBox.height + 6 : BoxBottom);
}

void PieceView::addIcon() {
    icon_ = place(add<EquipView>(piece_.hero(), piece_.slot()), {86, size().height - 80});
    icon_->setScale(0.88);
    icon_->showMarks();
    icon_->showArrow();
}

void PieceView::addName() {
    double x = 152, y = size().height - 62;
    auto* name = place(add<Label>(piece_.name(), FONTS_SIZE_BIG, Hue::Ink), {x, y}, Left);
    if (piece_.level() > 0) {
        int step = EquipDM::getPlus(piece_.quality(), piece_.slot(), piece_.level()) + 1;
        auto* level = add<Label>(std::to_string(step) + words(24), FONTS_SIZE_SMALL, Hue::Leaf);
        place(level, {x + name->size().width + 12, y - 2}, Left);
    }
    std::string suit = piece_.isWeapon() ? "" : EquipDM::getSuitName(piece_.hero());
    if (!suit.empty())
        place(add<Label>("(" + suit + ")", FONTS_SIZE_SMALL, textColor("EquipMergeText", 2)), {x, y - 38},
              Left);
}

void PieceView::addAttributes(double bottom) {
    std::vector<Row> rows = listAttributes(piece_);
    double room = BoxTop - bottom, count = static_cast<double>(rows.size());
    double pitch = std::min(35.0, (room - 16) / count);
    Size size = {SkillBox.width, pitch * count + 16};
    auto* box = place(add<NinePatch>(commonImage("info_bg_76.png"), size), {SkillBox.x, BoxTop}, UpperLeft);
    double fontSize = pitch < 27 ? FONTS_SIZE_TINY : FONTS_SIZE_SMALL - 2;
    double y = size.height - 8 - pitch / 2;
    for (const Row& row : rows) {
        if (&row != &rows.front())
            place(box->add<Sprite>(commonImage("style_14.png")), {size.width / 2, y + pitch / 2})
                ->setScale(0.52, 1);
        place(box->add<Label>(row.name, fontSize, row.color), {16, y}, Left);
        place(box->add<Label>(row.now, fontSize, row.color), {Now, y}, Left);
        place(box->add<Label>(row.next, fontSize, Hue::Leaf), {Next, y}, Left);
        y -= pitch;
    }
}

void PieceView::addSkill() {
    const Skill* skill = SkillDM::getData(piece_.hero().kind->skills[0]);
    if (!skill) return;
    auto* box = place(add<NinePatch>(commonImage("info_bg_76.png"), Size{SkillBox.width, SkillBox.height}),
                      {SkillBox.x, SkillBox.y}, LowerLeft);
    auto* icon = place(box->add<Sprite>(SkillDM::getSkillAsset(*skill)), {50, SkillBox.height / 2});
    icon->setScale(76 / std::max(icon->size().height, 1.0));
    place(box->add<Sprite>(commonImage("icon_shenbing.png")), {82, 32})->setScale(0.8);

    int level = piece_.level();
    std::string range = "Lv." + std::to_string(std::max(level, 1));
    if (level > 0 && level < EquipDM::getEquipMaxLv(piece_.slot())) range += "-Lv." + std::to_string(level + 1);
    place(box->add<Label>(skill->skillName, FONTS_SIZE_SMALL, Hue::Ink), {106, SkillBox.height - 24}, Left);
    place(box->add<Label>("(" + range + ")", FONTS_SIZE_TINY, Hue::Brown),
          {SkillBox.width - 14, SkillBox.height - 24}, Right);
    const EquipDM::Level* row = EquipDM::getEquipInfo(piece_.equipId(), std::max(level, 1));
    auto* about = box->add<Label>(row ? row->descs : "", FONTS_SIZE_TINY, Hue::Ink);
    about->setBox({SkillBox.width - 122, 0});
    place(about, {106, SkillBox.height - 42}, UpperLeft);
}
