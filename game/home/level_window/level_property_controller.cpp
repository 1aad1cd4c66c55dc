/*
 * Runs one window for a restaurant and keeps its strip, tabs and titles in step with a single
 * param. PrivateAwake binds the view and makes the tab components; OnOpenWindow then listens for
 * events and calls RefreshUI, which also serves a window that is already open. RefreshUI stores
 * param before anything reads it, enters the upgrade shop, sets up the lists and then picks the
 * tab to show. currentToggle remembers the tab, so that a refused challenge can be undone. What to
 * open after closing is kept outside the window, in EventReturns, and is cleared by OnCloseWindow.
 */
#include "game/home/level_window/level_property_controller.h"

#include "engine/ui/input.h"
#include "game/config/texts/localization_manager.h"
#include "game/cooking/start/fc_upgrade_guider.h"
#include "game/deco/deco_manager.h"
#include "game/deco/deco_world.h"
#include "game/framework/my_main.h"
#include "game/guide/guide_sub_system.h"
#include "game/home/challenge/extra_mode_controller.h"
#include "game/home/level_window/level_list_controller.h"
#include "game/home/strip/level_map_view.h"
#include "game/home/upgrades/food_cooker_list_controller.h"
#include "game/progress/bars/currency_bars.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/extra_mode_manager.h"
#include "game/progress/upgrades/upgrade_shop_model.h"
#include "game/ui/animation_utils.h"
#include "game/ui/home_screen.h"

namespace home {

// They are asked for before the window is there.
struct EventReturns : Singleton<EventReturns> {
    // The order is that of the enum, not of the asking: with Roulette asked first and Pass second,
    // Pass is returned. With none asked the result is empty.
    Function<void()> First() const {
        auto asked = std::ranges::find_if(openers, [](const Function<void()>& open) { return bool(open); });
        return asked == openers.end() ? nullptr : *asked;
    }
    // One slot per event, 2 + 1 = 3. NewRoulette has to stay the last enumerator, or an index
    // could run past the end.
    std::array<Function<void()>, int(EventToReturnTo::NewRoulette) + 1> openers;
};

// --- opening and closing ---------------------------------------------------------------------------------------------

void LevelPropertyController::Open(const EnterRestaurantParm& parm) {
    Ref window = UIManager::GetOpenedWindow<LevelPropertyController>();
    if (window && window->IsWindowOpened())
        window->RefreshUI(parm, true);
    else
        window = UIManager::OpenWindow<LevelPropertyController>("Cooking/LevelProperty/LevelProperty", Data{parm});
    if (window) window->PlayChallengeUnlock();
}

void LevelPropertyController::Close() { UIManager::CloseWindow<LevelPropertyController>(); }

void LevelPropertyController::ReturnTo(EventToReturnTo event, Function<void()> openWindow) {
    EventReturns::Instance().openers[int(event)] = std::move(openWindow);
}

void LevelPropertyController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &LevelPropertyController::OnClickClose);
    BindEvent(view.rebuildButton, &LevelPropertyController::OnClickRebuild);
    BindEvent(view.boostsNotice, &LevelPropertyController::ToggleBoostsNotice);
    view.coins->Add<HomeCoinNum>();
    view.gems->Add<DiamondNum>();
    levelMapView = view.strip.node->Add<LevelMapView>();
    AddTabs();
    // The saved state of the strip is shown with the _Non clips; changes made later use the
    // others, in OnMapTabStateChanged.
    bool isFolded = CookingDataUtils::GetMapTabShowState() == MapTabShowState::PullBack;
    view.strip->Play(isFolded ? "LevelProperty_SelectLevel_disaappea_Non" : "LevelProperty_SelectLevel_appear_Non");
}

