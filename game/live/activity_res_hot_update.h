// Keeps track of what live events and sales must download before they may open, by their ids. From the package those
// are tags, which the owner names; on the older road they are the files that the server lists with each id.
#pragma once

#include "engine/base/list.h"
#include "engine/base/map.h"
#include "engine/base/threads.h"
#include "engine/scene/object.h"
#include "game/assets/download_manager.h"

namespace live {

// What was last taken over of an entry in the server's list.
struct ActivityCheckData {
    Text ActivityId;
    uint64_t StartTime = 0, EndTime = 0, RewardEndTime = 0;
    bool ManualEnd = false;
    bool operator==(const ActivityCheckData&) const = default;
};

class ActivityResHotUpdate {
public:
    bool IsActivityResourcesDownloaded(const Text& activityId);
    // On the older road: looks again which files are there.
    void CheckActivityResState();

protected:
    ~ActivityResHotUpdate() { retry.Stop(); }

    // A list that is none: the id is over, or unknown.
    virtual List<Text> ZupTagsOf(const Text& id) const = 0;
    virtual List<Text> ZupIds() const = 0;

    // Notes an id of the server's list; without `files` it keeps those that it had.
    void Track(const Text& activityId, const List<Text>* files);
    // Fetches all that is missing. From the package, a failure is tried again for as long as it takes.
    void Pull(ActivityResType resType);

private:
    bool IsReadyZup(const Text& id);
    void PullZup();
    void OnTagsPulled(const Text& id, bool haveArrived);
    bool IsActivityResReady(const Text& activityId) const;
    static bool DownloadTest(const Text& fileNameWithMd5);
    static void OnDownLoadFinish(const Text& fileNameWithMd5);

    Map<Text, List<Text>> activityResDict;
    Map<Text, bool> activityResDownloadedDict;
    List<Text> pulling;  // ids
    OneShot retry;
    bool isRetryDue = false;
    Object life;  // for callbacks that may outlast it
};

}  // namespace live
