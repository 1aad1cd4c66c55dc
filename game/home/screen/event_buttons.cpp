/*
 * Builds the column of event buttons from the entries that features have registered, and plays the
 * popup stages that run on such a button. The list takes its order from a table once, then adds
 * missing buttons after each activity update or finished download. PlayButtonStage finds a button
 * through the open home screen and starts a routine that animates it, waits, and then opens the
 * window or ends the stage.
 */
#include "game/home/screen/event_buttons.h"

#include <memory>

#include "game/config/table_manager.h"
#include "game/config/tables/global_tables.h"
#include "game/core/events/activity_events.h"
#include "game/framework/my_main.h"
#include "game/home/ui_world_main_controller.h"
#include "game/live/activity_type.h"
#include "game/ui/lists/scroll_view_extension.h"

namespace home {

namespace {

constexpr float PauseBeforeButtonAnimation = 0.5f, LongestButtonAnimation = 5;

Routine RunButtonStage(Ref<HomeScreen> home, Ref<Node> button, ButtonStage stage) {
    if (stage.isManual) co_await Seconds(PauseBeforeButtonAnimation);
    // Shared, because the animation may report its end after the wait has run out and this routine
    // is gone. Without a button it starts as true, so nothing is waited for.
    auto hasEnded = std::make_shared<bool>(!button);
    if (button) Guarded("an event button's animation", [&] { stage.playAnimation(button, [=] { *hasEnded = true; }); });
    Seconds limit(LongestButtonAnimation);
    co_await Until([&] { return *hasEnded || limit.IsOver(); });
    // Undoes what PlayButtonStage switched off, and does so before the window is tried, whether
    // the animation ended or ran into the limit.
    if (stage.isManual) home->EnableTouch(true);
    // A window that opened ends the stage itself; if none did, the stage must be ended here or the
    // sequence would stand still.
    if (!stage.tryOpenMain()) PopupManager::Instance().FinishCurrentStage(stage.isManual);
}

}  // namespace

const EventButtonEntry* EventButtons::EntryOf(EActivityType kind) {
    for (const EventButtonEntry& entry : Instance().entries)
        if (entry.kinds.Contains(kind)) return &entry;
    return nullptr;
}

void ActivityButtonListController::Created() {
    List<TableEventButtonSort> rows = TableManager::Instance().GetTable<TableEventButtonSort>();
    std::ranges::stable_sort(rows, {}, &TableEventButtonSort::sort);
    // Names that match no kind are skipped. Rows of the same kind merge with "or": false in one
    // and true in another gives true.
    for (const TableEventButtonSort& row : rows)
        if (auto kind = FindValue<EActivityType>(row.eventName)) order[*kind] |= row.isInLevelWin;

    Ref<ScrollViewExtension> paging = node->Find("ActivityScrollView")->Add<ScrollViewExtension>();
    paging->SetPreviousButton(node->Find("ExtraGroup/ActivityGroupToTopButton")->Get<Button>());
    paging->SetNextButton(node->Find("ExtraGroup/ActivityGroupToBottomButton")->Get<Button>());
    content = paging->Content();

    for (const EventName& name : {EventEnum::ACTIVITY_UPDATE, EventEnum::DOWNLOAD_FINISH})
        EventDispatcher::Instance().AddEventListener(name, this, [this] { Start(ReloadFromData()); });
    Start(ReloadFromData());
}

Routine ActivityButtonListController::ReloadFromData() {
    co_await EndOfFrame();
    if (MyMain::myGame().Fsm.CurrentType() == FsmStateType::Activity) co_return;
    List<EActivityType>& onWinWindow = EventButtons::Instance().InGameActivityButtonList;
    for (auto [kind, isInLevelWin] : order) {
        const EventButtonEntry* entry = EventButtons::EntryOf(kind);
        // A kind whose create gave null earlier is tried again, so an event that opens later still
        // gets its button; one that exists isn't made twice.
        if (!entry || ButtonOf(kind)) continue;
        // Stored under the entry's first kind: with kinds {A, B}, a button made for B is kept
        // under A, and A's turn then finds it.
        Ref<Node> button = buttons[entry->kinds.front()] = entry->create(content, kind);
        if (button && isInLevelWin && !onWinWindow.Contains(kind)) onWinWindow.push_back(kind);
    }
    // Buttons hide themselves when their event ends but remain children, so only active ones are
    // counted.
    int shown = std::ranges::count_if(content->Children(), [](Ref<Node> button) { return button->IsActive(); });
    EventDispatcher::Instance().DispatchEvent(MainUIActivityListDisplayedEvent(shown));
}

Ref<Node> ActivityButtonListController::ButtonOf(EActivityType kind) const {
    const EventButtonEntry* entry = EventButtons::EntryOf(kind);
    return entry ? buttons.Get(entry->kinds.front()) : nullptr;
}

Ref<Animator> ActivityButtonListController::AnimatorThatWavesFor(HomeScreen::MainUIAnimationType animationType) const {
    for (const auto& [kind, button] : buttons)
        if (button && EventButtons::EntryOf(kind)->wavesFor == animationType) return button->GetBelow<Animator>();
    return nullptr;
}

PopResult PlayButtonStage(const ButtonStage& stage) {
    Ref<UIWorldMainController> home = UIWorldMainController::Opened();
    Ref<Node> button = home ? home->ActivityButtonListController->ButtonOf(stage.kind) : nullptr;
    if (!button) return PopResult::False;
    if (stage.isManual) {
        // Manual mode and the touch lock are set before the routine starts, as its first step is a
        // pause in which the player could still tap.
        PopupManager::Instance().StartManualMode();
        home->EnableTouch(false);
    }
    home->Start(RunButtonStage(home, button, stage));
    return stage.isWindow ? PopResult::Window : PopResult::NoWindow;
}

}  // namespace home