void LevelPropertyController::AddTabs() {
    fcStateInfo = view.fcStateInfo->Add<FoodCookerUpgradeStateView>();
    fcLockedState = view.fcLockedState->Add<FoodCookerLockedStateView>();
    levelList = view.levelList->Add<LevelListController>();
    foodList = view.foodList->Add<FoodCookerListController>();
    cookerList = view.cookerList->Add<FoodCookerListController>();
    extraModeController = view.challengeList->Add<ExtraModeController>();
    extraModeController->SetView(view.challengeList);

    Ref<Toggle> tabs[] = {view.levelTab->toggle, view.foodTab->toggle, view.cookerTab->toggle, view.challengeTab};
    for (Ref<Toggle> tab : tabs)
        tab->changed.Add(this, [this, tab](bool isOn) {
            // Only the tab that turns on counts; the one that turns off changes nothing.
            if (isOn) OnTabChosen(tab);
        });
    // Called by hand so that currentToggle is set before the player can choose: a refused
    // challenge turns that toggle on again.
    OnTabChosen(view.levelTab->toggle);
}

void LevelPropertyController::OnOpenWindow(const UIWindowData& opening) {
    // These listeners are dropped together in OnCloseWindow, by owner, so a new one needs no line
    // there.
    EventDispatcher& bus = EventDispatcher::Instance();
    bus.AddEventListener(EventEnum::REFRESH_UPGRADE_SHOP, this, &LevelPropertyController::RefreshItem);
    bus.AddEventListener(EventEnum::RefreshUIAfterFCUpgrade, this, &LevelPropertyController::RefreshItem);
    bus.AddEventListener(EventEnum::TOUCH_LEVEL_CELL, this, &LevelPropertyController::RefreshItem);
    bus.AddEventListener(this, &LevelPropertyController::OnUpgradeChanged);
    bus.AddEventListener(EventEnum::ShowLevelPropertyBoostsNotice, this, &LevelPropertyController::ToggleBoostsNotice);
    bus.AddEventListener(this, &LevelPropertyController::OnMapTabStateChanged);
    GuideSubSystem& guides = GuideSubSystem::Instance();
    guides.RegisterTarget(GuideTargetType::CookingUpgradeTab, view.cookerTab.node, "Cooker");
    guides.RegisterTarget(GuideTargetType::CookingUpgradeTab, view.foodTab.node, "Food");

    const Data& data = opening.Get<Data>();
    RefreshUI(data.param, data.forceSelectLevelToggle);
    ClientMgr::Instance().TryShowUpgradeFinishedNotice();
}

void LevelPropertyController::OnClickClose() {
    // Further clicks during the closing tween are ignored. The flag is not set back, as the window
    // is made anew each time.
    if (std::exchange(isClosing, true)) return;
    CommonUtils::TweenClose(view.root, [window = Ref(this)] {
        // The window may have been closed or destroyed by other means while the tween ran.
        if (!window || !window->IsWindowOpened()) return;
        // Must be fetched before Disappear: closing empties the openers, and First returns a copy
        // that outlives them.
        Function<void()> returnToEvent = EventReturns::Instance().First();
        window->Disappear();
        ClientMgr::Instance().TryShowUpgradeFinishedNotice();
        returnToEvent();
    });
}

bool LevelPropertyController::OnBack() {
    if (!view.boostsNotice.node->IsActive()) return UIWindowController::OnBack();
    ToggleBoostsNotice();
    return true;
}

void LevelPropertyController::OnClickRebuild() {
    Disappear();
    ClientMgr::Instance().TryShowUpgradeFinishedNotice();
    // Either the town or its current world may be null, and then the window just closes.
    if (Ref town = MyMain::myGame().DecorationMgr; town && town->CurrentWorld)
        town->CurrentWorld->LookAtSuggestNode(true);
}

// Its picture stays for a moment, in which nothing in it may go on.
void LevelPropertyController::OnCloseWindow(bool) {
    StopRoutines();
    levelList->StopSequences();
    fcStateInfo->StopRVButtonRoutine();
    EventReturns::Instance().openers = {};
    EventDispatcher::Instance().RemoveEventListeners(this);
    FCUpgradeGuider::Instance().Save();
}

// --- the restaurant --------------------------------------------------------------------------------------------------

Text LevelPropertyController::MapName() const {
    return LocalizationManager::Instance().GetLocalizedString(param.restaurantModel->StaticData->MapName);
}

