// Downloads a set of files for somebody who shows how it goes:
//
//     Start(DownloadUtils::DownloadRes(this, missingFiles, "map3"));
#pragma once

#include "engine/base/map.h"
#include "engine/scene/routine.h"
#include "game/rooms.h"

namespace ui {

// For an Object. One that is gone is not told.
class DownloadingListener {
public:
    virtual void OnDownloadVersionFileFailed() = 0;
    // As soon as one file has failed; the others go on.
    virtual void OnDownloadResFailed() = 0;
    virtual void OnDownloadFinished() = 0;
    virtual void OnDownloading(float rate) = 0;

protected:
    ~DownloadingListener() = default;
};

class DownloadUtils {
public:
    // The files are names with their MD5. Without a network a dialog says so, and the listener hears nothing.
    template <std::derived_from<DownloadingListener> Listener>
    static Routine DownloadRes(Listener* listener, Map<Text, Text> needDownloadFiles, Text taskKey) {
        return Download(listener, std::move(needDownloadFiles), std::move(taskKey));
    }

private:
    static Routine Download(Ref<Object> listener, Map<Text, Text> files, Text taskKey);
};

}  // namespace ui
