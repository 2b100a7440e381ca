#pragma once

#include "engine/world/Node.h"
#include "player/gangs/Gang.h"
#include "protocol/Listener.h"

class InputField;

/// Finds one gang by its id.
class SearchPage : public Node {
public:
    SearchPage(Size size, Listener<> joined);

private:
    void search();
    void show(const std::vector<GangOffer>& found);

    InputField* id_;
    Node* found_ = nullptr;
    Listener<> joined_;
};
