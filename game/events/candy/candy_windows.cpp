/*
 * Draws the candy event at home: its button, the pumpkin patch, the window with a box's content
 * and the rules. The windows hold little state and read Candy() afresh whenever they draw. A claim
 * runs in a circle: the patch plays a box's opening and opens the reward window, whose button
 * claims through the model and then calls back into the patch if that is still open. By then the
 * record has changed, so the patch redraws the boxes at once and plays the pumpkin and the water
 * over them.
 */
#include "game/events/candy/candy_windows.h"

#include "engine/scene/engine.h"
#include "engine/ui/image.h"
#include "game/assets/resources_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/events/shared/event_rewards.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/rewards.h"
#include "game/ui/tips/tip_reward_controller.h"
#include "game/ui/waiting_manager.h"

namespace events::candy {

constexpr const char* CandyAtlas = "HalloweenCandyAtlas";
constexpr const char* WaterSprite = "qv_hw_icon_shui";
constexpr const char* GrowthSound = "sfx_halloween_pumpkin_grow";
constexpr float SecondsBeforePumpkinMoves = 0.2f, GrowingSeconds = 2.3f, PumpkinOpeningSeconds = 1;
// The first two count from the ghost's appearance: the sound comes at 1.3 s and the water starts
// 0.2 s later, at 1.5 s, to rise until 3.3 s.
constexpr float SecondsBeforeGrowthSound = 1.3f, SecondsBeforeWaterRises = 1.5f, WaterRisingSeconds = 1.8f;
constexpr float LeastWaterShown = 0.07f;

// The reward time counts only while something waits to be claimed, so after the event's end the
// button goes with the last claim.
static bool CanBeVisited() { return Candy().IsActivityOpened() || Candy().IsActivityInReward(); }

static Text TimeOrClaim() {
    return Candy().IsActivityOpened() ? Candy().GetActivityLeftTimeString()
                                      : LocalizationManager::Instance().GetLocalizedString("UI_button_claim_text");
}

// Its spinner would come only after that.
static void BlockTouchesFor(float seconds) { WaitingManager::Instance().Open(seconds, seconds + 1); }

// --- the button ------------------------------------------------------------------------------------------------------

Ref<Node> HalloweenCandyButtonController::Create(Ref<Node> parent, EActivityType) {
    if (!CanBeVisited()) return nullptr;
    return CreateFrom<HalloweenCandyButtonController>("Prefabs/UI/HalloweenCandy/HalloweenCandyButton", parent)->node;
}

bool HalloweenCandyButtonController::IsShown() const { return CanBeVisited(); }
Text HalloweenCandyButtonController::TimeText() const { return TimeOrClaim(); }
void HalloweenCandyButtonController::OnTap() { HalloweenCandyCollectMainController::Open(); }

// --- the pumpkin patch -----------------------------------------------------------------------------------------------

void HalloweenCandyCollectMainController::Open() {
    // Tested here as well as for the button, since EnterFeature() also hands this method to
    // ActivityModel as a way in.
    if (CanBeVisited())
        UIManager::OpenWindow<HalloweenCandyCollectMainController>("HalloweenCandy/HalloweenCandyCollectMain");
}

void HalloweenCandyCollectMainController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, [this] { Close(); });
    BindEvent(view.play, [this] { Close(); });
    BindEvent(view.help, [] { HalloweenCandyHelpController::Open(); });
    BindEvent(view.claim, [] { HalloweenCandyRewardController::Open(HalloweenCandyRewardController::FinalBox); });
    // Stage ids count from 1 and the array from 0, so Stage1 is in boxes[0] and Stage6 in
    // boxes[5]. The lambdas capture stageId by value, so each button keeps its own.
    for (int stageId = 1; stageId <= HalloweenCandyModel::StageCount; ++stageId) {
        BoxView& box = boxes[stageId - 1];
        box.Bind(view.stages->Find(Format("Stage{0}", stageId)));
        BindEvent(box.picture, [this, stageId] { OnBoxPicture(stageId); });
        BindEvent(box.open, [this, stageId] { Start(OpenBox(stageId)); }, false);
    }
    CountDown(Candy());
}

// The last claim ends its days to claim, and is still to be seen.
bool HalloweenCandyCollectMainController::IsOver(ActivityEntity& event) const {
    return event.GetActivityLeftTime() == 0 && event.GetActivityRewardLeftTime() == 0;
}

void HalloweenCandyCollectMainController::EverySecond() { view.timer->text = TimeOrClaim(); }

