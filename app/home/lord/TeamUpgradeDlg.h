#pragma once

#include "kit/dialogs/BaseDialog.h"

#include <vector>

struct ModuleRow;

/// Celebrates a rise of the lord's level: what it brought, and what opens now and next.
class TeamUpgradeDlg : public BaseDialog {
public:
    /// `closed` runs after the guide was told.
    TeamUpgradeDlg(int oldLevel, int newLevel, std::function<void()> closed = {});

protected:
    void onShowEnd() override;

private:
    TeamUpgradeDlg(int oldLevel, int newLevel, std::function<void()> closed,
                   const std::vector<ModuleRow>& openings);
    void addTitle();
    void addGains(int oldLevel);
    void addOpening(const ModuleRow& module, double x);

    int level_;
    std::function<void()> whenOver_;
};
