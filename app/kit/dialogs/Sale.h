#pragma once

#include "engine/world/Ref.h"

class Dialog;

/// What a screen sells just now: the dialog that shows it, or the question whether to pay. It closes when the
/// goods change, so that nobody pays for something else than he was asked about.
class Sale {
public:
    void open(const Ref<Dialog>& dialog);
    void goodsChanged();

private:
    Handle<Dialog> dialog_;
};
