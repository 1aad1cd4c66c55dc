// How the two piggy banks are tied into the rooms below them.
#include "game/cooking/results/result_hooks.h"
#include "game/core/utils/string_utils.h"
#include "game/events/piggy_bank/piggy_bank_reward_controller.h"
#include "game/events/piggy_bank/piggy_bank_widgets.h"
#include "game/events/shared/event_purchase.h"
#include "game/home/screen/event_buttons.h"
#include "game/live/activity_type.h"
#include "game/store/product_kinds.h"
#include "game/ui/popup_manager.h"
#include "game/ui/res_util.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace events::piggy_bank {

// GemsThatDrop is the count handed to the flight. The amount that the win row shows is the
// DropDiamond of the config.
constexpr int PiggyBankBundle = 5, GemsThatDrop = 3;

// --- wins ------------------------------------------------------------------------------------------------------------

struct ShownPendant : Singleton<ShownPendant> {
    // Set when a pendant is made and read later by the flight in GemsOfWin. Both banks share this
    // one slot, so the pendant made last is the one that is told of the drop.
    Ref<PiggyBankScheduleUIController> pendant;
};

// With no open bank, or with one that is already full, the win has no gem row.
static std::optional<WinReward> GemsOfWin(const LevelCollection&) {
    PiggyBank* bank = PiggyBank::Opened();
    if (!bank || bank->IsFull()) return std::nullopt;
    // This runs later than the checks above, so it looks up the pendant and the open bank afresh.
    // Without a pendant nothing flies.
    auto drop = [](Ref<Node> from) {
        if (Ref pendant = ShownPendant::Instance().pendant; pendant && PiggyBank::Opened())
            ResUtil::FlyToResBar(ResHostUI::LevelWinUI, ResourceId::Gem, GemsThatDrop, from,
                                 OwnedCall(pendant, &PiggyBankScheduleUIController::ShowDrop));
    };
    return WinReward{PiggySprite(*bank, PiggyBankState::Normal, "_gem"), bank->GetDropPiggyReward(), drop};
}

// Ties one bank to the rooms. The callbacks fetch Model::Instance() when they run, so that one
// template serves both models.
template <class Model>
static void EnterBank(List<EActivityType> kinds, WinCredit credit) {
    ActivityModel::Enter<Model>(kinds,
                                [] { PiggyBankMainController::Open(Model::Instance(), PiggyBankSource::ClickButton); });
    EventButtons::Enter({.kinds = kinds, .create = [](Ref<Node> parent, EActivityType) {
                             return PiggyBankButtonController::Create(Model::Instance(), parent);
                         }});
    WinEntries& win = WinEntries::Instance();
    // No check is needed here: AddDiamond itself ignores a closed bank and a full piggy.
    win.Credits[credit] = [](const LevelCollection&) { Model::Instance().AddDiamond(); };
    // Only the first of the kinds gets a pendant, so the order of the list in EnterFeature
    // matters.
    win.Pendants[kinds.front()] = [](Ref<Node> parent, LevelCollection&) -> std::optional<WinWidget> {
        Ref pendant = PiggyBankScheduleUIController::Create(Model::Instance(), parent);
        if (!pendant) return std::nullopt;
        ShownPendant::Instance().pendant = pendant;
        return pendant->AsWinWidget(ResourceId::Gem);
    };
    // Both banks listen to every end of a count. Open does nothing unless a claim has raised that
    // bank's flag.
    HomeHooks::Instance().CountEnded.Add(&HomeHooks::Instance(),
                                         [] { PiggyBankRewardGetNewLevelController::Open(Model::Instance()); });
}

// TryShowPiggyPopWhenFull also marks the piggy as shown, so a true answer has to be followed by
// the window, or this piggy's turn is lost.
static PopResult ShowFullPiggy(const HomeArrival&) {
    PiggyBank* bank = PiggyBank::Opened();
    if (!bank || !bank->TryShowPiggyPopWhenFull()) return PopResult::False;
    PiggyBankMainController::Open(*bank, PiggyBankSource::AutoShow);
    return PopResult::Window;
}

// --- purchases -------------------------------------------------------------------------------------------------------

// Null unless that row of the shop breaks the open bank's piggy now.
static const PiggyBankActivityConfig* PiggySoldAs(const TableShop& row) {
    PiggyBank* bank = PiggyBank::Opened();
    const PiggyBankActivityConfig* piggy = bank && bank->IsFull() ? bank->GetPiggyBankActivityConfig() : nullptr;
    return piggy && !piggy->IsFreePiggy() && piggy->ShopItemId == row.id ? piggy : nullptr;
}

// A RewardUp of 300 is noted as "300", which GrantPiggy can turn back into 300 gems after the bank
// has moved on. Any other row gets an empty note.
static Text NoteOfGems(const TableShop& row) {
    return PiggySoldAs(row) ? ToText(PiggySoldAs(row)->RewardUp) : Text("");
}

// A payment that outlives its piggy is worth the gems that were noted with it.
static std::optional<RewardSet> GrantPiggy(const Sale& sale) {
    if (const PiggyBankActivityConfig* piggy = PiggySoldAs(sale.row)) {
        UIManager::CloseWindow<PiggyBankMainController>();
        // Opened() has to be asked before the break, since breaking the last piggy closes the
        // bank. The piggy pointer leads to a config row, not to the record, so its RewardUp is
        // still that of the sold one below.
        PiggyBankRewardController::BreakAndShow(*PiggyBank::Opened());
        return RewardSet{{ResourceId::Gem, piggy->RewardUp}};
    }
    // Without a piggy to break and without a note, there is nothing to grant.
    if (sale.note.IsEmpty()) return std::nullopt;
    RewardSet gems{{ResourceId::Gem, StringUtils::StringToInt(sale.note)}};
    CommonGetRewardController::Open(gems);
    return gems;
}

void EnterFeature() {
    using enum EActivityType;
    EnterBank<PiggyBankActivityModel>({OPS_EVENT_TYPE_NEW_PIGGY_BANK, OPS_EVENT_TYPE_PIGGY_BANK}, WinCredit::PiggyBank);
    EnterBank<PiggyBank2ActivityModel>({OPS_EVENT_TYPE_PIGGY_BANK_2}, WinCredit::PiggyBank2);
    // One entry serves both banks, as GemsOfWin asks for the open one. The same holds for the
    // popup and the product kind below.
    WinEntries::Instance().Rows[WinRow::Diamonds] = GemsOfWin;
    PopupManager::Enter(PopupStage::CheckAutoOpenPiggyBank, ShowFullPiggy);
    ProductKinds::Instance().Enter(PiggyBankBundle,
                                   {.grant = GrantPiggy, .note = NoteOfGems, .hasOwnDisplay = true, .isOfEvent = true});
}

}  // namespace events::piggy_bank
