#pragma once

#include "engine/world/Node.h"
#include "protocol/Listener.h"

class GangIcon;
class InputField;

/// A name, a shield and a purse of ingots make a new gang.
class FoundingPage : public Node {
public:
    explicit FoundingPage(Size size);

private:
    void choseIcon();
    void found();
    void create(const std::string& name);

    InputField* name_;
    GangIcon* icon_;
    int64_t selectedGangIconId_ = 1;
};
