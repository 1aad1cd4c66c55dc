// What the model of every live event is built on: its entry in the server's list, its times, its record in the save.
//
//     class FairModel : public ActivityEntityBaseModel<FairModel> {
//         COMPONENT(FairModel)
//     public:
//         bool IsActivityOpened() override {
//             return ActivityEntity::IsActivityOpened() && MeetsConditions(config.Row());
//         }
//         StorageFair& Storage() { return RecordIn(GetStorage<StorageActivity>().ActivityFair); }
//         Text GetResFolder() const override { return "Prefabs/UI/Activities/Fair" + SubActivityType; }
//     private:
//         bool InitConfigs(TextView configJson) override { return config.InitConfigs(configJson); }
//     };
//
// Times are the server's, in milliseconds since 1970.
#pragma once

#include "engine/base/saved_containers.h"
#include "game/live/activity_model.h"
#include "game/net/messages/activity.h"

namespace live {

class ActivityEntity {
public:
    Text ActivityId = "";
    EActivityType ActivityType{};
    uint64_t StartTime = 0, EndTime = 0, RewardEndTime = 0;
    bool ManualEnd = false;
    Text SubActivityType = "";  // behind the names of its folders

    // Again whenever the entry changes. An Error when its config is broken: then it is closed until a sound one comes.
    virtual void InitFromServerData(const ResActivity& entry);

    // Between start and end, and from then until the end of the rewards; never without its resources.
    virtual bool IsActivityOpened() { return IsBetween(StartTime, EndTime); }
    virtual bool IsActivityInReward() { return IsBetween(EndTime, RewardEndTime); }

    // 0 from then on.
    uint64_t GetActivityLeftTime() const { return TimeUntil(EndTime); }
    uint64_t GetActivityRewardLeftTime() const { return TimeUntil(RewardEndTime); }
    // "2d 3h"
    Text GetActivityLeftTimeString() const;
    Text GetActivityRewardLeftTimeString() const;
    // Whole days from its start to that time; to now for 0.
    int GetDayNum(int64_t timeStamp = 0) const;

    Text StorageKey() const { return "Activity_" + ActivityId; }

    // Its folder below "Prefabs/UI/Activities/", which is also what it downloads; none for an event that is shipped.
    virtual Text GetResFolder() const { return {}; }
    // The same as windows are opened from it: "Activities/Fair".
    Text GetUIPath() const;
    List<Text> ResTags() const;

    static uint64_t ServerTime();
    static uint64_t TimeUntil(uint64_t time);
    // Days since 1970 by the device's clock, in UTC.
    static int Today();
    // True once a day, which it notes: for what opens by itself.
    template <bool now>
    static bool OnceADay(SavedValue<int, now>& lastDay) {
        if (Today() <= lastDay) return false;
        lastDay = Today();
        return true;
    }

protected:
    ~ActivityEntity() = default;

    // Takes the tables of the entry. False for a broken config.
    virtual bool InitConfigs(TextView configJson) = 0;
    virtual List<Text> ResDirs() const;

    // Of a row with an Id, an OpenType and an OpenTypeParam; false without a row.
    template <class Row>
    bool MeetsConditions(const Row* row) const {
        return row && ActivityModel::CheckOpenType(row->OpenType, row->OpenTypeParam, ActivityId);
    }
    // Whether its decorations, or that restaurant, are there. What is missing is fetched.
    bool HasDecoRes() const;
    bool HasMapRes(int localMapId) const;

    // Its record among those of its kind. A new one is handed to `setUp` first. Until the server has told of an event
    // it is a record outside the save.
    template <class Record>
    Record& RecordIn(SavedMap<Text, Record>& records, const Function<void(std::type_identity_t<Record>&)>& setUp = {}) {
        if (ActivityId.IsEmpty()) return Unsaved<Record>::Instance().record;
        if (Record* known = records.Find(storageKey)) return *known;
        Record& made = records.Add(storageKey);
        setUp(made);
        return made;
    }
    // For settling: those records whose EndTime has come, also of events that the server no longer lists.
    template <class Record>
    static List<Record*> EndedRecordsIn(SavedMap<Text, Record>& records) {
        List<Record*> ended;
        for (auto& [key, record] : records)
            if (uint64_t(*record.EndTime) <= ServerTime()) ended.push_back(&record);
        return ended;
    }

private:
    template <class Record>
    struct Unsaved : Singleton<Unsaved<Record>> {
        Record record;
    };
    bool IsBetween(uint64_t start, uint64_t end) const;

    bool initedFromServer = false;
    Text storageKey;
};

template <class T>
class ActivityEntityBaseModel : public Manager<T>, public ActivityEntity {};

}  // namespace live