void HalloweenCandyCollectMainController::OnOpenWindow(const UIWindowData&) {
    StorageCookHalloweenCandyActivity& record = Candy().GetStorageActivityData();
    view.candies->text = ToText(*record.CandyCount);
    EverySecond();
    ResetClaimResetUi();
    ShowWater(Candy().GetHasWater());
    // The first visit leaves the pumpkin to ShowFirstOpening(), which grows it to level 1. Later
    // visits start in the loop that fits the claims: two claimed boxes give LV3_Loop, all six give
    // LV7_Loop until the final reward is taken.
    if (!record.OpenedWindow) return void(Start(ShowFirstOpening()));
    view.sweets->SetActive(record.ClaimedFinalReward);
    view.pumpkin->Play(record.ClaimedFinalReward ? Text("Opened_Loop")
                                                 : Format("LV{0}_Loop", Candy().GetClaimStageCount() + 1));
}

// Leaves the water and the pumpkin alone, as these are moved by routines after a claim and must
// not jump ahead to their end.
void HalloweenCandyCollectMainController::ResetClaimResetUi() {
    using enum HalloweenCandyStageBoxState;
    for (int stageId = 1; stageId <= HalloweenCandyModel::StageCount; ++stageId) {
        const BoxView& box = boxes[stageId - 1];
        HalloweenCandyStageBoxState state = Candy().GetStageBoxState(stageId);
        box.open.node->SetActive(state == FIHISH);
        box.ahead->SetActive(state == DOING);
        box.claimed->SetActive(state == CLAIMED);
        box.closedBox->SetActive(state != CLAIMED);
        box.openBox->SetActive(state == CLAIMED);
        // The progress stops at the need: with 30 candies, a box for 20 reads 20/20 and one for 50
        // reads 30/50.
        box.openText->text = box.aheadText->text =
            Format("{0}/{1}", Candy().GetOneStageCandyProgress(stageId), HalloweenCandyModel::Stage(stageId).NeedCandy);
        box.animator->Play(state == CLAIMED ? "Box_opened" : "Box_loop");
    }
    view.play.node->SetActive(!Candy().IsFinalRewardDue());
    view.claim.node->SetActive(Candy().IsFinalRewardDue());
}

void HalloweenCandyCollectMainController::ShowWater(float water) {
    int limit = HalloweenCandyModel::WaterLimit();
    // As water is a float, the division keeps its fraction: 30 of 120 gives 0.25. The text below
    // cuts the fraction off, so it moves in whole steps while the bar glides.
    view.water->SetValue(water > 0 ? std::max(water / limit, LeastWaterShown) : 0);
    view.waterText->text = Format("{0}/{1}", int(water), limit);
}

void HalloweenCandyCollectMainController::OnBoxPicture(int stageId) {
    const HalloweenCandyStageConfig& stage = HalloweenCandyModel::Stage(stageId);
    // Without a reward there is no tip at all, not even for the water.
    if (stage.Reward.IsEmpty()) return;
    Ref tip = UIManager::OpenWindow<TipRewardController>(TipRewardController::Path);
    tip->ShowTipMsg(stage.Reward, boxes[stageId - 1].picture.node);
    tip->AddReward(CandyAtlas, WaterSprite, ToText(stage.Water));
}

// Claims nothing yet; that is left to the button of the reward window. Touches are blocked for as
// long as the routine waits, so the box can't be tapped again before the window is there.
Routine HalloweenCandyCollectMainController::OpenBox(int stageId) {
    boxes[stageId - 1].animator->Play("Box_open");
    AudioLogicManager::Instance().PlaySound("sfx_halloween_boxopen");
    BlockTouchesFor(0.5f);
    co_await Seconds(0.5f);
    HalloweenCandyRewardController::Open(stageId);
}

Routine HalloweenCandyCollectMainController::ShowFirstOpening() {
    // Covers the whole scene: 1 s for the ghost and 3 s until the rules open, with 1 s to spare.
    BlockTouchesFor(5);
    // Noted before the first wait, so a scene that is cut short does not play again on the next
    // visit.
    Candy().GetStorageActivityData().OpenedWindow = true;
    view.ghost->Play("Ghost_appear");
    co_await Seconds(1);
    AudioLogicManager::Instance().PlaySound(GrowthSound);
    growing = Start(ToFinalBoxLevelUpAnim(1));
    co_await Seconds(3);
    HalloweenCandyHelpController::Open();
}

// The claim must be on record already, since the pumpkin's level comes from the count of claims.
// Routines left from the claim before are stopped first, or two of them would drive the same
// pumpkin and bar.
void HalloweenCandyCollectMainController::ShowBoxClaimed(int stageId) {
    ResetClaimResetUi();
    growing.Stop();
    pouring.Stop();
    growing = Start(ToFinalBoxLevelUpAnim(Candy().GetClaimStageCount() + 1));
    pouring = Start(AddWaterAnim(HalloweenCandyModel::Stage(stageId).Water));
}

