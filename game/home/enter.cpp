// How this room is tied into those below it.
#include "game/cooking/results/result_hooks.h"
#include "game/deco/deco_hooks.h"
#include "game/framework/my_main.h"
#include "game/home/arrival_hooks.h"
#include "game/home/daily/beginner_sign_in_model.h"
#include "game/home/daily/daily_reports.h"
#include "game/home/daily/old_user_reward_model.h"
#include "game/home/daily/ui_daily_bouns_controller.h"
#include "game/home/daily/ui_welfare_controller.h"
#include "game/home/level_window/level_window_hooks.h"
#include "game/home/lives/buy_energy_bundle_model.h"
#include "game/home/restaurants/qv_restaurant_windows.h"
#include "game/home/screen/event_buttons.h"
#include "game/home/screen/home_stages.h"
#include "game/home/special_customers/special_customer_controller.h"
#include "game/home/world_guide/world_guide_manager.h"
#include "game/home/worlds/map_list_controller.h"
#include "game/progress/client_mgr.h"
#include "game/progress/new_world_model.h"
#include "game/progress/progress_hooks.h"
#include "game/services/support/faq_model.h"
#include "game/store/product_kinds.h"
#include "game/store/special_customer_model.h"
#include "game/ui/home_buttons.h"

namespace home {

// Registers the home feature's functions with the managers and hooks of other rooms, which then
// call back into it without naming its classes. EnterFeature is the way in and calls the other
// functions here once each. Nearly everything is handed over as a function or lambda that looks up
// its model when it is called, so registration itself opens no window and reads no player state.
static void EnterPopupStages() {
    using enum PopupStage;
    auto enter = PopupManager::Enter;
    enter(FlyLevelCompletedRewards, &HomeStages::FlyLevelCompletedRewards);
    // The model's call both decides and acts, and its bool is turned into the stage's result by
    // WindowIf. The other lambdas below follow the same pattern, while the stages with more to do
    // are methods of HomeStages.
    enter(CheckDailyBonus, [](auto&) { return PopResult::WindowIf(DailyBonusModel::Instance().CheckDailyBonus()); });
    enter(CheckIfCanShowUpgradeFinishedPopup,
          [](auto&) { return PopResult::WindowIf(ClientMgr::Instance().TryShowUpgradeFinishedNotice()); });
    enter(CheckIfCanAutoOpenCookingStart, &HomeStages::CheckIfCanAutoOpenCookingStart);
    enter(checkUserReturn, &HomeStages::checkUserReturn);
    enter(checkFacebookBindReward, &HomeStages::checkFacebookBindReward);
    enter(CheckNewEvent, &HomeStages::CheckNewEvent);
    enter(checkKeyMissing, &HomeStages::checkKeyMissing);
    enter(CheckMapUnlock, &HomeStages::CheckMapUnlock);
    enter(CheckAutoNewWorldNotice, &HomeStages::CheckAutoNewWorldNotice);
    enter(CheckUnlock109AreaStory, &HomeStages::CheckUnlock109AreaStory);
    enter(CheckAutoOpenOldUserReward,
          [](auto&) { return PopResult::WindowIf(OldUserRewardModel::Instance().TryAutoOpen()); });
    enter(CheckBeginnerSignIn,
          [](auto&) { return PopResult::WindowIf(BeginnerSignInModel::Instance().TryAutoOpen()); });
    enter(CheckWorld2Guide, &HomeStages::CheckWorld2Guide);
    PopupManager::IsBetweenWorlds.Enter(&HomeStages::IsBetweenWorlds);
}

static void EnterPresentButtons() {
    // The report goes out before the window opens, and only on this path: a window opened by the
    // popup stage doesn't pass through here.
    HomeButtons::Enter(HomeButton::DailyBonus, {.open = [] {
                           ReportDailyBonusOpened(false);
                           UIDailyBounsController::Open();
                       }});
    // The same CanClaim test guards the texts and the play button inside the window, so the three
    // have to change together.
    HomeButtons::Enter(HomeButton::Welfare, {.open = &UIWelfareController::Open,
                                             .canOpen = [] { return OldUserRewardModel::Instance().CanClaim(); }});
}

// Without a config nothing is shown and the result is nullopt. Otherwise the model shows its own
// reward window and the set comes back empty but present, which a caller can tell apart from
// nullopt.
static std::optional<RewardSet> GrantLivesBundle(const Sale&) {
    if (!BuyEnergyBundleModel::Instance().GetConfig()) return std::nullopt;
    BuyEnergyBundleModel::Instance().PopRewardUIWindow();
    return RewardSet();
}

static void EnterTownsAndCustomers() {
    HomeButtons::Enter(HomeButton::Map, {.open = &MapListController::Open,
                                         .canOpen = [] { return NewWorldModel::Instance().IsOpen(); }});
    // SetClicked runs before the window opens. The count is asked of the model on each call, so it
    // follows the model without being registered again.
    HomeButtons::Enter(HomeButton::SpecialCustomers,
                       {.open =
                            [] {
                                SpecialCustomerModel::Instance().SetClicked();
                                SpecialCustomerController::Open();
                            },
                        .count = [] { return SpecialCustomerModel::Instance().UnseenCount(); }});
    ShowLockedRestaurant.Enter(&UnlockFullKeyController::Open);
    ShowSpecialCustomer.Enter(&SpecialCustomerRewardController::Open);
}

void EnterFeature() {
    ArrivalHooks::CheckDeleteAccount.Enter([] { FAQModel::Instance().CheckDeleteAccount(); });
    // The guide is looked up on each call, so one that is created or replaced after registration
    // is still found. With no guide the answer is false.
    DecoHooks::IsWorldGuideRunning.Enter([] {
        Ref<WorldGuideManager> guide = MyMain::myGame().WorldGuideMgr;
        return guide && guide->IsRunning;
    });
    EnterLevelWindow();
    EnterPopupStages();
    EnterPresentButtons();
    // hasOwnDisplay goes with the empty set that GrantLivesBundle returns: the bundle's window
    // comes from PopRewardUIWindow.
    ProductKinds::Instance().Enter(BuyEnergyBundleModel::ProductType,
                                   {.grant = GrantLivesBundle, .hasOwnDisplay = true});
    InGameActivityButtonList.Enter([] { return EventButtons::Instance().InGameActivityButtonList; });
    EnterTownsAndCustomers();
}

}  // namespace home
