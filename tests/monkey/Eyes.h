#pragma once

#include <string>
#include <vector>

class Node;

/// What a player sees of the running scene, whatever screens there are.
struct Eyes {
    /// Looks at the scene as it is now.
    Eyes();

    /// Where the player is: "HeroView", or "HeroView, SellDlg" while a dialog is open. Errors come anywhere and
    /// make no new place.
    std::string place;
    /// What takes touches: buttons, boxes, lists, maps.
    std::vector<Node*> touchable;
    /// Pictures and texts; often there is a row or a card beneath them that can be tapped.
    std::vector<Node*> painted;
    /// What is wrong with the tree; empty when all is well.
    std::string fault;

    /// What is written on a thing, else the file name of its picture, else what it is.
    static std::string words(const Node* node);
    /// The name of its class.
    static std::string kind(const Node* node);

private:
    void addDialogs(const Node* on);
};
