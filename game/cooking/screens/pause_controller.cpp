/*
 * Lets the player pick boosts while a level is paused and starts the picked ones when it goes on.
 * Each of the four slots pairs a boost with its button, and isChosen holds the choice until
 * OnClickContinue acts on it. InitBoostButton redraws a slot from the current stock, unlimited
 * buffs and boosts in use; it runs after a click, on store events and once a second from Frame.
 * Closing through OnClickClose starts no boosts, so the choices have no effect then.
 */
#include "game/cooking/screens/pause_controller.h"

#include "engine/scene/engine.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/level/level_boosts.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/core/events/event_dispatcher.h"
#include "game/framework/audio_logic_manager.h"
#include "game/progress/client_mgr.h"
#include "game/progress/unlimit_buff_model.h"
#include "game/services/common_discard_controller.h"
#include "game/services/set_model.h"
#include "game/store/buy_prop_notice_controller.h"
#include "game/ui/common_windows.h"
#include "game/ui/res_util.h"
#include "game/ui/tips/tip_box_controller.h"

namespace cooking {

constexpr float PauseRefreshSeconds = 1;

void PauseController::InitUI() {
    // Binding comes before the base's InitUI because Root() returns a node of this view.
    view.Bind(node);
    LevelPauseBaseController::InitUI();
    BindEvent(view.close, &PauseController::OnClickContinue);
    BindEvent(view.discard, [] { services::CommonDiscardController::Open(); });
    // Capturing the slot by reference works because the slots are members and stay in place as
    // long as the controller does.
    for (Slot& slot : slots) BindEvent(slot.view.button, [this, &slot] { OnClickBoost(slot); }, false);

    EventDispatcher& bus = EventDispatcher::Instance();
    bus.AddEventListener(EventEnum::REFRESH_BOOST_STORE, this, &PauseController::OnRefreshBoostStoreEvent);
    bus.AddEventListener(EventEnum::REFRESH_PURCHASE_STORE, this, &PauseController::OnRefreshBoostStoreEvent);
    bus.AddEventListener(EventEnum::RefreshUI, this, &PauseController::Refresh);
    Refresh();
}

void PauseController::Init(Ref<cooking::LevelCollection> lc) {
    LevelPauseBaseController::Init(lc);
    // Dropped first, so that a level without a LevelModel doesn't keep the start model of the one
    // before. Without a model, the four boosts show as locked.
    levelStartModel.reset();
    if (const LevelModel* level = ClientMgr::Instance().GetLevelMode(lc->LevelId))
        levelStartModel.emplace(*level, lc->CopyConfig);
    OnRefreshBoostStoreEvent();
}

void PauseController::Refresh() {
    bool takesThree = services::SetModel::Instance().TripleClick();
    view.doubleClick->SetActive(!takesThree);
    view.tripleClick->SetActive(takesThree);
}

// --- boosts ----------------------------------------------------------------------------------------------------------

void PauseController::Frame() {
    sinceRefresh += Engine::Current().clock.frameTime;
    if (sinceRefresh < PauseRefreshSeconds) return;
    sinceRefresh = 0;
    OnRefreshBoostStoreEvent();
}

void PauseController::OnRefreshBoostStoreEvent() {
    // Store events can arrive before Init has provided a level.
    if (!LevelCollection) return;
    for (Slot& slot : slots) InitBoostButton(slot);
}

void PauseController::InitBoostButton(Slot& slot) {
    LevelBoostView& button = slot.view;
    progress::UnlimitBuffModel& unlimited = progress::UnlimitBuffModel::Instance();
    // A boost already in use counts as chosen. This only ever sets the flag; clearing it is left
    // to OnClickBoost.
    slot.isChosen |= IsBoostInUse(*LevelCollection, slot.boost);
    bool isUnlocked = levelStartModel && GameHelper::CheckIsBoostUnlock(*LevelCollection, slot.boost);
    bool isUnlimited = unlimited.IsHaveUnlimitBuff(slot.boost);
    int stock = GameHelper::GetBoostCount(slot.boost);
    // An unlocked boost with stock 0, no unlimited buff and no choice is lacking: its number and
    // tick are hidden, while `checked` and the buy sign show.
    bool isLacking = stock < 1 && !isUnlimited;

    button.icon->sprite = ResUtil::GetIcon(slot.boost);
    button.lock->SetActive(!isUnlocked);
    button.number->SetActive(isUnlocked && !slot.isChosen && stock > 0);
    button.numberText->SetText(ToText(stock));
    button.chosenFace->SetActive(slot.isChosen);
    button.checked->SetActive(isUnlocked && (slot.isChosen || isLacking));
    button.buySign->SetActive(!slot.isChosen);
    button.tick->SetActive(slot.isChosen && !isUnlimited);
    button.recommend->SetActive(isUnlocked && IsRecommended(slot.boost));
    button.time->SetActive(isUnlimited);
    if (isUnlimited) button.timeText->SetText(unlimited.LeftTimeText(slot.boost));
}

// Needs levelStartModel, which is dereferenced at the end; InitBoostButton asks only for unlocked
// boosts, and those require the model. If an event grants any of the four boosts, or AddCustomer,
// none of them is recommended.
bool PauseController::IsRecommended(BoostTypeEnum boost) const {
    if (LevelCollection->IsExtraMode() || IsGrantedByEvent(BoostTypeEnum::AddCustomer)) return false;
    if (std::ranges::any_of(slots, [](const Slot& slot) { return IsGrantedByEvent(slot.boost); })) return false;
    return progress::BoostModel::IsRecommend(boost, *levelStartModel);
}

// The cases are tried in order: a locked boost shows its unlock level, one in use can't be
// switched off, and one without stock or unlimited buff leads to buying. Only what is left toggles
// the choice, and that takes nothing from the stock yet.
void PauseController::OnClickBoost(Slot& slot) {
    const cooking::LevelCollection& level = *LevelCollection;
    AudioLogicManager::Instance().PlaySound("sfx_ui_levels_chooseprops");
    if (!levelStartModel || !GameHelper::CheckIsBoostUnlock(level, slot.boost)) {
        if (const BoostConfig* row = level.GetBoostConfig(slot.boost))
            TipBoxController::Open(row->UnlockLevel, slot.view.Root(), 0, 0);
    } else if (IsBoostInUse(level, slot.boost)) {
        if (IsGrantedByEvent(slot.boost))
            CommonUtils::OpenCommonConfirmWindow(
                {.DescString = Localized("&key.UI_winstreak_tip_boost_noneed"), .HasCloseButton = false});
    } else if (GameHelper::GetBoostCount(slot.boost) < 1 &&
               !progress::UnlimitBuffModel::Instance().IsHaveUnlimitBuff(slot.boost)) {
        store::BuyPropNoticeController::Open(
            slot.boost, {MonetizationIAPEventPlacement::PlacementLevelPause, ToText(level.LevelId)}, false);
    } else {
        slot.isChosen = !slot.isChosen;
    }
    InitBoostButton(slot);
}

// --- going on --------------------------------------------------------------------------------------------------------

void PauseController::OnClickContinue() {
    // The compound assignment evaluates its right side each time, so a boost that started doesn't
    // keep later slots from starting. Chosen slots include boosts already in use, which are passed
    // to StartBoostHalfway as well.
    bool startedAny = false;
    for (const Slot& slot : slots)
        if (slot.isChosen) startedAny |= StartBoostHalfway(*LevelCollection, slot.boost);
    if (startedAny) LevelCollection->GameUICtr->RefreshBoostIconVisible();
    LevelPauseBaseController::OnClickContinue();
}

void PauseController::OnClickClose() {
    Disappear();
    LevelPauseBaseController::OnClickClose();
}

// Back counts as Continue, so it starts the chosen boosts too.
bool PauseController::OnBack() {
    OnClickContinue();
    return true;
}

}  // namespace cooking
