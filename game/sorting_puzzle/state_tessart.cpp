/*
 * Brings a level of the puzzle onto the second game's canvas and clears it away again. PreEnter
 * readies the host canvas, its runtime and the bridge, then loads the root, finds the controller
 * in it, gives it the level, and adds the HUD and the level's host. A step that finds nothing ends
 * in Refuse, which clears up through Exit, so Exit has to cope with a state that is only half
 * built.
 */
#include "game/sorting_puzzle/state_tessart.h"

#include "game/core/debug_util.h"
#include "game/core/device/device.h"
#include "game/framework/my_main.h"
#include "game/second_game/bridge/brenvik_entry_model.h"
#include "game/second_game/bridge/bridge_installer.h"
#include "game/second_game/bridge/state_brenvik_home.h"
#include "game/second_game/framework/res_tool.h"
#include "game/second_game/puzzle_hooks.h"
#include "game/second_game/views/host_canvas.h"
#include "game/sorting_puzzle/control/play_one_host.h"
#include "game/sorting_puzzle/control/tessart_data.h"
#include "game/sorting_puzzle/display/tessart_hud.h"
#include "game/sorting_puzzle/windows/obstacle_intro.h"

namespace sorting_puzzle {

StateTessart::StateTessart() = default;
StateTessart::~StateTessart() = default;

Ref<GameController> StateTessart::Controller() {
    // The cast gives null while a state of another type is current, and the caller then gets no
    // controller.
    auto* state = dynamic_cast<StateTessart*>(MyMain::myGame().Fsm.CurrentState().Get());
    return state ? state->ctrl : nullptr;
}

Task<bool> StateTessart::PreEnterAsync(AnyFsmParam param) {
    // Without a TessartFsmParam, play begins at level 1.
    co_return PreEnter(param.As<TessartFsmParam>() ? param.As<TessartFsmParam>()->LevelId : 1);
}

// The controller loads its level in its first frame, when the host listens already.
bool StateTessart::PreEnter(int levelId) {
    HomeKindMemory::SetCurrent(HomeKind::Brenvik);
    BrenvikHostCanvas::Show();
    BrenvikHostRuntime::EnsureInit();
    BrenvikBridgeInstaller::Install();

    Ref<Template> rootTemplate = ResTool::Load<Template>(RootTemplatePath);
    if (!rootTemplate) return Refuse("[Tessart] The puzzle's root template was not found: " + Text(RootTemplatePath));
    root = rootTemplate->Create(nullptr);
    root->SetName("TessartRoot");
    ctrl = root->GetBelow<GameController>(true);
    if (!ctrl) return Refuse("[Tessart] The puzzle's root template has no game controller");
    ctrl->LevelData = ResTool::Load<TextAsset>(TessartData::LevelDataPath);
    if (!ctrl->LevelData) return Refuse("[Tessart] 找不到关卡数据：Tessart/game");
    ctrl->LevelId = levelId;

    hud = TessartHud::Create(BrenvikHostCanvas::Root(), ctrl);
    host = std::make_unique<TessartPlayOneHost>(ctrl, hud);
    // The HUD gets a plain pointer; the host stays owned by this state.
    if (hud) hud->Host = host.get();
    Device::Instance().AddBackButtonCallback(this, &StateTessart::OnBackKey);
    PlayBgMusic();
    return true;
}

bool StateTessart::Refuse(TextView why) {
    DebugUtil::LogError("{0}", why);
    Exit();
    return false;
}

void StateTessart::PlayBgMusic() { StateBrenvikHome::EnsureBackgroundMusic(); }

void StateTessart::OnBackKey() {
    // The HUD has the first claim on the key, for its pause. Without a HUD, or when TryPause
    // declines, the key goes to BrenvikUI.
    if (!hud || !hud->TryPause()) BrenvikUI::Back();
}

void StateTessart::Exit() {
    Device::Instance().RemoveBackButtonCallback(this, &StateTessart::OnBackKey);
    TessartObstacleIntro::Dismiss();
    host = nullptr;
    // The exchange empties the member before the node is destroyed, so a second Exit, say after
    // Refuse, finds nothing left to destroy.
    if (hud) std::exchange(hud, nullptr)->node->DestroyNow();
    if (root) std::exchange(root, nullptr)->DestroyNow();
    UIManager::Instance().ClearAllWindows();
    ResourcesManager::Instance().UnLoadAllCache();
}

}  // namespace sorting_puzzle
