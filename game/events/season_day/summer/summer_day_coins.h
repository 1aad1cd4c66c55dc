// The count of the summer day's coins, and the offer of more for who has won all its levels.
#pragma once

#include "game/events/shared/event_window.h"
#include "game/ui/bars/res_bar.h"
#include "game/ui/rewards/reward_source.h"

namespace events::season_day {

// On a <season_day.coins>.
class SummerDayCoinNumber : public ResBar {
    COMPONENT(SummerDayCoinNumber)
public:
    void HideAdd() override { ShowAdd(false); }
    void Created() override;

private:
    void ShowAdd(bool isShown);
    void onAddButtonClick() override;
};

class SummerDayBuyPropNoticeController : public EventWindow {
    COMPONENT(SummerDayBuyPropNoticeController)
public:
    static constexpr int ProductType = 10;

    // Nothing opens where the store doesn't sell them.
    static void Open();

private:
    void PrivateAwake() override;
};

}  // namespace events::season_day
