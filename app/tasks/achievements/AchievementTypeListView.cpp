#include "tasks/achievements/AchievementTypeListView.h"

#include "engine/Label.h"
#include "engine/Sprite.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/lists/Cell.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "tables/Texts.h"
#include "tasks/achievements/AchievementStage.h"

#include <algorithm>

namespace {

constexpr double StageWidth = AchievementStage::Area.width;
constexpr double TitleHeight = 202, StageHeight = 138;
constexpr double Unfold = 0.45, Fold = 0.3;
constexpr int OverStages = 10;

} // namespace

/// The name of an achievement and its first stage.
struct AchievementTypeListView::Title : Cell {
    Title(const AchievementType& type)
        : Cell({StageWidth, TitleHeight}) {
        for (const Achievement& stage : type.list) stages.push_back(stage.id);
        setZ(OverStages);
        plate = place(add<Sprite>(commonImage("info_bg_108.png")), {StageWidth / 2, TitleHeight - 33});
        double middle = plate->size().height / 2, end = plate->size().width;
        place(plate->add<Label>(type.list[0].row()["typename"].toText(), FONTS_SIZE_BIG, Hue::Gold),
              {24, middle}, Left);
        bool finished = !type.finishDate.empty();
        std::string state =
            finished ? "(" + type.finishDate + ")" + text("AchievementText", 5) : text("AchievementText", 4);
        place(plate->add<Label>(state, FONTS_SIZE_SMALL, finished ? Hue::Good : Hue::Bad), {end - 150, middle},
              Right);
        auto showFirst = [id = type.type] { AchievementBO::getTop5(id); };
        place(plate->add<MenuButton>("achievement/btn_top5", showFirst), {end - 98, middle});
        arrow = place(plate->add<Sprite>(), {end - 36, middle});
        arrow->setVisible(stages.size() > 1);
        showOpen(false);
        place(add<AchievementStage>(stages[0]), {StageWidth / 2, 4}, Bottom);
    }

    void showOpen(bool open) { arrow->setPicture(commonImage(open ? "arrow_12.png" : "arrow_11.png")); }

    std::vector<int64_t> stages;
    Node* plate;
    Sprite* arrow;
};

AchievementTypeListView::AchievementTypeListView(Rect place, const std::vector<AchievementType>& types)
    : ListView(place) {
    for (const AchievementType& type : types) {
        auto title = make<Title>(type);
        title->whenTapped([this, index = titles_.size()](Vec2 point) {
            if (titles_[index]->plate->covers(point)) tapTitle(index);
        });
        addCell(title);
        titles_.push_back(title.get());
    }
}

void AchievementTypeListView::tapTitle(size_t index) {
    if (titles_[index]->stages.size() < 2) return;
    ManagerSound::playNormalButtonSound();
    bool closing = open_ == index;
    for (size_t i = 0; i < titles_.size(); ++i) titles_[i]->showOpen(i == index && !closing);
    // Until the rows have come to rest.
    setTouchEnabled(false);
    drawBack([this, index, closing] {
        if (!closing) return stretchOut(index);
        setTouchEnabled(true);
    });
}

void AchievementTypeListView::stretchOut(size_t index) {
    open_ = index;
    const Title* title = titles_[index];
    double distance = scrolled();
    for (size_t i = 1; i < title->stages.size(); ++i) {
        auto row = make<Cell>(Size{StageWidth, StageHeight});
        place(row->add<AchievementStage>(title->stages[i]), {StageWidth / 2, 4}, Bottom);
        insertCellAtIndex(row, index + i);
    }
    scrollTo(distance);
    scrollTo(getView()->size().height - title->position().y - TitleHeight, true);

    // They come out from under the first stage, and push the other titles down.
    double room = StageHeight * static_cast<double>(title->stages.size() - 1);
    for (size_t i = index + 1; i < getTotalCellNum(); ++i) {
        Cell* row = getCellAtIndex(i);
        Vec2 home = row->position();
        bool stage = i < index + title->stages.size();
        row->setPosition(home.x, stage ? title->position().y : home.y + room);
        row->run(moveTo(Unfold, home, Ease::CubicOut));
    }
    after(Unfold, [this] { setTouchEnabled(true); });
}

void AchievementTypeListView::drawBack(std::function<void()> done) {
    if (!open_) return done();
    const Title* title = titles_[*open_];
    double room = StageHeight * static_cast<double>(title->stages.size() - 1);
    for (size_t i = *open_ + 1; i < getTotalCellNum(); ++i) {
        Cell* row = getCellAtIndex(i);
        bool stage = i < *open_ + title->stages.size();
        Vec2 home = {row->position().x, stage ? title->position().y : row->position().y + room};
        row->run(moveTo(Fold, home, Ease::CubicInOut));
    }
    double end = std::max(getView()->size().height - room - size().height, 0.0);
    if (scrolled() > end) scrollTo(end, true);
    after(Fold, [this, done = std::move(done)] {
        removeStages();
        done();
    });
}

void AchievementTypeListView::removeStages() {
    double distance = scrolled();
    for (size_t i = 0; i < getTotalCellNum(); ++i) getCellAtIndex(i)->stopAllActions();
    for (size_t i = titles_[*open_]->stages.size() - 1; i > 0; --i) removeCellAtIndex(*open_ + i);
    open_ = {};
    scrollTo(distance);
}
