#pragma once

#include "kit/MultiPageView.h"

/// Small pages on a dark bed, whose tabs share its width.
class SubPages : public MultiPageView {
public:
    /// The size includes the tabs.
    SubPages(Size size, const std::vector<std::string>& captions, Fill fill);

    static constexpr double TabHeight = 52;
};
