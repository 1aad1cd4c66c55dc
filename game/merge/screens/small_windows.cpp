/*
 * Three of these windows ask about an item, one shows the player's level and pays out its reward,
 * and two show a message or a pointing hand and then leave by themselves. The questions are opened
 * by a static Open, which fills the units and stores the caller's callbacks. Button handlers bound
 * in PrivateAwake read those callbacks only when pressed, so storing them after the window has
 * opened is early enough. The level window takes its content from ExperenceModel instead, and its
 * level-up runs as a routine that shuts out input through isCanClick.
 */
#include "game/merge/screens/small_windows.h"

#include "engine/draw/atlas.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/framework/audio_logic_manager.h"
#include "game/merge/common/extend_methods.h"
#include "game/merge/guide/merge_guide_sub_system.h"
#include "game/merge/model/experence_model.h"
#include "game/merge/model/merge_manager.h"
#include "game/merge/screens/merge_package_unit.h"
#include "game/ui/ui_manager.h"

namespace merge {

constexpr float MarkerSeconds = 3;
constexpr float FirstAwardDelay = 0.2f, SecondsBetweenAwards = 8 / 60.f, LevelBarSeconds = 0.5f;
constexpr int LevelUpSound = 29;

// Callers pass the bare node name: "MergePackageUnit1" is looked up as
// "Root/ContentGroup/MergePackageUnit1".
static void ShowInUnit(const UIWindowController& window, const Text& name, int id, MergePackageUnitType mode) {
    window.GetItem<MergePackageUnit>("Root/ContentGroup/" + name)->SetItemInfomation(id, mode);
}

// --- raising ---------------------------------------------------------------------------------------------------------

void MergeInCreseLevelController::Open(int id, int universalId, Function<void()> onConfirm,
                                       Function<void()> onDismiss) {
    // A window still open from an earlier question is closed first, so the new callbacks don't
    // replace its unanswered ones.
    UIManager::CloseWindow<MergeInCreseLevelController>();
    Ref window = UIManager::OpenWindow<MergeInCreseLevelController>("Merge/MergeInCreseLevel");
    window->OnConfirm = onConfirm;
    // Dismissal is the answer from the start, so closing the window by whatever way needs no
    // special case.
    window->answer = onDismiss;
    ShowInUnit(*window, "MergePackageUnit1", id, MergePackageUnitType::increasItem);
    ShowInUnit(*window, "MergePackageUnit2", ItemRow(id)->next_level, MergePackageUnitType::increasItem);
    window->GetItem<Image>("Root/ContentGroup/DiamondButton/Icon")->sprite = MergeConfigManager::IconOf(universalId);
}

void MergeInCreseLevelController::PrivateAwake() {
    BindEvent("Root/BGGroup/CloseButton", &MergeInCreseLevelController::Disappear);
    BindEvent("Root/ContentGroup/DiamondButton", [this] {
        // Confirming only swaps the answer; OnCloseWindow is what runs it. Calling OnConfirm here
        // as well would run it twice.
        answer = OnConfirm;
        Disappear();
    });
}

// --- splitting -------------------------------------------------------------------------------------------------------

void MergeSpliteController::Open(int id, Function<void()> onSplit) {
    // The lower level is looked up before a window exists, so an item that can't be split leaves
    // the screen untouched.
    const MergeItem* lower = MergeConfigManager::GetLastLevelItemConfig(id);
    if (!lower || !ItemRow(id)) return;
    Ref window = UIManager::OpenWindow<MergeSpliteController>("Merge/MergeSplite");
    window->onSpliteCallBack = onSplit;
    ShowInUnit(*window, "MergePackageUnit", id, MergePackageUnitType::splite);
    // Both halves are the same item, one level below the one being split.
    for (const char* half : {"MergePackageUnit1", "MergePackageUnit2"})
        ShowInUnit(*window, half, lower->id, MergePackageUnitType::splite);
    window->GetItem<Label>("Root/ContentGroup/DiamondButton/Text")->text = ToText(ItemRow(id)->gem_split);
}

void MergeSpliteController::PrivateAwake() {
    BindEvent("Root/BGGroup/CloseButton", &MergeSpliteController::Disappear);
    BindEvent("Root/ContentGroup/DiamondButton", [this] {
        // One item becomes two, so a further cell is needed. On a full board the press does
        // nothing and the window stays open.
        if (BoardModel().GetEmptyGridNum() == 0) return;
        // Copied to a local, so the call after Disappear doesn't depend on the closing window's
        // member.
        Function<void()> split = onSpliteCallBack;
        Disappear();
        split();
    });
}

// --- selling ---------------------------------------------------------------------------------------------------------

void MergeWarningController::Open(int id, Function<void()> onSell) {
    Ref window = UIManager::OpenWindow<MergeWarningController>("Merge/MergeWarning");
    window->OnSellItem = onSell;
    ShowInUnit(*window, "MergePackageUnit", id, MergePackageUnitType::warning);
}

void MergeWarningController::PrivateAwake() {
    BindEvent("Root/ContentGroup/Button", &MergeWarningController::Disappear);
    BindEvent("Root/ContentGroup/SellButton", [this] {
        // The callback is taken out of the member before it runs, so a second press while the
        // window closes can't sell again.
        std::exchange(OnSellItem, {})();
        Disappear();
    });
}

// --- the level -------------------------------------------------------------------------------------------------------

void MergeLevelTipsController::Open() { UIManager::OpenWindow<MergeLevelTipsController>("Merge/MergeLevelTips"); }

// The bar's filling from 0 to 1. Experience may exceed what the level needs, so a share of 1.5 is
// cut to 1; at the highest level the bar is full.
static float LevelProgress() {
    return ExperenceModel::IsMaxLevel() ? 1 : std::min(ExperenceModel::GetPercentExp(), 1.f);
}

void MergeLevelTipsController::PrivateAwake() {
    BindEvent("Root/ContentGroup/CloseButton", [this] { OnBack(); });
    Ref<Node> take = BindEvent("Root/ContentGroup/Button", &MergeLevelTipsController::OnLevelUpClick);
    take->SetActive(ExperenceModel::IsCanLevelUp());
    InitAwards();
    ShowLevel();
    GetItem<Slider>("Root/ContentGroup/Slider")->SetValue(LevelProgress());
    // The button is registered before the trigger, so that a guide started by it already has its
    // target.
    MergeGuides().RegisterTarget(MergeGuideTargetType::TouchLevelUp, take);
    if (ExperenceModel::IsCanLevelUp()) MergeGuides().Trigger(MergeGuideTrigger::TouchLevelUp);
}

// Reads the model afresh, so it serves both the opening and the moment after a level-up. With 120
// of 300 points it writes "120/300"; at the highest level a localized word replaces the 300.
void MergeLevelTipsController::ShowLevel() {
    Text needed =
        ExperenceModel::IsMaxLevel() ? Localized("UI_merge_max") : ToText(ExperenceModel::GetCurrentLevelTotalExp());
    GetItem<Label>("Root/ContentGroup/StarSlider/Text")->text = ToText(ExperenceModel::GetLevel());
    GetItem<Label>("Root/ContentGroup/Slider/ExperienceText")->text =
        Format("{0}/{1}", ExperenceModel::GetExp(), needed);
}

void MergeLevelTipsController::InitAwards() {
    const MergeLevel* row = ExperenceModel::GetCurrentLevelConfig();
    // Without a further level there is nothing to pay, and the list stays empty.
    if (!row || ExperenceModel::IsMaxLevel()) return;
    for (int i = 0; i < row->reward.size(); ++i) {
        if (!ItemRow(row->reward[i])) throw Error(Format("等级奖励配置错误:{0}", row->reward[i]));
        Ref<MergePackageUnit> cell = MergePackageUnit::Create(GetItem("Root/ContentGroup/UnitList"));
        cell->SetItemInfomation(row->reward[i], MergePackageUnitType::taskRewards);
        // Each cell stays invisible at scale 0 until its turn in the sequence.
        cell->node->SetLocalScale(0);
        // Cells pop up in a staggered row: the first waits 0.2 s, the second about 0.33 s, the
        // third about 0.47 s. One pop lasts 28/60 s, longer than the 8/60 s between starts, so
        // neighbours overlap.
        Sequence(cell->node)
            .AppendWait(FirstAwardDelay + float(i) * SecondsBetweenAwards)
            .Append(ScaleTo(cell->node, 1.2f, 7 / 60.f))
            .Append(ScaleTo(cell->node, 0.9f, 11 / 60.f))
            .Append(ScaleTo(cell->node, 1, 10 / 60.f));
    }
}

// The window refuses to close while the level-up runs or a guide points at the button, yet the
// result is true either way.
bool MergeLevelTipsController::OnBack() {
    if (isCanClick && !MergeGuides().IsTargetTypeGuide(MergeGuideTargetType::TouchLevelUp)) Disappear();
    return true;
}

void MergeLevelTipsController::OnLevelUpClick() {
    if (!isCanClick) return;
    // The guide step ends before the level is checked, so it is also finished when the press
    // merely closes the window.
    MergeGuides().FinishCurrent(MergeGuideTargetType::TouchLevelUp);
    if (!ExperenceModel::IsCanLevelUp()) return Disappear();
    Start(LevelUpAnim());
}

Routine MergeLevelTipsController::LevelUpAnim() {
    // Copied before LevelUp moves the model on; read afterwards, the current row would be that of
    // the next level.
    const MergeLevel row = *ExperenceModel::GetCurrentLevelConfig();
    Ref<Slider> bar = GetItem<Slider>("Root/ContentGroup/Slider");
    // Not set back, because the routine ends by closing the window.
    isCanClick = false;
    co_await Seconds(LevelBarSeconds);
    bar->SetValue(0);
    AudioLogicManager::Instance().KDPlaySound(LevelUpSound, false);
    GetItem<Animator>("Root/ContentGroup/StarSlider")->Play("appear");
    co_await Seconds(0.1f);

    ExperenceModel::LevelUp();
    // Rewards and amounts are paired by index, and the shorter list decides: three rewards with
    // two amounts pay the first two.
    for (int i = 0; i < std::min(row.reward.size(), row.amount.size()); ++i)
        BoardModel().AddRewardItem(MergeManager::GetEmptyItem(row.reward[i]), row.amount[i]);
    // Sent once, after the whole reward has been added, so listeners see it complete.
    Bus().DispatchEventImmediately(MergeEvent::MERGE_REWARD_REFRESH);
    ShowLevel();
    // The bar was emptied above and now fills to what is left over towards the new level.
    co_await FillTo(bar, LevelProgress(), LevelBarSeconds);
    Disappear();
}

// --- a word, a hand --------------------------------------------------------------------------------------------------

void MergeBoardFullController::PlayAnim(const Text& content, Function<void()> endCall) {
    // A new message replaces one that is still playing.
    UIManager::CloseWindow<MergeBoardFullController>();
    Ref window = UIManager::OpenWindow<MergeBoardFullController>("Merge/MergeBoardFull");
    window->GetItem<Label>("Plate/Text")->text = Localized(content);
    // The animation's end closes the window, and only then is the caller told.
    window->node->Get<Animator>()->PlayThen("appear", window, [=] {
        window->Disappear();
        endCall();
    });
}

// Places the marker and sets the timer that closes the window after MarkerSeconds.
void MergeResourceController::PointAt(Vec3 position) {
    GetItem("Marker")->SetPosition(position);
    CallEvery(this, MarkerSeconds, MarkerSeconds, &MergeResourceController::Disappear, "leaves");
}

}  // namespace merge
