#pragma once

#include "kit/UIView.h"

class BitmapLabel;
class Label;
class MenuButton;
class ProgressBar;

/// Where ingots are bought for money, and where the VIP levels tell what they bring.
class VipFrameView : public UIView {
public:
    enum class Page { Offers, Privileges };
    explicit VipFrameView(Page page = Page::Offers);

private:
    void addHeader();
    void showLevel(int vip, double total);
    void turn(Page page);

    BitmapLabel* level_ = nullptr;
    ProgressBar* bar_ = nullptr;
    Label* next_ = nullptr;
    MenuButton* toggle_ = nullptr;
    Node* shown_ = nullptr;
    Page page_;
};
