// What the play object does with served food, boosts, and the end of a level.
#include "game/cooking/customers/customer_manager.h"
#include "game/cooking/customers/order_frame_controller.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/events/activity_utils.h"
#include "game/cooking/game_guide_manager.h"
#include "game/cooking/level/adjust_level_manager.h"
#include "game/cooking/level/combo_manager.h"
#include "game/cooking/level/game_bi_manager.h"
#include "game/cooking/level/game_const.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/level/game_static_member_manager.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/level_hooks.h"
#include "game/cooking/level/level_price.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/cooking/results/loss/level_failed_ui_controller.h"
#include "game/cooking/results/loss/moreguest_controller.h"
#include "game/cooking/results/win/level_win_ui_controller.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/core/events/cooking_events.h"
#include "game/framework/my_main.h"
#include "game/progress/client_mgr.h"
#include "game/progress/extra_mode_manager.h"
#include "game/save/storage_manager.h"
#include "game/store/store_ui_model.h"

namespace cooking {

constexpr float SecondsToSeeMishap = 0.8f;  // what burnt, or who leaves, before a window covers it

// --- serving ---------------------------------------------------------------------------------------------------------

void MyTinyGame::OnProvideFood(int foodId, Ref<Customer> customer) {
    // The result and the screen hear of the food before the combo grows.
    level->LevelResult.OnProvideFood(foodId);
    level->GameUICtr->OnPrivideFood(customer);
    combo->AddCombo(customer);
}

void MyTinyGame::OnCombo(Ref<Customer> customer, int comboCount) {
    level->LevelResult.OnCombo(comboCount);
    level->GameUICtr->OnCombo(customer, comboCount);
    customer->AddComboEffect(comboCount);
}

// A finished order is tallied and shown just as a half done one is. On top of that come the
// adventure coin and the level's hooks.
void MyTinyGame::OnOrderFinish(Ref<Customer> customer) {
    OnOrderHalfDone(customer);
    Ref<Node> adventureCoin = customer->OrderController->FoodAdventrueTransform;
    // The node may be missing or hidden, and then nothing flies. It is hidden after its flight has
    // started, so the same coin is not sent off twice.
    if (adventureCoin && adventureCoin->IsActive()) {
        level->GameUICtr->FlyFoodAdventrueEffect(adventureCoin);
        adventureCoin->SetActive(false);
    }
    LevelHooks::Instance().OrderFinished(*level, customer);
}

void MyTinyGame::OnOrderHalfDone(Ref<Customer> customer) {
    level->LevelResult.OnOrderFinish(*customer);
    level->GameUICtr->OnOrderFinish(customer);
}

// --- boosts ----------------------------------------------------------------------------------------------------------

static bool GivesSecondChance(BoostTypeEnum boost) {
    // These three can set a lost level going again through GoOnWith. OnUseBoost and
    // OnUseVideoBoost do no more than mark any other boost as used, save for the two foods, which
    // OnUseBoost handles itself.
    return boost == BoostTypeEnum::AddCustomer || boost == BoostTypeEnum::AddTime || boost == BoostTypeEnum::Resurgence;
}

void MyTinyGame::OnUseBoost(BoostTypeEnum boostType) {
    level->LevelResult.SetInLevelUsedBuffState();
    if (boostType == BoostTypeEnum::SmallFood || boostType == BoostTypeEnum::BigFood) return UseFoodBoost(boostType);
    // The order of the two tests matters: payment is tried only for a boost that can be applied
    // here, and the level goes on only if it succeeded.
    if (GivesSecondChance(boostType) && PayBoost(boostType)) GoOnWith(boostType, false);
}

// Nothing is paid, as the video was the price. GoOnWith makes up for that by giving a smaller
// share.
void MyTinyGame::OnUseVideoBoost(BoostTypeEnum boostType) {
    level->LevelResult.SetInLevelUsedBuffState();
    if (GivesSecondChance(boostType)) GoOnWith(boostType, true);
}

bool MyTinyGame::PayBoost(BoostTypeEnum boostType) const {
    return store::StoreUIModel::Instance().UseBoost(int(boostType), 1, level->Reason(), true);
}

// One that helps nobody costs nothing.
void MyTinyGame::UseFoodBoost(BoostTypeEnum boostType) {
    bool isSmall = boostType == BoostTypeEnum::SmallFood;
    // The customers are asked first, and their answer decides whether the boost is paid for and
    // counted. The screen is refreshed either way.
    if (isSmall ? customers->TryUseSmallFood() : customers->UseBigFood()) {
        PayBoost(boostType);
        auto& report = GameBIManager::Instance().LevelInfo;
        ++(isSmall ? report.boostCandyUsed : report.boostCakeUsed);
    }
    level->GameUICtr->RefreshFoodBoostUI();
}

// Who is still to be served, now or later. One who has lost his patience is about to walk out.
static bool HasGuestsToServe(const LevelCollection& level) {
    // Relies on the order of the states: those before E_ReadyWalkOut are guests who still stay.
    // One whose order is complete no longer counts.
    auto isToBeServed = [](Ref<Customer> customer) {
        return customer->State < CustomerStateEnum::E_ReadyWalkOut && !customer->IsOrderComplete();
    };
    const CustomerManager& customers = *level.CustomerMgr;
    // A level with a time limit passes without a look at its guests. Otherwise one in the waiting
    // queue is enough, or one in the born list who still wants something.
    return level.CopyConfig.TimeOut > 0 || !customers.CustomerWaitQueue.empty() ||
           std::ranges::any_of(customers.CustomerBornList, isToBeServed);
}

// Applies a second chance, paid or from a video, and lets the same attempt run on. Each branch
// counts its boost in one of two report fields, depending on how it was got.
void MyTinyGame::GoOnWith(BoostTypeEnum boostType, bool isFromVideo) {
    auto& report = GameBIManager::Instance().LevelInfo;
    int divisor = isFromVideo ? GameCommonConst::VideoBoostsToOne : 1;
    // Integer division, so a remainder is dropped: with 5 customers to a boost and 3 videos to one
    // boost, a video would bring 5 / 3 = 1.
    int moreCustomers = GameCommonConst::C_AddCustomerCountOnce / divisor;
    if (boostType == BoostTypeEnum::AddCustomer) {
        customers->AddMoreCustomer(moreCustomers);
        ++(isFromVideo ? report.boostMoreCustomerAd : report.boostMoreCustomer);
    } else if (boostType == BoostTypeEnum::AddTime) {
        const BoostConfig* row = level->GetBoostConfig(boostType);
        // Time is given by turning the level's clock back, and never below 0. With a duration of
        // 30, a clock at 50 goes to 20 and one at 20 goes to 0. Without a config row the clock
        // stays as it is.
        SceneTotalElapseTime = std::max(0.0f, SceneTotalElapseTime - float(row ? row->Duration / divisor : 0));
        ++(isFromVideo ? report.boostMoreTimeAd : report.boostMoreTime);
    } else {
        // Reached for Resurgence, since both callers let only the three second chances in. It
        // undoes just the mishap that lost the level, and reads which one that was before
        // LevelResult is told of the boost.
        FailedType failure = level->LevelResult.TriggeredFailedType;
        if (failure == FailedType::Angry) customers->ResetPatienceByBoost();
        if (failure == FailedType::Scorch) level->DeskCtr->ResetBurntCookComponentByBoost();
        // Or what was paid for would be lost again at once, for want of guests.
        if (!HasGuestsToServe(*level)) customers->AddMoreCustomer(moreCustomers);
        ++(isFromVideo ? report.boostRespawnAd : report.boostRespawn);
    }
    level->LevelResult.OnUseBoost(boostType);
    // With hasEnded cleared, the next end of this attempt is handled again by OnGameEnd. Both
    // flags are reset before Resume, so that nothing runs on while the level still counts as
    // ended.
    level->GameUICtr->IsGameEnd = hasEnded = false;
    Resume();
}

// --- the end ---------------------------------------------------------------------------------------------------------

void MyTinyGame::OnGameEnd() {
    // The exchange sets the flag and returns its old value, so a second end within one attempt
    // falls out here. Without it a win could be settled, or a loss shown, twice. GoOnWith clears
    // the flag for a second chance.
    if (std::exchange(hasEnded, true)) return;
    if (level->LevelResult.OnGameEnd())
        OnGameWin();
    else
        OnGameFail();
}

// Reports and counters come first, then the pause and the window, and last the price and the save.
// The last two run whichever window the player gets.
void MyTinyGame::OnGameWin() {
    LevelHooks& hooks = LevelHooks::Instance();
    SendCompleteLevelBI();
    progress::ClientMgr::Instance().RefreshLevelFailedCount(true);
    AdjustLevelManager::Instance().Win();
    hooks.Won(*level);
    Pause();
    // When this returns false, the streaks, the guide event and the ordinary win window are all
    // skipped.
    if (ActivityUtils::OnGameEnd(*level)) {
        InLevelEvents::Instance().TellStreaks(level->MapId, &StreakInLevel::RecoveryWinCount);
        hooks.WinCounted(*level);
        EventDispatcher::Instance().DispatchEvent(GuideGameEvent(GameGuideEventTypeEnum::LevelSuccess, level->LevelId));
        Ref<ComboMasterInLevel> master = InLevelEvents::Instance().ComboMaster.OpenOrNot();
        // The spoons are saved from the best combo of this play, and only if there is a combo
        // master. Otherwise the window gets null and has to do without them.
        LevelWinUIController::Open(level.get(),
                                   master ? master->SaveSpoonCount(level->LevelId, combo->MaxComboRecord) : nullptr);
    }
    LevelPrice::SettleWin(*level);
    StorageManager::Instance().SaveToLocal();  // the win with its life, before the player sees either
}

void MyTinyGame::OnGameFail() {
    Pause();
    // A mishap is left in view for 0.8 seconds before a window covers it. A level that simply ran
    // out goes by way of the guide instead, so ShowFailedUI runs later than this method on the
    // first path, and on the second when the guide calls it.
    if (level->LevelResult.TriggeredFailedType != FailedType::Non) {
        CallAfter(this, SecondsToSeeMishap, &MyTinyGame::ShowFailedUI);
    } else {
        // A TimeOut of 60 gives NoTime. One of 0 means the level had no clock, so it was the
        // guests who ran out.
        GuideGameEvent ranOut(level->CopyConfig.TimeOut >= 1 ? GameGuideEventTypeEnum::NoTime
                                                             : GameGuideEventTypeEnum::NoCustomer);
        // The failed window hangs on this action. It must be set before the event is handed to the
        // guide.
        ranOut.EndAction = [this] { ShowFailedUI(); };
        MyMain::myGame().GameGuideMgr->OnGameEvent(ranOut);
    }
    if (level->IsExtraMode()) progress::ExtraModeManager::Instance().GAME_EVENT_CHALLENGEMODE_END(level->MapId, false);
}

void MyTinyGame::ShowFailedUI() {
    if (!isInit) return;  // the level was left during its tutorial
    SaveWinStreakBI();
    // A reference, so the increment below changes the manager's own count. It counts offers made,
    // whether or not the player takes them.
    int& offers = GameStaticMemberManager::Instance().SecondChanceBoostTime;
    // The second chance goes before the failed window. All three conditions must hold: the level
    // allows it, fewer than C_MaxSecondChanceBoostTime offers were made, and the window has
    // something that helps. Only then is an offer used up.
    if (GameHelper::CheckIfCanUseBoostWhenFailed(*level) && offers < GameCommonConst::C_MaxSecondChanceBoostTime &&
        MoreguestController::CanHelp(*level)) {
        ++offers;
        MoreguestController::Open(level.get());
    } else if (ActivityUtils::OnGameFail(*level)) {
        LevelFailedUIController::Open(level.get());
    }
}

}  // namespace cooking
