#pragma once

#include "engine/pictures/ColoredText.h"
#include "gamedata/items/GemDM.h"
#include "kit/dialogs/TriumphDlg.h"

/// What came of a gem: it was made, or a hero wears it now.
class GemResultDlg : public TriumphDlg {
public:
    static Ref<GemResultDlg> made(const Gem& gem);
    /// Making may fail.
    static Ref<GemResultDlg> failed();
    /// The third gem brings the hero a skill.
    static Ref<GemResultDlg> equiped(const Gem& gem);

    GemResultDlg(const std::string& title, const ColoredText& words, const Gem* gem);

private:
    void addSkill(const HeroKind& hero);

    Node* gem_ = nullptr;
};
