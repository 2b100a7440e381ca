#include "heroes/dialogs/HeroUpStarConfirmDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Lord.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/text/NumberHelper.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

constexpr double LetterSize = 23;

/// Pieces of one line, centred as a whole.
void addLine(Node* on, double y, const std::vector<Ref<Node>>& pieces) {
    double width = 0;
    for (const Ref<Node>& piece : pieces) width += piece->size().width * piece->scaleX() + 4;
    double left = (on->size().width - width) / 2;
    for (const Ref<Node>& piece : pieces) {
        on->addChild(place(piece.get(), {left, y}, Left));
        left += piece->size().width * piece->scaleX() + 4;
    }
}

Ref<Node> words(std::string_view text, Color color = Hue::Cream) {
    return make<Label>(text, LetterSize, color);
}

} // namespace

HeroUpStarConfirmDlg::HeroUpStarConfirmDlg(const std::string& heroName, double cost, Answered ok,
                                           Purpose purpose)
    : ConfirmDialog("", std::move(ok)) {
    cancelButton()->setSound("ui_click_button");
    closeOutsideWith("ui_click_button");
    bool enough = session<Lord>().coin >= cost;
    auto coin = make<Sprite>(commonImage("icon_coin.png"));
    coin->setScale(0.75);
    std::vector<Ref<Node>> question = {
        words(text("SignInText", enough ? 27 : 28)), coin, words(NumberHelper::grouped(cost), Hue::Gold),
        words(text("SignInText", purpose == RaiseStar ? 29 : 31)), words(heroName, Hue::Bad)};
    if (purpose == RaiseStar) question.push_back(words(text("SignInText", 30)));
    double middle = bg()->size().height / 2 + 40;
    addLine(bg(), enough ? middle : middle + 24, question);
    if (!enough) addLine(bg(), middle - 20, {words(text("SignInText", 32))});
}
