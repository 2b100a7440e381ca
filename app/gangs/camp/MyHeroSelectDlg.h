#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "protocol/Listener.h"

/// Which hero goes to the camp, into a place that counts from 0.
class MyHeroSelectDlg : public BaseDialog {
public:
    MyHeroSelectDlg(size_t slot, Listener<> sent);

private:
    void ask(int64_t heroId);
    void send(int64_t heroId);

    size_t slot_;
    Listener<> sent_;
};
