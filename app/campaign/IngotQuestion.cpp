#include "campaign/IngotQuestion.h"

#include "gamedata/Lord.h"
#include "kit/dialogs/Toast.h"
#include "shell/Session.h"
#include "tables/Texts.h"

IngotQuestion::IngotQuestion(std::string_view question, double price, Answered agreed)
    : ConfirmDialog(question, std::move(agreed))
    , price_(price) {}

void IngotQuestion::onOk() {
    if (session<Lord>().ingot < price_) return Toast::show(text("ExchangeText", 9));
    ConfirmDialog::onOk();
}
