#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "player/heroes/GemBO.h"
#include "protocol/Listener.h"

class ListView;

/// What each conversion has brought, one after another.
class GemConvertResultDlg : public BaseDialog {
public:
    GemConvertResultDlg(const GemBO::Conversions& conversions, Listener<> closed);

protected:
    void onShowEnd() override;

private:
    void reveal(const GemBO::Conversion& conversion);
    /// What the conversion brought, one thing after another.
    void tell(Node* panel, const GemBO::Conversion& conversion);

    GemBO::Conversions conversions_;
    ListView* list_;
    Listener<> closed_;
};
