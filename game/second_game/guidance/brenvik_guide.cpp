/*
 * Walks the player through guidances, one job at a time. Active wraps each handler that is still
 * to be done in a job and queues it; the runner's loop asks the queue once a frame and awaits the
 * first job that is due. For each step the job waits for view and target, shows the mask and then
 * waits until a tap, passed on by MoveNext, raises stepIndex. OnStop ends the job, and either
 * queues it again or unloads its steps and, unless stopped by hand, saves its name.
 */
#include "game/second_game/guidance/brenvik_guide.h"

#include "engine/ui/canvas.h"
#include "game/core/debug_util.h"
#include "game/second_game/config/config.h"
#include "game/second_game/config/game_events.h"
#include "game/second_game/framework/delay_tool.h"
#include "game/second_game/guidance/newbie_mask.h"
#include "game/second_game/services/brenvik_env.h"
#include "game/second_game/services/brenvik_res.h"
#include "game/second_game/services/brenvik_text.h"
#include "game/second_game/views/brenvik_view.h"
#include "game/second_game/views/host_canvas.h"

namespace second_game {

RECORD(NewbieOffset)
RECORD(NewbieStep)
RECORD(NewbieProcess)

bool GuidanceModel::IsGuiding() { return BrenvikGuide::Instance().IsGuiding(); }
bool GuidanceModel::IsGuidanceCompleted(const Text& name) {
    return BrenvikEnv::Save().CompletedGuidances.Contains(name);
}
void GuidanceModel::SetGuidanceCompleted(const Text& name) { BrenvikEnv::Save().MarkGuidanceCompleted(name); }
void GuidanceModel::ClearGuidanceCompleted(const Text& name) { BrenvikEnv::Save().ClearGuidanceRecord(name); }
void GuidanceModel::ClearAll() { BrenvikEnv::Save().ClearGuidanceRecords(); }

bool NewbieGuidanceHandler::LoadAsset() {
    // Parsed into a local first, so a failed read leaves Process empty. Steps that are already
    // loaded are not read again, and the answer is then true.
    if (NewbieProcess read; !Process && ReadJson(LoadConfigText(processAsset), read)) Process = std::move(read);
    return Process.has_value();
}

// --- a job -----------------------------------------------------------------------------------------------------------

Ref<BrenvikView> GuidanceJob::DisplayingView(int step) const {
    auto* view =
        dynamic_cast<BrenvikView*>(BrenvikUI::FindView(Handler->ResolveViewName(Steps()[step].ViewName)).Get());
    return view && view->IsDisplaying() ? view : nullptr;
}

Ref<Node> GuidanceJob::FindTarget(int step, const BrenvikView& view) const {
    Ref<Node> target = view.GetChildObj(Steps()[step].TargetPath);
    Handler->OverrideTarget(step, target);
    return target;
}

bool GuidanceJob::CanExecuteNow() const {
    // Process has to be tested before Steps(), which dereferences it.
    if (!Handler->CanBeginNow() || !Handler->Process || Steps().empty()) return false;
    Ref<BrenvikView> view = DisplayingView(0);
    return view && BrenvikUI::CanClick(FindTarget(0, *view));
}

Routine GuidanceJob::Process() {
    BrenvikGuide::Instance().ExecutingJob = shared_from_this();
    if (Handler->GuidanceBeginDelay() > 0) co_await Seconds(Handler->GuidanceBeginDelay());
    DebugUtil::Log("[Guide] 开始引导 {0}", Handler->Name);
    EventDispatcherExtension::Invoke(GuidanceGameEvent::OnGuidanceBegin());
    Handler->OnBegin();
    // A step that fails leaves stepIndex where it was, and that ends the walk: if step 1 times
    // out, index becomes 2 while stepIndex is still 1. The loop in the runner then stops the job
    // as Finished, like one that went through.
    for (int index = 0; index < Steps().size() && index == stepIndex; ++index) {
        if (Handler->SkipStep(index))
            ++stepIndex;
        else
            co_await ShowStep(index);
    }
}

// It ends with the next step as the current one, unless it has failed.
Routine GuidanceJob::ShowStep(int index) {
    NewbieStep step = Steps()[index];
    auto fail = [&](TextView message, const Text& what) { DebugUtil::LogError(message, Handler->Name, index, what); };
    for (Seconds limit(TimeOut); !DisplayingView(index); co_await NextFrame())
        if (limit.IsOver())
            co_return fail("[Guide] {0}第{1}步目标界面({2})打开超时！请确认流程或配置是否正确。", step.ViewName);

    Ref<BrenvikView> view = DisplayingView(index);
    co_await Handler->FindTargetWait(index);
    // The view is tested again because it may have gone during the handler's wait, which has no
    // time limit here.
    Ref<Node> target = view ? FindTarget(index, *view) : nullptr;
    if (!target) co_return fail("[Guide] {0}第{1}步引导失败！无法找到引导目标=>{2}", step.TargetPath);
    Ref<Node> attach = step.AttachPath.IsEmpty() ? nullptr : view->GetChildObj(step.AttachPath);
    Handler->OverrideAttachTarget(index, attach);
    for (Seconds limit(TimeOut); !BrenvikUI::CanClick(target); co_await NextFrame())
        if (limit.IsOver())
            co_return fail("[Guide] {0}第{1}步等待目标{2}可点击状态超时！请确认流程或配置是否正确。", step.TargetPath);

    Handler->OnStepBegin(index);
    co_await Handler->OnStepBeginWait(index);
    Text tip = Handler->ExtraArgs.IsNone() ? BrenvikText::GetById(step.TipTextID)
                                           : BrenvikText::Format(step.TipTextID, {Handler->ExtraArgs});
    // MoveNext ends the wait below by raising stepIndex. If the target goes instead, stepIndex
    // stays, and Process ends the walk.
    BrenvikGuide::Instance().ShowMask({target, attach, true, tip, step});
    // A mask over a target that is gone would take every touch for ever.
    while (stepIndex == index && target) co_await NextFrame();
}

void GuidanceJob::MoveNext() {
    if (!Handler->IsStepCompleted(stepIndex)) return;
    BrenvikGuide::Instance().HideMask();
    // OnStepEnd gets the number of the step just done, though stepIndex already names the next
    // one.
    Handler->OnStepEnd(stepIndex++);
}

void GuidanceJob::OnStop(GuidanceStopReason reason) {
    // Holds the job until the end of this call, since clearing ExecutingJob may drop another
    // reference to it. It is also what goes back into the queue.
    GuidanceRunner::Job self = shared_from_this();
    BrenvikGuide& guide = BrenvikGuide::Instance();
    guide.HideMask();
    Handler->OnStop();
    EventDispatcherExtension::Invoke(GuidanceGameEvent::OnGuidanceStop());
    guide.ExecutingJob = nullptr;
    // Starts over from step 0 at the end of the queue. It returns before UnloadAsset, as
    // CanExecuteNow refuses a job without loaded steps.
    if (reason == GuidanceStopReason::Finished && !Handler->IsFinished()) {
        stepIndex = 0;
        return guide.Runner.EnqueueUniquely(self);
    }
    Handler->UnloadAsset();
    // A job stopped by hand leaves no record, so a later Active can queue its guidance again.
    if (reason != GuidanceStopReason::Manual) GuidanceModel::SetGuidanceCompleted(Handler->Name);
}

// --- the runner ------------------------------------------------------------------------------------------------------

void GuidanceRunner::Start() {
    if (!IsRunning()) loop = DelayTool::Instance().StartRoutine(Loop());
}

void GuidanceRunner::Stop() {
    // The assignment below also sets pauseCounter to 0, so a Resume for an earlier Pause must not
    // follow.
    loop.Stop();
    *this = {};
}

void GuidanceRunner::EnqueueUniquely(Job job) {
    if (!job) return;
    queue.RemoveIf([&](const Job& other) { return other->Handler->Name == job->Handler->Name; });
    queue.push_back(std::move(job));
}

Routine GuidanceRunner::Loop() {
    for (;; co_await NextFrame()) {
        Job job = pauseCounter > 0 ? nullptr : CallNextJob();
        if (!job) continue;
        co_await job->Process();
        job->OnStop(GuidanceStopReason::Finished);

        // Taken out before it is tried: an active job that is neither out of date nor due now is
        // dropped, not queued.
        job = std::exchange(activeJob, nullptr);
        if (job && job->IsInvalid()) {
            job->OnStop(GuidanceStopReason::OutOfDate);
        } else if (job && job->CanExecuteNow()) {
            co_await job->Process();
            job->OnStop(GuidanceStopReason::Finished);
        }
    }
}

GuidanceRunner::Job GuidanceRunner::CallNextJob() {
    for (int i = 0; i < queue.size(); ++i) {
        Job job = queue[i];
        bool isStale = false, isDue = false;
        Guarded("[Guide] a task could not tell whether it is due", [&] {
            isStale = job->IsInvalid();
            isDue = !isStale && job->CanExecuteNow();
        });
        // The step back keeps the next job from being skipped: with [A, B] and A stale, i goes to
        // -1 and then to 0, where B now lies. Jobs that are neither stale nor due keep their
        // place.
        if (isStale || isDue) queue.RemoveAt(i--);
        if (isDue) return job;
        if (isStale) job->OnStop(GuidanceStopReason::OutOfDate);
    }
    return nullptr;
}

// --- the manager -----------------------------------------------------------------------------------------------------

void BrenvikGuide::Active(TextView newbieMaskPath, const List<SharedGuidance>& newbieHandlers) {
    int before = actived.size();
    for (const SharedGuidance& handler : newbieHandlers) {
        if (!handler || GuidanceModel::IsGuidanceCompleted(handler->Name)) continue;
        if (handler->HasAlreadyComplete()) {
            GuidanceModel::SetGuidanceCompleted(handler->Name);
        } else if (!handler->LoadAsset()) {
            DebugUtil::LogError("[Guide] 引导{0}配置数据加载失败！因此该引导无法执行。", handler->Name);
        } else {
            actived.push_back(handler);
            TriggerNewbie(handler, false);
        }
    }
    // The mask is made only when this call has added a guidance, and one from an earlier call is
    // used again. Without a mask the jobs stay queued, but the runner isn't started here.
    if (actived.size() > before && (guidanceMask || MakeMask(newbieMaskPath))) Runner.Start();
}

bool BrenvikGuide::MakeMask(TextView path) {
    Ref<Node> made = BrenvikRes::Instantiate(path, BrenvikCanvas::RectTransform());
    if (made) guidanceMask = made->GetOrAdd<NewbieMask>();
    if (!made) DebugUtil::LogError("[Guide] 引导遮罩加载失败：{0}，全部引导无法执行", path);
    HideMask();
    return bool(made);
}

void BrenvikGuide::TriggerNewbie(SharedGuidance handler, bool isActive) {
    if (!handler) return;
    // Needed for a handler whose steps were unloaded after an earlier run. If loading fails, the
    // job is still queued but doesn't become due.
    handler->LoadAsset();
    auto job = std::make_shared<GuidanceJob>(std::move(handler));
    isActive ? Runner.SetActiveJob(job) : Runner.EnqueueUniquely(job);
}

void BrenvikGuide::Release() {
    // Comes before Runner.Stop and the unloading, so that the handler's OnStop still runs while
    // its steps and the mask exist.
    if (ExecutingJob) ExecutingJob->OnStop(GuidanceStopReason::Manual);
    Runner.Stop();
    for (const SharedGuidance& handler : std::exchange(actived, {})) {
        handler->OnRelease();
        handler->UnloadAsset();
    }
    if (Ref<NewbieMask> mask = std::exchange(guidanceMask, nullptr)) BrenvikRes::Release(mask->node);
}

void BrenvikGuide::MoveNext() {
    if (ExecutingJob) ExecutingJob->MoveNext();
}

void BrenvikGuide::ShowMask(const NewbieMaskArg& arg) {
    if (guidanceMask) guidanceMask->Show(arg);
}

void BrenvikGuide::HideMask() {
    if (guidanceMask) guidanceMask->Hide();
}

}  // namespace second_game
