// The bar of the lives: their number on a heart, and beside it how long until the next, or how long they are unlimited.
#pragma once

#include "game/ui/bars/bar_views.h"
#include "game/ui/bars/res_bar.h"

namespace progress {

class LifeNumber : public ResBar {
    COMPONENT(LifeNumber)
public:
    // Its window calls this every second.
    void UpdateEnergyTime();
    void RefreshEnergyNumChanged();
    // Changes nothing: the time is that of the lives' model.
    void SetTimer(int /*time*/) {}

    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    bool TypeTest(ResourceId changed) const override;
    int CurrentCount() const override;
    void onAddButtonClick() override;

    LifeNumView view;
};

}  // namespace progress
