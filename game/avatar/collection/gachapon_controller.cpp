/*
 * Runs the capsule machine's window, from the price on its button to the reward on the screen. A
 * press goes through OnSpin, which pays and draws at once, to ShowSpin, which only plays out a
 * result that is already granted. Both rely on status, which turns away taps, closing and the back
 * key while the capsule falls. Resource prizes gather in pendingRewards over the spins and are
 * handed to the home screen when the window closes.
 */
#include "game/avatar/collection/gachapon_controller.h"

#include "game/assets/resources_manager.h"
#include "game/avatar/collection/collection_reports.h"
#include "game/avatar/collection/ui_award_details_controller.h"
#include "game/avatar/collection/ui_food_model_controller.h"
#include "game/config/global_template_path.h"
#include "game/config/sfx_name_const.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/debug_util.h"
#include "game/core/events/resource_events.h"
#include "game/framework/audio_logic_manager.h"
#include "game/progress/bars/currency_bars.h"
#include "game/ui/animation_utils.h"
#include "game/ui/home_screen.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace avatar {

// By RewardLevel.
constexpr const char* CapsuleSprites[] = {"Gachapon_Icon_2", "Gachapon_Icon_4", "Gachapon_Icon_3"};
constexpr const char* SpinAnimation = "Gashapon_luckDraw";
// The page at which the collection opens; should the theme table lack this id, the collection
// falls back to its first page.
constexpr int FirstModelTheme = 101;

// Counts how often each prize came, not how much of it. Gems carry their amount in the name, so
// two draws of 10 gems and one of 20 give two lines, with 2 and 1, while other resources share one
// line whatever their amount.
static void LogTallyOfDraws(const List<GachaLottery::SpinResult>& draws) {
    Map<Text, int> wins;
    for (const GachaLottery::SpinResult& draw : draws) {
        for (int modelId : draw.rewardModelList) ++wins[ToText(modelId)];
        for (const UIItemData& item : draw.rewardItemList)
            ++wins[NameOf(item.id) + (item.id == ResourceId::Gem ? ToText(item.count) : "")];
    }
    DebugUtil::Log("spin reward begin========");
    for (const auto& [prize, count] : wins) DebugUtil::Log("spin reward : {0} : {1}", prize, count);
    DebugUtil::Log("spin reward end========");
}

void GachaponController::Open() { UIManager::OpenWindow<GachaponController>(GlobalTemplatePath::Gacha); }

void GachaponController::PrivateAwake() {
    view.Bind(node);
    view.coins->Add<GachaNum>();
    view.redPoint->SetActive(false);
    // Must be read before the first RefreshPrice, which may turn the label red; later refreshes
    // restore this colour.
    priceColour = view.price.Its<Label>()->colour;
    BindEvent(view.spin, &GachaponController::OnSpin);
    BindEvent(view.collection, &GachaponController::OnCollection);
    BindEvent(view.back, &GachaponController::OnClose);
    BindEvent(view.help, [this] {
        if (status == Status::Idle) UIAwardDetailsController::Open();
    });
}

void GachaponController::OnOpenWindow(const UIWindowData&) {
    RefreshPrice();
    ReportGachaponOpened();
    EventDispatcher::Instance().AddEventListener(EventEnum::REFRESH_GACHA_UI, this, &GachaponController::RefreshPrice);
}

void GachaponController::OnCloseWindow(bool) {
    EventDispatcher::Instance().RemoveEventListeners(this);
    // Draw has already granted these prizes, so this is only their flight. The exchange empties
    // the map, so that a later close does not fly them again.
    if (Ref<HomeScreen> home = HomeScreen::Opened())
        home->FlyPendingItemListToResBar(std::exchange(pendingRewards, {}));
}

Ref<Node> GachaponController::GetResTransform(ResourceId resourceId) {
    return resourceId == ResourceId::None ? view.collectionIcon : view.coinIcon;
}

// A new day brings a free spin, also while the machine stands open.
void GachaponController::Enabled() {
    auto followDay = [this] {
        // Compares with what RefreshPrice last showed, so the labels are redrawn only on a change.
        // During a spin it holds back, as ShowSpin refreshes at its end anyway.
        if (status == Status::Idle && GachaLottery::isFree() != isShownFree) RefreshPrice();
    };
    CallEvery(this, 1, 1, followDay, "day");
}

