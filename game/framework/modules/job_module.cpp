/*
 * Keeps each timed job twice: as start and end times in the save, and as a Job in memory, made
 * from the save when first asked for. UpdateJob writes the save first and then fetches the Job
 * through GetJob, while StopJob removes both. The save holds server times in milliseconds, a Job
 * the whole seconds left.
 */
#include "game/framework/modules/job_module.h"

#include "engine/base/calendar.h"
#include "game/core/debug_util.h"
#include "game/net/api_manager.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace framework {

static SavedMap<int, StorageJob>& SavedJobs() { return GetStorage<StorageGlobal>().JobData; }

StorageJob* JobModule::Job::Data() const { return SavedJobs().Find(static_cast<int>(JobType)); }

void JobModule::Job::Refresh() {
    uint64_t now = APIManager::Instance().GetServerTime();
    StorageJob* saved = Data();
    // Compared before subtracting, since the times are unsigned and an expired job would wrap to a
    // huge number.
    RemainingTime = saved && saved->EndTime > now ? (saved->EndTime - now) / SecondMs : 0;
}

void JobModule::UpdateJob(JobType type, uint64_t remainingTime) {
    uint64_t now = APIManager::Instance().GetServerTime();
    StorageJob& saved = SavedJobs().GetOrAdd(static_cast<int>(type));
    saved.JobType = static_cast<int>(type);
    saved.StartTime = now;
    saved.EndTime = now + remainingTime;

    // Less than a second still counts as running.
    float seconds = remainingTime == 0 ? 0 : std::max(static_cast<float>(remainingTime) * 0.001f, 1.0f);
    // Never null, as the entry was saved above. A job already in the map comes back without a
    // Refresh, so its seconds are set here: 500 ms gives 1, 2500 ms gives 2.
    Ref<Job> job = GetJob(type);
    job->RemainingTime = static_cast<uint64_t>(seconds);
    DebugUtil::Log("UpdateJob[{0}]: {1}, {2}, StartTime[{3}], EndTime[{4}]", NameOf(type), remainingTime,
                   job->RemainingTime, now, now + remainingTime);
}

void JobModule::StopJob(JobType type) {
    if (SavedJobs().contains(static_cast<int>(type))) SavedJobs().Remove(static_cast<int>(type));
    jobs.erase(type);
}

Ref<JobModule::Job> JobModule::GetJob(JobType type) {
    if (jobs.contains(type)) return &jobs[type];
    if (!SavedJobs().contains(static_cast<int>(type))) return nullptr;
    Job& job = jobs[type];
    job.JobType = type;
    job.Refresh();
    return &job;
}

void JobModule::InitAllJob() {
    jobs.clear();
    UpdateJob(JobType::SyncBagData, MinuteMs);
}

}  // namespace framework