void LevelPropertyController::RefreshUI(const EnterRestaurantParm& parm, bool forceSelectLevelToggle) {
    // Stored first, since the title, the tabs and the challenge checks below read it.
    param = parm;
    CanShowRebuildNode(false);
    if (forceSelectLevelToggle) view.levelTab->toggle->SetOn(true);
    ClientMgr::Instance().EneterUpgradeShop(param.MapId);
    levelMapView->Refresh(param);
    levelMapView->RefreshCells();
    view.title->SetText(MapName());
    InitTabs();
    if (param.targetLevelModel)
        levelList->Focus(param.targetLevelModel, true);
    else
        levelList->Focus2CellBaseOnDefaultRules();
    // A forced refresh leaves the strip where it is, as when Open finds a window already there; a
    // new window passes false and has its strip scrolled.
    if (!forceSelectLevelToggle) levelMapView->Scroll2Cell(0);
    FCUpgradeGuider::Instance().OnLevelPropertyOpen(view.levelTab->toggle, view.cookerTab->toggle);
    // Comes after the forced level tab above, so a tab asked for in param wins.
    SelectOpeningTab();
    RefreshItem();
}

void LevelPropertyController::InitTabs() {
    levelList->Init(view.flightLayer, view.levelTab->toggle, param);
    foodList->Init(view.foodTab->toggle, UpgradeConfigType::Food, fcStateInfo, fcLockedState);
    cookerList->Init(view.cookerTab->toggle, UpgradeConfigType::Cooker, fcStateInfo, fcLockedState);
    extraModeController->Init(view.challengeTab, param);
    view.challengeTab.node->SetActive(ExtraModeManager::Instance().IsExtraModeExist(param.MapId));
}

void LevelPropertyController::SelectOpeningTab() {
    if (param.tab == OpenLevelUIEvent::Tab::ExtraMode) return view.challengeTab->SetOn(true);
    if (param.tab == OpenLevelUIEvent::Tab::Upgrade) return FindUpgrade();
    // Key flight and tutorials belong to the levels, so neither is started when the window opens
    // on another tab.
    levelList->StartGuider();
}

// Looks through the cookers first and the dishes second. With one dish ready and no cooker, the
// first pass finds nothing and the second opens the dishes at that item; with nothing ready the
// cookers open without a chosen item.
void LevelPropertyController::FindUpgrade() {
    for (bool isFood : {false, true})
        for (const auto& item : ClientMgr::Instance().UpgradeShopModel->ShopItemList) {
            if (item->StaticData->IsFood() != isFood || !item->CanShowLevelUp(false)) continue;
            (isFood ? view.foodTab : view.cookerTab)->toggle->SetOn(true);
            return (isFood ? foodList : cookerList)->Focus(item.get());
        }
    view.cookerTab->toggle->SetOn(true);
    cookerList->Focus(nullptr);
}

void LevelPropertyController::FocusOnLevel(Ref<LevelModel> levelModel) {
    if (!view.levelTab->toggle->IsOn()) return;
    levelList->DeselectCells();
    levelList->Focus(levelModel, true);
}

void LevelPropertyController::CanShowRebuildNode(bool show) {
    Ref window = UIManager::GetOpenedWindow<LevelPropertyController>();
    if (!window) return;
    window->view.rebuild->SetActive(show);
    window->view.page->SetActive(!show);
    // The challenge look returns only if its tab is still the current one; the rebuild page takes
    // the plain title.
    window->ShowExtraMode(!show && window->currentToggle == window->view.challengeTab);
    LocalizationManager& texts = LocalizationManager::Instance();
    window->view.title->SetText(show ? texts.GetLocalizedString("UI_rebuild_title_list") : window->MapName());
}

// --- tabs ------------------------------------------------------------------------------------------------------------

void LevelPropertyController::RefreshItem() {
    using enum UpgradeShopModel::UpgradeShopToggleState;
    std::shared_ptr<UpgradeShopModel> shop = ClientMgr::Instance().UpgradeShopModel;
    // Without a shop both states count as Normal, which turns the badges off.
    auto cookers = shop ? shop->GetUpgradeShopToggleState(false) : Normal;
    auto dishes = shop ? shop->GetUpgradeShopToggleState(true) : Normal;
    view.cookerTab->canUpgrade->SetActive(cookers == CanUpgrade);
    view.cookerTab->upgrading->SetActive(cookers == Upgrading);
    // At most one tab calls for an upgrade, and cookers go first: if both can be upgraded, only
    // the cooker badge shows. The upgrading badges do not depend on each other.
    view.foodTab->canUpgrade->SetActive(dishes == CanUpgrade && cookers != CanUpgrade);
    view.foodTab->upgrading->SetActive(dishes == Upgrading);
}