void GachaponController::RefreshPrice() {
    LocalizationManager& texts = LocalizationManager::Instance();
    isShownFree = GachaLottery::isFree();
    view.price->SetText(isShownFree ? texts.GetLocalizedString("UI_common_free") : ToText(lottery.Price()));
    view.price.Its<Label>()->colour = lottery.CanPay() ? priceColour : Colour{1, 0, 0, 1};
    const TableLottery* row = lottery.CurrentRow();
    // The tip quotes the first weight of the player's current row; without a row, or with no
    // weights in it, the tip is blank.
    bool hasChance = row && !row->weights.empty();
    view.tip->SetText(hasChance ? texts.GetLocalizedStringWithFormat("UI_gacha_01_text", row->weights.front()) : "");
}

// --- a spin ----------------------------------------------------------------------------------------------------------

void GachaponController::OnSpin() {
    if (status != Status::Idle) return;
    // This has to come before Pay, or the player could be charged for a draw that cannot be given.
    if (!lottery.CanDraw()) return DebugUtil::LogError("The gachapon's tables have nothing to draw");
    if (!lottery.Pay()) return HomeScreen::ShowFloatingNoticeAtScreenCenter("UI_gacha_01_tip_notEnough", node);
    EventDispatcher::Instance().DispatchEvent(ResChangeEvent(ResourceId::GachaCoin, ResHostUI::Gacha));

    const DebugSpins& debug = DebugSpins::Instance();
    // Only this first draw is paid for. A DEBUG_SPIN_COUNT of 5 takes one payment and grants up to
    // five draws, fewer if CanDraw fails in between; at the default of 1 the loop does not run.
    // Without DEBUG_SPIN just the first draw is shown.
    List<GachaLottery::SpinResult> draws = {lottery.Draw()};
    while (draws.size() < debug.DEBUG_SPIN_COUNT && lottery.CanDraw()) draws.push_back(lottery.Draw());
    if (debug.DEBUG_SPIN)
        LogTallyOfDraws(draws);
    else
        Start(ShowSpin(draws.front()));
}

// Takes the result by value, because the list in OnSpin is gone long before the animation ends.
Routine GachaponController::ShowSpin(GachaLottery::SpinResult result) {
    // The capsule in the machine and the falling ball get the same sprite. The level is the index
    // into CapsuleSprites, whose numbers do not follow the rank: Middle (1) gives Gachapon_Icon_4
    // and High (2) gives Gachapon_Icon_3.
    for (Bound<Image>& capsule : view.capsules)
        capsule->sprite =
            ResourcesManager::Instance().GetSpriteVariant("GachaView", CapsuleSprites[int(result.rewardLevel)]);
    status = Status::Animating;
    AudioLogicManager::Instance().PlaySound(SfxNameConst::sfx_ui_gacha_start);
    view.animator->Play(SpinAnimation);
    // Waits for the clip's "End" event, so the reward opens at the moment marked in the animation.
    // The clip must carry an event of that name.
    co_await Seconds(CommonUtils::GetAnimEventTime(view.animator, SpinAnimation, "End"));

    if (!result.rewardModelList.empty()) {
        CommonGetSpecialRewardController::Open(result.rewardModelList, RewardSource::GachaponController);
    } else {
        // Sums by resource: two spins that give 5 of the same one leave a single entry of 10.
        for (const UIItemData& item : result.rewardItemList) pendingRewards[item.id] += item.count;
        CommonGetRewardController::Open(result.rewardItemList, RewardSource::GachaponController, false);
    }
    // Released only after the reward window has been opened, so that no tap slips in between the
    // animation and the reward.
    status = Status::Idle;
    if (result.firstGotThisKindModel) view.redPoint->SetActive(true);
    // The spin may have used up the free turn, spent coins and moved the player to another step,
    // which changes price, colour and chance alike.
    RefreshPrice();
}

// --- ways out --------------------------------------------------------------------------------------------------------

void GachaponController::OnCollection() {
    if (status != Status::Idle) return;
    view.redPoint->SetActive(false);
    // Hides the machine instead of closing it, which keeps pendingRewards for later.
    // UIFoodModelController::OnClose brings it back with ReShow.
    HideTemp();
    UIFoodModelController::Open(FirstModelTheme);
}

void GachaponController::OnClose() {
    if (status == Status::Idle) Disappear();
}

// While the capsule falls this answers true without asking the base class, so the back key does
// not close the window in mid-spin.
bool GachaponController::OnBack() { return status != Status::Idle || UIWindowController::OnBack(); }

}  // namespace avatar
