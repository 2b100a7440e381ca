#pragma once

#include "engine/services/Value.h"

/// Reads the table literal that a text holds, as data; nothing of the text is carried out.
///
///     return { ver = "2", stage = { { name = "res/a.json", ["code"] = '5F' }, }, } -- of today
///
/// What stands before and after the braces is passed over. Named values give a record, bare ones a list. A text
/// without a literal, or with one that isn't well formed, gives an absent value.
Value readTableLiteral(std::string_view text);
