#pragma once

#include "gamedata/items/GemDM.h"
#include "kit/dialogs/PairDialog.h"

/// Makes a gem of its model and cream.
class GemMadeDlg : public PairDialog {
public:
    explicit GemMadeDlg(int64_t modelId);

private:
    void advise(const GemDM::Model& model);
    void makeGem();

    int64_t modelId_;
};
