#pragma once

#include "protocol/Listener.h"

#include <vector>

/// Gems.
namespace ManagerRequest {

void requestGemNpcSeek(Listener<> listener, int64_t costType);
/// Materials as a flat list: id, count, id, count.
void requestGemConvert(Listener<> listener, const std::vector<int64_t>& metas);
void requestGemMade(Listener<> listener, int64_t moldId);
void requestGemEquiped(Listener<> listener, bool equiped, int64_t keyId);
void requestGemUpgradeStar(Listener<> listener, int64_t gemKeyId, bool equiped);
void requestGemUpgradeQuality(Listener<> listener, int64_t gemKeyId, bool equiped,
                              const std::vector<int64_t>& gemKeyIds);

} // namespace ManagerRequest
