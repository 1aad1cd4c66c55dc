// The count of the summer day's coins, and the offer of more for who has won all its levels.
#pragma once

#include "game/events/shared/event_window.h"
#include "game/ui/bars/res_bar.h"
#include "game/ui/rewards/reward_source.h"

namespace events::season_day {

// On a <bars.summer_coins>.
class SummerDayCoinNumber : public ResBar {
    COMPONENT(SummerDayCoinNumber)
public:
    // The window to whose bar bought coins fly; else it is the home screen.
    void Init(RewardSource holder) { source = holder; }
    void HideAdd() override;
    void Created() override;
    void Enabled() override;

private:
    void Refresh();
    void onAddButtonClick() override;

    RewardSource source = RewardSource::Other;
    bool leadsToOffer = true;
};

class SummerDayBuyPropNoticeController : public EventWindow {
    COMPONENT(SummerDayBuyPropNoticeController)
public:
    static constexpr int ProductType = 10;

    // Nothing opens where the store doesn't sell them.
    static void Open(RewardSource source);

private:
    void PrivateAwake() override;

    RewardSource source = RewardSource::Other;
};

}  // namespace events::season_day
