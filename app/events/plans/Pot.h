#pragma once

#include "player/events/ServerActivityBO.h"

#include <string>

class Node;

/// The pots of the cornucopia, 1 to 3: bronze, silver and gold.
namespace Pot {

inline constexpr int Count = ServerActivityBO::Pots;
std::string picture(int pot);
/// Its name as a picture, and in words.
std::string namePicture(int pot);
const std::string& name(int pot);

/// One of the things that a pot pays, in a row.
inline constexpr double RowHeight = 142;
void drawPrize(Node* card, const ServerActivityPrize& prize);

} // namespace Pot
