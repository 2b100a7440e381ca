#pragma once

#include "kit/lists/CardList.h"

/// The sections of ten into which the servers are cut, counted from 0: "1--10区".
class AreaListView : public CardList<int> {
public:
    static constexpr int SectionLength = 10;
    AreaListView(Rect place, int servers, std::function<void(int section)> chosen);
};
