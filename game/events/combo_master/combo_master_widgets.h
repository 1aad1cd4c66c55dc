// The combo master outside of its windows: its button, its target in a level, and its strip beside a result.
#pragma once

#include "game/events/combo_master/combo_master_activity_model.h"
#include "game/events/shared/event_pendant.h"

namespace events::combo_master {

// The home screen's column has no place for it.
class ComboMasterButtonController : public EventButton {
    COMPONENT(ComboMasterButtonController)
public:
    // None while the event is closed, or has no chest left.
    static Ref<Node> CreateButton(Ref<Node> parent);

private:
    ActivityEntity& Event() const override { return Master(); }
    bool IsShown() const override { return Master().IsActivityOpened() && !Master().DoesAllChestOpened(); }
    void OnTap() override;
};

// Announces the level's target while the level waits.
class ComboMasterBeforeGameDisplayController : public Component {
    COMPONENT(ComboMasterBeforeGameDisplayController)
public:
    static Ref<Node> Create(Ref<Node> parent, int levelId, Function<void()> onAnimationFinished);
};

// The target on a <combo_master.sign>, which lights up when a combo has reached it.
class ComboMasterInGameSignController : public Component {
    COMPONENT(ComboMasterInGameSignController)
public:
    static Ref<ComboMasterInGameSignController> Create(Ref<Node> parent, int levelId);

    void Init(int levelId, const Chest* chest);
    void OnAddCombo(int currentLevelMaxComboCount, bool doesSoundPlay);

private:
    struct SignView : View {
        VIEW(SignView, "combo_master/sign")
        Bound<Node> enabled{this, "__ComboEnabledState"}, disabled{this, "__ComboDisabledState"};
        Bound<Label> target{this, "__TargetComboQuantityText"};
    };

    SignView view;
    int targetComboCount = 0;
};

// The spoons toward the next chest; it grows by the one that was just won.
class ComboMasterStartUiScheduleController : public EventPendant {
    COMPONENT(ComboMasterStartUiScheduleController)
public:
    static bool IsAvailable(int levelId, const Chest* chest);
    static void Open(Ref<Node> parent, const Chest* chest);

private:
    ActivityEntity& Event() const override { return Master(); }
    void OnTap() override;
    void OnGotChest(int goal, bool hasChest);
};

// A card that lists a chest's rewards. Nothing shares it.
class ComboMasterShareController : public Component {
    COMPONENT(ComboMasterShareController)
public:
    void Refresh(const Chest* chest);
};

}  // namespace events::combo_master
