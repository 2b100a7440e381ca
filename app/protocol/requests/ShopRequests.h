#pragma once

#include "protocol/Request.h"

/// Shops, and money spent or paid in.
namespace ManagerRequest {

void requestIngotBuy(Listener<> listener, int64_t buyType);
void requestRefreshShop(int64_t type, Listener<> listener);
void requestGetShop(int64_t type, Listener<> listener);
void requestBuyInShop(int64_t type, int64_t idx, Listener<> listener, Listener<int64_t> errorListener);
void requestGetRecharge(Listener<Request&> listener, bool mask = true);

} // namespace ManagerRequest
