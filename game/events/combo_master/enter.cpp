// How the combo master is tied into the rooms below it.
#include "game/cooking/level/level_hooks.h"
#include "game/events/combo_master/combo_master_reward_controller.h"
#include "game/events/combo_master/combo_master_widgets.h"
#include "game/live/activity_type.h"

namespace events::combo_master {

// What the levels see of the combo master. They call the ComboMasterInLevel interface, and each
// override passes the call to Master() or to a widget or window. It holds no state of its own, so
// the answers are as fresh as the model.
class MasterForLevels : public ComboMasterInLevel {
    bool IsActivityOpened() const override { return Master().IsActivityOpened(); }
    Text ActivityId() const override { return Master().ActivityId; }
    bool IsActivityLevel(int levelId) const override { return Master().IsActivityLevel(levelId); }
    bool DoesAllChestOpened() const override { return Master().DoesAllChestOpened(); }
    bool DoesMeetTarget(int levelId, int combo) const override { return Master().DoesMeetTarget(levelId, combo); }
    int GetStage4BI(int levelId) const override { return Master().GetStage4BI(levelId); }
    void OnLevelStart() override { Master().OnLevelStart(); }
    void OnEnterLevel(bool withDisplay) override { Master().OnEnterLevel(withDisplay); }
    const Chest* SaveSpoonCount(int levelId, int combo) override { return Master().SaveSpoonCount(levelId, combo); }

    void OpenWarning(const FailWarning& warning) override { ComboMasterDiscontinueWarningController::Open(warning); }
    Ref<Node> CreateDisplay(Ref<Node> parent, int levelId, Function<void()> finished) override {
        return ComboMasterBeforeGameDisplayController::Create(parent, levelId, finished);
    }
    // Hands out the node together with a function that feeds it combos, so the level needn't know
    // the sign's class. The closure keeps its own Ref to the sign. Its result is a constant 0 and
    // carries nothing.
    Sign CreateSign(Ref<Node> parent, int levelId) override {
        Ref sign = ComboMasterInGameSignController::Create(parent, levelId);
        return {sign->node, [sign](int combo, bool doesSoundPlay) {
                    sign->OnAddCombo(combo, doesSoundPlay);
                    return 0;
                }};
    }
    bool TryOpenStartPanel(Ref<Node> parent, int levelId, const Chest* chest, int) override {
        // Open makes no such check itself, so this one has to come first. False tells the caller
        // that no strip was put up.
        if (!ComboMasterStartUiScheduleController::IsAvailable(levelId, chest)) return false;
        ComboMasterStartUiScheduleController::Open(parent, chest);
        return true;
    }
    bool TryOpenReward(LevelCollection& level, const Chest* chest, Function<void()> next) override {
        // On false, `next` has neither been run nor kept, so the caller has to go on by itself.
        return ComboMasterRewardController::Open(next, level, chest);
    }
};

// Keeps the adapter in a singleton, because its address is handed out in EnterFeature and must
// stay valid after that returns.
struct MasterTies : Singleton<MasterTies> {
    MasterForLevels forLevels;
};

void EnterFeature() {
    // Registers the model under its activity type, along with the function that opens its main
    // window.
    ActivityModel::Enter<ComboMasterActivityModel>({EActivityType::OPS_EVENT_TYPE_COMBO_MASTER},
                                                   &ComboMasterProgressDescriptionController::Open);
    // The same pointer is given to the levels' slot and to the hook below, so both refer to one
    // adapter.
    MasterForLevels* forLevels = &MasterTies::Instance().forLevels;
    InLevelEvents::Instance().ComboMaster.Enter(forLevels);
    // Or an event that has ended would be carried on from each level into the next.
    LevelHooks::Instance().AttemptBegins.Add(forLevels, [] { Master().OnEnterLevel(false); });
}

}  // namespace events::combo_master
