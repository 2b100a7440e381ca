#include "kit/dialogs/Sale.h"

#include "kit/dialogs/Dialog.h"

void Sale::open(const Ref<Dialog>& dialog) {
    dialog_ = dialog;
    dialog->open();
}

void Sale::goodsChanged() {
    if (dialog_) dialog_->startCloseDialog();
}
