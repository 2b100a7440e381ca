#pragma once

#include "engine/pictures/Label.h"
#include "engine/world/Node.h"

#include <functional>

class Scene;

/// What belongs to no single screen: the cover while a request runs, the floating panels, and the dialogs that
/// any screen may need.
namespace ManagerUI {

/// Covers the screen against touches until `clearShadow`; a slow answer dims it. There is one for all requests.
void showShadow();
void clearShadow();
bool hasShadow();
/// Something that shows by itself that an answer is awaited: as long as it is there the screen isn't dimmed.
void waitWith(Node* sign);
/// A node lies over the screen and takes that share of its light, from 0 to 1, when it is opaque. The screen is
/// dimmed no further than it needs, and when the node goes it lights up gradually: the next may be dark again.
void darkens(Node* shade, double share = 1);
/// For a scene that comes without a fade: it begins as dark as the present one is, and lights up gradually.
void keepDark(Scene* next);

/// Seconds to see that something now costs something.
inline constexpr double ToRead = 0.8;
/// For a moment a screen, dialog or list takes no press where the last one was: whoever taps twice means one
/// deed, and hasn't seen yet what has come under his finger.
void outlastDoubleTap(Node* ground, double time = 0.4);
/// The same until his finger has rested or pressed elsewhere, for what costs much after a show through which he
/// may tap on. Anywhere else the button would seem dead to who taps it again and again.
void outlastTaps(Node* ground);

/// A text with a dark shadow below and to the right.
Ref<Label> createShadowLabel(std::string_view text, double fontSize, Color color = {}, double offset = 2);
/// The bar with coins, ingots and power, in its place at the top.
Ref<Node> createTitleView();

/// One floating panel of each kind at a time.
void addPowerDetailView();
void deletePowerDetailView();
void addVigorDetailView();
void deleteVigorDetailView();
void addGangActiveView();
void deleteGangActiveView();
void addGangBuffView(Node* parent);
void deleteGangBuffView();

/// The server didn't confirm a battle: says so, asks it for the true state, then leads home.
void addCombatErrorDialog();
/// What was refused has been done before, perhaps, and its answer was lost. In place of that dialog when it is
/// open.
void tellMayBeDone();
void addTeamUpgradeDialog(std::function<void()> closed = {});
/// "Not enough power / coins: buy some?" One at a time, whichever it is.
void addBuyActionTipDialog();
void addBuyCoinTipDialog();
void addExitDialog();

/// Lets go of the pictures that nobody shows.
void clearImageCache();

} // namespace ManagerUI
