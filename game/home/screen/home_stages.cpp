/*
 * Decides, stage by stage, what greets the player on the way home: flying rewards, windows, a
 * guide, or silent repairs of the save. Each stage tests its conditions and returns False when the
 * sequence may simply go on, or Window or NoWindow when it has begun something. Many read the
 * EnterWorldParm left by the last level or the saved records, and those that come once mark this
 * before they show anything. AnnounceWhatWaits switches the buttons without running a stage.
 */
#include "game/home/screen/home_stages.h"

#include "game/assets/text_conversions.h"
#include "game/config/global_defines.h"
#include "game/config/table_manager.h"
#include "game/config/tables/reward_tables.h"
#include "game/core/debug_util.h"
#include "game/core/timers/time_sheduler.h"
#include "game/core/utils/string_utils.h"
#include "game/core/utils/utils.h"
#include "game/deco/deco_manager.h"
#include "game/deco/town_ids.h"
#include "game/framework/fsm_param_decoration.h"
#include "game/framework/user_data_moudule.h"
#include "game/guide/guide_sub_system.h"
#include "game/home/daily/daily_bonus_model.h"
#include "game/home/screen/entry_buttons.h"
#include "game/home/ui_world_main_controller.h"
#include "game/home/worlds/map_list_controller.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/new_world_model.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/services/facebook_and_user_return_reward_controller.h"
#include "game/services/first_bind_reward.h"
#include "game/services/mail/mail_model.h"
#include "game/services/new_event_model.h"
#include "game/ui/res_util.h"

