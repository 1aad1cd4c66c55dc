// Timed jobs, one of each type. They are kept in the save and run by the server's clock, also while the game is closed.
#pragma once

#include "engine/base/enum.h"
#include "game/framework/module_manager.h"

namespace save {
struct StorageJob;
}

namespace framework {

ENUM(JobType, Min = -1, Spin, Candy, FriendTreeCoin, DailySale, SyncBagData, Day7Bonus, FirstPay, FirstPayPopCD,
     StoreActivity_HANDSEL_MULTIPLES = 101, StoreActivity_SECOND_DISCOUNT, StoreActivity_BUY_GET_FREE,
     StoreActivity_BUY_GET_SPIN, Buff_BeachParty_Double = 201, Buff_BeachParty_Triple, StoreActivityPopCD_Extra = 1000,
     StoreActivityPopCD_HANDSEL_MULTIPLES = 1101, StoreActivityPopCD_SECOND_DISCOUNT, StoreActivityPopCD_BUY_GET_FREE,
     StoreActivityPopCD_BUY_GET_SPIN, ActivityPopCD_BeachPartyBuildingSale = 10001, ActivityPopCD_BeachPartySale, Max)

class JobModule : public ModuleBase {
public:
    class Job : public Object {
    public:
        framework::JobType JobType{};
        uint64_t RemainingTime = 0;  // in seconds, as of the last Refresh

        // Null once a server profile without this job has replaced the save.
        save::StorageJob* Data() const;
        void Refresh();
        bool IsRuning() const { return RemainingTime != 0; }
    };

    // Starts it anew, for so many milliseconds.
    void UpdateJob(JobType type, uint64_t remainingTime);
    void StopJob(JobType type);
    // None when there is no such job, nor one in the save.
    Ref<Job> GetJob(JobType type);
    // Forgets what was read from the save, and starts the job that syncs the bag.
    void InitAllJob();
    // An empty hook: a job is refreshed by whoever looks at it.
    void RefreshAllJob() {}

private:
    void OnEnable() override { jobs.clear(); }

    std::unordered_map<JobType, Job> jobs;
};

}  // namespace framework
