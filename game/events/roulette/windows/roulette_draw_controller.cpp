/*
 * Shows the coin roulette at rest and plays its spins. Refresh lays out the wheel from the saved
 * record and plays the upgrades still to be shown, one after another. A tap leads to the tip box
 * or, once any coins have flown, to Turn, where the model draws and grants before the wheel starts
 * to move. When it stops, the window closes and the rewards are shown, with Open as the way back.
 * Until then isSpinning bars further taps and closing.
 */
#include "game/events/roulette/windows/roulette_draw_controller.h"

#include "engine/ui/pointer.h"
#include "game/assets/resources_manager.h"
#include "game/config/texts/amount_texts.h"
#include "game/core/utils/string_utils.h"
#include "game/events/shared/event_rewards.h"
#include "game/ui/res_util.h"

namespace events::roulette {

constexpr float UpgradeSeconds = 1;

static Ref<Sprite> RouletteSprite(TextView name) {
    return ResourcesManager::Instance().GetSpriteVariant(Roulette().GetAtlas(), name);
}

void RouletteDrawController::Open() {
    if (Roulette().IsActivityOpened())
        UIManager::OpenWindow<RouletteDrawController>(Roulette().GetUIPath() + "/RouletteDraw");
}

void RouletteDrawController::PrivateAwake() {
    view.Bind(node);
    bool hasBoosts = Roulette().IsBoostWheel();
    view.gemWheel->SetActive(!hasBoosts);
    view.boostWheel->SetActive(hasBoosts);
    view.title->SetTerm(hasBoosts ? "UI_roulettedraw_items_title" : "UI_roulettedraw_diamond_title");
    wheel = (hasBoosts ? view.boostWheel : view.gemWheel)->Get<Wheel>();
    coins = view.coins->Add<RouletteDrawNum>();
    BindEvent(view.close, [this] { OnBack(); });
    // Refresh shows one of these two buttons at a time; the shared handler checks for itself
    // whether the spin can be paid.
    BindEvent(view.spin->button, &RouletteDrawController::OnSpinTapped);
    BindEvent(view.lack->button, &RouletteDrawController::OnSpinTapped);
    CountDown(Roulette(), view.timer);
}

bool RouletteDrawController::OnBack() {
    if (!isSpinning) Close();
    return true;
}

// --- at rest ---------------------------------------------------------------------------------------------------------

void RouletteDrawController::Refresh() {
    ShowCost(*view.spin, Roulette().GetCostNum());
    ShowCost(*view.lack, Roulette().GetCostNum());
    view.spin.node->SetActive(Roulette().CanSpin());
    view.lack.node->SetActive(!Roulette().CanSpin());

    // GetCurrentRewards(true) begins with the slot won last, so position 0 is where the wheel
    // rests: after slot 6, position 0 shows slot 6 and position 2 shows slot 0.
    wheel->RestOn(Roulette().GetStorageActivityData().SpinAnimationIndex);
    auto upgrade = Roulette().CanPlayUpgradeAnimation();
    int position = 0;
    for (const RouletteDrawActivityModel::Slot* slot : Roulette().GetCurrentRewards(true)) {
        int tier = Roulette().TierOf(*slot);
        // The slot whose upgrade is about to play still appears a tier lower: for an upgrade to
        // tier 1 it shows tier 0, and tier 1 once ShowUpgrade has run.
        ShowSlot(position++, *slot, upgrade && upgrade->slotId == slot->Id ? std::min(upgrade->tier - 1, tier) : tier);
    }
    if (upgrade) Start(ShowUpgrade());
}

void RouletteDrawController::ShowCost(const CostButtonView& button, int cost) {
    button.cost->SetActive(cost > 0);
    button.count->text = ToText(cost);
    button.coin->sprite = RouletteSprite(Roulette().IsBoostWheel() ? "RouletteDraw_Icon_Big_Currency_YellowCoin"
                                                                   : "RouletteDraw_Icon_Big_Currency_BlueCoin");
    button.text->SetTerm(cost > 0 ? "UI_roulettedraw_diamond_spinbtn" : "UI_common_free");
}

void RouletteDrawController::ShowSlot(int position, const RouletteDrawActivityModel::Slot& slot, int tier) {
    List<UIItemData> items = slot.RewardList();
    bool isBundle = slot.IsBigReward && items.size() > 1;
    // A big reward of several items shows no count, since one number couldn't cover them.
    // Otherwise tier is an index into items, which TierOf caps at the last one.
    Text count = isBundle                             ? Text("")
                 : ResUtil::IsQVBoost(items[tier].id) ? StringUtils::TimesText(items[tier])
                                                      : StringUtils::AmountText(items[tier]);
    Text icon = slot.Icon;
    // On the gem wheel Icon lists a name for each tier, and the last repeats; on the boost wheel
    // it is used whole.
    if (List<Text> icons = StringUtils::TryParse(icon, ','); !Roulette().IsBoostWheel() && !icons.empty())
        icon = "RouletteDraw_Icon_Diamond_" + icons[std::min<int>(tier, icons.size() - 1)];
    wheel->ShowSlot(position, RouletteSprite(icon), count, slot.IsBigReward);
}

Routine RouletteDrawController::ShowUpgrade() {
    TouchLock lock(this);
    view.upgradeEffect->SetActive(true);
    co_await Seconds(UpgradeSeconds);
    view.upgradeEffect->SetActive(false);
    // Marked before Refresh, which would otherwise find the same upgrade and play it again without
    // end.
    Roulette().RefreshUpgradeAnimationState();
    Refresh();
}

// --- spinning --------------------------------------------------------------------------------------------------------

void RouletteDrawController::OnSpinTapped() {
    if (isSpinning) return;
    if (!Roulette().CanSpin())
        return RouletteDrawTipBoxController::Open({.path = Roulette().GetUIPath() + "/RouletteDrawTipBox",
                                                   .wheelWindow = this,
                                                   .event = EventToReturnTo::Roulette,
                                                   .openWheel = &Open},
                                                  view.tipPlace);
    isSpinning = true;
    // Read for the flight alone; the coins are taken in OnSpin, after the flight.
    int cost = Roulette().GetCostNum();
    if (cost == 0) return Turn();
    ResUtil::FlyResToTarget(ResHostUI::RouletteDraw, Roulette().GetResourceId(), cost, view.spin->coin.node,
                            OwnedCall(this, &RouletteDrawController::Turn), cost);
}

void RouletteDrawController::Turn() {
    // The window may have closed while the coins flew; then nothing is drawn or paid. A refused
    // spin clears isSpinning, so the button works again.
    std::optional<Spin> spin = IsWindowOpened() ? Roulette().OnSpin() : std::nullopt;
    isSpinning = spin.has_value();
    if (!spin) return;
    // The callback keeps its own copy of the rewards, as spin is gone by the time the wheel stops.
    wheel->SpinTo(spin->position, [this, rewards = spin->rewards] {
        Close();
        ShowAndReturn(rewards, &Open);
    });
}

}  // namespace events::roulette
