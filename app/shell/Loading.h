#pragma once

#include "engine/world/Node.h"

/// Covers the screen while an answer is awaited: takes every touch at once, and dims after 0.1 s.
class Loading : public Node {
public:
    Loading();

protected:
    void onExit() override;

private:
    void dim(int darkness);

    Node* shade_ = nullptr;
};
