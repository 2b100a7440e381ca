#pragma once

#include "engine/world/Node.h"

#include <functional>
#include <string>
#include <string_view>

class Label;

/// Entry of text: tapped, it takes the keyboard (the input method too) until return or a press elsewhere.
/// Hidden, also through a parent, it takes no input.
class TextBox : public Node {
public:
    enum class Change { Began, Changed, Return, Ended };

    explicit TextBox(Size size, double fontSize = 24, Color color = {});
    ~TextBox() override;

    void setText(std::string_view text);
    const std::string& text() const { return text_; }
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
    void eraseLast();
    void pressReturn();

protected:
    void onExit() override;
    void paint(Canvas& canvas) override;

private:
    void tell(Change change);
    void show();

    std::string text_;
    std::string composing_;
    std::function<void(Change)> handler_;
    Label* label_;
    TimerId watch_ = 0;
    int maxLength_ = 0;
    bool masked_ = false;
    bool numeric_ = false;
    bool keysOnly_ = false;
    bool multiline_ = false;
};
