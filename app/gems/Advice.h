#pragma once

#include "gamedata/heroes/Hero.h"

#include <string_view>

class Dialog;
class Node;

// The left sheet of a gem's dialogs, where it tells how things stand.

/// Whose gem it is, and a face beside the words that is glad or at a loss.
void addAdvice(Node* sheet, const HeroTable& owner, bool glad, std::string_view words,
               std::string_view regret = {});
/// A button that leaves for the star platform, where gems come from.
void addWayToStars(Node* sheet, Dialog* from);

/// The player's own hero, or the hero as everyone begins.
HeroTable findOwner(int64_t heroId);
