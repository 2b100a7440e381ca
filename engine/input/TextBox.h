#pragma once

#include "engine/input/Draft.h"
#include "engine/world/Node.h"

#include <functional>
#include <string>
#include <string_view>

class Label;
class TextLines;

/// Entry of text: tapped, it takes the keyboard (the input method too) until return or a press elsewhere. The
/// caret stands where it was tapped, and marks what it is pulled over. Hidden, also through a parent, the box
/// takes no input.
class TextBox : public Node {
public:
    enum class Change { Began, Changed, Return, Ended };

    explicit TextBox(Size size, double fontSize = 24, Color color = {});
    ~TextBox() override;

    void setText(std::string_view text);
    const std::string& text() const { return draft_.text; }
    /// Most characters that can be typed; 0 is any number.
    void setMaxLength(int characters) { maxLength_ = characters; }
    /// Shows a star for each character.
    void setMasked(bool masked);
    /// Takes digits only.
    void setNumeric(bool numeric) { numeric_ = numeric; }
    /// Written with the letters and digits on the keys: an input method would put other characters in their
    /// place, unseen behind stars, and show a secret among its choices.
    void setKeysOnly(bool keysOnly) { keysOnly_ = keysOnly; }
    /// Words that don't fit go on in the next line.
    void setMultiline(bool multiline);
    void setColor(Color color) override;

    /// One handler; the text may be read and set inside.
    void onChange(std::function<void(Change)> handler);

    void beginEntry();
    void endEntry();

    /// The box that is being filled, if any: it gets what the keyboard or a test types.
    static TextBox* active();
    void type(std::string_view text);
    /// Text that an input method is still composing.
    void compose(std::string_view text);
    enum class Key { Left, Right, Up, Down, Home, End, Backspace, Delete };
    /// With Shift, the caret marks what it passes.
    void press(Key key, bool shift = false);
    void pressReturn();
    void markAll();
    /// What is marked, to be copied: nothing from behind stars.
    std::string marked() const;
    /// Where that begins which is typed or composed now, in the box's own space.
    Rect entryPlace() const;

protected:
    void onExit() override;
    void paint(Canvas& canvas) override;

private:
    void follow(const Touch& touch);
    /// The place that a key leads to.
    size_t goal(Key key);
    void replaceMark(std::string_view text);
    void tell(Change change);
    void show();
    /// Where a line that may be too long for the box begins, so that its caret is in sight.
    double leftWithCaret() const;
    TextLines lines() const;
    Rect caret() const;
    /// Remembers, too, at which end of a line that is.
    size_t placeAt(Vec2 point);

    Draft draft_;
    std::string composing_;
    /// What stands in the box: with what is being composed, marked, or behind stars.
    Draft seen_;
    /// A place between two lines where the caret was led to the end of the first.
    size_t lineEnd_ = std::string::npos;
    std::function<void(Change)> handler_;
    Label* label_;
    TimerId watch_ = 0;
    int64_t shownSince_ = 0;
    int maxLength_ = 0;
    bool masked_ = false;
    bool numeric_ = false;
    bool keysOnly_ = false;
    bool multiline_ = false;
};
