#pragma once

#include "items/equip/EquipPanel.h"

#include <array>
#include <optional>

class BitmapLabel;
class ItemView;
class ProgressBar;
class TouchButton;

/// Refines a piece of equipment with stones of four kinds: a tap uses one, holding uses more and more. What
/// they bring is seen at once, and told to the server when the finger is lifted.
class PurifyView : public EquipPanel {
public:
    /// `refused` is called when the server did not accept what was used.
    PurifyView(Node* sheet, const EquipPiece& piece, std::function<void()> refused);
    void refresh() override;

private:
    struct Stone {
        int64_t id;
        int used = 0; ///< since the last press
        ItemView* view = nullptr;
        TouchButton* button = nullptr;
        Node* glow = nullptr;
    };

    void addStone(size_t index);
    void grasp(size_t index);
    void letGo(size_t index);
    /// Why no more of a stone can be used; empty when it can.
    std::string refusal(const Stone& stone) const;
    bool use(size_t index);
    void send();

    int level() const { return shown_.equipPurify[piece().slot() - 1].level; }
    double gathered() const { return shown_.equipPurify[piece().slot() - 1].value; }
    /// Experience from this level to the next; 0 at the last.
    double levelSpan() const;
    /// The share of it that is gathered.
    double progress() const;
    void showAttributes();
    void showLevel();

    std::function<void()> refused_;
    /// The hero as it will be when the server has agreed.
    HeroTable shown_;
    std::array<Stone, 4> stones_;
    /// The stone under the finger; another finger has to wait.
    std::optional<size_t> grasped_;
    bool held_ = false;
    Node* icon_;
    BitmapLabel* levelLabel_;
    ProgressBar* bar_;
    Node* table_ = nullptr;
};
