#pragma once

#include "kit/dialogs/BaseDialog.h"

/// Which hero goes to the camp, and into which of its places.
class MyHeroSelectDlg : public BaseDialog {
public:
    explicit MyHeroSelectDlg(int64_t position);

private:
    void ask(int64_t heroId);
    void send(int64_t heroId);

    int64_t position_;
};
