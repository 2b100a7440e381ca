#include "home/encyclopedia/IntroduceDlg.h"

#include "engine/pictures/NinePatch.h"
#include "kit/Hue.h"
#include "kit/MultiPageView.h"
#include "kit/Place.h"
#include "kit/text/TextView.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr Size Panel = {580, 350};
constexpr double Foot = 52;
constexpr double PictureColumn = 745;

} // namespace

IntroduceDlg::IntroduceDlg(const std::string& title, Ref<Node> picture, std::string_view words)
    : BaseDialog("dlg_bg_11.png") {
    setTitle(title);
    hasCloseButton();
    auto* panel = place(bg()->add<NinePatch>(commonImage("info_bg_73.png"), Panel), {50, Foot}, LowerLeft);
    bg()->addChild(place(picture.get(), {PictureColumn, Foot + Panel.height / 2 + 20}));

    auto fill = [text = std::string(words)](Node* page, size_t) {
        Rect whole = {0, 0, page->size().width, page->size().height};
        page->add<TextView>(whole, text, FONTS_SIZE_MEDIUM, Hue::PaleGold)->addShades();
    };
    Rect page = {15, 6, Panel.width - 30, Panel.height - 12};
    std::vector<std::string> tabs = {text("EncyclopediaText", 1)};
    panel->add<MultiPageView>(page, tabs, fill)->setPageIndex(0);
}
