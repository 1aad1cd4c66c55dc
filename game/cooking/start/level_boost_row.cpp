/*
 * Draws the boosts offered before a level and keeps the list of those chosen. The constructor
 * makes one widget for each boost type; Refresh then takes a model, redraws the widgets and
 * chooses the free boosts, and a click changes the choice, explains a lock or offers a purchase.
 * Widgets, the model's boosts and the tutorials' lists share one index. A click reads the model,
 * so Refresh has to come first.
 */
#include "game/cooking/start/level_boost_row.h"

#include "game/cooking/start/level_property_tip_box_controller.h"
#include "game/core/events/progress_events.h"
#include "game/framework/audio_logic_manager.h"
#include "game/progress/unlimit_buff_model.h"
#include "game/store/buy_prop_notice_controller.h"
#include "game/ui/res_util.h"

namespace cooking {

// --- one boost -------------------------------------------------------------------------------------------------------

LevelBoost::LevelBoost(Ref<Node> node) {
    view.Bind(node);
    view.time->SetActive(false);
    view.numberText->SetText("0");
}

void LevelBoost::Show(const BoostModel& boost, bool isRecommended) {
    BoostState state = boost.TheBoostState;
    bool isOffered = state == BoostState::Enough || state == BoostState::NeedBuy;
    // A count of 3 shows as "3", and a count of 0 as nothing.
    view.numberText->SetText(boost.Count >= 1 ? ToText(boost.Count) : "");
    view.icon->sprite = ResUtil::GetIcon(boost.TheBoostType);
    view.lock->SetActive(state == BoostState::Locked);
    view.boost->SetActive(state != BoostState::Locked);
    view.number->SetActive(state == BoostState::Enough);
    // This node holds both the plus sign and the tick, so it must be on for either to be seen. For
    // a boost to be bought it is on just for the sign.
    view.checked->SetActive(state == BoostState::NeedBuy || boost.IsFree());
    view.buySign->SetActive(state == BoostState::NeedBuy);
    view.tick->SetActive(false);
    view.chosenFace->SetActive(boost.IsFree());
    view.recommend->SetActive(isOffered && isRecommended);
    view.unlimitedState->SetActive(state == BoostState::UnlimitedWithoutTime);
}

void LevelBoost::OnSelected(bool select) {
    view.number->SetActive(!select);
    // Unselecting turns the sign on, but its parent goes off in the next line and keeps it hidden.
    view.buySign->SetActive(!select);
    view.checked->SetActive(select);
    view.tick->SetActive(select);
    view.chosenFace->SetActive(select);
}

void LevelBoost::ShowUnlimitedTime(BoostTypeEnum boost) {
    const UnlimitBuffModel& unlimited = UnlimitBuffModel::Instance();
    bool isRunning = unlimited.IsHaveUnlimitBuff(boost);
    view.time->SetActive(isRunning);
    if (!isRunning) return;
    view.timeText->SetText(unlimited.LeftTimeText(boost));
    // The running time takes the place of the plain mark. Show may have set that mark, so this has
    // to run after it.
    view.unlimitedState->SetActive(false);
}

// --- the row ---------------------------------------------------------------------------------------------------------

LevelBoosts::LevelBoosts(Ref<Node> node) {
    if (Ref<Node> help = node->Find("TitleGroup/IconImage"))
        OnClick(help->Get<Button>(), this,
                [] { EventDispatcher::Instance().DispatchEvent(ShowLevelPropertyBoostsNoticeEvent()); });
    for (int i = 0; i < std::ssize(LevelStartModel::BoostTypes); ++i) {
        // The nodes count from 1: index 0 is Prop1.
        Boosts.push_back(std::make_unique<LevelBoost>(node->Find(Format("PropsGroup/Prop{0}", i + 1))));
        Ref<Button> button = Boosts.back()->view.button;
        button->clicked.Add(this, [this, i] { OnClickBoost(i, false); });
        GuideButtons.push_back(button);
        GuideActions.push_back([row = Ref(this), i] { row->OnClickBoost(i, true); });
    }
}

void LevelBoosts::Refresh(std::shared_ptr<LevelStartModel> newModel, bool isExtraMode) {
    model = std::move(newModel);
    isForChallenge = isExtraMode;
    model->Refresh();
    // One free boost is enough to silence the recommendations for the whole row, as the extra mode
    // does.
    bool isAnyFree = std::ranges::any_of(model->Boosts, &BoostModel::IsFree);
    for (int i = 0; i < model->Boosts.size(); ++i) {
        SetBoostState(i, !isAnyFree && !isExtraMode);
        Boosts[i]->ShowUnlimitedTime(model->Boosts[i].TheBoostType);
    }
}

// A free boost enters both lists on its first refresh. On the first refresh after it stops being
// free, it leaves both and is drawn as unchosen. One that the player chose himself isn't in
// chosenAsFree and stays chosen.
void LevelBoosts::SetBoostState(int index, bool recommends) {
    const BoostModel& boost = model->Boosts[index];
    BoostTypeEnum type = boost.TheBoostType;
    // One that is no longer free would be taken from the stock, though the player never chose it.
    if (!boost.IsFree() && chosenAsFree.Remove(type)) SelectedBoosts.Remove(type);
    // Show draws the unchosen look, so redrawing a chosen boost would wipe its tick at every
    // refresh.
    if (SelectedBoosts.Contains(type)) return;
    Boosts[index]->Show(boost, recommends && BoostModel::IsRecommend(type, *model));
    if (!boost.IsFree()) return;
    SelectedBoosts.push_back(type);
    chosenAsFree.push_back(type);
}

void LevelBoosts::RefreshTimers() {
    // Repeats the whole refresh and not just the times, so that a boost whose free time has run
    // out is also dropped from the choice.
    if (model) Refresh(model, isForChallenge);
}

void LevelBoosts::OnClickBoost(int index, bool) {
    AudioLogicManager::Instance().PlaySound("sfx_ui_levels_chooseprops");
    const BoostModel& boost = model->Boosts[index];
    LevelBoost& widget = *Boosts[index];
    // A free boost can't be unselected. After the lock, the selection is asked before the stock,
    // so a second tap takes a boost back instead of adding it twice.
    if (boost.IsFree()) return;
    if (boost.TheBoostState == BoostState::Locked) {
        LevelPropertyTipBoxController::Open(boost.StaticData->UnlockLevel, widget.view.Root(), 0, 0);
    } else if (SelectedBoosts.Remove(boost.TheBoostType)) {
        widget.OnSelected(false);
    } else if (boost.TheBoostState == BoostState::Enough) {
        widget.OnSelected(true);
        SelectedBoosts.push_back(boost.TheBoostType);
    } else {
        BuyPropNoticeController::Open(boost.TheBoostType,
                                      {.placement = MonetizationIAPEventPlacement::PlacementLevelEntry,
                                       .data1 = ToText(model->Row->LevelId),
                                       .data2 = PlaceOfPurchase},
                                      false);
    }
}

}  // namespace cooking
