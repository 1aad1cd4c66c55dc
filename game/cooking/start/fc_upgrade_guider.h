// The two tutorials of the kitchen's upgrades. One begins in the level window after an early win, and leads through two
// cookers. The other begins on the screen of a lost level, and leads from there to one item.
//
// Each step is shown at the end of its frame, and its touch starts the next. One that is refused ends the chain.
#pragma once

#include "engine/scene/routine.h"
#include "engine/ui/toggle.h"
#include "game/cooking/world_guide_manager_qv3.h"
#include "game/core/singletons.h"

// clang-format off
namespace net { enum class GameEventType; }
namespace progress { class UpgradeShopItemModel; }
// clang-format on

namespace cooking {

// What the tutorials need of the level window's panel of an item, and of its cells.
class GuidedUpgradePanel : public Component {
public:
    virtual Ref<Node> SliderNode() const = 0;
    virtual Ref<Node> UpgradeButtonNode() const = 0;
    virtual void OnReadyUpgradeClick() = 0;
};

class GuidedUpgradeCell : public Component {
public:
    virtual UpgradeShopItemModel& Item() const = 0;
    virtual Ref<GuidedUpgradePanel> Panel() const = 0;
    virtual void OnTouch(bool forceUpdate) = 0;
};

class FCUpgradeGuider : public Manager<FCUpgradeGuider> {
    COMPONENT(FCUpgradeGuider)
public:
    using Cells = List<Ref<GuidedUpgradeCell>>;

    void OnLevelPropertyOpen(Ref<Toggle> levelListToggle, Ref<Toggle> cookerUpgradeToggle);
    // When the level window closes: a tutorial in which something was upgraded is done.
    void Save();
    void AppQuits() override { Save(); }

    // Between a tutorial's steps no window may come: what is due is called when they are over, or forgotten with the
    // level window. False, and nothing happens, while none leads on.
    bool Postpone(Function<void()> due);

    // With the level that has just given a key, or -1.
    bool IsForceGuideDue(int completedLevelId) const;
    RunningRoutine StartGuiderForce(int completedLevelId);
    // A tab has been opened, whose cells take so many seconds to be unpacked.
    void StartGuiderForceHighlightCooker(const Cells& controllers, float unlockedTime);
    void StartGuiderFailedHighlightCooker(const Cells& controllers, float unlockedTime);

    // With the window's button that leads on, and what that does. Both want the restaurant's upgrade shop entered.
    void StartGuiderOnLevelFailedUI(Ref<Node> target, Function<void()> callback);
    // `otherwise` runs when the tutorial doesn't.
    void StartGuiderOnLevelRetryUI(Function<void()> otherwise, Ref<Node> target, Function<void()> callback,
                                   int levelId);

private:
    struct Step {
        WorldGuideDataQV3 shown;
        std::optional<GameEventType> report;
        Text reported{};
    };

    bool CanStartForceGuide() const { return CanStart(GuideStepEnum::E_UpgradeCookerOrFood); }
    bool CanStartFailedGuide() const { return CanStart(GuideStepEnum::E_UpgradeCookerOrFoodAfterFailed); }
    static bool CanStart(GuideStepEnum tutorial);
    static bool HasAnything2Upgrade();

    Routine HighlightCooker(float wait);
    void HighlightExpBar(Ref<GuidedUpgradePanel> view);
    void HighlightUpgrade(Ref<GuidedUpgradePanel> view);
    Routine HighlightNextCooker();
    void HighlightNextUpgrade(Ref<GuidedUpgradePanel> view);
    void HighlightLevelTab();
    void HighlightRetry(Ref<Node> target, Function<void()> callback);
    Routine HighlightFailedItem(Cells cells, float wait);
    void HighlightFailedUpgrade(Ref<GuidedUpgradePanel> view);

    void Upgrade(Ref<GuidedUpgradePanel> view, GameEventType report);
    void Begin(GuideStepEnum tutorial);
    void Teach(Routine next) { nextStep = Start(std::move(next)); }
    bool LeadsOn() const;
    Routine CallWhenOver(Function<void()> due);
    Routine ShowAtEndOfFrame(Step next);
    void Show(Step next);
    void KeepTap();

    GuideStepEnum step = GuideStepEnum::E_None;
    int subStep = 0;  // of the next one
    int upgradeItemCount = 0;
    Ref<Toggle> levelTab, cookerTab;
    Cells cellControllers;
    RunningRoutine nextStep, postponed;
    std::optional<Vec2> tapOnWords;  // that has just closed an explanation
};

}  // namespace cooking
