#include "arena/ArenaRuleDescDlg.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "gamedata/arena/ArenaDM.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/Awards.h"
#include "kit/lists/Cell.h"
#include "kit/lists/ListView.h"
#include "player/arena/ArenaBO.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

constexpr Size Board = {878, 496};
constexpr Rect Area = {46, 40, 785, 380};
constexpr double Margin = 15, Gap = 16;
constexpr int Digits = 1;

/// Sets one thing beneath another.
class Page {
public:
    void add(Ref<Node> thing) {
        height_ += thing->size().height + Gap;
        things_.push_back(std::move(thing));
    }
    void addWords(const std::string& words, Color color) {
        auto label = make<Label>(words, FONTS_SIZE_SMALL, color);
        label->setBox({Area.width - 2 * Margin, 0});
        add(label);
    }
    /// Something behind a caption, on one line.
    void addCaptioned(const std::string& caption, Color color, Ref<Node> thing) {
        auto line = make<Node>();
        auto* label = line->add<Label>(caption, FONTS_SIZE_SMALL, color);
        line->setSize({Area.width, std::max(label->size().height, thing->size().height)});
        place(label, {0, line->size().height / 2}, Left);
        line->addChild(place(thing.get(), {label->size().width + 12, line->size().height / 2}, Left));
        add(line);
    }
    Ref<Cell> finish() const {
        auto cell = make<Cell>(Size{Area.width, height_ + Gap});
        double top = height_;
        for (const Ref<Node>& thing : things_) {
            cell->addChild(place(thing.get(), {Margin, top}, UpperLeft));
            top -= thing->size().height + Gap;
        }
        return cell;
    }

private:
    std::vector<Ref<Node>> things_;
    double height_ = 0;
};

void addOwnRank(Page& page) {
    const Arena& arena = session<Arena>();
    auto award = ArenaDM::getAwardByRank(arena.rank);
    std::string words = fill(text("ArenaText", 40), {std::to_string(arena.rank)});
    if (award && award->rankBegin == award->rankEnd) words += text("ArenaText", 41);
    if (award && award->rankBegin != award->rankEnd)
        words +=
            fill(text("ArenaText", 42), {std::to_string(award->rankBegin), std::to_string(award->rankEnd)});
    page.addWords(words, textColor("ArenaText", 22));
    if (award) page.add(createAwardLine(award->awards));
    page.addCaptioned(text("ArenaText", 23), textColor("ArenaText", 23),
                      make<BitmapLabel>(numberFont(Digits), std::to_string(arena.bestRank)));
}

} // namespace

ArenaRuleDescDlg::ArenaRuleDescDlg()
    : BaseDialog("dlg_bg_3.png", {.size = Board}) {
    closeOutside();
    place(bg()->add<Label>(text("TKText", 22), FONTS_SIZE_HUGE), {Board.width / 2, Board.height - 50});

    Page page;
    addOwnRank(page);
    page.addWords(text("ArenaText", 28), Hue::Cream);
    int place = 0;
    for (const ArenaDM::RankAward& award : ArenaDM::getRankAwards())
        page.addCaptioned(fill(text("ArenaText", 43), {std::to_string(++place)}), textColor("ArenaText", 23),
                          createAwardLine(award.awards));
    auto* list = bg()->add<ListView>(Area);
    list->addCell(page.finish());
    list->createSlider();
}
