// The column of the live events' buttons at the left of the home screen. An event enters how its button is made:
//
//     EventButtons::Enter({.kinds = {EActivityType::OPS_EVENT_TYPE_LEVEL_RUSH}, .create = LevelRushButton::Create});
//
// The table eventbuttonsort gives their order. A button that is there keeps itself up to date, and hides itself when
// its event is over.
#pragma once

#include "engine/motion/animator.h"
#include "game/ui/popup_manager.h"

namespace live {
enum class EActivityType;
}  // namespace live

namespace home {

struct EventButtonEntry {
    List<EActivityType> kinds;  // that share the one button
    // As the parent's last child; none while the event is closed.
    Function<Ref<Node>(Ref<Node> parent, EActivityType kind)> create;
    std::optional<HomeScreen::MainUIAnimationType> wavesFor{};
};

class EventButtons : public Singleton<EventButtons> {
public:
    static void Enter(EventButtonEntry entry) { Instance().entries.push_back(std::move(entry)); }
    // Null for a kind without a button.
    static const EventButtonEntry* EntryOf(EActivityType kind);

    // The kinds that have had a button in this run and may show on the win window, in the order in which they came.
    List<EActivityType> InGameActivityButtonList;

private:
    List<EventButtonEntry> entries;
};

class ActivityButtonListController : public Component {
    COMPONENT(ActivityButtonListController)
public:
    // None while that event has none.
    Ref<Node> ButtonOf(EActivityType kind) const;
    Ref<Animator> AnimatorThatWavesFor(HomeScreen::MainUIAnimationType animationType) const;

    void Created() override;

private:
    Routine ReloadFromData();

    Map<EActivityType, bool> order;  // with whether the kind may show on the win window
    Ref<Node> content;
    Map<EActivityType, Ref<Node>> buttons;  // by the first kind of their entry
};

// A popup stage in which an event's button shows what a won level has brought, after which its window may open.
struct ButtonStage {
    EActivityType kind{};
    Function<void(Ref<Node> button, Function<void()> ended)> playAnimation;
    Function<bool()> tryOpenMain;  // that window then ends the stage
    // After a pause, with the home screen's touch off and the sequence in manual mode.
    bool isManual = false;
    bool isWindow = true;  // the window is expected to open
};

// Without the button nothing begins. An animation that doesn't end is waited for a few seconds.
PopResult PlayButtonStage(const ButtonStage& stage);

}  // namespace home
