/*
 * Picks the one boost that answers the way a level was lost, offers it, and carries out the
 * player's choice. Init fixes BoostType first, because the picture, the texts and the buttons all
 * follow from it. Both ways of accepting end in OnClickContinueButton, which uses up the boost and
 * announces CONTINUE_TO_COOK. Refusing runs through the events' checks and a possible warning
 * before the loss becomes final, and the warning can bring this offer back.
 */
#include "game/cooking/screens/moreguest_controller.h"

#include "game/cooking/events/activity_utils.h"
#include "game/cooking/level/game_const.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/level/level_boosts.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/level_ending.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/cooking/screens/level_failed_ui_controller.h"
#include "game/core/events/event_dispatcher.h"
#include "game/framework/audio_logic_manager.h"
#include "game/progress/bars/currency_bars.h"
#include "game/store/store_ui_controller.h"
#include "game/ui/res_util.h"
#include "game/ui/ui_manager.h"

namespace cooking {

void MoreguestController::Open(Ref<cooking::LevelCollection> levelCollection) {
    UIManager::OpenWindow<MoreguestController>("Cooking/Common/Moreguest")->Init(levelCollection);
}

void MoreguestController::PrivateAwake() {
    view.Bind(node);
    view.gemBar->Add<DiamondNum>()->HideAdd();
    BindEvent(view.fromStock, &MoreguestController::OnClickContinueButton);
    BindEvent(view.forGems, &MoreguestController::OnClickContinueWidthDiamondButton);
    BindEvent(view.close, &MoreguestController::OnClickCloseButton);
}

// A broken rule takes precedence over the kind of level. Without one, a level with a time limit
// gets more time and a level without one gets more customers: TimeOut 60 gives AddTime, TimeOut 0
// gives AddCustomer.
static BoostTypeEnum BoostAgainstLoss(const LevelCollection& level) {
    if (level.LevelResult.TriggeredFailedType != FailedType::Non) return BoostTypeEnum::Resurgence;
    return level.CopyConfig.TimeOut > 0 ? BoostTypeEnum::AddTime : BoostTypeEnum::AddCustomer;
}

void MoreguestController::Init(Ref<cooking::LevelCollection> levelCollection) {
    LevelCollection = levelCollection;
    BoostType = BoostAgainstLoss(*levelCollection);
    view.picture->sprite = ResUtil::GetIcon(BoostType, ResourceIconType::Big);
    ShowLoss(*view.loss);
    ShowTexts();
    ShowButtons();
}

void MoreguestController::ShowTexts() {
    // Both buttons carry the same gain, since they differ only in how the boost is paid for.
    auto show = [&](TextView title, TextView description, const Text& gain) {
        view.title->SetTerm(title);
        view.description->SetTerm(description);
        view.fromStockText->SetText(gain);
        view.forGemsText->SetText(gain);
    };
    if (BoostType == BoostTypeEnum::AddTime) {
        // A boost without a config row is shown with a gain of 0.
        const BoostConfig* row = LevelCollection->GetBoostConfig(BoostType);
        show("UI_qv_help_type1_title", "UI_qv_help_type1_desc",
             Localized("&key.UI_qv_help_type1_number", row ? row->Duration : 0));
    } else if (BoostType == BoostTypeEnum::AddCustomer) {
        show("UI_qv_help_type2_title", "UI_qv_help_type2_desc",
             Localized("&key.UI_qv_help_type2_number", GameCommonConst::C_AddCustomerCountOnce));
    } else {
        show("UI_qv_help_type3_title", "UI_qv_help_type3_desc", Localized("UI_button_continue"));
    }
}

// The stock comes first: gems are offered only when it is empty and the boost has a price in this
// level. With neither stock nor price, both buttons stay hidden and only closing is left.
void MoreguestController::ShowButtons() {
    int stock = GameHelper::GetBoostCount(BoostType);
    std::optional<int> price = GameHelper::GetBoostPriceInGame(*LevelCollection, BoostType);
    view.fromStock.node->SetActive(stock > 0);
    view.stockIcon->sprite = ResUtil::GetIcon(BoostType);
    view.stock->SetText(ToText(stock));
    view.forGems.node->SetActive(stock < 1 && price);
    view.price->SetText(ToText(price.value_or(0)));
}

// --- taking it -------------------------------------------------------------------------------------------------------

void MoreguestController::OnClickContinueButton() {
    // If the boost can't be used, the window stays open and the level isn't told to go on.
    if (!GameHelper::UseBoost(BoostType)) return;
    EventDispatcher::Instance().DispatchEvent(EventEnum::CONTINUE_TO_COOK);
    Disappear();
}

void MoreguestController::OnClickContinueWidthDiamondButton() {
    using store::StoreUIController;
    // A bought boost still goes through UseBoost like one from the stock. If the purchase fails,
    // the store opens and this window isn't closed, so the offer remains.
    if (BuyBoostInLevel(*LevelCollection, BoostType)) {
        AudioLogicManager::Instance().PlaySound("sfx_gain_diamond");
        return OnClickContinueButton();
    }
    StoreUIController::Open({MonetizationIAPEventPlacement::PlacementLevelFail, ToText(LevelCollection->LevelId)},
                            {{.data1 = "level", .Source = OpenStoreSource::Level}},
                            StoreUIController::ItemEffectType::Diamond);
}

// --- refusing --------------------------------------------------------------------------------------------------------

void MoreguestController::OnClickCloseButton() {
    // The callbacks below can run after this window has disappeared, so they capture the level
    // itself and not the member.
    Ref<cooking::LevelCollection> level = LevelCollection;
    if (level->IsExtraMode()) {
        auto exit = [offer = Ref(this)] { offer->ExitCooking(); };
        // A false result means that no warning took over, so the exit has to be called here. Until
        // ExitCooking runs, the offer stays open.
        if (!level->GameUICtr->TryWaringBeforeFailing({}, exit, "quit")) exit();
        return;
    }

    Disappear();
    // The events can stop the refusal here; then neither the warning nor the failed window
    // follows.
    if (!ActivityUtils::OnClickCloseInMoreguest(*level)) return;
    auto fail = [level] {
        // OnGameFail decides whether the failed window opens at all.
        if (ActivityUtils::OnGameFail(*level)) LevelFailedUIController::Open(level);
    };
    // The first callback opens the offer anew, since this window is already gone; the second makes
    // the loss final.
    if (!level->GameUICtr->TryWaringBeforeFailing([level] { Open(level); }, fail, "fail")) fail();
}

bool MoreguestController::OnBack() {
    OnClickCloseButton();
    return true;
}

void MoreguestController::ExitCooking() {
    Disappear();
    LeaveLostLevel(*LevelCollection);
}

}  // namespace cooking
