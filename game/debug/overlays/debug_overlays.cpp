/*
 * Keeps the figures on the screen up to date and decides in each frame whether they show. Two
 * tests share that decision: AreToolsShown for the button, and the stricter AreFiguresShown for
 * the texts. The button changes the DebugModel through SwitchFPS, and the other components see the
 * change when they next ask.
 */
#include "game/debug/overlays/debug_overlays.h"

#include "engine/assets/template.h"
#include "engine/scene/engine.h"
#include "game/ads/mediation/ads_manager.h"
#include "game/assets/version_manager.h"
#include "game/core/device/velmora_native_bridge.h"
#include "game/debug/debug_model.h"
#include "game/net/api_manager.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"
#include "game/ui/layout_utils.h"

namespace debug {

// In seconds; ShowNetwork gathers frame times until they exceed it.
constexpr float SecondsBetweenNetworkTexts = 0.5f;

static bool AreToolsShown() {
    return ConfigurationController::Instance().IsDevelopment() && !DebugModel::Instance().CloseDebug;
}

// Stricter than AreToolsShown by CloseFPS alone, so the button stays on screen when the figures
// are hidden and can bring them back.
static bool AreFiguresShown() { return AreToolsShown() && !DebugModel::Instance().CloseFPS; }

Ref<Node> CreateOverlays() { return CreateFromTemplate("debug/overlays", DebugModel::Instance().node); }

// The measuring time can be set from the template under "measures"; 1 second is the default.
void ShowFPS::Fields(FieldList& f) {
    f("fps", mFpsText);
    f("androidId", mAndroidIDText);
    f("deviceId", mDeviceIDText);
    f("measures", fpsMeasuringDelta);
}

void ShowFPS::Created() {
    mAndroidIDText->text = Format("ANDROID_ID:{0}", VelmoraNativeBridge::getAndroidID());
    mDeviceIDText->text = Format("DEVICEID:{0}", VelmoraNativeBridge::getDeivceId());
}

// The members start at 30 frames and 1 second, so that a figure appears in the first frame and not
// a second later: with a frame of 0.02 seconds it is 31 / 1.02, about 30.4. After that the count
// and the time start from 0. The labels' nodes are switched in every frame, whether or not the
// figure changed.
void ShowFPS::Frame() {
    ++mFrameCount;
    mTime += Engine::Current().clock.frameTime;
    if (mTime > fpsMeasuringDelta)
        mFpsText->text = Format("FPS:{0:f1}", std::exchange(mFrameCount, 0) / std::exchange(mTime, 0));
    for (Ref<Label> label : {mFpsText, mAndroidIDText, mDeviceIDText}) label->node->SetActive(AreFiguresShown());
}

void ShowNetwork::FirstFrame() {
    if (CommonUtils::IsWideScreenDevice())
        mNetworkText->node->SetAnchoredPosition({100, mNetworkText->node->AnchoredPosition().y});
}

// The timer runs on while the text is hidden and goes back to 0 only when the text is written, so
// figures that come back after a while are fresh at once.
void ShowNetwork::Frame() {
    mNetworkText->node->SetActive(AreFiguresShown());
    timer += Engine::Current().clock.frameTime;
    if (timer <= SecondsBetweenNetworkTexts || !AreFiguresShown() || !StorageManager::Instance().Inited()) return;
    timer = 0;
    updateUI();
}

// Reads the save, so it must not run before StorageManager is Inited; Frame sees to that.
void ShowNetwork::updateUI() {
    StorageManager& save = StorageManager::Instance();
    AdsManager& ads = AdsManager::Instance();
    mNetworkText->text = Format(
        "PLAYERID: {0}\nNETWORK: {1}\nLOCAL_VERSION: {2}\nREMOTE_VERSION_ACK: {3}\nREMOTE_VERSION_LOCAL: {4}\n\n"
        "奖励视频:\n{5}插屏广告情况:\n{6}versionName:{7}\nversionCode:{8}",
        *GetStorage<StorageCommon>().PlayerId, APIManager::Instance().HasNetwork() ? "True" : "False",
        save.LocalVersion(), save.RemoteVersionACK(), save.RemoteVersionSYN(), ads.RewardVideoStatus(),
        ads.InterstitialStatus(), VelmoraNativeBridge::GetVersionName(), VersionManager::GetVersionCode());
}

void FpsButtonController::Created() {
    RootButton->clicked.Add(this, [] { DebugModel::Instance().SwitchFPS(); });
}

// Asks for the tools and not for the figures, or the button would vanish with its first press.
void FpsButtonController::Frame() { RootButton->node->SetActive(AreToolsShown()); }

}  // namespace debug
