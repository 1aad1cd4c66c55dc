/*
 * Runs the jar's window and builds the two texts that the window shares with the jar's button. On
 * opening and then once a second, Refresh reads HourlyBonusModel afresh and redraws stock, wait,
 * prices and level. Both purchases first check sincePurchase, then the gems, and open the store
 * when those fall short. Candy is bought at once, while an upgrade is confirmed first and carried
 * out by Upgrade.
 */
#include "game/home/hourly/hourly_bonus_controller.h"

#include "game/config/texts/localization_manager.h"
#include "game/core/events/resource_events.h"
#include "game/core/look_constants.h"
#include "game/core/utils/utils.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/user_data_moudule.h"
#include "game/net/messages/item_changes.h"
#include "game/services/hourly_bonus_model.h"
#include "game/store/store_ui_controller.h"
#include "game/store/store_utils.h"
#include "game/ui/common_windows.h"
#include "game/ui/res_util.h"
#include "game/ui/rewards/effect_manager.h"

namespace home {

namespace {

constexpr float CandyFlightSeconds = 0.8f, FlyingCandyScale = 0.8f;
constexpr float PauseAfterPurchase = 0.4f;

// At the top level there is nothing to compare with, so the arrow and the next value are hidden
// and the next value's text merely repeats the current one.
void ShowLevelValues(HourlyBonusView::Values& values, int current, int next, bool isAtTop) {
    values.current->SetText(ToText(current));
    values.next->SetText(ToText(isAtTop ? current : next));
    values.toImage->SetActive(!isAtTop);
    values.nextGroup->SetActive(!isAtTop);
}

}  // namespace

Text CandyStockText() {
    const HourlyBonusModel& jar = HourlyBonusModel::Instance();
    return Format("{0}/{1}", jar.Stock(), jar.SmallMagicFoodMaxCount());
}

// The order of the tests matters: a full jar says so even when its wait is over. The division
// drops part seconds, so in the last second the clock shows zero before the text turns to collect.
Text CandyWaitText() {
    const HourlyBonusModel& jar = HourlyBonusModel::Instance();
    LocalizationManager& texts = LocalizationManager::Instance();
    if (jar.IsFull()) return texts.GetLocalizedString("&key.UI_hourlybonus_full_text");
    if (jar.GetRefreshTime() <= 0) return texts.GetLocalizedString("&key.UI_button_collect");
    return Utils::ClockText(jar.GetRefreshTime() / SecondMs);
}

void HourlyBonusController::Open() { UIManager::OpenWindow<HourlyBonusController>("Cooking/Common/HourlyBonus"); }

void HourlyBonusController::PrivateAwake() {
    view.Bind(node);
    // Must be read before the first Refresh, which may paint the label in the colour for too few
    // gems. Both price labels use it.
    affordableColour = view.upgradePrice->GetColor();
    BindEvent(view.closeButton, [this] { PlayDisappearAnim(); });
    BindEvent(view.upgradeButton, &HourlyBonusController::OnUpgrade);
    BindEvent(view.getItNowButton, &HourlyBonusController::OnGetItNow);
}

void HourlyBonusController::OnOpenWindow(const UIWindowData&) {
    Refresh();
    CallEvery(this, 1, 1, &HourlyBonusController::Refresh);
}

void HourlyBonusController::Refresh() {
    const HourlyBonusModel& jar = HourlyBonusModel::Instance();
    int64_t wait = jar.GetRefreshTime();
    view.candyNumberText->SetText(CandyStockText());
    view.timerText->SetText(CandyWaitText());
    view.getItNowButton.node->SetActive(!jar.IsFull());
    view.getItNowButtonDisabled->SetActive(jar.IsFull());
    // Once the wait is over the button stays, but without gem icon and price.
    view.getItNowIcon->SetActive(wait > 0);
    view.getItNowPrice.node->SetActive(wait > 0);
    ShowGemPrice(view.getItNowPrice, jar.GetItNowDiamondNumber(wait));
    ShowLevel();
}

void HourlyBonusController::ShowLevel() {
    const HourlyBonusModel& jar = HourlyBonusModel::Instance();
    int level = jar.GetHourlyBonusLevel();
    bool isAtTop = level == jar.GetMaxLevel();
    HourlyBonusConfig now = jar.CurrentConfig(), next = jar.GetNextLevelConfig();
    view.upgradeButton.node->SetActive(!isAtTop);
    view.levelMaxButton->SetActive(isAtTop);
    // Filled in even at the top level, where the button that holds it is hidden.
    ShowGemPrice(view.upgradePrice, next.CostDiamond);
    ShowLevelValues(*view.quantity, now.ProduceCount, next.ProduceCount, isAtTop);
    ShowLevelValues(*view.capacity, now.SmallMagicFoodMaxCount, next.SmallMagicFoodMaxCount, isAtTop);
    view.currentLevelText->SetText(Format("Lv.{0}", level));
    // Levels count from 1 and children from 0. At level 3 children 0, 1 and 2 are lit, and the
    // notice moves to placeholder 2. The notice is a child of the same node as the placeholders,
    // which is why a local position can be copied straight across.
    for (int i = 0; i < view.levels->ChildCount(); ++i) {
        view.levels->Child(i)->SetActive(i < level);
        if (i + 1 == level) view.levelNotice->SetLocalPosition(view.placeholders->Child(i)->LocalPosition());
    }
}

void HourlyBonusController::ShowGemPrice(Ref<LocalizeTextMeshUi> label, int price) const {
    label->SetText(ToText(price));
    // Sets the colour both ways each time, as the gems can change while the window is open.
    label->SetColor(UserDataMoudule::CanAford(ResourceId::Gem, price) ? affordableColour : EColor::NOT_HAS_COINS);
}

void HourlyBonusController::OnGetItNow() {
    if (sincePurchase.IsRunning()) return;
    HourlyBonusModel& jar = HourlyBonusModel::Instance();
    if (jar.IsFull())
        return CommonUtils::OpenCommonConfirmWindow(
            {.DescString = LocalizationManager::Instance().GetLocalizedString("&key.UI_hourlybonus_full_tip"),
             .HasCloseButton = false});
    // Worked out before GetReward, so that the price belongs to the wait that the player is paying
    // to skip.
    int price = jar.GetItNowDiamondNumber(jar.GetRefreshTime());
    if (!UserDataMoudule::CanAford(ResourceId::Gem, price)) return StoreUIController::Open({});

    // Starts only after the checks, so a refused tap doesn't hold up the next one.
    sincePurchase = Countdown(this, PauseAfterPurchase);
    AudioLogicManager::Instance().PlaySound("sfx_purchase_success");
    jar.GetReward(true);
    if (UserDataMoudule::CostRes(ResourceId::Gem, price, {ItemChangeReason::HourlyBonus}, true))
        EventDispatcher::Instance().DispatchEvent(ResChangeEvent(ResourceId::Gem, ResHostUI::None));
    Refresh();
    EffectManager::Instance().FlySprite(ResUtil::GetIcon(ResourceId::SmallFood), view.startFly->Position().XY(),
                                        view.endFly->Position().XY(), CandyFlightSeconds, 1, {}, FlyingCandyScale);
}

void HourlyBonusController::OnUpgrade() {
    if (sincePurchase.IsRunning()) return;
    int price = HourlyBonusModel::Instance().GetNextLevelConfig().CostDiamond;
    if (!UserDataMoudule::CanAford(ResourceId::Gem, price)) return StoreUIController::Open({});
    // The pause isn't started here, because the player may still decline.
    CommonUtils::AskBeforeGemsGo(price, OwnedCall(this, &HourlyBonusController::Upgrade));
}

void HourlyBonusController::Upgrade() {
    // When the model refuses the upgrade there is no sound, no pause and no redraw.
    if (!HourlyBonusModel::Instance().UpLevel()) return;
    sincePurchase = Countdown(this, PauseAfterPurchase);
    AudioLogicManager::Instance().PlaySound("sfx_purchase_success");
    Refresh();
}

}  // namespace home
