#pragma once

#include "engine/services/Value.h"

#include <deque>
#include <string>
#include <vector>

/// Something that a lesson shows or does.
struct GuideAction {
    enum Type : char {
        Say = 'a',    ///< words with a portrait
        Tap = 'b',    ///< a thing to tap; nothing else can be
        News = 'c',   ///< words that go by themselves
        Act = 'd',    ///< nothing to see
        Choose = 'e', ///< a question with two answers, or what came of the answer
        Hold = 'f',   ///< the destiny stone, to be held until it has raised the hero
        /// Heroes to tap until nobody or no place is left; in the script a tap for "GoInToBattle".
        LineUp = 'g',
    };
    Type type = Act;
    std::string text = {};
    int picType = 7;       ///< the portrait: 7 is the adviser's
    bool question = false; ///< of a choice
    /// What to tap, by its words or its picture's file, as `SceneQuery` finds it; "beside" an open dialog, to
    /// close it. Words are given as they shipped: whatever an update makes of them is found, too. Names of
    /// heroes, towns and things aren't, so these go by their pictures.
    std::string on = {};
    std::string when = {}; ///< words that must stand on the screen for it, alone
    std::string act = {};  ///< what is done then, mostly by `GuideActs`
    Value actParam = {};
    int time = 0;          ///< milliseconds until the next step, if it needs more than others
    bool skip = false;     ///< beside these words the player may end the guide
    bool showOpen = false; ///< a building opens there first
    /// If there is nothing to tap, or the player has reached what it is for, the lesson goes on without; it
    /// leaves out so many steps, this one counted.
    int optional = 0;
    Value until = {}; ///< as `GuideAims::isReached` reads it
};

/// One lesson of the newbie guide.
struct GuideRecord {
    /// Up to 199 for the lord's levels, from 200 for stages. The account keeps only the furthest of each.
    int id = 0;
    int prev = 0; ///< it follows that one
    /// What it begins with, unless another lesson leads to it: a stage is won (the first manor counts as stage
    /// 1), the lord comes to a level, or to the one that opens a module.
    int64_t stage = -1;
    std::vector<int64_t> levels = {};
    int module = 0;
    std::string screen = {}; ///< the door to what it is about; without one it is passed over
    /// What it leads to, as `GuideAims::isReached` reads it. Who has that already is spared it, and who hasn't
    /// at its end hasn't learnt it.
    Value until = {};
    std::deque<GuideAction> process = {};
    /// So often it may still lead back until the next login. Whatever leads the player around in a circle, he
    /// gets out.
    int detoursLeft = 4;
};

/// A word of advice in a guided battle.
struct BattleTip {
    std::string text = {};
    bool pointer = false; ///< a short word and a place to tap, in place of a portrait
    int picType = 0;      ///< the portrait
    int picPos = 1;       ///< 1: on the left

    std::string act = {};
    int time = 0; ///< milliseconds until the next
    bool skip = false;
};

/// All of it, as `res/guide/` tells. The login's own copy is `session<GuideScript>()`.
struct GuideScript {
    GuideScript();

    std::vector<GuideRecord> lessons;
    /// For each battle its phases.
    std::vector<std::vector<std::vector<BattleTip>>> battles;
};
