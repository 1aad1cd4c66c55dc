// The merge game's questions, its level, and the two things that only point or say a word.
#pragma once

#include "game/ui/ui_window_controller.h"

namespace merge {

// Whether to spend a universal item on another. Exactly one of the two actions runs, however it closes.
class MergeInCreseLevelController : public UIWindowController {
    COMPONENT(MergeInCreseLevelController)
public:
    static void Open(int id, int universalId, Function<void()> onConfirm, Function<void()> onDismiss);

private:
    void PrivateAwake() override;
    void OnCloseWindow(bool) override { std::exchange(answer, {})(); }

    Function<void()> OnConfirm, answer;
};

// Whether to split an item into two of the level below. Its price is only shown.
class MergeSpliteController : public UIWindowController {
    COMPONENT(MergeSpliteController)
public:
    // Nothing opens for an item that has no level below.
    static void Open(int id, Function<void()> onSplit);

private:
    void PrivateAwake() override;

    Function<void()> onSpliteCallBack;
};

// Whether to sell something precious.
class MergeWarningController : public UIWindowController {
    COMPONENT(MergeWarningController)
public:
    static void Open(int id, Function<void()> onSell);

private:
    void PrivateAwake() override;

    Function<void()> OnSellItem;
};

// The player's level and what the next one pays, which he takes here.
class MergeLevelTipsController : public UIWindowController {
    COMPONENT(MergeLevelTipsController)
public:
    static void Open();

    bool OnBack() override;

private:
    void PrivateAwake() override;
    void InitAwards();
    void ShowLevel();
    void OnLevelUpClick();
    Routine LevelUpAnim();

    bool isCanClick = true;
};

// A line that rises and fades, and the window with it.
class MergeBoardFullController : public UIWindowController {
    COMPONENT(MergeBoardFullController)
public:
    static void PlayAnim(const Text& content, Function<void()> endCall = {});

    UIWindowLayer WindowLayer() const override { return UIWindowLayer::Tips; }

private:
    void PrivateAwake() override { isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = fadesOut = false; }
};

// A hand that points at where something can be had, for a few seconds. Touches go through it.
class MergeResourceController : public UIWindowController {
    COMPONENT(MergeResourceController)
public:
    void PointAt(Vec3 position);

    UIWindowLayer WindowLayer() const override { return UIWindowLayer::Guide; }

private:
    void PrivateAwake() override { isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = fadesOut = false; }
};

}  // namespace merge