void HalloweenCandyCollectMainController::ShowFinalRewardClaimed() {
    ResetClaimResetUi();
    growing.Stop();
    growing = Start(FinalBoxOpenAnim());
}

Routine HalloweenCandyCollectMainController::ToFinalBoxLevelUpAnim(int level) {
    co_await Seconds(SecondsBeforePumpkinMoves);
    view.pumpkin->Play(Format("LV{0}_Appear", level));
    co_await Seconds(GrowingSeconds);
    view.pumpkin->Play(Format("LV{0}_Loop", level));
}

// Ends as OnOpenWindow() shows a claimed final reward: sweets visible and the pumpkin in
// Opened_Loop.
Routine HalloweenCandyCollectMainController::FinalBoxOpenAnim() {
    co_await Seconds(SecondsBeforePumpkinMoves);
    view.sweets->SetActive(true);
    view.pumpkin->Play("Collect");
    co_await Seconds(PumpkinOpeningSeconds);
    view.pumpkin->Play("Opened_Loop");
}

// The model's water already includes addCount, so the bar starts below it and climbs. With 50
// water of which 20 are new, it shows 30 at first and 40 after 0.9 s of rising.
Routine HalloweenCandyCollectMainController::AddWaterAnim(int addCount) {
    int water = Candy().GetHasWater();
    view.ghost->Play("Ghost_appear");
    co_await Seconds(SecondsBeforeGrowthSound);
    AudioLogicManager::Instance().PlaySound(GrowthSound);
    co_await Seconds(SecondsBeforeWaterRises - SecondsBeforeGrowthSound);
    for (float left = WaterRisingSeconds; left > 0; left -= Engine::Current().clock.frameTime) {
        ShowWater(water - addCount * left / WaterRisingSeconds);
        co_await NextFrame();
    }
    // The loop never draws its last step, where left reaches 0 or less, so the exact total is set
    // here.
    ShowWater(water);
}

// --- what a box holds ------------------------------------------------------------------------------------------------

void HalloweenCandyRewardController::Open(int stageId) {
    UIManager::OpenWindow<HalloweenCandyRewardController>("HalloweenCandy/HalloweenCandyReward")->SetData(stageId);
}

void HalloweenCandyRewardController::PrivateAwake() {
    BindEvent("Root/GetButton", &HalloweenCandyRewardController::OnGet);
}

void HalloweenCandyRewardController::SetData(int stage) {
    stageId = stage;
    Ref<Node> row = FindObj("Root/MiddleGroup");
    // FinalBox is no stage and must not reach Stage(), which would look up index -1.
    ShowRewards(row, ItemsOf(CommonUtils::RewardStringToData(stage == FinalBox
                                                                 ? HalloweenCandyModel::GetActivityConfig()->FinalReward
                                                                 : HalloweenCandyModel::Stage(stage).Reward)));
    if (stage == FinalBox) return;
    // Water is no item, so its entry is a copy of the row's first child with another icon and
    // text. Only stages have water, which is why the final box has returned by now.
    Ref<Node> water = row->Child(0)->Copy();
    water->SetActive(true);
    water->Find("Icon")->Get<Image>()->sprite = ResourcesManager::Instance().GetSpriteVariant(CandyAtlas, WaterSprite);
    water->Find("Text")->Get<Label>()->text = ToText(HalloweenCandyModel::Stage(stage).Water);
}

// Closes first, so that the patch is in view for its animations. The model answers false unless
// the reward is due, and then nothing plays. Without an open patch the reward is granted all the
// same.
void HalloweenCandyRewardController::OnGet() {
    Close();
    Ref patch = OpenedWindow<HalloweenCandyCollectMainController>();
    if (stageId == FinalBox) {
        if (!Candy().ClaimFinalReward()) return;
        BlockTouchesFor(1.5f);
        if (patch) patch->ShowFinalRewardClaimed();
    } else if (Candy().ClaimStageReward(stageId)) {
        // As long as the pumpkin grows, 0.2 + 2.3 s. The water still rises after that, and a quick
        // next claim stops it in ShowBoxClaimed().
        BlockTouchesFor(2.5f);
        AudioLogicManager::Instance().PlaySound("sfx_halloween_water");
        if (patch) patch->ShowBoxClaimed(stageId);
    }
}

void HalloweenCandyHelpController::Open() {
    UIManager::OpenWindow<HalloweenCandyHelpController>("HalloweenCandy/HalloweenCandyHelp");
}

}  // namespace events::candy
