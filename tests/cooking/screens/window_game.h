// A level whose windows are read and touched by their paths.
#pragma once

#include "engine/ui/label.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/core/events/cooking_events.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "tests/cooking/level_game.h"

namespace cooking {

// Time that TapIn lets pass before it touches a window, so that the window can finish opening.
constexpr float OpeningSeconds = 0.4f;

// Hears how attempts end.
struct Endings : Object {
    // One entry for each result event, in order, so its size tells how many results were heard.
    std::vector<bool> heard;
    void OnResult(const LevelResultEvent& event) { heard.push_back(event.IsSuccess); }
};

class WindowGame : public LevelGame {
public:
    explicit WindowGame(const LevelPlan& plan) : LevelGame(plan) {
        EventDispatcher::Instance().AddEventListener(&endings, &Endings::OnResult);
    }

    template <class Window>
    Ref<Node> Child(TextView path) {
        return Opened<Window>()->FindObj(path);
    }
    template <class Window>
    bool Shows(TextView path) {
        return Child<Window>(path)->IsActiveInHierarchy();
    }
    template <class Window>
    Text Says(TextView path) {
        // The word template is needed because the type of what Child returns here depends on
        // Window.
        return *Child<Window>(path)->template Get<Label>()->text;
    }
    template <class Window>
    void TapIn(TextView path) {
        Run(OpeningSeconds, 0.1f);
        Tap(Child<Window>(path)->Path());
    }

    void Pause() { Level().GameUICtr->OnClickPauseBtn(); }
    void End(int score, FailedType failure = FailedType::Non) {
        // Score and failure go in before the event, so that its listeners find them in the result.
        Result().CurrentScore = score;
        Result().TriggeredFailedType = failure;
        GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameEnd);
    }
    void RunHome() {
        RunUntil([] { return MyMain::myGame().Fsm.CurrentType() == FsmStateType::Decoration; });
    }

    Endings endings;
};

inline void SetStock(BoostTypeEnum boost, int count) {
    // Stock is kept under the boost's number as text, and the count replaces the old one instead
    // of adding to it.
    GetStorage<StorageCook>().BoostsData.Set(ToText(int(boost)), count);
}

}  // namespace cooking
