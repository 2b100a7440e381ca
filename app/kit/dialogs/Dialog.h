#pragma once

#include "engine/world/Node.h"

#include <functional>
#include <string>

/// The base of everything that opens over a screen: dims it, takes every touch while open, comes in and leaves
/// with a movement of its background, which carries all of its content. Most dialogs build on `BaseDialog`,
/// whose background is a picture.
class Dialog : public Node {
public:
    /// How it comes in: the last three tell the way that it goes.
    enum Enter {
        ENTER_ACTION_NONE,
        ENTER_ACTION_SHAKE,
        ENTER_ACTION_SCALE,
        ENTER_ACTION_UP,
        ENTER_ACTION_RIGHT,
        ENTER_ACTION_LEFT,
    };
    static constexpr int Z = 10000;

    /// `alpha` is how much the screen darkens, 0 to 255. The background stands at `position` in the window.
    Dialog(int alpha, Ref<Node> background, Vec2 position, Enter enter = ENTER_ACTION_NONE);

    /// Over the screen that is seen, and part of it: `make<SellDlg>(item)->open();` It waits beneath a screen
    /// that opens over its own, and goes when its own goes.
    void open();
    /// Over everything, whatever becomes of the screens: for news that belong to none of them, such as a lost
    /// connection, a prize or a new level.
    void openOverAll();
    /// Leaves with its movement. `decided`, what the dialog is closed for, is done at once: the movement is for
    /// the eye alone, and whoever is led away before its end has decided all the same. Closing again is safe.
    void startCloseDialog(std::function<void()> decided = {});
    /// Goes at once.
    void close();
    bool closing() const { return closing_; }

protected:
    /// The node that everything on the dialog hangs on.
    Node* bg() const { return background_; }
    /// A press that ends beside the background closes the dialog.
    void closeOutside(std::function<void()> decided = {});
    /// The same, heard.
    void closeOutsideWith(std::string_view sound);
    void keepOutside() { closesOutside_ = false; }
    /// Closes once what it is about is gone: somebody else was faster, or only a reload tells that it is done.
    void closeWhen(std::function<bool()> over);

    /// The movement is over: time for requests, timers and what the eye should follow.
    virtual void onShowEnd() {}

    void onEnter() override;

private:
    /// One that makes way for another leaves the darkening to it, or the screen would sink into black for a
    /// moment.
    static void darkenOnce();
    void leave();
    void hideContent();

    Node* shade_;
    Node* background_;
    Enter enter_;
    bool closesOutside_ = false;
    bool closing_ = false;
    std::function<void()> whenOutside_;
    std::string outsideSound_;
};
