#include "kit/dialogs/MessageText.h"

#include "engine/pictures/Label.h"
#include "kit/Place.h"
#include "shell/Global.h"

Label* addMessage(Node* background, std::string_view message) {
    auto* label = background->add<Label>(message, FONTS_SIZE_BIG);
    constexpr double Width = 480, Narrowest = 240, Height = 160;
    label->setBox({Width, Height});
    // Lines of like length, so that no single character is left for the last one.
    int lines = label->lineCount();
    double width = Width;
    while (lines > 1 && width > Narrowest && label->lineCount() == lines) label->setBox({width -= 10, Height});
    label->setBox({lines > 1 ? width + 10 : Width, Height});
    label->setAlign(Align::Center, VerticalAlign::Middle);
    return place(label, {background->size().width / 2, background->size().height - 140});
}
