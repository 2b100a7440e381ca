#pragma once

#include "engine/world/Node.h"
#include "kit/Hue.h"

#include <optional>
#include <string>
#include <string_view>

class MenuButton;

/// The base of every screen: a picture that fills the window, the central panel that carries the content, the
/// return button, and on request a title and the bar of coins, ingots and power.
///
///     FameView::FameView()
///         : UIView("FameView") {
///         setTitle("image/title/ui/title_fame.png");
///         addTitleView();
///         auto* lords = getPanel()->add<CardList<FameRank>>(Inside, 1, 110, drawLord);
///         lords->whenTapped(showLord);
///         auto top = [] { return FameRankBo::getTop(FameRankBo::RANK_FIGHT); };
///         follow(this, top, [lords](const std::vector<FameRank>& now) { lords->refill(now); });
///     }
///
///     UIDirector::pushUI(make<FameView>(), UIDirector::UI_LEVEL_MIN);
///
/// What the screen follows (`kit/Follow.h`) and what is bound to it ends with it. When a screen above it
/// closes, it gets the event "onUIFront"; when a press on a dialog over it closes that, "onDialogAnswered".
class UIView : public Node {
public:
    /// Others know the screen by its name: `UIView::top("TreasureView")`.
    explicit UIView(std::string_view name, const std::string& background = "image/scene/bg_general.jpg");
    const std::string& name() const { return name_; }
    /// The top screen, if it is the one of that name.
    static UIView* top(std::string_view name);

    /// What the panel's frame and its title leave free.
    static constexpr Rect Inside = {42, 42, 916, 440};

protected:
    /// Leads back to the screen beneath.
    virtual void onReturnCallback();

    Node* getBg() const { return background_; }
    /// Nothing once it was removed.
    Node* getPanel() const { return panel_; }
    /// Each screen has one at first; false is for those that fill the window with a picture of their own.
    void hasPanel(bool has);
    /// A title picture on the plate at the panel's upper edge; replaces the one before.
    void setTitle(const std::string& picture);
    /// The same in words, for a title that changes.
    void setTitleText(std::string_view words, Color color = Hue::Gold);
    Node* getTitleBg() const { return titlePlate_; }
    MenuButton* getReturnButton() const { return returnButton_; }

    /// The bar of coins, ingots and power. There is one; a later call can only move it to another `z`.
    void addTitleView(std::optional<int> z = {});
    /// The bar of another currency, for a shop of that kind.
    void addShopTitleView(int shopKind);

    void onExit() override;

private:
    void showTitle(Ref<Node> title);

    std::string name_;
    Node* background_;
    Node* panel_;
    Node* titlePlate_ = nullptr;
    Node* titleView_ = nullptr;
    MenuButton* returnButton_;
};
