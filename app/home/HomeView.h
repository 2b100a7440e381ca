#pragma once

#include "engine/world/Node.h"

class HomeMapListView;

/// The town to which the player returns between all features: its houses, and over them the lord, the money and
/// the buttons that lead everywhere else.
///
/// It hears "onUIFront" at each return and "open7DaysView" when the game begins. By "renewTown" the guide leads
/// back to it, by "showHouse" to the x of the house that it means.
class HomeView : public Node {
public:
    HomeView();

    /// From 0 at the town's left end to negative values.
    void setOffset(double x);
    double getHomeWidth() const;

private:
    void build();
    void renew();
    void returnHome();
    void open7DaysView();

    /// Dialogs that are open above it stay when it is built anew.
    Node* town_ = nullptr;
    HomeMapListView* map_ = nullptr;
};
