// How the magic hat is tied into the rooms below it.
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/level_hooks.h"
#include "game/events/magic_hat/magic_hat_windows.h"
#include "game/framework/tiny_game_fsm_param.h"
#include "game/home/screen/event_buttons.h"
#include "game/live/activity_type.h"

namespace events::magic_hat {

// Lets level code reach the hat through the MagicHatInLevel interface. It has no state of its own
// and hands each call on to the model or to one of the windows.
class HatInLevel : public MagicHatInLevel {
    bool IsActivityOpened() const override { return Hat().IsActivityOpened(); }
    Text ActivityId() const override { return Hat().ActivityId; }
    bool IsHatActived() const override { return Hat().IsHatActived(); }
    void OnGameExit() override { Hat().OnGameExit(); }
    void CreateTargetPanel(Ref<Node> parent) override {
        MagicHatScheduleUIController::Create(parent, Hat().ActivityType);
    }
    void OpenBuffNotice(LevelCollection& level, Function<void()> closed) override {
        MagicHatRandomBuffNoticeController::Open(level, closed);
    }
    void OpenWarning(const FailWarning& warning) override {
        UIManager::OpenWindow<MagicHatWarningUIController>(Hat().GetUIPath() + "/MagicHatWarningUI", warning);
    }
};

static void EnterInLevels() {
    HatInLevel* inLevel = new HatInLevel;
    // InLevelEvents and both hooks below are given this pointer, so the object has to outlive the
    // function.
    KeepForTheRun(inLevel);
    InLevelEvents::Instance().MagicHat.Enter(inLevel);
    MagicHatBuffOf.Enter([](const TinyGameFsmParam& param) -> ActivityBuffModelBase* {
        // A level that belongs to another event gets no buff model from here, and so its start
        // doesn't put the streak at stake.
        bool counts = param.ActivityType == EActivityType::NONE && Hat().IsActivityOpened();
        return counts ? &MagicHatActivityBuffModel::Instance() : nullptr;
    });
    // Only a level that has got the hat's buff model has the streak at stake, so no other is told apart here.
    LevelHooks::Instance().WinCounted.Add(inLevel, [](LevelCollection&) { Hat().OnGameWin(); });
    // If a won level is left afterwards, OnGameWin has already taken the kept streak, so this call
    // finds none and doesn't empty the hat.
    LevelHooks::Instance().Left.Add(inLevel, [](LevelCollection&) { Hat().OnGameExit(); });
}

// Both kinds share one model, whose ActivityType tells them apart. That is why the level hooks are
// entered once, outside the loop over the kinds.
void EnterFeature() {
    List kinds{EActivityType::OPS_EVENT_TYPE_MAGIC_HAT, EActivityType::OPS_EVENT_TYPE_MAGIC_HAT_2};
    ActivityModel::Enter<MagicHatActivityModel>(kinds, &MagicHatMainController::Open);
    EventButtons::Enter({.kinds = kinds, .create = MagicHatButtonController::Create});
    for (EActivityType kind : kinds)
        WinEntries::Instance().Pendants[kind] = [kind](Ref<Node> parent, LevelCollection&) {
            // The lambda holds its own copy of kind, as it is called after the loop variable is
            // gone. A pendant that wasn't created becomes nullopt.
            Ref pendant = MagicHatScheduleUIController::Create(parent, kind);
            return pendant ? std::optional(pendant->AsWinWidget()) : std::nullopt;
        };
    EnterInLevels();
}

}  // namespace events::magic_hat
