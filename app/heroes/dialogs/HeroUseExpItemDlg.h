#pragma once

#include "heroes/FedHero.h"
#include "kit/dialogs/BaseDialog.h"

#include <array>
#include <vector>

class ExperienceBar;
class HeroHead;
class Label;
class TouchButton;

/// Feeds experience items to one hero, for as long as the player holds one down. What was used goes to the
/// server when the player closes it or is led away.
class HeroUseExpItemDlg : public BaseDialog {
public:
    explicit HeroUseExpItemDlg(int64_t heroId);

    /// From the smallest to the largest.
    static constexpr std::array<int64_t, 3> Items = {2, 3, 4};

private:
    struct Stock {
        int64_t itemId;
        int used;
        TouchButton* button;
    };
    void addStock(int64_t itemId);
    static double leftOf(const Stock& stock);
    void hold(size_t stock);
    void letGo();
    void useHeld();
    void showHero();
    void send();

    FedHero fed_;
    std::vector<Stock> stocks_;
    size_t held_ = 0;
    TimerId holding_ = 0;
    int frames_ = 0;

    Node* plate_ = nullptr;
    HeroHead* head_ = nullptr;
    ExperienceBar* bar_;
};
