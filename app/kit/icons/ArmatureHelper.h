#pragma once

#include "engine/world/Ref.h"

#include <string>

class Armature;

/// Figures and effects from their animation files. They are shared: making one again costs little, and what
/// nobody shows any more is let go of with the other pictures.
namespace ArmatureHelper {

/// A figure whose files bear its name: `createArmature("caocao", "image/animation/hero/")`.
Ref<Armature> createArmature(const std::string& name, const std::string& folder);

/// An effect of the interface, by its own name and that of its skeleton file. Several skeletons may share the
/// atlas of another: `createEffect("ppp_mc", "ui_shop_zhakuopu", "ui_shop")`.
Ref<Armature> createEffect(const std::string& name, const std::string& skeleton, const std::string& atlas = {});

} // namespace ArmatureHelper
