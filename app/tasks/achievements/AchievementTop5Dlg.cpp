#include "tasks/achievements/AchievementTop5Dlg.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/LordPortrait.h"
#include "shell/Global.h"

#include <algorithm>

namespace {

constexpr size_t Places = 5;
constexpr double Pitch = 130;

} // namespace

AchievementTop5Dlg::AchievementTop5Dlg(const Value& lords)
    : BaseDialog("dlg_bg_top5.png") {
    closeOutside();
    double x = (bg()->size().width - (Places - 1) * Pitch) / 2;
    for (size_t i = 0; i < std::min(lords.size(), Places); ++i, x += Pitch) {
        const Value& lord = lords[i];
        place(bg()->add<LordPortrait>(lord["lordIcon"].toInt()), {x, 158})->setScale(0.85);
        auto* name =
            bg()->add<Label>(lord["level"].toText() + " " + lord["nick"].toText(), FONTS_SIZE_TINY, Hue::Cream);
        place(name, {x, 90}, Center);
        auto* vip = place(bg()->add<Sprite>(commonImage("icon_vip.png")), {x - 14, 54});
        vip->setScale(0.7);
        place(bg()->add<BitmapLabel>(numberFont(8), lord["vip"].toText()), {x + 20, 54}, Left);
    }
}
