/*
 * Leads the player to upgrades through a chain of highlighted targets, after a win or after a
 * loss. A touch runs the target's callback, which starts the next routine and keeps it in
 * nextStep; at the end of a frame that routine hands a Step to Show, which numbers it and passes
 * it to the world guide. The shared field step tells which tutorial is on, and the two calls for
 * an opened tab do nothing unless it is theirs. OnLevelPropertyOpen must supply the tabs before
 * the tutorial after a win can start, and Save ends whatever is going on.
 */
#include "game/cooking/start/fc_upgrade_guider.h"

#include "engine/ui/input.h"
#include "engine/ui/screen_points.h"
#include "game/analytics/bi_util.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/level_progress.h"
#include "game/framework/my_main.h"
#include "game/progress/client_mgr.h"
#include "game/progress/upgrades/upgrade_shop_model.h"
#include "game/ui/camera_manager.h"

namespace cooking {

// Rows of the table of tutorial texts.
constexpr int SayOpenCookers = 10004, SayPickCooker = 10002, SayUpgradeTime = 10003, SayUpgradeHelps = 9904;
// The tutorial may also begin after the level that follows.
constexpr int NextLevelOffset = 10;

static WorldGuideManagerQV3& UpgradeGuide() { return *MyMain::myGame().WorldGuideQv3; }

// Asks only about the lock and the price. A running timer is left to FirstAffordable, which needs
// a button to point at.
static bool IsAffordable(const UpgradeShopItemModel& item) {
    return item.ItemState != UpgradeShopItemState::Locked && item.HasEnoughCoinAndDiamond();
}

// One whose timer runs has no button to point at.
static Ref<GuidedUpgradeCell> FirstAffordable(const FCUpgradeGuider::Cells& cells) {
    // The order of the cells decides: the first that fits is taken, and null entries are passed
    // over.
    for (Ref<GuidedUpgradeCell> cell : cells)
        if (cell && IsAffordable(cell->Item()) && !cell->Item().CanShowUpgrading()) return cell;
    return nullptr;
}

// The tutorials have a span of levels. With settings of 1021 and 2011, say, they may run once 1021
// is behind the player and until 2011 is. A finished one never starts again; later steps ask this
// anew, so a chain also stops when its tutorial has been saved meanwhile.
bool FCUpgradeGuider::CanStart(GuideStepEnum tutorial) {
    const GlobalConfig& settings = GameConfigManager::Instance().GlobalConfig;
    return CommonUtils::IsLevelBehind(settings.UpgradeForceStartPassLevel) &&
           !CommonUtils::IsLevelBehind(settings.UpgradeLastFailedLevel) && !UpgradeGuide().IsFinished(tutorial);
}

bool FCUpgradeGuider::HasAnything2Upgrade() {
    std::shared_ptr<UpgradeShopModel> shop = ClientMgr::Instance().UpgradeShopModel;
    // Without a shop model the answer is no, which keeps the tutorial after a loss from starting.
    return shop && std::ranges::any_of(shop->ShopItemList, [](const auto& item) { return IsAffordable(*item); });
}

void FCUpgradeGuider::OnLevelPropertyOpen(Ref<Toggle> levelListToggle, Ref<Toggle> cookerUpgradeToggle) {
    levelTab = levelListToggle;
    cookerTab = cookerUpgradeToggle;
    upgradeItemCount = 0;
}

void FCUpgradeGuider::Save() {
    // This must come before Begin, which resets step. If nothing was upgraded, the tutorial isn't
    // saved here, and CanStart may allow it another time.
    if (upgradeItemCount > 0) UpgradeGuide().SaveStep(step);
    // This also drops a postponed call, which would otherwise come after the window has closed.
    StopRoutines();
    Begin(GuideStepEnum::E_None);
    OnLevelPropertyOpen(nullptr, nullptr);
    cellControllers.clear();
}

void FCUpgradeGuider::Begin(GuideStepEnum tutorial) {
    step = tutorial;
    subStep = 0;
}

// Between a touch and the next highlight the guide itself may not be running. The routine in
// nextStep covers that gap, so the chain counts as one stretch.
bool FCUpgradeGuider::LeadsOn() const { return nextStep.IsRunning() || UpgradeGuide().IsRunning; }

bool FCUpgradeGuider::Postpone(Function<void()> due) {
    if (!LeadsOn()) return false;
    // Only one call can wait. A later one replaces it, and the earlier one is never made.
    postponed.Stop();
    postponed = Start(CallWhenOver(std::move(due)));
    return true;
}

Routine FCUpgradeGuider::CallWhenOver(Function<void()> due) {
    while (LeadsOn()) co_await NextFrame();
    due();
}

Routine FCUpgradeGuider::ShowAtEndOfFrame(Step next) {
    co_await EndOfFrame();
    Show(std::move(next));
}

// Numbers the step, shows it, and reports it only if the guide accepted it. The number rises even
// on a refusal. A full chain after a win counts 0 for the tab, 1 for the cooker, 2 for its bar, 3
// for its button, 4 and 5 for the second cooker and its button, and 6 for the level tab.
void FCUpgradeGuider::Show(Step next) {
    next.shown.step = step;
    next.shown.subStep = subStep++;
    // Taken out before the guide can refuse, so that an old tap never presses the target of some
    // later step. If it lies within this step's target, it counts as the touch that the step waits
    // for.
    std::optional<Vec2> tap = std::exchange(tapOnWords, std::nullopt);
    if (!UpgradeGuide().TryShowGuide(next.shown)) return;
    if (next.report) BiUtil::SendGameEvent(*next.report, next.reported);
    // He was quicker than the explanation.
    if (tap && IsInRectangle(*tap, *next.shown.target, CameraManager::UICamera())) UpgradeGuide().PressTarget();
}

void FCUpgradeGuider::KeepTap() { tapOnWords = Input::Current().Pointer().position; }

void FCUpgradeGuider::Upgrade(Ref<GuidedUpgradePanel> view, GameEventType report) {
    view->OnReadyUpgradeClick();
    ++upgradeItemCount;
    BiUtil::SendGameEvent(report);
}

// --- after a win -----------------------------------------------------------------------------------------------------

bool FCUpgradeGuider::IsForceGuideDue(int completedLevelId) const {
    // Due after two levels only: if the setting is 1021, these are 1021 and 1031. The -1 for no
    // level matches neither.
    int first = GameConfigManager::Instance().GlobalConfig.UpgradeForceStartPassLevel;
    if (completedLevelId != first && completedLevelId != first + NextLevelOffset) return false;
    // The tab is null until the level window has given it, and a tutorial after a loss that is
    // under way goes first.
    return step != GuideStepEnum::E_UpgradeCookerOrFoodAfterFailed && cookerTab && CanStartForceGuide();
}

RunningRoutine FCUpgradeGuider::StartGuiderForce(int completedLevelId) {
    if (!IsForceGuideDue(completedLevelId) || UpgradeGuide().IsRunning) return {};
    Begin(GuideStepEnum::E_UpgradeCookerOrFood);
    auto openTab = [this] {
        cookerTab->SetOn(true);
        BiUtil::SendGameEvent(GameEventType::GameEventFteUpgradeTapTab);
    };
    // Does what Teach does, but also returns the routine, so that the caller can follow it. Where
    // nothing starts, the caller gets an empty one.
    return nextStep = Start(ShowAtEndOfFrame(
               {{.target = cookerTab->node, .callbackInside = openTab, .tutorialId = SayOpenCookers, .isSave = false},
                GameEventType::GameEventFteUpgradeStart}));
}

void FCUpgradeGuider::StartGuiderForceHighlightCooker(const Cells& controllers, float unlockedTime) {
    if (step != GuideStepEnum::E_UpgradeCookerOrFood || !CanStartForceGuide()) return;
    // Kept for HighlightNextCooker, which searches the same cells for the second cooker.
    cellControllers = controllers;
    Teach(HighlightCooker(unlockedTime));
}

Routine FCUpgradeGuider::HighlightCooker(float wait) {
    co_await EndOfFrame();
    // The cells need this time to be unpacked; an earlier highlight could point at one that isn't
    // in place yet.
    co_await Seconds(wait);
    Ref<GuidedUpgradeCell> cell = FirstAffordable(cellControllers);
    // With nothing affordable the chain ends here without a word, and step stays as it is.
    if (!cell) co_return;
    auto select = [this, cell] {
        cell->OnTouch(false);
        HighlightExpBar(cell->Panel());
    };
    Show({{.target = cell->node, .callbackInside = select, .tutorialId = SayPickCooker, .isSave = false},
          GameEventType::GameEventFteUpgradeCooker1Highlight});
}

// Explains the bar without forcing a touch on it: a tap inside or outside goes on alike. The tap's
// place is kept, because the player may already have aimed at the upgrade button, which Show then
// presses for him.
void FCUpgradeGuider::HighlightExpBar(Ref<GuidedUpgradePanel> view) {
    auto goOn = [this, view] {
        KeepTap();
        HighlightUpgrade(view);
    };
    Teach(ShowAtEndOfFrame({{.target = view->SliderNode(),
                             .callbackInside = goOn,
                             .callbackOutside = goOn,
                             .tutorialId = SayUpgradeTime,
                             .showArrow = false,
                             .forceGuide = false,
                             .isSave = false,
                             .hasCircle = true,
                             .isTransparent = true}}));
}

void FCUpgradeGuider::HighlightUpgrade(Ref<GuidedUpgradePanel> view) {
    auto upgrade = [this, view] {
        // With nextStep already running, LeadsOn holds during the purchase, and a window that asks
        // Postpone has to wait.
        Teach(HighlightNextCooker());  // before what the purchase may bring up
        Upgrade(view, GameEventType::GameEventFteUpgradeCooker1TapButton);
    };
    Teach(ShowAtEndOfFrame({{.target = view->UpgradeButtonNode(), .callbackInside = upgrade, .isSave = false},
                            GameEventType::GameEventFteUpgradeCooker1HighlightButton}));
}

Routine FCUpgradeGuider::HighlightNextCooker() {
    if (step != GuideStepEnum::E_UpgradeCookerOrFood || !CanStartForceGuide()) co_return;
    co_await EndOfFrame();
    // Searched again at the end of the frame, after the first purchase was made, so that what it
    // cost and its timer count.
    Ref<GuidedUpgradeCell> cell = FirstAffordable(cellControllers);
    // One upgrade was all the player could pay for. The tutorial is saved as done, and the level
    // tab isn't pointed at.
    if (!cell) co_return UpgradeGuide().SaveStep(step);
    auto select = [this, cell] {
        cell->OnTouch(false);
        HighlightNextUpgrade(cell->Panel());
    };
    Show({{.target = cell->node, .callbackInside = select, .isSave = false},
          GameEventType::GameEventFteUpgradeCooker2Highlight});
}

void FCUpgradeGuider::HighlightNextUpgrade(Ref<GuidedUpgradePanel> view) {
    auto upgrade = [this, view] {
        // Started before the purchase for the same reason as after the first cooker.
        HighlightLevelTab();
        Upgrade(view, GameEventType::GameEventFteUpgradeCooker2TapButton);
    };
    Teach(ShowAtEndOfFrame({{.target = view->UpgradeButtonNode(), .callbackInside = upgrade, .isSave = false},
                            GameEventType::GameEventFteUpgradeCooker2HighlightButton}));
}

// The last step after a win. Like the last one after a loss, it leaves isSave at its default,
// while the steps before it set it to false.
void FCUpgradeGuider::HighlightLevelTab() {
    Teach(ShowAtEndOfFrame({{.target = levelTab->node, .callbackInside = [this] { levelTab->SetOn(true); }},
                            GameEventType::GameEventFteUpgradeEnd}));
}

// --- after a loss ----------------------------------------------------------------------------------------------------

void FCUpgradeGuider::StartGuiderOnLevelFailedUI(Ref<Node> target, Function<void()> callback) {
    // Explains first and asks for the touch second, both on the same target. A touch anywhere ends
    // the explanation; if it fell on the target, Show presses that at once and the player needn't
    // tap twice.
    if (!CanStartFailedGuide() || !HasAnything2Upgrade()) return;
    Begin(GuideStepEnum::E_UpgradeCookerOrFoodAfterFailed);
    auto goOn = [this, target, callback] {
        KeepTap();
        HighlightRetry(target, callback);
    };
    auto keepMask = [this] {
        if (CanStartFailedGuide()) UpgradeGuide().ShowMaskAndNpcSay();
    };
    Teach(ShowAtEndOfFrame({{.target = target,
                             .callbackInside = goOn,
                             .postCallback = keepMask,
                             .tutorialId = SayUpgradeHelps,
                             .showArrow = false,
                             .isSave = false,
                             .canTouchAnywhere2FinishCurrentSubStep = true},
                            GameEventType::GameEventFteFailUpgradeStart}));
}

void FCUpgradeGuider::HighlightRetry(Ref<Node> target, Function<void()> callback) {
    if (!CanStartFailedGuide() || !HasAnything2Upgrade()) return;
    Teach(ShowAtEndOfFrame({{.target = target, .callbackInside = callback, .isSave = false},
                            GameEventType::GameEventFteFailUpgradeLevelResultRetry}));
}

void FCUpgradeGuider::StartGuiderOnLevelRetryUI(Function<void()> otherwise, Ref<Node> target, Function<void()> callback,
                                                int levelId) {
    if (!CanStartFailedGuide() || !HasAnything2Upgrade()) return otherwise();
    // Set without Begin, so the count goes on from the lost level's screen: after 0 for the words
    // and 1 for the button, this step is 2. If Save has run in between, it starts from 0.
    step = GuideStepEnum::E_UpgradeCookerOrFoodAfterFailed;
    Teach(ShowAtEndOfFrame({{.target = target, .callbackInside = callback, .isSave = false},
                            GameEventType::GameEventFteFailUpgradeLevelResultUpgrade,
                            ToText(levelId)}));
}

void FCUpgradeGuider::StartGuiderFailedHighlightCooker(const Cells& controllers, float unlockedTime) {
    if (step == GuideStepEnum::E_UpgradeCookerOrFoodAfterFailed && CanStartFailedGuide())
        Teach(HighlightFailedItem(controllers, unlockedTime));
}

// Takes its own copy of the cells, because the routine outlives the call that started it and reads
// them only after the wait.
Routine FCUpgradeGuider::HighlightFailedItem(Cells cells, float wait) {
    co_await EndOfFrame();
    co_await Seconds(wait);
    Ref<GuidedUpgradeCell> cell = FirstAffordable(cells);
    if (!cell) co_return;
    auto select = [this, cell] {
        cell->OnTouch(false);
        HighlightFailedUpgrade(cell->Panel());
    };
    Show({{.target = cell->node, .callbackInside = select, .isSave = false},
          GameEventType::GameEventFteFailUpgradeTabHighlightItem,
          ToText(cell->Item().ID)});
}

void FCUpgradeGuider::HighlightFailedUpgrade(Ref<GuidedUpgradePanel> view) {
    // Starts no further step, so the chain ends with this one purchase.
    auto upgrade = [this, view] { Upgrade(view, GameEventType::GameEventFteFailUpgradeTabTapButton); };
    Teach(ShowAtEndOfFrame({{.target = view->UpgradeButtonNode(), .callbackInside = upgrade},
                            GameEventType::GameEventFteFailUpgradeTabHighlightButton}));
}

}  // namespace cooking
