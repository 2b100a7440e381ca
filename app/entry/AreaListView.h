#pragma once

#include "kit/lists/GridList.h"

/// The sections of ten into which the servers are cut: "1--10区".
class AreaListView : public GridList {
public:
    static constexpr size_t SectionLength = 10;
    AreaListView(Rect place, size_t servers, std::function<void(size_t section)> chosen);
};
