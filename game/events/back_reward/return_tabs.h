// The tabs of the window for returning players: the calendar, the goals, the bundle.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/events/back_reward/back_reward_model.h"
#include "game/ui/rewards/reward_card.h"

namespace events::back_reward {

// A day; the last one is larger. A tap lists what it brings.
class BackRewardSiginInItem : public Component {
    COMPONENT(BackRewardSiginInItem)
public:
    // Keeps a copy of the model, which a later tap reads.
    void Refresh(const BackRewardSignInUIModel& model);

    void Created() override;

private:
    // Bound both on cells made from the template and on the calendar's larger last day, so both
    // need children at these paths.
    struct DayView : View {
        VIEW(DayView, "Prefabs/UI/Return/ReturnSignInItem")
        Bound<Button> button{this, ""};
        // Refresh shows one of the two, never both.
        Bound<Node> due{this, "GreenBG"}, plain{this, "YellowBG"};
        Bound<Label> dueTitle{due, "TitleText"}, plainTitle{plain, "TitleText"};
        Bound<Node> rewards{this, "Rewards"};
        Bound<Node> mask{this, "BGMask"}, tick{this, "OverIcon"}, tipPlace{this, "__TipBoxPosition"};
    };

    DayView view;
    BackRewardSignInUIModel day;
};

// The calendar of days with one claim button for them all; the cells themselves only show their
// state and a tip.
class BackRewardSiginInView : public Component {
    COMPONENT(BackRewardSiginInView)
public:
    // Reads the days afresh but makes no cells, so the number of days must not grow after Created.
    void Refresh();

    void Created() override;

private:
    struct CalendarView : View {
        VIEW(CalendarView, "back_reward/calendar")
        Bound<Node> days{this, "ShowGroup/LeftGroup"}, lastDay{this, "ShowGroup/RightGroup/Item"};
        Bound<LocalizeTextMeshUi> description{this, "DescribeText"};
        Bound<Button> claim{this, "BuyButton"};
        // Stands in for the claim button whenever nothing can be claimed.
        Bound<Node> claimed{this, "BuyOverButton"};
    };

    CalendarView view;
    // In the order of the days, with the larger last day at the end; the index is the model's Day.
    List<Ref<BackRewardSiginInItem>> cells;
};

// A goal. A tap on a box lists what it holds.
class BackRewardHelpItem : public Component {
    COMPONENT(BackRewardHelpItem)
public:
    // Switches every part on or off anew, so a cell can go from one state to another in either
    // direction.
    void Refresh(const BackRewardHelpUIModel& model);

    void Created() override;

private:
    struct GoalView : View {
        VIEW(GoalView, "Prefabs/UI/Return/ReturnHelpItem")
        Bound<Button> button{this, "Card"};
        // On the same node as button, so a tap on the card is the tap that opens the tip.
        Bound<RewardCard> card{this, "Card"};
        // At most one of these is shown; a goal that is no box and has no rewards shows neither.
        Bound<Node> gift{this, "Card/Paper/GiftIcon"}, box{this, "Card/Paper/SpecialBG"};
        Bound<Node> reached{this, "Reached"}, tipPlace{this, "__TipBoxPosition"};
        Bound<Button> claim{this, "GiftPlayBtn"};
        Bound<Label> level{this, "GiftLevelText"};
    };

    GoalView view;
    // The copy that both the tip and the claim button work from.
    BackRewardHelpUIModel goal;
};

// The row of goals, with a bar that fills up to the last one reached.
class BackRewardHelpView : public Component {
    COMPONENT(BackRewardHelpView)
public:
    void Refresh();
    // Does nothing when no goal is due. Call it after Refresh, which makes the cells that give the
    // content its width.
    void ScrollToWhatIsDue();

    void Created() override;

private:
    struct GoalsView : View {
        VIEW(GoalsView, "back_reward/goals")
        Bound<Node> viewport{this, "ShowGroup/ScrollView/Viewport"};
        Bound<Node> content{viewport, "Content"};
        Bound<Node> fill{content, "Slider/Fill"};
        Bound<Button> play{this, "BuyButton"};
    };

    GoalsView view;
    // Grows in Refresh and is never cut; the index is that of the goal.
    List<Ref<BackRewardHelpItem>> cells;
};

// The bundle for sale, with its gems shown apart from its other items.
class BackRewardBundleView : public Component {
    COMPONENT(BackRewardBundleView)
public:
    void Refresh();

    void Created() override;

private:
    struct BundleView : View {
        VIEW(BundleView, "back_reward/bundle")
        Bound<Node> contents{this, "ShowGroup/GiftBagGroup"};
        // All under contents, so hiding that hides them together when no bundle is configured.
        Bound<Node> tag{contents, "TagBG"}, gems{contents, "TopRewardItem"}, others{contents, "BottomGroup"};
        Bound<Label> discount{tag, "Text"};
        Bound<Button> buy{this, "BuyButton"};
        Bound<Label> price{buy, "Text"};
        Bound<Node> bought{this, "BuyOverButton"};
    };

    BundleView view;
};

}  // namespace events::back_reward