namespace home::HomeStages {

namespace {

constexpr float PauseBeforeLevelRewards = 0.5f;
constexpr const char* LastStoryOfFirstWorld = "10910301";

void FlyLevelReward(ResourceId id, int count) {
    Ref<HomeScreen> home = HomeScreen::Opened();
    if (!home) return;
    // The bar is told of the change and the stage is ended only in the callback, once the flight
    // is over.
    ResUtil::FlyToResBar(ResHostUI::MainUI, id, count, home->PlayButton()->node, [id] {
        EventDispatcher::Instance().DispatchEvent(ResChangeEvent(id, ResHostUI::MainUI));
        PopupManager::Instance().FinishCurrentStage(false);
    });
}

Ref<DecoWorld> ShownWorld() { return DecoManager::Current()->CurrentWorld; }

}  // namespace

PopResult FlyLevelCompletedRewards(const HomeArrival&) {
    const auto& entry = ClientMgr::Instance().EnterWorldParm;
    // Both ids must be positive: a way home without a completed level, or one from no restaurant,
    // has nothing to fly.
    if (!entry || entry->MapId <= 0 || entry->RewardCompletedLevelId <= 0) return PopResult::False;
    if (!ClientMgr::Instance().GetRestaurantModel(entry->MapId)) return PopResult::False;
    bool isAnyFlying = false;
    // The exchange empties the saved rewards as it takes them, so a second call for the same
    // arrival flies nothing.
    for (auto [id, count] : std::exchange(entry->LevelCompletedBoxRewardDict, {})) {
        // Boosts of this sort are passed over; if the box held nothing else, the result is False
        // and the sequence goes on.
        if (ResUtil::IsQVBoost(id)) continue;
        // The balance already contains the reward, so the event carries it without: with 120 held
        // and 20 won it says 100, and the bar can rise when the flight lands.
        EventDispatcher::Instance().DispatchEvent(DiamondChangedEventd(UserDataMoudule::GetRes(id) - count, 0));
        TimeSheduler::Schedule(PauseBeforeLevelRewards, [id, count] { FlyLevelReward(id, count); });
        isAnyFlying = true;
    }
    return isAnyFlying ? PopResult::NoWindow : PopResult::False;
}

PopResult CheckIfCanAutoOpenCookingStart(const HomeArrival& arrival) {
    if (!arrival.ClickUpgradeWhenCookingFailed) return PopResult::False;
    CookingDataUtils::OpenCookingStart(OpenLevelUIEvent::Tab::Upgrade, arrival.FromCookingLevel);
    return PopResult::Window;
}

PopResult checkUserReturn(const HomeArrival&) {
    StorageUserReturn& record = GetStorage<StorageGlobal>().UserReturn;
    int64_t now = Utils::TotalMilliseconds(), last = uint64_t(record.UserReturnLastLoginDay);
    // A first login has no earlier time and counts as 0 days, instead of all the days since the
    // epoch. Otherwise whole days count: 3.5 days away give 3.
    int64_t days = last == 0 ? 0 : (now - last) / GlobalDefines::OneDayMillSecond;
    // Written on each call, present or not, so days must be computed before it. A second call
    // right after finds 0 days.
    record.UserReturnLastLoginDay = now;

    List<TableUserReturn> rows = TableManager::Instance().GetTable<TableUserReturn>();
    Text version = ToText(CommonUtils::GetVersionCode());
    // Only the first row is used, both for the days needed and for the reward; the test for an
    // empty table must come first.
    if (rows.empty() || days < rows[0].dayCount || record.UserReturnRewardDic.Get(version)) return PopResult::False;
    // Marked before the window opens, so that the present isn't offered twice in this version,
    // even if the window is never answered.
    record.UserReturnRewardDic.Set(version, true);
    using Thanks = FacebookAndUserReturnRewardController;
    Thanks::Show(Thanks::RewardType::UserReturnReward, StringUtils::StringToAwards(rows[0].reward), days);
    return PopResult::Window;
}

PopResult checkFacebookBindReward(const HomeArrival&) {
    const auto& entry = ClientMgr::Instance().EnterWorldParm;
    if (!entry) return PopResult::False;
    // The save also knows of a login that was answered while he was away from home.
    const StorageSocialBind& bound = GetStorage<StorageGlobal>().SocialBind;
    return PopResult::WindowIf(
        CheckFacebookFirstBind(entry->FirstBindRewardPendingFacebook || bound.FacebookFirstBindPendingReward,
                               entry->FirstBindRewardPendingApple || bound.AppleFirstBindPendingReward));
}

// Answers whether this version's present waits.
static bool AnnounceUpdate() {
    const StorageUpgradeReward& record = GetStorage<StorageGlobal>().UpgradeReward;
    // The present waits only while the event is open, a present is pending and this version's
    // hasn't been received.
    bool isRewardWaiting = NewEventModel::GetOpenState(NewEventType::Reward) && record.PendingUpgradeReward &&
                           !record.RewardReceivedDic.Get(CommonUtils::GetVersionCode());
    // The present of this version stays announced once it is taken, and must not hide that there is a newer one.
    UIWorldMainController::Opened()->Buttons->Announce(
        HomeButton::UpdateNotice, isRewardWaiting || NewEventModel::GetOpenState(NewEventType::Update));
    return isRewardWaiting;
}

PopResult CheckNewEvent(const HomeArrival&) {
    // While a guide is showing, AnnounceUpdate isn't even called, so the button keeps its state.
    // Otherwise it is updated even when no window follows.
    if (GuideSubSystem::Instance().IsShowingGuide() || !AnnounceUpdate()) return PopResult::False;
    SavedMap<int, bool>& hasOpened = GetStorage<StorageGlobal>().UpgradeReward.AutoOpenDic;
    int version = CommonUtils::GetVersionCode();
    // The window opens by itself once for each version code; after that the present can be reached
    // through the button only.
    if (hasOpened.Get(version)) return PopResult::False;
    hasOpened.Set(version, true);
    HomeButtons::EntryOf(HomeButton::UpdateNotice).open();
    return PopResult::Window;
}

void AnnounceWhatWaits() {
    MailModel::Instance().RequestMailList();
    // Asked first: the daily bonus counts today, and so forgets for how many days he was away.
    HomeButtons::CanOpen(HomeButton::BackReward);
    DailyBonusModel::Instance().AnnounceIfDue();
    AnnounceUpdate();
}

PopResult checkKeyMissing(const HomeArrival&) {
    if (!ClientMgr::Instance().IsCollectedCurrentAreaKeys()) return PopResult::False;
    List<int> mapIds = ShownWorld()->GetCurrentAreaQvMapIds();
    if (mapIds.empty()) return PopResult::False;
    // Takes the last restaurant of the area to find the kind of key; the empty list was ruled out
    // above because back() needs an element.
    ResourceId key = CookingDataUtils::GetResourceId(mapIds.back());  // each town has its own kind
    // If the area's restaurants have given 5 keys and the player holds 3, 2 are granted. Holding
    // as many or more grants nothing, so a repeated call does no harm.
    int missing = ShownWorld()->GetCurrentAreaUnlockedKeyCount() - UserDataMoudule::GetRes(key);
    if (missing <= 0) return PopResult::False;
    DebugUtil::LogError("钥匙数量不匹配，给用户加钥匙:{0}", missing);
    UserDataMoudule::AddRes(key, missing, {ItemChangeReason::Debug}, true);
    EventDispatcher::Instance().DispatchEvent(ResChangeEvent(key, ResHostUI::MainUI, 0, false));
    // False even after a grant: nothing was opened that the sequence would have to wait for.
    return PopResult::False;
}

PopResult CheckMapUnlock(const HomeArrival&) {
    auto last = DecoWorld::AreaLib().Get(TownIds::HarbourArea);
    auto before = DecoWorld::AreaLib().Get(TownIds::AreaBeforeHarbour);
    if (!last || !before || !last->IsFinish()) return PopResult::False;
    const List<int>& lastMaps = last->Config.mapIds;
    const List<int>& mapsBefore = before->Config.mapIds;
    // Either list may be empty in the config, and front() and back() below need an element.
    if (lastMaps.empty() || mapsBefore.empty()) return PopResult::False;
    ClientMgr& client = ClientMgr::Instance();
    // A restaurant already in the unlock order is left alone, which lets this run on each arrival
    // without unlocking it twice.
    bool isListed = GetStorage<StorageCook>().UpgradeData.MapUnlockOrder.Contains(lastMaps.front());
    // The new restaurant opens only when the last one of the area before is finished, so a
    // finished harbour area alone is not enough.
    if (!isListed && client.IsFinishedRestaurant(mapsBefore.back(), false))
        client.UnlockNewRestaurant(lastMaps.front());
    return PopResult::False;
}

// It waits for a quiet way home: other levels give such keys too.
PopResult CheckAutoNewWorldNotice(const HomeArrival& arrival) {
    const auto& way = ClientMgr::Instance().EnterWorldParm;
    // An arrival turned away here leaves the notice unmarked, so a later one can still show it.
    if (arrival.hasPopup || !way || !way->IsNewKeyLevel || NewWorldModel::Instance().DidAutoShowNotice())
        return PopResult::False;
    // Set before the world is checked: a player who is already elsewhere uses up the notice
    // without seeing it, and won't get it on returning to the first world.
    NewWorldModel::Instance().SetAutoShowNoticeState();
    if (ShownWorld()->Id != TownIds::FirstWorld) return PopResult::False;  // he is there already
    UINewWorldNoticeController::Open();
    return PopResult::Window;
}

PopResult CheckUnlock109AreaStory(const HomeArrival&) {
    // The world may be null here, and then there is no story to check.
    if (ShownWorld()) ShownWorld()->CheckUnlock109AreaStory();
    return PopResult::False;
}

bool IsBetweenWorlds() {
    auto first = DecoWorld::WorldLib().Get(TownIds::FirstWorld),
         second = DecoWorld::WorldLib().Get(TownIds::SecondWorld);
    // A world that the library doesn't hold makes this false, so neither is read before both are
    // known to be there.
    return first && second && first->IsFinish() && second->IsLocked();
}

PopResult CheckWorld2Guide(const HomeArrival& arrival) {
    if (!arrival.FromLogin || !IsBetweenWorlds()) return PopResult::False;
    // Trigger is reached only after a login between the worlds. If it starts no guide, the
    // sequence goes on as usual.
    if (!GuideSubSystem::Instance().Trigger(GuideTrigger::StoryEnd, LastStoryOfFirstWorld)) return PopResult::False;
    // The guide now has the screen, so the popup check is broken off to keep later stages from
    // opening windows over it.
    PopupManager::Instance().BreakPopupChecking();
    return PopResult::Window;
}

}  // namespace home::HomeStages
