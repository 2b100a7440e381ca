#include "tasks/achievements/AchievementTypeListView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/lists/Cell.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "tables/Texts.h"
#include "tasks/achievements/AchievementStage.h"

namespace {

constexpr double StageWidth = AchievementStage::Area.width;
constexpr double TitleHeight = 197, StageHeight = 140;

} // namespace

/// The name of an achievement and its first stage.
struct AchievementTypeListView::Title : Cell {
    Title(const AchievementType& type)
        : Cell({StageWidth, TitleHeight}) {
        for (const Achievement& stage : type.list) stages.push_back(stage.id);
        plate = place(add<Sprite>(commonImage("info_bg_108.png")), {StageWidth / 2, TitleHeight - 33});
        double middle = plate->size().height / 2, end = plate->size().width;
        place(plate->add<Label>(type.list[0].row()["typename"].toText(), FONTS_SIZE_BIG, Hue::Gold),
              {24, middle}, Left);
        auto* state = place(plate->add<Label>("", FONTS_SIZE_SMALL), {end - 150, middle}, Right);
        follow(
            state, [id = type.type] { return AchievementBO::getFinishDate(id); },
            [state](const std::string& date) {
                state->setText(date.empty() ? text("AchievementText", 4)
                                            : "(" + date + ")" + text("AchievementText", 5));
                state->setColor(date.empty() ? Hue::Bad : Hue::Good);
            });
        auto showFirst = [id = type.type] { AchievementBO::getTop5(id); };
        place(plate->add<MenuButton>("achievement/btn_top5", showFirst), {end - 98, middle});
        arrow = place(plate->add<Sprite>(), {end - 36, middle});
        showOpen(false);
        place(add<AchievementStage>(stages[0]), {StageWidth / 2, 0}, Bottom);
    }

    void showOpen(bool open) { arrow->setPicture(commonImage(open ? "arrow_11.png" : "arrow_12.png")); }

    std::vector<int64_t> stages;
    Node* plate;
    Sprite* arrow;
};

AchievementTypeListView::AchievementTypeListView(Rect place, const std::vector<AchievementType>& types)
    : FoldingList(place, {.toTop = 0.2, .vanish = 0.5, .close = 0.42}) {
    for (const AchievementType& type : types) {
        auto title = make<Title>(type);
        title->whenTapped([this, index = titles_.size()](Vec2 point) {
            const Title* tapped = titles_[index];
            if (!tapped->plate->covers(point) || tapped->stages.size() < 2) return;
            ManagerSound::playNormalButtonSound();
            bool opens = choose(index);
            for (size_t i = 0; i < titles_.size(); ++i) titles_[i]->showOpen(opens && i == index);
        });
        titles_.push_back(title.get());
        addTitle(title);
    }
}

std::vector<Ref<Cell>> AchievementTypeListView::createRows(size_t type) {
    std::vector<Ref<Cell>> rows;
    for (size_t i = 1; i < titles_[type]->stages.size(); ++i) {
        auto row = make<Cell>(Size{StageWidth, StageHeight});
        place(row->add<AchievementStage>(titles_[type]->stages[i]), {StageWidth / 2, 4}, Bottom);
        rows.push_back(row);
    }
    return rows;
}
