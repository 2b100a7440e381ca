#pragma once

#include "engine/services/Files.h"

#include <optional>

/// A cache of what is worked out from the tables: on first use, and anew after an update has brought others.
/// Always static:
///
///     static Cached<std::map<int64_t, Gem>> gems(readGems);
///     gems->at(7)
template<class Result>
class Cached {
public:
    explicit Cached(Result (*work)())
        : work_(work) {
        Files::whenReplaced([this] { result_.reset(); });
    }
    Cached(const Cached&) = delete;

    const Result& operator*() {
        if (!result_) result_ = work_();
        return *result_;
    }
    const Result* operator->() { return &**this; }

private:
    Result (*work_)();
    std::optional<Result> result_;
};
