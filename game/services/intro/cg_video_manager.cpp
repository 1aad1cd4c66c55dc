/*
 * Plays the intro over a covered town and lets its caller wait for the end. TryStartCG decides
 * whether it is due, builds the node and starts the PlayVideo routine, then waits until the node's
 * reference is empty. The film's end, the skip button, a failed start and a stop from outside all
 * go through StopVideo, which empties that reference.
 */
#include "game/services/intro/cg_video_manager.h"

#include "engine/assets/template.h"
#include "engine/ui/canvas.h"
#include "game/core/debug_util.h"
#include "game/framework/audio_logic_manager.h"
#include "game/guide/teaching.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/services/intro/cg_subtitles.h"
#include "game/ui/animation_utils.h"
#include "game/ui/clicks.h"
#include "game/ui/ui_root.h"

namespace services {

constexpr const char* IntroIsDueKey = "CanShowCG";
constexpr float IntroSkipAfterSeconds = 3, LongestIntroSeconds = 60;

static void CoverTownForIntro(bool isCovered) { UIRoot::Instance().worldRoot->Find("BlackMask")->SetActive(isCovered); }

void CGVideoManager::MarkSeen() { GetStorage<StorageGlobal>().Extension.Set(IntroIsDueKey, "false"); }

Task<> CGVideoManager::TryStartCG(Function<void()> startCallBack) {
    Text isDue = GetStorage<StorageGlobal>().Extension.Get(IntroIsDueKey);
    // A save without the entry counts as due. MarkSeen writes "false", which rules out later
    // showings.
    if (Teaching::Instance().IsOff || (!isDue.IsEmpty() && isDue != "true")) co_return;
    MarkSeen();  // one that is cut short isn't shown again

    CoverTownForIntro(true);
    AudioLogicManager::Instance().StopAllMusic();
    ReportIntroStarted();
    if (!PreloadVideo()) {
        DebugUtil::LogError("The intro can't be played");
        // This also uncovers the town and removes a node whose view couldn't be bound. The
        // callback isn't called on this path.
        co_return EndVideo(IntroEnd::Failed);
    }
    Start(PlayVideo(startCallBack));
    // Waits for the node and not for the routine, which StopRoutines may cut off halfway.
    co_await Until([this] { return !video; });
}

bool CGVideoManager::PreloadVideo() {
    video = CreateFromTemplate("CG/UICGVideo", UIRoot::Instance().mRootCanvas->node);
    if (!video || !view.Bind(video)) return false;
    OnClick(view.skip, this, [this] { EndVideo(IntroEnd::Skipped); });
    view.skip.node->SetActive(false);
    return true;
}

Routine CGVideoManager::PlayVideo(Function<void()> started) {
    view.film->Play("film");
    AudioLogicManager::Instance().PlayMusic("intro/intro_bg", false);
    Start(ShowSubtitles(view.text1, view.text2));
    // Started on this manager, so that StopRoutines also cancels it if the intro ends before the
    // button is due.
    Start(CommonUtils::DelayWork(IntroSkipAfterSeconds, [this] { view.skip.node->SetActive(true); }));
    co_await EndOfFrame();
    Guarded("the start of the intro", started);
    // A film of 75 seconds would be ended after 60.
    co_await Seconds(std::min(view.film->StateSeconds(), LongestIntroSeconds));
    EndVideo(IntroEnd::Finished);
}

void CGVideoManager::EndVideo(IntroEnd how) {
    ReportIntroEnded(how);
    StopVideo();
}

void CGVideoManager::StopVideo() {
    CoverTownForIntro(false);
    // The reference is emptied first, so a second call finds no node to destroy.
    if (Ref<Node> shown = std::exchange(video, nullptr)) shown->Destroy();
    // Last, because the call may come from PlayVideo, which is itself one of the routines being
    // stopped.
    StopRoutines();
}

}  // namespace services
