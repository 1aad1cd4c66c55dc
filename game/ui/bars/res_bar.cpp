/*
 * Keeps a bar's label in step with what the player owns. While the bar is enabled, a
 * ResChangeEvent passes through UpdateTopResource and TypeTest to UpdateNumber, which either
 * writes the number or counts up or down to it. currentNumber holds the value the bar last rested
 * on; each count starts there, and it moves only with a jump or at a count's end. SetUp must come
 * before Enabled, which writes to the label at once.
 */
#include "game/ui/bars/res_bar.h"

#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/core/utils/utils.h"
#include "game/framework/user_data_moudule.h"
#include "game/net/messages/purchase_events.h"
#include "game/ui/animation_utils.h"
#include "game/ui/bars/res_bar_host.h"
#include "game/ui/doors.h"
#include "game/ui/home_screen.h"
#include "game/ui/res_util.h"

namespace ui {

namespace {

constexpr const char* GainState = "swells";

// The part of the new amount whose icons are still flying. With 120 owned and 20 on their way, the
// bar shows 100.
int StillOnItsWay(const ResChangeEvent* change) { return change ? change->IgnoreNumber : 0; }

}  // namespace

void ResBar::SetUp(ResourceId shown, Ref<Image> shownIcon, Ref<Label> number) {
    resourceId = shown;
    icon = shownIcon;
    countText = number;
}

void ResBar::Enabled() {
    EventDispatcher::Instance().AddEventListener(this, &ResBar::OnResChange);
    // Changes that came while the bar was disabled weren't heard, so it catches up here without a
    // count.
    UpdateNumber(false);
}

void ResBar::Disabled() {
    // Existing may answer null, in which case there is nothing left to unsubscribe from.
    if (EventDispatcher* bus = EventDispatcher::Existing()) bus->RemoveEventListener(this, &ResBar::OnResChange);
}

bool ResBar::IsCounting() const { return HasTweens(CountText()); }

int ResBar::CurrentCount() const { return UserDataMoudule::GetRes(resourceId); }

void ResBar::UpdateTopResource(const ResChangeEvent* change) {
    // hostUI keeps its value on this path, so the window named by an earlier change is the one
    // told when the count ends.
    if (!change) return UpdateNumber(true);
    if (!TypeTest(change->CurrencyId)) return;
    hostUI = change->FlyUI;
    UpdateNumber(change->AnimateChange, change);
}

void ResBar::UpdateNumber(bool playAnimation, const ResChangeEvent* change) {
    int ignored = StillOnItsWay(change);
    if (playAnimation) {
        // Host and ignored amount are captured by value: another change may overwrite hostUI
        // during the count, and the event itself isn't kept.
        playNumberAnimation(CountText(), [this, host = hostUI, ignored] { FinishCount(host, ignored); }, change);
        return;
    }
    currentNumber = CurrentCount() - ignored;
    CountText()->text = Utils::FormatNumber(currentNumber);
}

float ResBar::playNumberAnimation(Ref<Label> label, Function<void()> callBack, const ResChangeEvent* change) {
    // currentNumber stays as it is until FinishCount, so a change that arrives in the middle of a
    // count starts again from the old resting number.
    int goal = CurrentCount() - StillOnItsWay(change);
    CommonUtils::CountLabel(label, currentNumber, goal, NUMBER_INCREASE_DURATION).OnComplete(this, std::move(callBack));

    Ref<Animator> animator = node->Get<Animator>();
    // Plays for gains only, and a template without that state simply counts.
    if (goal > currentNumber && animator && animator->HasState(GainState)) animator->Play(GainState);
    return NUMBER_INCREASE_DURATION;
}

float ResBar::playNumberAnimation(Ref<LocalizeTextMeshUi> label, Function<void()> callBack,
                                  const ResChangeEvent* change) {
    return playNumberAnimation(label->GetTmpText(), std::move(callBack), change);
}

void ResBar::FinishCount(ResHostUI host, int ignored) {
    currentNumber = CurrentCount() - ignored;
    if (host == ResHostUI::None) return;
    // Looked up only now, since the window may have closed during the second that the count took.
    if (IResBarHost* window = ResUtil::GetResBarHost(host)) window->OnNumberAnimationEnd();
}

void ResBar::BindAddButtons() {
    for (Ref<Button> button : node->AllBelow<Button>(true)) button->clicked.Add(this, &ResBar::onAddButtonClick);
}

void ResBar::onAddButtonClick() {
    // With no home screen open, both checks are skipped and the store opens directly.
    if (Ref homeScreen = HomeScreen::Opened()) {
        if (homeScreen->IsFlying()) return;
        homeScreen->HideVideoTip();
    }
    Doors::Store({MonetizationIAPEventPlacement::PlacementLobbyShop, "hub", OpenStoreSource::ResBar});
}

}  // namespace ui
