#include "kit/dialogs/MessageText.h"

#include "engine/pictures/Label.h"
#include "kit/Place.h"
#include "shell/Global.h"

Label* addMessage(Node* background, std::string_view message) {
    auto* words = background->add<Label>();
    words->setBox({480, 120});
    words->setAlign(Align::Center);
    setMessage(words, message);
    return place(words, {background->size().width / 2, background->size().height - 150});
}

void setMessage(Label* words, std::string_view message) {
    constexpr double Room = 172, Smallest = 8;
    words->setText(message);
    double size = FONTS_SIZE_BIG;
    words->setFontSize(size);
    while (words->lineCount() * words->lineHeight() > Room && size > Smallest) words->setFontSize(--size);
}
