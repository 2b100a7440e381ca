#pragma once

#include "kit/dialogs/ConfirmDialog.h"

/// Asks whether to spend ingots. With too few of them it says so, and stays.
class IngotQuestion : public ConfirmDialog {
public:
    IngotQuestion(std::string_view question, double price, Answered agreed);

protected:
    void onOk() override;

private:
    double price_;
};
