/*
 * Turns lists of tags into downloads and runs them in turn. Download first asks NeedDownload, then
 * joins the task that GetTask finds under the same key, and only else hands a new one to the
 * TagQueue singleton. The queue runs normal tasks one by one in RunWaiting, while urgent ones
 * start at once and hold the normal one paused until the last of them ends. Both ways go through
 * Run and end in Finish, which empties the cache of answers, resumes the paused task and calls the
 * callbacks.
 */
#include "engine/base/map.h"
#include "engine/base/partial_file.h"
#include "engine/base/strings.h"
#include "game/assets/package/zup_res.h"
#include "game/core/debug_util.h"
#include "game/core/events/sdk_events.h"
#include "game/core/singletons.h"

namespace assets {

namespace {

using TagTask = std::shared_ptr<ZupRes::DownloadTask>;

// Sorted on a copy, so {"b", "a"} and {"a", "b"} share the key "a;b" and therefore one task and
// one cached answer.
Text KeyOfTags(List<Text> tags) {
    std::sort(tags.begin(), tags.end());
    return Join(tags, ";");
}

bool MayTagsBeMissing(const List<Text>& tags) { return ZupRes::Ready() && !tags.empty() && !ZupRes::Simulated(); }

class TagQueue : public Singleton<TagQueue> {
public:
    Map<Text, TagTask> tasks;  // those that run or wait
    Map<Text, bool> needCache;

    void Add(const TagTask& task, bool urgent) {
        tasks[task->Key] = task;
        if (urgent) return StartUrgent(task);
        waiting.push_back(task);
        if (!running) RunWaiting();
    }

    // A waiting task leaves the queue and starts like any urgent one. One that already runs is
    // only marked and counted, then resumed, since another urgent task may have paused it;
    // RunWaiting still awaits it.
    void Promote(const TagTask& task) {
        if (std::erase(waiting, task)) return StartUrgent(task);
        task->Urgent = true;
        ++urgentRunning;
        task->Op->Resume();
    }

private:
    void StartUrgent(const TagTask& task) {
        task->Urgent = true;
        ++urgentRunning;
        if (running && !running->Urgent && running->Op) running->Op->Pause();
        Run(task);
    }

    Task<> RunWaiting() {
        while (!waiting.empty()) {
            running = waiting.front();
            waiting.erase(waiting.begin());
            co_await Run(running);
        }
        running = nullptr;
    }

    Task<> Run(TagTask task) {
        Downloader& download = task->Op.emplace(ZupRes::Package()->Fetch(task->Tags));
        task->TotalBytes = download.TotalBytes();
        // Weak, because the task owns the downloader that keeps this callback; a shared pointer
        // would hold the task in a cycle.
        download.OnProgress([watched = std::weak_ptr(task)](int64_t total, int64_t current) {
            if (TagTask shown = watched.lock()) std::tie(shown->TotalBytes, shown->DownloadedBytes) = {total, current};
        });
        download.Begin();
        // A normal task can get its turn while urgent ones run; it then stays paused until Finish
        // counts them down to 0.
        if (!task->Urgent && urgentRunning > 0) download.Pause();
        task->Succeed = co_await download.End();
        Finish(*task);
    }

    void Finish(ZupRes::DownloadTask& task) {
        task.Finished = true;
        if (!task.Succeed) DebugUtil::LogError("[ZupRes] 下载失败 {0}：{1}", task.Key, task.Op->Error());
        if (EndsWith(task.Op->Error(), DiskIsFull) && !std::exchange(isFullDiskTold, true))
            EventManager::Instance().Trigger<DiskFullEvent>().Trigger();
        needCache.clear();
        // Out of `tasks` before the callbacks, so that one of them that asks for the same tags
        // again doesn't join a task that has ended.
        tasks.erase(task.Key);
        if (task.Urgent && --urgentRunning == 0 && running && !running->Finished) running->Op->Resume();
        for (const auto& onFinish : std::exchange(task.OnFinish, {}))
            Guarded("a download's callback failed", [&] { onFinish(task.Succeed); });
    }

    std::vector<TagTask> waiting;
    TagTask running;  // the normal one
    int urgentRunning = 0;
    bool isFullDiskTold = false;  // once a run, for most downloads come behind the player's back
};

}  // namespace

Text ZupRes::PathTag(TextView registeredPath) {
    // For example, "Prefabs\UI\" gives "res:prefabs/ui".
    return PathTagStart + ToLower(TrimEnd(Replace(registeredPath, "\\", "/"), "/"));
}

bool ZupRes::HasTag(TextView tag) { return Ready() && !tag.empty() && Package()->HasTag(tag); }

bool ZupRes::NeedDownload(const List<Text>& tags) {
    if (!MayTagsBeMissing(tags)) return false;
    Map<Text, bool>& answers = TagQueue::Instance().needCache;
    Text key = KeyOfTags(tags);
    if (const bool* known = answers.Find(key)) return *known;
    return answers[key] = Package()->Fetch(tags).FileCount() > 0;
}

int64_t ZupRes::DownloadBytes(const List<Text>& tags) {
    return MayTagsBeMissing(tags) ? Package()->Fetch(tags).TotalBytes() : 0;
}

void ZupRes::InvalidateDownloadCache() { TagQueue::Instance().needCache.clear(); }

TagTask ZupRes::Download(const List<Text>& tags, Function<void(bool)> onFinish, bool urgent) {
    if (!NeedDownload(tags)) {
        onFinish(true);
        return std::make_shared<DownloadTask>(
            DownloadTask{.Key = KeyOfTags(tags), .Tags = tags, .Finished = true, .Succeed = true, .Urgent = urgent});
    }
    if (TagTask joined = GetTask(tags)) {
        joined->OnFinish.push_back(onFinish);
        if (urgent && !joined->Urgent) TagQueue::Instance().Promote(joined);
        return joined;
    }
    auto task =
        std::make_shared<DownloadTask>(DownloadTask{.Key = KeyOfTags(tags), .Tags = tags, .OnFinish = {onFinish}});
    TagQueue::Instance().Add(task, urgent);
    return task;
}

TagTask ZupRes::GetTask(const List<Text>& tags) { return TagQueue::Instance().tasks.Get(KeyOfTags(tags)); }

}  // namespace assets
