#include "kit/icons/ArmatureHelper.h"

#include "engine/pictures/Armature.h"

namespace {

Ref<Armature> load(const std::string& name, const std::string& skeleton, const std::string& atlas) {
    Armatures::load(atlas + ".pvr.ccz", atlas + ".plist", skeleton + ".xml");
    return make<Armature>(name);
}

} // namespace

Ref<Armature> ArmatureHelper::createArmature(const std::string& name, const std::string& folder) {
    return load(name, folder + name, folder + name);
}

Ref<Armature> ArmatureHelper::createEffect(const std::string& name, const std::string& skeleton,
                                           const std::string& atlas) {
    std::string folder = "image/animation/effect/";
    return load(name, folder + skeleton, folder + (atlas.empty() ? skeleton : atlas));
}
