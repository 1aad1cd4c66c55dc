/*
 * Draws the road of a new player's gifts and lets him claim them. Opening the window builds the
 * strip once from the manager's models, then starts a countdown that closes the window when the
 * time is up. A claim goes from the cell to the manager, whose event makes the window scroll to
 * the next gift due, while the cell redraws itself. Two flags hold back taps: one while gems fly,
 * one while the last gift's bubble is shown.
 */
#include "game/events/beginner_help/cooking_fund_main_controller.h"

#include "game/config/texts/localization_manager.h"
#include "game/events/shared/event_button.h"
#include "game/framework/audio_logic_manager.h"
#include "game/progress/bars/currency_bars.h"
#include "game/progress/client_mgr.h"
#include "game/ui/doors.h"
#include "game/ui/rewards/reward_card.h"
#include "game/ui/rewards/reward_rows.h"
#include "game/ui/ui_manager.h"

namespace events::beginner_help {

// The road's measures, as its template has them.
constexpr float FillToFirstGift = 90, BetweenGifts = 200;
constexpr float GiftScrollSeconds = 10 / 60.0f, BubbleSeconds = 3;

// "Level 5-1"
static Text LevelText(TextView key, int levelId) {
    // The chapter comes from the level model and the number from the last digit of the id: an Idx
    // of 5 and an id ending in 1 give "5-1". An unknown level gives 0 in front.
    const LevelModel* level = ClientMgr::Instance().GetLevelMode(levelId);
    return LocalizationManager::Instance().GetLocalizedStringWithFormat(
        key, Format("{0}-{1}", level ? level->Idx : 0, levelId % 10));
}

// --- a gift ----------------------------------------------------------------------------------------------------------

void CookingFundGiftItem::Created() {
    view.Bind(node);
    OnClick(view.claim, this, &CookingFundGiftItem::OnClaim);
}

void CookingFundGiftItem::RefreshUI(const BeginnerHelpStateModel& shown) {
    using State = BeginnerHelpClaimRewardState;
    model = shown;
    view.card->Get<RewardCard>()->Show(model.State == State::Claimed    ? RewardState::Claimed
                                       : model.State == State::CanClaim ? RewardState::Due
                                                                        : RewardState::Locked);
    view.claim->node->SetActive(model.State == State::CanClaim);
    view.level->text = LevelText("UI_beginneraid_level", model.BeginnerHelpConfig.level_id);
    // The parent is hidden, not just the text, so that the label's surroundings go with it while
    // the claim button is shown.
    view.level->node->Parent()->SetActive(model.State != State::CanClaim);

    List<UIItemData> rewards = model.Rewards();
    view.box->SetActive(model.IsFinalGift());
    view.gift->SetActive(!model.IsFinalGift() && !rewards.empty());
    // The gift is active only if there are rewards, which makes rewards[0] valid here.
    if (view.gift->IsActive()) ShowReward(view.gift, rewards[0]);
}

void CookingFundGiftItem::OnClaim() {
    // The gift's icon is passed along as the place from which gems fly.
    BeginnerHelp().OnClaimReward(model, view.gift);
    if (model.IsFinalGift())
        CookingFundMainController::PlayOpenBoxEffect();
    else if (List<UIItemData> rewards = model.Rewards(); !rewards.empty() && rewards[0].id != ResourceId::Gem)
        AudioLogicManager::Instance().PlaySound("sfx_ui_common_coins");
    // The state is asked for again, since model still holds the one from before the claim.
    RefreshUI({model.BeginnerHelpConfig, BeginnerHelp().GetClaimRewardState(model.BeginnerHelpConfig)});
}

// --- the window ------------------------------------------------------------------------------------------------------

void CookingFundMainController::Open() {
    UIManager::OpenWindow<CookingFundMainController>("CookingFund/CookingFundMain");
}

void CookingFundMainController::PlayOpenBoxEffect() {
    // Static, so that a cell needs no link to its window; without an open window nothing happens.
    if (Ref window = OpenedWindow<CookingFundMainController>()) window->view.boxEffect->SetActive(true);
}

void CookingFundMainController::PrivateAwake() {
    view.Bind(node);
    gemBar = view.gems->Add<DiamondNum>();
    gemBar->HideAdd();
    // OnOpenWindow plays a sound of its own, and the usual one would sound on top of it.
    isPlayDefaultOpenAudio = false;
    BindEvent(view.close, [this] { OnBack(); });
    BindEvent(view.play, &CookingFundMainController::OnPlay);
    BindEvent(view.help, [] { CookingFundHelpController::Open(); });
    BindEvent(view.lastGift, [this] { OnLastRewardClicked(true); });
    // Keeps the road moving: after each claim the next gift due comes into view, if there is one.
    EventDispatcher::Instance().AddEventListener(EventEnum::ClaimBeginnerHelpRewards, this,
                                                 [this] { ScrollToNextGift(GiftScrollSeconds); });
}

void CookingFundMainController::OnOpenWindow(const UIWindowData&) {
    AudioLogicManager::Instance().PlaySound("sfx_ui_common_openspecial");
    BuildStrip();
    Start(CountDown());
}

void CookingFundMainController::BuildStrip() {
    List<BeginnerHelpStateModel> gifts = BeginnerHelp().GetBeginnerHelpStateModels();
    // A road needs at least two gifts. Leaving here keeps cellCount at 0, which also makes taps on
    // the last gift do nothing.
    if (gifts.size() < 2) return;
    cellCount = gifts.size();
    view.highestLevel->text = LevelText("UI_beginneraid_currentlevel", ClientMgr::Instance().MainMaxLevel());

    // Ends up as the index of the last gift whose level is behind the player, claimed or not; -1
    // means none.
    int reached = -1;
    for (int i = 0; i < gifts.size(); ++i) {
        CreateFrom<CookingFundGiftItem>("Prefabs/UI/CookingFund/CookingFundGiftItem", view.strip)->RefreshUI(gifts[i]);
        if (gifts[i].State != BeginnerHelpClaimRewardState::CanntClaim) reached = i;
    }
    // Added to the width the template has: reaching the third gift, index 2, adds 90 + 400 = 490,
    // while reaching none takes away 110.
    view.fill->SetWidth(view.fill->Size().x + FillToFirstGift + BetweenGifts * reached);

    ShowRewards(view.preview, gifts.back().Rewards());
    view.lastLevel->text = LevelText("UI_beginneraid_level", gifts.back().BeginnerHelpConfig.level_id);
    // Shows the preview on opening without scrolling to the end, so the road can start at the gift
    // that is due.
    OnLastRewardClicked(false);
    ScrollToNextGift(0);
}

// That gift comes to the left edge, as far as the road's end allows.
void CookingFundMainController::ScrollTo(int index, float seconds) {
    // With 10 gifts and a viewport of 900 the strip can move 2000 - 900 = 1100. Gift 2 moves it by
    // 400, to x = -850; gift 8 would need 1600 and stops at 1100, x = -1550.
    float farthest = std::max(cellCount * BetweenGifts - view.viewport->Size().x, 0.0f);
    MoveLocalXTo(view.strip, -view.viewport->Size().x / 2 - std::min(index * BetweenGifts, farthest), seconds);
}

void CookingFundMainController::ScrollToNextGift(float seconds) {
    // With nothing to claim the road stays where it is.
    if (int next = BeginnerHelp().GetCanClaimIndex(); next >= 0) ScrollTo(next, seconds);
}

// Once the box has been reached there is nothing to preview, and it takes no more taps.
void CookingFundMainController::OnLastRewardClicked(bool isAutoScroll) {
    // The exchange reads the flag and clears it in one step, so a second tap is turned away until
    // ShowBubble sets it again.
    if (cellCount == 0 || !std::exchange(isEnableClick, false)) return;
    if (isAutoScroll) ScrollTo(cellCount - 1, GiftScrollSeconds);
    if (BeginnerHelp().GetBeginnerHelpStateModels().back().State == BeginnerHelpClaimRewardState::CanntClaim)
        Start(ShowBubble());
}

Routine CookingFundMainController::ShowBubble() {
    view.bubble->node->SetActive(true);
    view.bubble->Play("open_dialogue");
    co_await Seconds(BubbleSeconds);
    view.bubble->node->SetActive(false);
    // Set only after the bubble is gone, so two bubbles never run at once.
    isEnableClick = true;
}

// The text is written before the first wait, so the time is there as soon as the window opens.
// Once none is left, the window closes within about a second.
Routine CookingFundMainController::CountDown() {
    do {
        view.time->text = BeginnerHelp().GetBeginnerHelpLeftTimeString();
        co_await Seconds(1);
    } while (BeginnerHelp().GetBeginnerHelpLeftTime() > 0);
    Disappear();
}

Ref<Node> CookingFundMainController::GetResTransform(ResourceId resourceId) {
    // Null for anything but gems, as this window has no other bar.
    return resourceId == ResourceId::Gem ? gemBar->Icon()->node : nullptr;
}

bool CookingFundMainController::OnBack() {
    // While gems fly the window stays, yet the call still returns true.
    if (canClicked) Disappear();
    return true;
}

void CookingFundMainController::OnPlay() {
    if (!canClicked) return;
    Disappear();
    Doors::LevelWindow(-1);
}

void CookingFundMainController::OnCloseWindow(bool) {
    // Hung on the closing itself, so it runs whether the player left, pressed play or ran out of
    // time.
    HomeScreen::PlayAnimation(HomeScreen::MainUIAnimationType::BeginnerHelp);
}

void CookingFundHelpController::Open() {
    UIManager::OpenWindow<CookingFundHelpController>("CookingFund/CookingFundHelp");
}

}  // namespace events::beginner_help
