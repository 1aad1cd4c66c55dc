/*
 * Puts the lobby together from a main page and a top bar, and links its buttons to the store and
 * to the bridge's way back to qv6. Creation binds the parts and starts listening for guidance,
 * opening switches the main page on and registers Play as the landing place for boosters, and Tick
 * hands each frame on to both parts. A missing node is logged or passed over and the rest of the
 * lobby still works, which is why the main page and top bar are tested for null before use.
 */
#include "game/second_game/lobby/home_panel.h"

#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "game/core/debug_util.h"
#include "game/second_game/bridge/game_play_bridge.h"
#include "game/second_game/framework/delay_tool.h"
#include "game/second_game/framework/launch_profiler.h"
#include "game/second_game/framework/scene_object_pool.h"
#include "game/second_game/guidance/guidance_handlers.h"
#include "game/second_game/lobby/main_tab.h"
#include "game/second_game/lobby/top_view.h"
#include "game/second_game/services/brenvik_res.h"
#include "game/second_game/store/store_window.h"

namespace second_game {

void HomePanel::OnCreate() {
    BrenvikView::OnCreate();
    LaunchProfiler::Mark("HomePanel base.OnCreate（含挪到 BrenvikCanvas）");
    mainTab = AddSubView<MainTab>(MainPageNode);
    if (!mainTab) DebugUtil::LogError("[Brenvik] 大厅找不到主页节点 {0}", MainPageNode);
    LaunchProfiler::Mark("HomePanel 主页");
    BindShopButton();
    CurTopView = AddSubView<TopView>("TopMain");
    LaunchProfiler::Mark("HomePanel 顶栏");
    Brenvik::EventDispatcher<GuidanceGameEvent::OnGuidanceBegin>::AddListener({this, &HomePanel::OnGuidanceBegin});
    Brenvik::EventDispatcher<GuidanceGameEvent::OnGuidanceStop>::AddListener({this, &HomePanel::OnGuidanceStop});
    // The idle animation is started here only for players who are through LevelBtnGuidance.
    if (!BrenvikGuide::HasFinished<LevelBtnGuidance>()) PlayAnim("normal");
    BindQv6Entry();
    LaunchProfiler::Mark("HomePanel.OnCreate 结束");
}

void HomePanel::BindShopButton() {
    if (!BindButtonEvent(ShopBtnNode, [] { BrenvikStoreUIController::Open(0, "lobby", true); }))
        DebugUtil::LogError("[Brenvik] 大厅找不到商城按钮 {0}", ShopBtnNode);
}

void HomePanel::BindQv6Entry() {
    Ref<Node> entry = GetChildObj(Qv6EntryNode);
    if (!entry) return DebugUtil::LogError("[Brenvik] 大厅找不到回 qv6 的入口 {0}", Qv6EntryNode);
    GamePlayBridge& bridge = GamePlayBridge::Instance();
    // With no IsQv6EntryUnlocked hook the entry counts as unlocked; with one, its answer decides.
    // It is asked once, when the panel is created.
    entry->SetActive(!bridge.IsQv6EntryUnlocked || bridge.IsQv6EntryUnlocked());
    // A hidden entry is neither decorated nor given a click.
    if (!entry->IsActive()) return;
    bridge.DecorateQv6Entry(entry);
    auto leave = [&bridge] {
        // ExitToQv6 is looked up at the click, not at binding, so it may be injected after the
        // lobby was created.
        if (!bridge.ExitToQv6) return DebugUtil::LogError("[Brenvik] ExitToQv6 未注入，回不去 qv6 主界面");
        DebugUtil::Log("[Brenvik] 玩法切换：回 qv6 主界面");
        bridge.ExitToQv6();
    };
    if (!BindButtonEvent(Qv6EntryNode, leave))
        DebugUtil::LogError("[Brenvik] {0} 上没有 Button，回 qv6 的入口点不了", Qv6EntryNode);
}

void HomePanel::OnOpen(const UIData& data) {
    BrenvikView::OnOpen(data);
    if (mainTab) {
        mainTab->IsOn = true;
        mainTab->OnSwitchOn();
    }
    RegisterPropFlyTargets();
}

// Boosters have no bar here, and land on Play. The bridge drops these targets once the button is gone.
void HomePanel::RegisterPropFlyTargets() {
    using enum FlyItemPosition;
    Ref<Node> play = GetChildObj(PlayBtnNode);
    if (!play) return;
    // All four boosters share the Play node, and each arrival sets off its own sparks there.
    for (FlyItemPosition prop : {AddOneSlot, Wind, Magnet, Broom})
        GamePlayBridge::Instance().AddFlyTarget(prop, [play] { return play; }, [play] { PlayArriveFeedback(play); });
}

void HomePanel::PlayArriveFeedback(Ref<Node> anchor) {
    Ref<Node> effect = anchor ? Brenvik::SceneObjectPool::Get(BrenvikResPath::Effect_Lobby_template, anchor) : nullptr;
    if (!effect) return;
    // The effect comes from a pool and may still have the offset of its last use.
    effect->SetLocalPosition({});
    // It goes back to the pool by unscaled time, so the sparks end even while game time stands
    // still.
    CallAfter(effect, 1, [effect] { Brenvik::SceneObjectPool::Release(effect); }).Unscaled();
}

void HomePanel::Tick() {
    if (CurTopView) CurTopView->Tick();
    if (mainTab) mainTab->Tick();
}

// What a guidance points at must stand still.
void HomePanel::OnGuidanceBegin(const GuidanceGameEvent::OnGuidanceBegin&) { PauseAnim(); }
void HomePanel::OnGuidanceStop(const GuidanceGameEvent::OnGuidanceStop&) { ResumeAnim(); }

// The closing animation is refused with a length of 0, so an ordinary close has nothing to wait
// for. Other names go to the base.
float HomePanel::PlayAnim(TextView animName) {
    return animName == CloseAnimName() ? 0 : BrenvikView::PlayAnim(animName);
}

// Calls the base's PlayAnim by name, because the override above would refuse the closing
// animation. onFinish is called in every case: at once when there is no animator, otherwise after
// the animation's length, or after 1 second when that length is reported as 0 or less.
void HomePanel::PlayDisappearAnim(Function<void()> onFinish) {
    if (!viewAnimator) return onFinish();
    float seconds = BrenvikView::PlayAnim(CloseAnimName());
    DelayTool::Instance().Delay(seconds > 0 ? seconds : 1, std::move(onFinish));
}

void HomePanel::OnClose() {
    // Stops the idle hand on Play, which MainTab ticks only while it is on.
    if (mainTab) mainTab->IsOn = false;
    BrenvikView::OnClose();
}

// Undoes the listeners of OnCreate, not of OnOpen: a panel that is closed but not yet removed
// still hears guidance events. Each pair must name the same object and method, or the dispatcher
// would keep calling a panel that is gone.
void HomePanel::OnRemove() {
    Brenvik::EventDispatcher<GuidanceGameEvent::OnGuidanceBegin>::RemoveListener({this, &HomePanel::OnGuidanceBegin});
    Brenvik::EventDispatcher<GuidanceGameEvent::OnGuidanceStop>::RemoveListener({this, &HomePanel::OnGuidanceStop});
    BrenvikView::OnRemove();
}

}  // namespace second_game
