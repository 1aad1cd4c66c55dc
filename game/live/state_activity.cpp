/*
 * Opens a live event's screens on entering the state, and on leaving completes running tweens,
 * then clears all windows, then aborts all downloads.
 */
#include "game/live/state_activity.h"

#include "engine/motion/tweens.h"
#include "game/assets/download_manager.h"
#include "game/ui/ui_manager.h"

namespace live {

Task<bool> StateActivity::PreEnterAsync(AnyFsmParam param) {
    OpenActivityScreens(param.Expect<FsmParamEnterActivity>());
    co_return true;
}

void StateActivity::Exit() {
    Tweens::Current().CompleteAll();
    UIManager::Instance().ClearAllWindows();
    DownloadManager::Instance().AbortAllDownloadTask();
}

}  // namespace live
