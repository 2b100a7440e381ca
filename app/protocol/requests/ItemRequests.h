#pragma once

#include "protocol/Request.h"

#include <map>
#include <vector>

/// Items and equipment.
namespace ManagerRequest {

/// Each item is {itemType, itemId, itemCount}.
void requesSellItem(Listener<Request&> listener, const Value& sells);
void requestPromoteEquip(Listener<> listener, int64_t heroId);
void requestUpgradeEquip(Listener<> listener, Listener<int64_t> errorListener, int64_t heroId, int64_t index);
void requestMergeMeta(Listener<> listener, Listener<int64_t> errorListener, int64_t metaId);
/// Uses one kind of item on several heroes; counts by hero.
void requestUseItem(Listener<> listener, const std::map<int64_t, int64_t>& heroCounts, int64_t itemId);
/// Uses several kinds of items on one hero; counts by item.
void requestUseItemExt(Listener<> listener, int64_t heroId, const std::map<int64_t, int64_t>& itemCounts);
void requestUserSkillProp(Listener<Request&> listener, int64_t itemId, int64_t count);
void requestUseBox(Listener<> listener, int64_t itemId, int64_t count);
void requestUsePowerItem(Listener<> listener, int64_t itemId);
void requestGetItemCount(Listener<Request&> listener, int64_t type, int64_t id);
/// The locked lines, 1 to 3, stay as they are.
void requestImbueEquip(Listener<> listener, int64_t heroId, int64_t equipType,
                       const std::vector<int64_t>& lockIndex);
void requestAcceptImbue(Listener<> listener);
void requestImbueSuperEquip(Listener<> listener, int64_t heroId, const std::vector<int64_t>& lockIndex);
void requestAcceptSuperEquipImbue(Listener<> listener);
void requestUpgradeSuperEquip(Listener<> listener, Listener<int64_t> errorListener, int64_t heroId);

} // namespace ManagerRequest
