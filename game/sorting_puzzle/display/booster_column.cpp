/*
 * Keeps the four booster buttons in step with the level and the bag, and handles taps on them.
 * RefreshBoosters recolours the buttons when the level changes, then brings each one up to date. A
 * tap goes through OnBoosterClick, which cancels a running shuffle pick, uses a booster or opens
 * the purchase window; a purchase then leads to the same UseBooster call. Bind must run first,
 * since it sets the display that the rest relies on.
 */
#include "game/sorting_puzzle/display/booster_column.h"

#include "game/second_game/bridge/game_play_bridge.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/services/ab_tests.h"
#include "game/sorting_puzzle/control/tessart_bi.h"
#include "game/sorting_puzzle/control/tessart_data.h"
#include "game/ui/clicks.h"

namespace sorting_puzzle {

constexpr float UnusableBrightness = 0.6f, PickingScale = 1.1f;

Tone BoosterColumn::ThemeOf(int level) {
    Text theme = TessartData::Theme(level);
    // Themes other than "H" and "S" get the plain colour, which covers the fallback "D".
    return theme == "H" ? tones::Tomato : theme == "S" ? tones::Grape : tones::Sky;
}

void BoosterColumn::Bind(Ref<TessartHud> display) {
    hud = display;
    for (BoosterKind kind : BoosterKinds) {
        OnClick(ViewOf(kind).button, this, [this, kind] { OnBoosterClick(kind); });
        ViewOf(kind).lockLevel->text = Format("Lv.{0}", TessartBoosters::UnlockLevel(kind));
    }
}

BoosterView& BoosterColumn::ViewOf(BoosterKind kind) const {
    TessartHudView& view = hud->view;
    // In the order of BoosterKind, whose number is the index; a swap here would let a button act
    // for another booster.
    Nested<BoosterView>* all[] = {&view.undo, &view.shuffle, &view.beltCapacity, &view.addPlate};
    return *all[static_cast<int>(kind)]->operator->();
}

void BoosterColumn::RefreshBoosters() {
    // The exchange stores the new level at once, so tones are set only on a change. The stored
    // level starts empty, so the first call sets them too.
    if (int level = hud->ctrl->LevelId; std::exchange(themedLevel, level) != level) {
        hud->view.setting.Its<Surface>()->tone = ThemeOf(level);
        for (BoosterKind kind : BoosterKinds) {
            ViewOf(kind).button.Its<Surface>()->tone = ThemeOf(level);
            ViewOf(kind).lockLevel->on = std::optional(ThemeOf(level));
        }
    }
    for (BoosterKind kind : BoosterKinds) RefreshBooster(kind);
}

void BoosterColumn::RefreshBooster(BoosterKind kind) {
    const GameController& ctrl = *hud->ctrl;
    BoosterView& view = ViewOf(kind);
    bool isUnlocked = TessartBoosters::IsUnlocked(kind, ctrl.LevelId);
    int count = TessartBoosters::Count(kind);
    view.locked->SetActive(!isUnlocked);
    view.icon.node->SetActive(isUnlocked);
    view.countBadge->SetActive(isUnlocked && count > 0);
    view.plus->SetActive(isUnlocked && count < 1);
    // The ad mark needs both an empty stock and a purchase by ad being possible.
    view.ad->SetActive(isUnlocked && count < 1 && hud->CanBuyByAd());
    // The stored counts start empty, so a first count of 0 is written too.
    if (std::exchange(shownCounts[static_cast<int>(kind)], count) != count) view.count->text = ToText(count);

    bool isPicking = kind == BoosterKind::Shuffle && ctrl.ShufflePicking();
    // Only an unlocked booster that can't be used is dimmed. A locked one shows its lock instead,
    // and a shuffle being picked stays bright because a tap on it still cancels the pick.
    float brightness = !isUnlocked || isPicking || ctrl.CanUseBooster(kind) ? 1 : UnusableBrightness;
    view.icon->colour = view.button.Its<Surface>()->colour = Colour{brightness, brightness, brightness};
    view.button.node->SetLocalScale(isPicking ? PickingScale : 1);
}

void BoosterColumn::OnBoosterClick(BoosterKind kind) {
    GameController& ctrl = *hud->ctrl;
    // Stands before the check for use, so a second tap cancels the pick whatever that check would
    // say.
    if (kind == BoosterKind::Shuffle && ctrl.ShufflePicking()) return ctrl.CancelShufflePick();
    // Also guards the sale: a booster that can't be used now isn't offered either.
    if (!ctrl.CanUseBooster(kind)) return;
    if (TessartBoosters::Count(kind) > 0)
        ctrl.UseBooster(kind);
    else
        OfferForSale(kind);
}

void BoosterColumn::OfferForSale(BoosterKind kind) {
    const Brenvik::Item* item = BrenvikConfig::GameConfig().FindItem(TessartBoosters::ItemId(kind));
    // An item missing from the config has nothing to sell, so the tap does nothing.
    if (!item) return;
    // The price is taken when the window opens, so the report names that one even if the config
    // changes meanwhile. The controller is captured instead of this component, and checked when
    // the purchase comes back.
    auto onBought = [ctrl = hud->ctrl, kind, price = BrenvikAbSwitch::GetItemBuyPrice(item)](bool byAd) {
        if (!ctrl) return;
        TessartBi::BoosterBuy(ctrl->LevelId, kind, byAd, price);
        // The bought booster is used at once, without a second tap.
        ctrl->UseBooster(kind);
    };
    GamePlayBridge::Instance().PopupBuyItem(item, onBought, true, eAdvertiseRe::PlayOneBuyProp);
}

}  // namespace sorting_puzzle
