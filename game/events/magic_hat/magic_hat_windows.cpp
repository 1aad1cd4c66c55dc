/*
 * Turns the state of the one Hat() model into a button, a progress pendant, a main window, a
 * notice in a level and a leave warning. They keep no counts of their own: HatsCharged() and
 * WinsAimedAt() ask the model afresh, and pictures, animator states and texts are picked from the
 * answers. The button and the pendant are made just for the running event's kind. The pendant also
 * writes to the saved record, to mark a hat as celebrated.
 */
#include "game/events/magic_hat/magic_hat_windows.h"

#include "game/assets/resources_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/events/magic_hat/magic_hat_reports.h"
#include "game/framework/audio_logic_manager.h"
#include "game/ui/popup_manager.h"

namespace events::magic_hat {

constexpr float UntilTheMagicianSpeaks = 0.5f;

// Two yes-or-no answers are added up, so the result is 0, 1 or 2; sprite and animator names below
// are built from it.
static int HatsCharged() { return Hat().IsNormalHatActived() + Hat().IsAdvanceHatActived(); }

// The atlas needs a sprite for each count: hat_0, hat_1 and hat_2.
static Ref<Sprite> PresentHat() {
    return ResourcesManager::Instance().GetSpriteVariant(Hat().GetAtlas(), Format("hat_{0}", HatsCharged()));
}

// For the next hat, or for the last one.
static int WinsAimedAt() {
    // Without an advanced hat the normal limit stays the aim even after it is reached, so the bar
    // stays full. With limits of, say, 3 and 6, a player with two hats aims at 3 first, and at 6
    // once the normal hat is active.
    return Hat().HasAdvanceHat() && Hat().IsNormalHatActived() ? AdvanceHatActiveLimit : NormalHatActiveLimit;
}

static Text WithCount(TextView key, int count) {
    return LocalizationManager::Instance().GetLocalizedStringWithFormat(key, count);
}

static Text Plain(TextView key) { return LocalizationManager::Instance().GetLocalizedString(key); }

// --- the button and the pendant --------------------------------------------------------------------------------------

Ref<Node> MagicHatButtonController::Create(Ref<Node> parent, EActivityType kind) {
    // An event can come in more than one kind, so being open is not enough: the kind asked for
    // must be the one that runs.
    if (!Hat().IsActivityOpened() || kind != Hat().ActivityType) return nullptr;
    Hat().InitUIModels();
    Ref button = CreateFrom<MagicHatButtonController>(Hat().GetResFolder() + "/MagicHatButton", parent);
    // A change of the hat's state is sent as an event, and the button redraws itself on it.
    button->RefreshOn(EventEnum::MAGIC_HAT_STATE_CHANGE);
    return button->node;
}

void MagicHatButtonController::ShowState() {
    Ref<Node> hat = node->Find("Root/Icon");
    hat->Get<Image>()->sprite = PresentHat();
    // The idle states are numbered from 1 and the hats from 0: no hat plays Idle01, two hats play
    // Idle03.
    Text idle = Format("MagicHatButton_Idle0{0}", HatsCharged() + 1);
    // Playing the state that already runs would start it over, so a refresh that changes nothing
    // leaves the animation alone.
    if (hat->Get<Animator>()->State() != idle) hat->Get<Animator>()->Play(idle);
}

void MagicHatButtonController::OnTap() { MagicHatMainController::Open(); }

Ref<MagicHatScheduleUIController> MagicHatScheduleUIController::Create(Ref<Node> parent, EActivityType kind) {
    if (!Hat().IsActivityOpened() || kind != Hat().ActivityType) return nullptr;
    Ref pendant = CreateFrom<MagicHatScheduleUIController>(Hat().GetResFolder() + "/MagicHatScheduleUI", parent);
    pendant->Refresh();
    return pendant;
}

void MagicHatScheduleUIController::Refresh() {
    view.icon->sprite = PresentHat();
    // Wins past the aim are cut off, so the bar never shows more than its full length.
    ShowProgress(std::min(Hat().WinCount(), WinsAimedAt()), WinsAimedAt());
    int hat = HatsCharged();
    if (hat == 0) return;
    StorageCookMagicHatActivity& record = Hat().GetStorageActivityData();
    // A reference into the saved record, not a copy: setting it below is what keeps the upgrade
    // from playing again. Each hat has its own flag.
    auto& wasCelebrated = hat == 1 ? record.IsConvertAnimation1Played : record.IsConvertAnimation2Played;
    // A hat celebrated before goes straight to its resting state, without upgrade animation or
    // sound.
    if (wasCelebrated) return view.animator->Play(Format("MagicSchedule_Buff0{0}", hat));
    wasCelebrated = true;
    view.animator->Play(Format("MagicHatScheduleUI_UpGrade0{0}", hat));
    AudioLogicManager::Instance().PlaySound("sfx_ui_magichat_victoryUpdate");
}

// --- the main window -------------------------------------------------------------------------------------------------

void MagicHatMainController::Open() {
    if (Hat().IsActivityOpened()) UIManager::OpenWindow<MagicHatMainController>(Hat().GetUIPath() + "/MagicHatMainUI");
}

void MagicHatMainController::PrivateAwake() {
    view.Bind(node);
    // Closing by this button also ends the popup stage, with false; the play button leaves the
    // stage alone.
    BindEvent(view.close, [this] {
        PopupManager::Instance().FinishCurrentStage(false);
        Close();
    });
    BindEvent(view.play, [this] {
        Close();
        // The home screen may not be open, and then the tap just closes the window.
        if (Ref home = HomeScreen::Opened()) home->OnBtnNextLevel();
    });
    CountDown(Hat(), view.timer);
}

void MagicHatMainController::OnOpenWindow(const UIWindowData&) {
    using enum MagicHatState;
    ReportOpened();
    // The bar here runs to the last hat's limit, unlike the pendant's, which runs to the next hat.
    int hats = HatsCharged(), last = Hat().HasAdvanceHat() ? AdvanceHatActiveLimit : NormalHatActiveLimit;
    // With both hats charged the normal one gets None, which hides its lock, buff and sparks
    // alike, and the advanced one alone stands open.
    view.normal->Show(hats == 2 ? None : hats == 1 ? Open : Lock);
    view.advanced->Show(hats == 2 ? Open : Lock);
    // The cast keeps the fraction: 2 wins of 4 would be 0 in whole numbers, not 0.5. The minimum
    // holds the bar at 1 for a longer streak.
    view.wins->SetValue(std::min(1.0f, float(Hat().WinCount()) / last));
    view.winsText->text = Format("{0}/{1}", std::min(Hat().WinCount(), last), last);
    view.dialog->SetText(DialogText());
    // The text is set before the delay, so the dialog already holds its words when it opens.
    CallAfter(this, UntilTheMagicianSpeaks, [this] { view.show->Play("Dialog_Open"); });
}

// Lock and open parts exclude each other, and None matches neither, so all three nodes go dark.
void MagicHatMainController::HatView::Show(MagicHatState state) const {
    lock->SetActive(state == MagicHatState::Lock);
    buff->SetActive(state == MagicHatState::Open);
    sparks->SetActive(state == MagicHatState::Open);
}

Text MagicHatMainController::DialogText() {
    bool hasTwo = Hat().HasAdvanceHat();
    // The advanced hat is asked about first: with both active, the later tests would end in the
    // text that counts the wins still missing.
    if (Hat().IsAdvanceHatActived()) return Plain("UI_magichat_npc_text_withbuff2");
    if (!Hat().IsNormalHatActived())
        return WithCount(hasTwo ? "UI_magichat_npc_text_withoutbuff" : "UI_magichat2_npc_text_withoutbuff",
                         Hat().NormalHatRemainCount());
    return hasTwo ? WithCount("UI_magichat_npc_text_withbuff1", Hat().AdvanceHatRemainCount())
                  : Plain("UI_magichat2_npc_text_withbuff");
}

// --- in a level ------------------------------------------------------------------------------------------------------

void MagicHatRandomBuffNoticeController::Open(const LevelCollection& level, Function<void()> onClosed) {
    // The buff must have been chosen before this call; nothing is drawn here, and a missing config
    // means that there is none.
    MagicHatActivityBuffModel& buff = MagicHatActivityBuffModel::Instance();
    if (!buff.ActivedBuffConfig) return onClosed();
    Ref notice =
        UIManager::OpenWindow<MagicHatRandomBuffNoticeController>(Hat().GetUIPath() + "/MagicHatRandomBuffNotice");
    notice->Tell(buff, level, onClosed);
    Ref<Node> stage = notice->FindObj("Root/MiddleGroup/RandomPropMain");
    stage->Find("Hat")->Get<Image>()->sprite = PresentHat();
    // The animator state follows the hat that gave the buff: "open" for the advanced one,
    // "open_Blue" otherwise.
    stage->Get<Animator>()->Play(Hat().IsAdvanceHatActived() ? "open" : "open_Blue");
}

void MagicHatWarningUIController::ShowStake() {
    bool hasTwo = Hat().HasAdvanceHat();
    view.scene->Find("Hat")->Get<Image>()->sprite = PresentHat();
    // With a hat active the text names what is held; without one it counts the wins still missing
    // for the normal hat. Events with a single hat have texts of their own.
    view.text->SetText(
        Hat().IsHatActived()
            ? Plain(hasTwo ? "UI_magichat_fail_tip_withbuff" : "UI_magichat2_fail_tip_withbuff")
            : WithCount(hasTwo ? "UI_magichat_fail_tip_withoutbuff" : "UI_magichat2_fail_tip_withoutbuff",
                        Hat().NormalHatRemainCount()));
}

}  // namespace events::magic_hat
