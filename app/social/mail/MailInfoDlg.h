#pragma once

#include "engine/services/Value.h"
#include "kit/dialogs/BaseDialog.h"
#include "protocol/Listener.h"

struct Mail;

/// A mail: its words, its gifts and the way to take them.
class MailInfoDlg : public BaseDialog {
public:
    /// `closed` hears when the mail has gone, or has found its new place.
    MailInfoDlg(const Value& key, Listener<> closed);

private:
    void addGifts(const Mail& mail);
    void leave();

    Value key_;
    Listener<> closed_;
};
