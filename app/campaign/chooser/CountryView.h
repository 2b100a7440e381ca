#pragma once

#include "engine/world/Node.h"

/// The map of the country with the city of each chapter, taken or not.
class CountryView : public Node {
public:
    CountryView();
};