// The item has no cell to refresh it until its tab is opened.
void LevelPropertyController::OnUpgradeChanged(const FCUpgradeEvent& change) {
    for (const auto& item : ClientMgr::Instance().UpgradeShopModel->ShopItemList)
        if (item->Mapid == change.MapId && item->ID == change.UpgradeId) item->Refresh();
    // Comes after the items, so that the badges are worked out from their new state.
    RefreshItem();
}

void LevelPropertyController::OnTabChosen(Ref<Toggle> tab) {
    bool isChallenge = tab == view.challengeTab;
    // Entry is tried only on a change of tab, so choosing the open challenge again draws no new
    // level. On refusal the former toggle is turned on, and currentToggle stays as it was.
    if (isChallenge && tab != currentToggle && !TryEnterChallenge()) return currentToggle->SetOn(true);
    currentToggle = tab;
    view.foodCookerStates->SetActive(tab == view.foodTab->toggle || tab == view.cookerTab->toggle);
    ShowExtraMode(isChallenge);
}

bool LevelPropertyController::TryEnterChallenge() {
    ExtraModeManager& challenges = ExtraModeManager::Instance();
    // Closed is checked first and decides the notice, even if the mode is also locked.
    bool isClosed = challenges.IsExtraModeClose(param.MapId);
    if (isClosed || !challenges.IsExtraModeUnlock(param.MapId)) {
        HomeScreen::ShowFloatingNoticeAtScreenCenter(
            isClosed ? "UI_qv_challengemode_tip_closed " : "UI_qv_challengemode_tip_unlock ", node);
        return false;
    }
    challenges.ResetTime();
    extraModeController->SetData(challenges.GetRandomLevel(param.MapId));
    return true;
}

void LevelPropertyController::ShowExtraMode(bool isShow) {
    view.challengeBg->SetActive(isShow);
    view.title.node->SetActive(!isShow);
    view.titleBg->SetActive(!isShow);
    view.topUI->SetActive(!isShow);
    // Filled at each showing, since param may have moved to another restaurant in the meantime.
    if (isShow) view.challengeTitle->SetText(MapName());
}

void LevelPropertyController::PlayChallengeUnlock() {
    constexpr auto Tab = ExtraModeManager::UnlockAnimationType::MapLevelPropertyTab;
    ExtraModeManager& challenges = ExtraModeManager::Instance();
    Ref<Animator> lock = view.challengeTab.Its<Animator>();
    if (challenges.IsExtraModeClose(param.MapId) || !challenges.IsExtraModeUnlock(param.MapId))
        return lock->Play("ChallengeToggle_locking");
    if (!challenges.IsEnablePlayUnlockAnimation(param.MapId, Tab)) return lock->Play("ChallengeToggle_lockClose");
    lock->Play("ChallengeToggle_Unlocking");
    // Saved as played, so the next opening takes the branch above and shows the finished state.
    challenges.SaveUnlockAnimationStatus(param.MapId, Tab, false);
}

// For trying the lock's motion at a desk.
void LevelPropertyController::Frame() {
    if (Input::Current().WentDown("1")) view.challengeTab.Its<Animator>()->Play("ChallengeToggle_Unlocking");
    if (Input::Current().WentDown("2")) view.challengeTab.Its<Animator>()->Play("ChallengeToggle_locking");
}

void LevelPropertyController::OnMapTabStateChanged(const ShowMapTabStateChangedEvent& change) {
    bool isFolded = change.MapTabState == MapTabShowState::PullBack;
    view.strip->Play(isFolded ? "LevelProperty_SelectLevel_disaappea" : "LevelProperty_SelectLevel_appear");
}

void LevelPropertyController::ToggleBoostsNotice() {
    // The button, the event and OnBack all come here, so the event hides a notice that is showing.
    view.boostsNotice.node->SetActive(!view.boostsNotice.node->IsActive());
}

}  // namespace home
