#pragma once

#include "kit/buttons/Button.h"

/// A box to tick.
///
///     add<CheckBox>([this](bool checked) { remember(checked); });
class CheckBox : public Button {
public:
    using Changed = std::function<void(bool checked)>;
    /// Without pictures it shows the common tick box.
    explicit CheckBox(Changed changed = {}, Ref<Node> unchecked = {}, Ref<Node> checked = {});

    /// Only a tap tells `changed`.
    void setChecked(bool checked);
    bool isChecked() const { return checked_; }

private:
    Ref<Node> uncheckedPicture_;
    Ref<Node> checkedPicture_;
    Changed changed_;
    bool checked_ = false;
};
