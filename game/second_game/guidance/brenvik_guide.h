// Leads a new player through the lobby, one guidance at a time. A guidance is a handler and its steps. It waits in a
// queue until it may begin and nothing lies over its first target; when it is over, the save notes its name.
#pragma once

#include <memory>
#include <optional>

#include "engine/scene/node.h"
#include "engine/scene/routine.h"
#include "game/core/singletons.h"
#include "game/second_game/guidance/newbie_step.h"

namespace second_game {

class BrenvikView;
class NewbieMask;
struct NewbieMaskArg;

// Which guidances the player has been through.
struct GuidanceModel {
    static bool IsGuiding();
    static bool IsGuidanceCompleted(const Text& handlerName);
    static void SetGuidanceCompleted(const Text& handlerName);
    static void ClearGuidanceCompleted(const Text& handlerName);
    static void ClearAll();
};

class NewbieGuidanceHandler {
public:
    const Text Name;                       // its key in the save
    std::optional<NewbieProcess> Process;  // while it is loaded
    Text ExtraArgs;                        // fills the "%s" of its tips

    NewbieGuidanceHandler(TextView name, TextView processAsset) : Name(name), processAsset(processAsset) {}
    virtual ~NewbieGuidanceHandler() = default;
    bool LoadAsset();
    void UnloadAsset() { Process.reset(); }

    virtual bool HasAlreadyComplete() const { return GuidanceModel::IsGuidanceCompleted(Name); }
    virtual bool CanBeginNow() const = 0;
    virtual float GuidanceBeginDelay() const { return 0; }
    virtual void OnBegin() {}

    // For each step, in this order.
    virtual bool SkipStep(int /*stepIndex*/) const { return false; }
    virtual Text ResolveViewName(const Text& viewName) const { return viewName; }
    virtual Routine FindTargetWait(int /*stepIndex*/) { co_return; }
    virtual void OverrideTarget(int /*stepIndex*/, Ref<Node>& /*target*/) const {}
    virtual void OverrideAttachTarget(int /*stepIndex*/, Ref<Node>& /*attachTarget*/) const {}
    virtual void OnStepBegin(int /*stepIndex*/) {}
    virtual Routine OnStepBeginWait(int /*stepIndex*/) { co_return; }
    // Asked at each tap on the target.
    virtual bool IsStepCompleted(int /*stepIndex*/) { return true; }
    virtual void OnStepEnd(int /*stepIndex*/) {}

    // However it has ended. One that is not finished then begins anew.
    virtual void OnStop() {}
    virtual bool IsFinished() const { return true; }
    virtual void OnRelease() {}

private:
    Text processAsset;
};

using SharedGuidance = std::shared_ptr<NewbieGuidanceHandler>;

enum class GuidanceStopReason { Manual, OutOfDate, Finished };

// One walk through a guidance's steps. A step whose view or target doesn't come in time ends it.
class GuidanceJob : public std::enable_shared_from_this<GuidanceJob> {
public:
    static constexpr float TimeOut = 5;

    const SharedGuidance Handler;
    explicit GuidanceJob(SharedGuidance handler) : Handler(std::move(handler)) {}

    bool IsInvalid() const { return Handler->HasAlreadyComplete(); }
    bool CanExecuteNow() const;
    Routine Process();
    void MoveNext();
    void OnStop(GuidanceStopReason reason);

private:
    const List<NewbieStep>& Steps() const { return Handler->Process->m_Steps; }
    Ref<BrenvikView> DisplayingView(int step) const;
    Ref<Node> FindTarget(int step, const BrenvikView& view) const;
    Routine ShowStep(int index);

    int stepIndex = 0;
};

class GuidanceRunner {
public:
    using Job = std::shared_ptr<GuidanceJob>;

    bool IsRunning() const { return loop.IsRunning(); }
    void Start();
    // Forgets all jobs.
    void Stop();
    // No new job begins meanwhile.
    void Pause() { ++pauseCounter; }
    void Resume() { --pauseCounter; }
    // Last, and in place of one of the same guidance.
    void EnqueueUniquely(Job job);
    // To be tried once, when the next job has ended.
    void SetActiveJob(Job job) { activeJob = std::move(job); }

private:
    Routine Loop();
    Job CallNextJob();

    List<Job> queue;
    Job activeJob;
    RunningRoutine loop;
    int pauseCounter = 0;
};

class BrenvikGuide : public Singleton<BrenvikGuide> {
public:
    GuidanceRunner Runner;
    GuidanceRunner::Job ExecutingJob;

    // Queues those that the player has not been through.
    void Active(TextView newbieMaskPath, const List<SharedGuidance>& newbieHandlers);
    // Without that question, and without starting the runner.
    void TriggerNewbie(SharedGuidance handler, bool isActive);
    // Stops all, and takes the mask away.
    void Release();

    bool IsGuiding() const { return bool(ExecutingJob); }
    template <class T>
    bool IsGuiding() const {
        return ExecutingJob && ExecutingJob->Handler->Name == T::Key;
    }
    template <class T>
    static bool HasFinished() {
        return GuidanceModel::IsGuidanceCompleted(T::Key);
    }
    template <class T>
    static void RemoveGuideRecord() {
        GuidanceModel::ClearGuidanceCompleted(T::Key);
    }

    // The player has tapped the target.
    void MoveNext();
    void ShowMask(const NewbieMaskArg& arg);
    void HideMask();

private:
    bool MakeMask(TextView path);

    Ref<NewbieMask> guidanceMask;
    List<SharedGuidance> actived;
};

}  // namespace second_game
