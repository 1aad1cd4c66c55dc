/*
 * Prepares what the second game's views run on, and drives its lobby as a state of the host.
 * Entering sets up canvas, runtime and bridge before the panel opens; once entered, owed payments
 * are taken up and the popups and guidance begin. Each update ticks the panel, and leaving takes
 * down the callbacks, popups, guidance and windows. A change of language arrives at the runtime,
 * which reloads the lobby if that is the current state.
 */
#include "game/second_game/bridge/state_brenvik_home.h"

#include "engine/audio/audio_clip.h"
#include "engine/base/clock.h"
#include "engine/outside/device.h"
#include "engine/scene/outside.h"
#include "engine/ui/canvas.h"
#include "game/config/user_group_manager.h"
#include "game/core/audio/audio_manager.h"
#include "game/core/debug_util.h"
#include "game/core/device/device.h"
#include "game/core/device/haptics_manager.h"
#include "game/core/device/velmora_native_bridge.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/events/event_enum.h"
#include "game/core/events/event_manager.h"
#include "game/core/events/sdk_events.h"
#include "game/framework/my_main.h"
#include "game/net/login_state.h"
#include "game/save/storage_manager.h"
#include "game/second_game/bridge/brenvik_entry_model.h"
#include "game/second_game/bridge/bridge_installer.h"
#include "game/second_game/bridge/home_tasks.h"
#include "game/second_game/framework/audio_tool.h"
#include "game/second_game/framework/delay_tool.h"
#include "game/second_game/guidance/guidance_handlers.h"
#include "game/second_game/lobby/home_panel.h"
#include "game/second_game/services/avatar_system.h"
#include "game/second_game/services/brenvik_env.h"
#include "game/second_game/services/brenvik_res.h"
#include "game/second_game/store/shop_recharge_system.h"
#include "game/second_game/views/host_canvas.h"
#include "game/ui/ui_manager.h"

namespace second_game {

// --- once in a run ---------------------------------------------------------------------------------------------------

// Once in a save, of which one run may see several.
static void ApplySettingDefaultsOnce() {
    StorageBrenvikSetting& settings = GetStorage<StorageBrenvikSetting>();
    // From here on the player's own choices stand. The notice switch begins as whatever the device
    // permits at that moment.
    if (settings.DefaultsApplied) return;
    settings.VibrateSwitch = true;
    settings.NoticeSwitch = VelmoraNativeBridge::IsUserNotificationEnabled();
    settings.DefaultsApplied = true;
}

void BrenvikHostRuntime::EnsureInit() {
    // Stands before the check of `inited`, so that a save loaded later in the same run gets its
    // defaults too.
    ApplySettingDefaultsOnce();
    BrenvikHostRuntime& runtime = Instance();
    // The flag is set before the work begins, so the canvas, the step and the listener are not
    // registered twice, even if a call comes back in here.
    if (std::exchange(runtime.inited, true)) return;
    Ref<Canvas> canvas = BrenvikHostCanvas::Show();
    Brenvik::UIManager::Instance().Init(canvas, BrenvikHostCanvas::Root(), canvas->camera);
    DelayTool::Instance().RegisterFixedUpdate({&runtime, &BrenvikHostRuntime::StepViews});
    if (Outside<HostDevice>().CanVibrate()) HapticsManager::Init();
    EventDispatcher::Instance().AddEventListener(EventEnum::LANGUAGE_CHNAGE, &runtime,
                                                 &BrenvikHostRuntime::OnLanguageChanged);
}

void BrenvikHostRuntime::RefreshUserGroups() {
    if (LoginState::HasLogin()) UserGroupManager::Instance().RequestAllDataFromServer();
}

void BrenvikHostRuntime::StepViews() { Brenvik::UIManager::Instance().FixedUpdate(FixedStep); }

void BrenvikHostRuntime::OnLanguageChanged() {
    EventBus::Send(EventLanguageChange());
    // In other states only the event goes out, and nothing is reloaded.
    if (MyMain::myGame().Fsm.CurrentType() == FsmStateType::BrenvikHome) BrenvikEntryModel::ReloadBrenvikHome();
}

// --- the lobby -------------------------------------------------------------------------------------------------------

Task<bool> StateBrenvikHome::PreEnterAsync(AnyFsmParam) {
    // EnsureInit shows the canvas only the first time it runs, so each later entry depends on this
    // call.
    BrenvikHostCanvas::Show();
    BrenvikHostRuntime::EnsureInit();
    BrenvikBridgeInstaller::Install();
    HomeKindMemory::SetCurrent(HomeKind::Brenvik);
    BrenvikHostRuntime::RefreshUserGroups();
    // If opening throws, the state is still entered, with music and the back button but no panel.
    Guarded("[Brenvik] 打开大厅异常", [this] { OpenLobby(); });
    EnsureBackgroundMusic();
    Device::Instance().AddBackButtonCallback(this, &StateBrenvikHome::OnBackKey);
    co_return true;
}

void StateBrenvikHome::OpenLobby() {
    // Comes before the panel is opened, so that it finds the avatars already brought up to date.
    AvatarSystem::RefreshUnlocked();
    panel = Brenvik::UIManager::Instance().Open<HomePanel>(HomePanel::TemplatePath);
    if (!panel) DebugUtil::LogError("[Brenvik] 大厅打不开：{0} 加载失败", HomePanel::TemplatePath);
}

void StateBrenvikHome::EnterFinish() {
    // Run once directly for what was owed before the lobby was entered, then again on each event.
    auto takeUpOwedPayment = [] { ShopRechargeSystem::Instance().TakeUpOwedPayment(); };
    takeUpOwedPayment();
    // The platform may also deliver late, while he is here.
    EventManager::Instance().Subscribe<UnfulfilledPaymentPending>(this, takeUpOwedPayment);
    // Started ahead of the guidance, so IsBusy already tells of the popups when that is activated.
    BrenvikHomeTasks::Start();
    ActivateLobbyGuidance();
}

void StateBrenvikHome::Update(float) {
    // The panel is null when its template failed to load.
    if (panel) panel->Tick();
}

void StateBrenvikHome::OnBackKey() { BrenvikUI::Back(); }

void StateBrenvikHome::Exit() {
    Device::Instance().RemoveBackButtonCallback(this, &StateBrenvikHome::OnBackKey);
    EventManager::Instance().UnsubscribeAll(this);
    // Must come before the windows are closed: a chain still running would take the closing of its
    // popup for the player's doing, and open the next one.
    BrenvikHomeTasks::Stop();
    BrenvikGuide::Instance().Release();
    Brenvik::UIManager::Instance().Close<HomePanel>();
    panel = nullptr;
    UIManager::Instance().ClearAllWindows();
}

void StateBrenvikHome::PlayBackgroundMusic() {
    // Without the clip nothing is played, and whatever sounds now goes on.
    if (Ref<AudioClip> clip = ResTool::Load<AudioClip>(BrenvikResPath::BgmLobby)) AudioTool::PlayMusic(clip, true);
}

void StateBrenvikHome::EnsureBackgroundMusic() {
    Ref<Audio> channel = AudioManager::GetMusicAudio(ResTool::Load<AudioClip>(BrenvikResPath::BgmLobby));
    // A channel that is stopping counts as silent; left alone, it would end and leave the lobby
    // without music.
    if (!channel || channel->IsStopping()) PlayBackgroundMusic();
}

}  // namespace second_game
