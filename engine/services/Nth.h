#pragma once

#include <cstddef>
#include <cstdint>
#include <utility>

/// The n-th of a list for players, files, tables and servers, who count from 1.
template<class List>
decltype(auto) nth(List&& list, int64_t number) {
    return std::forward<List>(list)[static_cast<size_t>(number - 1)];
}
