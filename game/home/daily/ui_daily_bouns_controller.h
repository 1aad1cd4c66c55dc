// The calendar of the daily bonus, with the button that claims today's.
#pragma once

#include "engine/ui/image.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/home/daily/daily_bonus_model.h"
#include "game/ui/ui_window_controller.h"

namespace home {

// Binds the seven day tiles, the claim button and its label to nodes of one prefab, and keeps the
// day on show and the claim state between calls. Open takes no arguments, so what the window shows
// has to come from its own fields and the game's models, not from the caller.
class UIDailyBounsController : public UIWindowController {
    COMPONENT(UIDailyBounsController)
public:
    static void Open();

    void Destroyed() override;

private:
    struct DayItem : View {
        Bound<Image> RewardIcon{this, "SpImage"};
        Bound<Node> CurDayNode{this, "dayCurrent"};
        Bound<Node> DayNode{this, "dayFuture&Past"};
        Bound<Node> CompletedDayNode{this, "daycomplete"};
    };
    struct CalendarView : View {
        VIEW(CalendarView, "Prefabs/UI/DailyTask/UIDailyBouns")
        Bound<Node> root{this, "DailyBounsUI/ScaleRoot"};
        // The array counts from 0 and the nodes from 1, so day n is days[n - 1]: days[0] binds
        // Day1/Day and days[6] binds Day7/Day. root has to stay declared above, as members are
        // built in that order.
        Nested<DayItem> days[DailyBonusModel::DailyDays]{{root, "Day1/Day"}, {root, "Day2/Day"}, {root, "Day3/Day"},
                                                         {root, "Day4/Day"}, {root, "Day5/Day"}, {root, "Day6/Day"},
                                                         {root, "Day7/Day"}};
        Bound<Button> ButtonClaim{root, "Button/NextButton"};
        Bound<LocalizeTextMeshUi> TextClaimButton{ButtonClaim, "BtnImage/ButtonText"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void OnCloseWindow(bool) override;
    void ShowReward(int day);
    void RefreshUI();
    void OnClaimButton();
    void OnClaimed();

    CalendarView view;
    int showDay = 1;  // today's, or once that is claimed tomorrow's
    DailyBonusModel::BonusState state = DailyBonusModel::BonusState::NotCanClaim;
};

}  // namespace home
