#pragma once

#include "engine/pictures/ColoredText.h"
#include "engine/services/Value.h"

#include <string>
#include <string_view>
#include <vector>

/// The words that the player reads. They stand in tables such as "HomeText", under numbers or names.
/// What isn't there reads as an empty text, and the log tells it as an error.

/// An entry's key: a number, or a name such as "btnText".
class TextKey {
public:
    TextKey(int number)
        : key_(std::to_string(number)) {}
    TextKey(const char* name)
        : key_(name) {}
    TextKey(std::string name)
        : key_(std::move(name)) {}

    std::string_view view() const { return key_; }

private:
    std::string key_;
};

/// The text of an entry, whether it stands alone, with a colour or in a list: then the first.
const std::string& text(std::string_view table, const TextKey& key);
/// One text of an entry that lists several, counted from 1.
const std::string& textItem(std::string_view table, const TextKey& key, int64_t number);
/// The colour of an entry that has one; white for others.
Color textColor(std::string_view table, const TextKey& key);
/// An entry in its own colour, for whatever shows it: `add<Label>(coloredText("HeroText", 40),
/// FONTS_SIZE_SMALL)`. Values go into its placeholders. On a ground where that colour can't be read, write
/// `text` in one of the kit's hues.
ColoredText coloredText(std::string_view table, const TextKey& key, const Value::List& values = {});
/// The whole entry, for those with fields of their own.
const Value& textEntry(std::string_view table, const TextKey& key);

/// Words that were shipped, and after them what an update has made of them: in each entry it may be something
/// else. Knows the tables that were read, and so those of all that is on the screen.
std::vector<std::string> wordings(const std::string& shipped);

/// What a server's error code means to the player.
const std::string& errorText(int64_t code);
bool hasErrorText(int64_t code);

/// Puts values into a text's placeholders from left to right: "%s" takes any value, "%d" a whole number,
/// "%02d" one of two digits, and "%%" stands for one "%". A placeholder without a value stays, values too many
/// are left out, and any other "%" is an ordinary character: texts may come from a server.
std::string fill(std::string_view format, const Value::List& values);
