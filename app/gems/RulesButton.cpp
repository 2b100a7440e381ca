#include "gems/RulesButton.h"

#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/RuleDescDlg.h"
#include "shell/Global.h"
#include "tables/Texts.h"

void addRulesButton(Node* screen, int rules) {
    auto* button = screen->add<MenuButton>(
        "btn_1", [rules] { make<RuleDescDlg>(text("GemText", rules))->open(); }, text("TKText", 22));
    place(button, {GAME_ORIGIANL_X + GAME_SIZE_WIDTH - 82, GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT - 38});
}
