#pragma once

class Display;

/// What the widgets take of which every screen is made.
struct KitFigures {
    double listFrame;     ///< milliseconds of a usual frame while a list of 500 heroes scrolls
    double slowListFrame; ///< one in a hundred takes longer
    double dialog;        ///< milliseconds from the tap to the first picture of a dialog full of prizes
};
/// With the game prepared.
KitFigures measureKit(Display& display);
