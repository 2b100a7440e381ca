#include "trials/drills/MartialFieldView.h"

#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "kit/Follow.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/dialogs/RuleDescDlg.h"
#include "kit/dialogs/Toast.h"
#include "player/trials/TrialBO.h"
#include "tables/Texts.h"
#include "trials/ChooseDifficultyDlg.h"
#include "trials/drills/MFRankMainDlg.h"

namespace {

constexpr Size Ground = {390, 372};

std::string nameOf(BattleMode mode) {
    return textItem("MartialFieldText", 3, mode - VIEW_FOR_YANWU_MUREN + 1);
}

Ref<Sprite> picture(const char* name, bool open) {
    auto sprite = make<Sprite>(commonImage(name));
    sprite->setGrey(!open);
    return sprite;
}

void choose(BattleMode mode) {
    if (TrialBO::isOpen(mode)) return make<ChooseDifficultyDlg>(mode)->open();
    Toast::show(text("MartialFieldText", "unOpenTodayWarn") + nameOf(mode));
}

void drawGround(Node* ground, BattleMode mode, bool open) {
    bool wood = mode == VIEW_FOR_YANWU_MUREN;
    auto tapped = [mode] { choose(mode); };
    double middle = Ground.width / 2;
    auto* view = ground->add<ScaleButton>(
        picture(wood ? "martialField/muren.png" : "martialField/meiren.png", open), tapped);
    place(view, {middle, 238})->setScale(0.86);
    Ref<Sprite> prompt = picture(wood ? "label_exp_wait.png" : "label_coin_wait.png", open);
    ground->addChild(place(prompt.get(), {middle, 96}));
    ButtonLook look(picture("btn_2_normal.png", open), picture("btn_2_selected.png", open));
    place(ground->add<MenuButton>(look, tapped, nameOf(mode)), {middle, 44});
}

} // namespace

MartialFieldView::MartialFieldView()
    : UIView("MartialFieldView") {
    setTitle("image/title/ui/title_jgy.png");
    addTitleView();
    auto addButton = [this](double share, int caption, std::function<void()> tapped) {
        place(getPanel()->add<MenuButton>("btn_1", std::move(tapped), text("MartialFieldText", caption)),
              {getPanel()->size().width * share, Inside.y + Inside.height - 24});
    };
    addButton(0.2, 2, [] { make<RuleDescDlg>(text("MartialFieldText", "ruleDespText"))->open(); });
    addButton(0.8, 9, [] { make<MFRankMainDlg>()->open(); });
    for (BattleMode mode : {VIEW_FOR_YANWU_MUREN, VIEW_FOR_YANWU_MEIREN}) addGround(mode);
}

void MartialFieldView::addGround(BattleMode mode) {
    auto* ground = getPanel()->add<NinePatch>(commonImage("info_bg_5.png"), Ground);
    place(ground, {getPanel()->size().width * (mode == VIEW_FOR_YANWU_MUREN ? 0.28 : 0.72),
                   Inside.y + Ground.height / 2 + 6});
    follow(
        ground, [mode] { return TrialBO::isOpen(mode); },
        [ground, mode](bool open) {
            ground->removeAllChildren();
            drawGround(ground, mode, open);
        });
}
