#include "campaign/ShowCombatAwardDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/campaign/CombatDM.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/Awards.h"
#include "kit/text/RichLabel.h"
#include "player/campaign/CombatProgress.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr Size Panel = {740, 460};
constexpr Size Box = {650, 150};

/// "earned on this stage 2 stars", the number in gold.
void addLine(Node* on, double y, int before, int stars, const std::string& after) {
    auto* line = on->add<RichLabel>();
    line->print(text("ChoseLevelText", before), FONTS_SIZE_SMALL, Hue::Cream);
    line->setSpaceX(8);
    line->print(std::to_string(stars) + text("ChoseLevelText", 32), FONTS_SIZE_SMALL, Hue::Gold);
    line->addIcon(make<Sprite>(commonImage("star_2.png")));
    line->setSpaceX(8);
    line->print(after, FONTS_SIZE_SMALL, Hue::Cream);
    place(line, {70, y});
}

} // namespace

ShowCombatAwardDlg::ShowCombatAwardDlg(BattleMode mode, int64_t combatId)
    : BaseDialog("dlg_bg_3.png", {.size = Panel}) {
    const CombatRecord* record = CombatProgress::getFightCombat(mode, combatId);
    addLine(bg(), 400, 31, record ? record->star : 0, "");
    addLine(bg(), 362, 33, 3, text("ChoseLevelText", 34));

    place(bg()->add<Label>(text("ChoseLevelText", 35), FONTS_SIZE_SMALL, Hue::Gold), {70, 316}, Left);
    auto* box = place(bg()->add<NinePatch>(commonImage("info_bg_8.png"), Box), {Panel.width / 2, 215});
    if (std::vector<Award> awards = CombatDM::getPassAward(mode, combatId); !awards.empty()) {
        // As much room before the first as between two.
        auto count = static_cast<double>(awards.size());
        auto* row = place(box->add<Node>(), middleOf(box), Center);
        row->setSize({Box.width * count / (count + 1), Box.height});
        addAwards(row, awards);
    }

    place(bg()->add<MenuButton>(
              "btn_2", [this] { startCloseDialog(); }, text("DialogText", 1)),
          {Panel.width / 2, 80});
    closeOutside();
}
