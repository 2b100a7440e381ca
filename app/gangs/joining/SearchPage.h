#pragma once

#include "engine/world/Node.h"
#include "player/gangs/Gang.h"
#include "protocol/Listener.h"

class InputField;

/// Finds one gang by its id.
class SearchPage : public Node {
public:
    explicit SearchPage(Size size);

private:
    void search();
    void show(const std::vector<GangOffer>& found);

    InputField* id_;
    Node* found_ = nullptr;
};
