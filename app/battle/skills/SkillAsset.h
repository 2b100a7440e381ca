#pragma once

#include <string>

/// How a skill looks and sounds: the names of its figures, effects and sounds, empty where it has none.
struct SkillAsset {
    std::string name;
    std::string actor; ///< stands in for the caster's own figure
    std::string self_ef;
    std::string self_last_ef;
    std::string opp_target_ef; ///< strikes each target
    std::string opp_sb_ef;     ///< a divine weapon's, on top
    std::string screen_ef;
    std::string custom_ef;
    std::string extend_ef; ///< of a chain, or of a ghost that appears
    bool buffHide = false; ///< the caster's buffs are hidden meanwhile
    bool shake = false;
    std::string sound;
    std::string hitSound;

    /// Nothing for an unknown name.
    static const SkillAsset* find(const std::string& asset);
};
