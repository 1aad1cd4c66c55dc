// Items on nodes that a view has already.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/second_game/config/game_events.h"
#include "game/second_game/framework/ui_view.h"

namespace second_game {

// An icon with its count, or with its time.
class RewardWidget {
public:
    RewardWidget(Ref<Node> root, TextView iconImagePath, TextView numTextPath)
        : SceneObject(root),
          icon(root->Find(iconImagePath)->Get<Image>()),
          number(root->Find(numTextPath)->Get<Label>()) {}

    Ref<Node> SceneObject;
    const Brenvik::Item* Value = nullptr;

    void SetActive(bool active) { SceneObject->SetActive(active); }
    void SetValue(const Brenvik::Item& item);
    void SetValue(TextView atlas, TextView name);
    void SetSprite(Ref<Sprite> sprite);
    void SetNum(int num);
    void SetNum(const Text& num) { number->text = num; }

private:
    Ref<Image> icon;
    Ref<Label> number;
};

// The button of one prop, for a level screen that shows the four; the puzzle's has its own. Its node has "Normal" with
// "NumberText", "NumberBG", "AddBtn", "RVBtn" and perhaps "Free"; "Lock" with "Text"; and "VFX_iconBoom".
class InGameItemWidget : public Component {
    COMPONENT(InGameItemWidget)
public:
    const Brenvik::Item* Item = nullptr;

    void Initialize(const Brenvik::Item& item, int unlockLevel, int currentLevelId);
    void Dispose();
    void RefreshUI();
    void EnableClick(bool value);
    void PlayTip(bool show);
    void PlayAddAnimation();
    void Created() override;

private:
    bool IsFree() const;
    void ShowFree(bool isFree);
    void RefreshGuidance();
    void RefreshCount(bool freeObjEnabled);
    void OnTap();
    Routine ShowAdded();

    void OnKnapsackChanged(const GameEvent::KnapsackChanged& event);
    void OnPropAdShowChanged(const GameEvent::PropAdShowChanged&) { RefreshCount(IsFree()); }
    void OnPropUnlocked(const GameEvent::PropUnlockedEvent& event);
    void OnCurrencyChanged(int itemId);

    int unlocksAt = 0;
    bool forcedLock = false;
    RunningRoutine adding;
};

class UIGameMain : public UIView {
    COMPONENT(UIGameMain)
public:
    bool IsOpenAnimationFinished() const { return true; }
    void PlayItemAddAnimation(ItemDefine) {}
};

}  // namespace second_game
