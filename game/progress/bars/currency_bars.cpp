/*
 * Ties each currency bar to its resource and to the widgets of its view. Created binds the view to
 * the node first, because SetUp is then given the view's icon and number. Bars that can lead to a
 * purchase also call BindAddButtons, and some let a screen take the add button away through
 * HideAdd. Those built on BoxRewardBar show less than the player owns while a level's box reward
 * is still to be flown in.
 */
#include "game/progress/bars/currency_bars.h"

#include "game/framework/fsm_param_decoration.h"
#include "game/guide/guide_sub_system.h"
#include "game/guide/ui_guide_custom_controller.h"
#include "game/net/messages/purchase_events.h"
#include "game/progress/client_mgr.h"
#include "game/progress/key_model.h"
#include "game/ui/doors.h"

namespace progress {

constexpr const char* RedGemGuide = "GUIDE_31";

int BoxRewardBar::CurrentCount() const {
    const auto& entry = progress::ClientMgr::Instance().EnterWorldParm;
    // With 120 owned and 20 of them from the box, the bar shows 100; without world entry data
    // nothing is taken off.
    return ResBar::CurrentCount() - (entry ? entry->LevelCompletedBoxRewardDict.Get(resourceId) : 0);
}

void HomeCoinNum::Created() {
    view.Bind(node);
    SetUp(ResourceId::Coin, view.icon, view.number);
}

void DiamondNum::Created() {
    view.Bind(node);
    SetUp(ResourceId::Gem, view.icon, view.number);
    BindAddButtons();
}

void DiamondNum::HideAdd() {
    // Hiding the plus sign alone would leave the button clickable, so both are switched off.
    view.button->interactable = false;
    view.add->node->SetActive(false);
}

void DiamondRedNum::Created() {
    view.Bind(node);
    SetUp(ResourceId::RedGem, view.icon, view.number);
    BindAddButtons();
    // Registered so that guides can find this bar by its target type.
    guide::GuideSubSystem::Instance().RegisterTarget(guide::GuideTargetType::RedGem, node, "RedGem");
}

void DiamondRedNum::HideAdd() {
    view.button->interactable = false;
    view.add->SetActive(false);
}

void DiamondRedNum::ShowGuide() {
    using Guide = guide::UIGuideCustomController;
    // Does nothing unless that guide is showing, so callers need not check first.
    if (!guide::GuideSubSystem::Instance().IsShowingGuide(RedGemGuide)) return;
    Guide::Data guide{.TargetList = {Ref(node)},
                      .Description = "&key.guide_new_crystal_2",
                      .ClickAnyWhereToClose = true,
                      .ClearMask = true};
    Guide::Open(guide);
}

void GachaNum::Created() {
    view.Bind(node);
    SetUp(ResourceId::GachaCoin, view.icon, view.number);
    BindAddButtons();
}

void GachaNum::HideAdd() {
    view.button->interactable = false;
    view.add->SetActive(false);
}

void GachaNum::Show(bool isShow) {
    node->SetActive(isShow);
    // Asked after the switch, so the number is refreshed according to the bar's new state.
    if (IsLive()) UpdateNumber(false);
}

void KeyNum::Created() {
    view.Bind(node);
    SetUp(ResourceId::Key, view.icon, view.number);
}

// Returns no answer despite its name. Created does not call it, so the bar keeps its state until
// someone does.
void KeyNum::CanShow() { node->SetActive(progress::KeyModel::Instance().CanShow()); }

void NewKeyNum::Created() {
    view.Bind(node);
    SetUp(ResourceId::NewKey, view.icon, view.number);
}

void ModelPieceNum::Created() {
    view.Bind(node);
    SetUp(ResourceId::ModelPiece, view.icon, view.number);
}

void SummerDayCurrencyNum::Created() {
    view.Bind(node);
    SetUp(ResourceId::SummerDayCoin, view.icon, view.number);
}

void HalloweenCurrencyNum::Created() {
    view.Bind(node);
    SetUp(ResourceId::HalloweenCoin, view.icon, view.number);
    BindAddButtons();
}

void HalloweenCurrencyNum::onAddButtonClick() {
    // Replaces the handling in ResBar, so that the store is opened with the Halloween placement
    // and source.
    Doors::Store({MonetizationIAPEventPlacement::PlacementHalloweenCoin, "halloween", OpenStoreSource::Halloween});
}

}  // namespace progress
