// Plays chains of tutorial steps over the town and its windows, from the table "Configs/GuideConfig/worldguide". No
// flow of the game starts one: whoever does has the table read first.
//
//     WorldGuideConfigManager::Instance().ReadData();
//     MyMain::myGame().WorldGuideMgr->StartGuide(100, false);
//
// A chain that ends is saved as done, also one that gives up.
#pragma once

#include "engine/scene/routine.h"
#include "game/config/tables/world_guide_rows.h"
#include "game/guide/guide_widgets.h"

namespace home {

class WorldGuideManager : public Object {
public:
    // What a step's end may do, by "Class.Operation": a table can call nothing else. It gets the window or bubble that
    // the step has pointed into, and the step's number.
    using Operation = Function<void(Ref<Component> target, int argument)>;
    Map<Text, Operation> Operations;

    bool IsRunning = false;
    Ref<Node> TransformForGuide;                 // for the steps that point at what their trigger has handed in
    List<Function<void()>> GuideExecuteActions;  // once, at the end of the present step
    Function<void()> WorldGuideEndActions;       // once, at the end of the chain

    // False while a chain runs, and for one that is done unless it is to `repeat`.
    bool StartGuide(int id, bool repeat);
    // Starts the first chain of that kind whose parameters fit.
    void TriggerWorldGuide(int worldGuideType, TextView triggerPara1, TextView triggerPara2, Ref<Node> target,
                           Function<void()> guideExecuteAction);
    // From the first resume point that is saved.
    bool CheckResume();
    void OnGuideEnded();
    // Nothing is saved.
    void Clean();

    bool IsFinishedGuide(int id) const;
    // Of the step, not the chain; -1 while none runs.
    int GetIsRunningGuideId() const { return IsRunning ? step.Id : -1; }
    // A window is open that the running step should not lie over.
    bool IsConflictUIExits() const;

    void Update();

private:
    void init();
    void StartSubStep(int id);
    void HideWidgets();
    GuideNpcSay& Speaker() const { return step.NpcType == 0 ? *widgets.npc : *outerSpeaker; }
    void OnTouchMaskEvent(GameGuideTouchMaskEnum result);

    // A step (world_guide_steps.cpp).
    Routine OnStepBegan();
    Routine PointIntoWindow();
    void PointAtBubble();
    Routine PointAtBuilding();
    void PointAt(Ref<Node> target) const;
    void Say();
    void DoStepEndCallback();

    GuideWidgets widgets;
    Ref<GuideNpcSay> outerSpeaker;
    Ref<Node> guideTouch;

    int originGuideId = -1;
    WorldGuideStep step;
    RunningRoutine beginning;
    Ref<Component> stepTarget;  // its window or bubble
    bool canResponse = false, isStepFinished = false;
    float secondsUnseen = 0;
};

}  // namespace home
