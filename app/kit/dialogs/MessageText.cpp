#include "kit/dialogs/MessageText.h"

#include "engine/pictures/Label.h"
#include "kit/Place.h"
#include "shell/Global.h"

Label* addMessage(Node* background, std::string_view message) {
    auto* label = background->add<Label>(message, FONTS_SIZE_BIG);
    label->setBox({480, 120});
    label->setAlign(Align::Center);
    return place(label, {background->size().width / 2, background->size().height - 150});
}
