#pragma once

#include "kit/dialogs/BaseDialog.h"

/// What the encyclopedia tells about one thing, beside its picture.
class IntroduceDlg : public BaseDialog {
public:
    /// The title is a picture's path.
    IntroduceDlg(const std::string& title, Ref<Node> picture, std::string_view words);
};
