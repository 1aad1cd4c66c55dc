/*
 * Builds the pieces of the combo master that live inside other screens: the button, the
 * announcement and sign of a level, the strip beside a result, and the card of rewards. The
 * prefabs created here come from the folder that Master() names. A sign compares the combos it is
 * given with the target that Init has stored, so Init must come before OnAddCombo. The strip
 * starts from the spoon count before the win and then grows to the present one. Tapping the button
 * or the strip opens the progress window.
 */
#include "game/events/combo_master/combo_master_widgets.h"

#include "game/config/texts/localization_manager.h"
#include "game/core/events/event_dispatcher.h"
#include "game/events/combo_master/combo_master_reports.h"
#include "game/events/combo_master/combo_master_windows.h"
#include "game/events/shared/event_rewards.h"
#include "game/framework/audio_logic_manager.h"

namespace events::combo_master {

constexpr float SpoonStripStepSeconds = 0.8f;

template <class Widget>
static Ref<Widget> CreateOfMaster(TextView name, Ref<Node> parent) {
    // For a folder F and the name ComboMasterButton this loads
    // Prefabs/UI/Cooking/F/ComboMasterButton. Windows take another path, through OpenOfMaster.
    return CreateFrom<Widget>(Format("Prefabs/UI/Cooking/{0}/{1}", Master().GetResFolder(), name), parent);
}

// --- the button ------------------------------------------------------------------------------------------------------

Ref<Node> ComboMasterButtonController::CreateButton(Ref<Node> parent) {
    // Checked before the report, so that a button which isn't created is not reported as shown.
    // IsShown repeats the condition for a button that already exists.
    if (!Master().IsActivityOpened() || Master().DoesAllChestOpened()) return nullptr;
    ReportButtonShown();
    return CreateOfMaster<ComboMasterButtonController>("ComboMasterButton", parent)->node;
}

void ComboMasterButtonController::OnTap() { ComboMasterProgressDescriptionController::Open(); }

// --- in a level ------------------------------------------------------------------------------------------------------

Ref<Node> ComboMasterBeforeGameDisplayController::Create(Ref<Node> parent, int levelId,
                                                         Function<void()> onAnimationFinished) {
    Ref display = CreateOfMaster<ComboMasterBeforeGameDisplayController>("ComboMasterBeforeGameDisplay", parent);
    Ref<Node> banner = display->node->Find("Banner");
    int target = Master().GetTargetComboCount(levelId);
    Ref sign = banner->Find("ComboMasterInGameSign")->Add<ComboMasterInGameSignController>();
    sign->Init(levelId, nullptr);
    // The target itself is passed as the combo, so the sign appears lit: with a target of 10, 10
    // >= 10 holds.
    sign->OnAddCombo(target, false);
    banner->Find("__DescriptionText")->Get<Label>()->text =
        LocalizationManager::Instance().GetLocalizedStringWithFormat("&key.UI_combomaster_description6",
                                                                     ToText(target));
    display->node->Get<Animator>()->PlayThen("appear", display, onAnimationFinished);
    return display->node;
}

Ref<ComboMasterInGameSignController> ComboMasterInGameSignController::Create(Ref<Node> parent, int levelId) {
    Ref sign = CreateOfMaster<ComboMasterInGameSignController>("ComboMasterInGameSign", parent);
    sign->Init(levelId, nullptr);
    return sign;
}

// Stores the target before the first OnAddCombo, which compares against it. The closing call with
// 0 leaves the sign unlit for any target above 0.
void ComboMasterInGameSignController::Init(int levelId, const Chest* chest) {
    view.Bind(node);
    targetComboCount = Master().GetTargetComboCount(levelId, chest);
    view.target->text = ToText(targetComboCount);
    OnAddCombo(0, false);
}

// Takes the best combo of the level so far, not an increment.
void ComboMasterInGameSignController::OnAddCombo(int currentLevelMaxComboCount, bool doesSoundPlay) {
    bool isReached = currentLevelMaxComboCount >= targetComboCount;
    // Must come before the states are switched below, since the sound depends on the sign still
    // being unlit. With a target of 10, the combos 9, 10 and 11 sound once, at 10.
    if (doesSoundPlay && isReached && !view.enabled->IsActive())
        AudioLogicManager::Instance().PlaySound("sfx_combomaster_activated");
    view.enabled->SetActive(isReached);
    view.disabled->SetActive(!isReached);
}

// --- the strip -------------------------------------------------------------------------------------------------------

bool ComboMasterStartUiScheduleController::IsAvailable(int levelId, const Chest* chest) {
    // With a chest in hand these checks are passed over, as the win that gave it may have opened
    // the last one. The level has to belong to the event either way.
    if (!chest && (!Master().IsActivityOpened() || Master().DoesAllChestOpened())) return false;
    return Master().IsActivityLevel(levelId, chest);
}

void ComboMasterStartUiScheduleController::Open(Ref<Node> parent, const Chest* chest) {
    Ref strip = CreateOfMaster<ComboMasterStartUiScheduleController>("ComboMasterStartUiSchedule", parent);
    int goal = Master().GetTargetSpoon(chest);
    strip->ShowProgress(Master().SpoonCountBeforeWin(), goal);
    // Without a chest or a new spoon the strip just stands at the count from before the win.
    if (chest || Master().GotNewSpoon()) strip->OnGotChest(goal, chest);
}

// No routine, which would end when a description hides the window.
void ComboMasterStartUiScheduleController::OnGotChest(int goal, bool hasChest) {
    GrowTo(Master().GetPlayerSpoonCount(), goal, SpoonStripStepSeconds).Delay(SpoonStripStepSeconds);
    if (!hasChest) return;
    // Two steps of 0.8 seconds, one for the delay and one for the growth, so the exchange starts
    // after 1.6 seconds, when the bar has arrived.
    CallAfter(this, 2 * SpoonStripStepSeconds, [this] {
        view.animator->Play("Schedule_exchange");
        node->Find("Root/__ParticleSystem")->SetActive(true);
    });
}

void ComboMasterStartUiScheduleController::OnTap() {
    // Sent before the window opens; the window sends the matching COMBO_MASTER_DES_UI_HIDE when it
    // closes.
    EventDispatcher::Instance().DispatchEvent(EventEnum::COMBO_MASTER_DES_UI_SHOW);
    ComboMasterProgressDescriptionController::Open();
}

void ComboMasterShareController::Refresh(const Chest* chest) {
    // A null chest is passed on as an empty list, so the group is refreshed in that case too.
    ShowRewards(node->Find("__RewardGroup"), chest ? chest->Rewards() : List<UIItemData>());
}

}  // namespace events::combo_master
