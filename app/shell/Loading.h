#pragma once

#include "engine/world/Node.h"

/// Lies over a whole scene, and sees to it that what darkens the screen comes and goes without a flash. While
/// an answer is awaited it takes every touch, and dims the screen as far as nothing else does so. It lights the
/// screen up gradually: what comes next, a prize or another question, may be dark again.
class Loading : public Node {
public:
    Loading();

    /// A node darkens the screen, too: by that share of its light, from 0 to 1, when it is opaque.
    static void countIn(Node* shade, double share);

    /// A sign shows by itself that an answer is awaited: as long as it is there the screen isn't dimmed.
    void cover(const Handle<Node>& sign);
    /// Lets touches through at once.
    void uncover();
    bool covers() const { return running() && touchEnabled(); }
    /// The share of the light that it takes now, besides what else darkens the screen.
    double dimming() const;

protected:
    void paint(Canvas& canvas) override;

private:
    void follow();
    void showSpinner();

    Handle<Node> sign_;
    double waited_ = 0;
    double darkness_ = 0; ///< of the screen, whoever darkens it
    double spinning_ = 0; ///< how much of the spinner is seen
    Node* spinner_ = nullptr;
};
