#pragma once

#include "engine/world/Node.h"

class NinePatch;

/// The hit points over a fighter's head. What is lost stays golden for a moment.
class HpBar : public Node {
public:
    /// Green or red, with the share that is there.
    HpBar(bool friendly, double share, double width = 70);

    void setValue(double share);

private:
    NinePatch* golden_;
    NinePatch* bar_;
};
