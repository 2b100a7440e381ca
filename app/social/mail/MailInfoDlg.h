#pragma once

#include "engine/services/Value.h"
#include "kit/dialogs/BaseDialog.h"

struct Mail;

/// A letter: its words, its gifts and the way to take them.
class MailInfoDlg : public BaseDialog {
public:
    explicit MailInfoDlg(const Value& key);

private:
    void addGifts(const Mail& mail);
    void leave();

    Value key_;
};
