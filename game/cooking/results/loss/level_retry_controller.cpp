/*
 * Fills the window that presents one level and carries the player's choice on from it.
 * PrivateAwake binds the view and builds the targets and boosts; Init then derives the start model
 * from the level, and the Show methods and UpdateBoosts read that model or the level itself. Play,
 * upgrade and close each take the window down. The two ways home clear IsRetryUINow, while play
 * reads it to choose between resetting the running game and switching to cooking.
 */
#include "game/cooking/results/loss/level_retry_controller.h"

#include "engine/ui/canvas.h"
#include "game/cooking/level/game_bi_manager.h"
#include "game/cooking/level/game_const.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/game_static_member_manager.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/level_ending.h"
#include "game/cooking/results/event_panels.h"
#include "game/cooking/results/loss/another_try.h"
#include "game/cooking/start/fc_upgrade_guider.h"
#include "game/cooking/start/level_start_hooks.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/utils/utils.h"
#include "game/framework/tiny_game_fsm_param.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/upgrades/upgrade_shop_model.h"
#include "game/ui/common_windows.h"

namespace cooking {

// Added to this window's own canvas order, so the panels started from Init sort in front of it.
constexpr int RetryPanelsAbove = 4;  // sorting orders

// Has to run before Init, which dereferences levelTargets and levelBoosts without testing them.
// The start model is still empty here.
void LevelRetryController::PrivateAwake() {
    view.Bind(node);
    node->Add<GivesWayToDescriptions>()->nodes = {view.root, view.events};
    levelTargets.emplace(view.targets);
    levelBoosts.emplace(view.boosts).PlaceOfPurchase = "1";
    // Each handler keeps its own copy of the index, which OnBtnBoost uses on startModel->Boosts.
    // The buttons and the model's boosts must therefore stay in the same order.
    for (int i = 0; i < levelBoosts->GuideButtons.size(); ++i)
        levelBoosts->GuideButtons[i]->clicked.Add(this, [this, i] { OnBtnBoost(i); });
    BindEvent(view.close, &LevelRetryController::OnClickClose);
    BindEvent(view.upgrade, &LevelRetryController::OnUpgrade);
    BindEvent(view.play, &LevelRetryController::OnPlayAgain);
    EventDispatcher& bus = EventDispatcher::Instance();
    // Either event can arrive before Init has made a model; UpdateBoosts tests for that.
    bus.AddEventListener(EventEnum::REFRESH_BOOST_STORE, this, &LevelRetryController::UpdateBoosts);
    bus.AddEventListener(EventEnum::REFRESH_PURCHASE_STORE, this, &LevelRetryController::UpdateBoosts);
}

// The model comes first, because the stars, targets and boosts are all read from it.
void LevelRetryController::Init(Ref<cooking::LevelCollection> lc) {
    LevelCollection = lc;
    startModel = StartModelOfPlayed(*lc);
    view.title->SetText(LevelTitle());
    ShowSubLevels();
    levelTargets->Refresh(*startModel);
    UpdateBoosts();
    ShowUpgradeHints();

    // Handed to the guider instead of being run here. The canvas order is read when the call is
    // made, so a change after Init still counts.
    Function<void()> openPanels = OwnedCall(this, [this] {
        Start(OpenStartPanels(view.events, LevelCollection->LevelId, nullptr, *WindowCanvas->order + RetryPanelsAbove));
    });
    FCUpgradeGuider::Instance().StartGuiderOnLevelRetryUI(openPanels, view.upgrade.node,
                                                          OwnedCall(this, [this] { OnUpgrade(); }), lc->LevelId);
}

// A missing level model counts as Hide. The model is dereferenced only after the early return,
// once the star row is known to be showing.
void LevelRetryController::ShowSubLevels() {
    Ref<LevelModel> level = startModel->TheLevelModel;
    LevelState state = level ? level->LevelState : LevelState::Hide;
    view.offeredAgain->SetActive(state == LevelState::Reunlock);
    view.stars->SetActive(state >= LevelState::Normal && state <= LevelState::Star3);
    if (!view.stars->IsActive()) return;

    const LevelRetryView::SubLevel* cells[] = {&*view.first, &*view.second, &*view.third};
    for (int i = 0; i < SubLevelCount; ++i) {
        const CopyConfig& row = level->GetSublevelConfig(i);
        // The distance from Normal is the number of stars won. At Normal it is 0 and no cell is
        // won; two states further it is 2, so cells 0 and 1 show as won and cell 2 as still to do.
        bool isWon = i < int(state) - int(LevelState::Normal);
        cells[i]->star->SetActive(isWon);
        cells[i]->done->SetActive(isWon);
        cells[i]->toDo->SetActive(!isWon);
        cells[i]->gem->SetActive(row.BonusDiamond > 0);
        cells[i]->gems->SetText(Utils::FormatNumber(row.BonusDiamond));
        cells[i]->key->SetActive(row.UnlockFragment > 0);
    }
}

void LevelRetryController::ShowUpgradeHints() {
    // The shop is entered for this level's map before its model is read, so the hints speak of the
    // right kitchen.
    ClientMgr::Instance().EneterUpgradeShop(LevelCollection->MapId);
    const UpgradeShopModel& shop = *ClientMgr::Instance().UpgradeShopModel;
    bool canPay = std::ranges::any_of(shop.ShopItemList, &UpgradeShopItemModel::HasEnoughCoinAndDiamond);
    // A negative id means that nothing is recommended; 0 is a valid find.
    auto recommends = [&](UpgradeConfigType type) {
        return shop.FindRecommendUpgradeConfigId(type, LevelCollection->LevelId) >= 0;
    };
    // At most one hint shows. Something affordable wins, even if food or a cooker is recommended
    // as well.
    view.affordable->SetActive(canPay);
    view.recommended->SetActive(!canPay &&
                                (recommends(UpgradeConfigType::Food) || recommends(UpgradeConfigType::Cooker)));
}

void LevelRetryController::UpdateBoosts() {
    if (startModel) levelBoosts->Refresh(startModel, false);
}

// Answers only for a boost that is unlimited at the moment, telling the player that it isn't
// needed; in other states this handler does nothing.
void LevelRetryController::OnBtnBoost(int index) {
    if (startModel->Boosts[index].TheBoostState != BoostState::Unlimited) return;
    CommonUtils::OpenCommonConfirmWindow(
        {.DescString = Localized("&key.UI_winstreak_tip_boost_noneed"), .HasCloseButton = false});
}

// --- the ways on -----------------------------------------------------------------------------------------------------

void LevelRetryController::OnPlayAgain() {
    // Tested before the button is switched off, so a refused try leaves it usable.
    if (!CheckCanPayForTry(*LevelCollection)) return;
    // Keeps a second tap from starting the level twice.
    view.play->interactable = false;
    TinyGameFsmParam next;
    next.LevelID = LevelCollection->LevelId;
    next.BoostIds = WithEventBoosts(levelBoosts->SelectedBoosts);
    // Read once, so the report and the branch below agree. A reset is given only the boost ids, as
    // the level is already there; switching to cooking needs the level id too.
    bool isRetry = GameStaticMemberManager::Instance().IsRetryUINow;
    GameBIManager::Instance().EnterLevel(next.LevelID, isRetry);
    Disappear();
    if (isRetry)
        GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameReset, next.BoostIds);
    else
        CookingDataUtils::SwitchToCooking(next);
}

void LevelRetryController::OnUpgrade() {
    GameStaticMemberManager::Instance().IsRetryUINow = false;
    FsmParamDecoration param = HomeParamOf(*LevelCollection);
    param.OpenFoodCookerWindow = param.ClickUpgradeWhenCookingFailed = true;
    Disappear();
    GoHome(param);
}

// Clears the flag as OnUpgrade does, then notes the outcome as false before going home.
void LevelRetryController::OnClickClose() {
    GameStaticMemberManager::Instance().IsRetryUINow = false;
    Disappear();
    NoteOutcome(false);
    GoHome(HomeParamOf(*LevelCollection));
}

// Goes through the close handler, so the flag is cleared and the outcome noted here too.
bool LevelRetryController::OnBack() {
    OnClickClose();
    return true;
}

}  // namespace cooking
