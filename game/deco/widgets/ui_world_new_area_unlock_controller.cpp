/*
 * Shows which area is finished and which comes next, then hands over to the town. Opening fills in
 * the texts and plays the entrance, and taps count once that has ended. The first tap plays the
 * exit, after which GoOn starts the camera's move to the next area, or goes straight to the guide
 * when none follows. The window closes without waiting for the camera.
 */
#include "game/deco/widgets/ui_world_new_area_unlock_controller.h"

#include "game/assets/resources_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/deco/deco_manager.h"
#include "game/deco/notices/ui_world_coming_soon_notice_controller.h"
#include "game/framework/audio_logic_manager.h"
#include "game/guide/guide_sub_system.h"
#include "game/ui/animation_utils.h"

namespace deco {

constexpr const char* AreaDoneAppears = "UIWorldNewAreaUnlock_Mask";
constexpr const char* AreaDoneLeaves = "UIWorldNewAreaUnlock_Mask_disappear";

void UIWorldNewAreaUnlockController::Open(const Data& data) {
    UIManager::OpenWindow<UIWorldNewAreaUnlockController>("UIWorld/UIWorldNewAreaUnlock", data);
}

void UIWorldNewAreaUnlockController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.continueButton, &UIWorldNewAreaUnlockController::onContinueClicked, false);
    isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = fadesOut = false;
}

void UIWorldNewAreaUnlockController::OnOpenWindow(const UIWindowData& data) {
    areas = data.Get<Data>();
    ShowAreas();
    // Taps are refused until the entrance has played to its end, so that the exit can't cut into
    // it.
    takesTaps = false;
    view.animator->Play(AreaDoneAppears);
    CallAfter(this, CommonUtils::GetAnimTime(view.animator, AreaDoneAppears), [this] { takesTaps = true; });
    AudioLogicManager::Instance().PlaySound("sfx_ui_area_complete");
}

void UIWorldNewAreaUnlockController::ShowAreas() {
    if (Ref<DecoArea> done = DecoWorld::AreaLib().Get(areas.CurrentAreaId)) {
        view.areaName->SetTerm(done->Config.areaName);
        view.areaIcon->sprite = ResourcesManager::Instance().GetSpriteVariant("AreaIconAtlas", done->Config.icon);
    }
    Ref<DecoArea> next = DecoWorld::AreaLib().Get(areas.WillUnlcokAreaId);
    // The line about the next area is hidden when its id is not in the library, as after the last
    // one.
    view.next.node->SetActive(bool(next));
    if (!next) return;
    LocalizationManager& texts = LocalizationManager::Instance();
    view.next->SetText(
        texts.GetLocalizedStringWithFormat("UI_area_next", texts.GetLocalizedString(next->Config.areaName)));
}

bool UIWorldNewAreaUnlockController::OnBack() {
    // The press counts as handled even while taps are refused, so it does nothing during the
    // animations.
    onContinueClicked();
    return true;
}

void UIWorldNewAreaUnlockController::onContinueClicked() {
    // The flag is cleared as it is read, so a second tap during the exit can't run GoOn twice.
    if (!std::exchange(takesTaps, false)) return;
    AudioLogicManager::Instance().PlaySound("sfx_ui_area_complete2");
    view.animator->Play(AreaDoneLeaves);
    CallAfter(this, CommonUtils::GetAnimTime(view.animator, AreaDoneLeaves), &UIWorldNewAreaUnlockController::GoOn);
}

static bool IsRoadAtItsEnd() {
    Ref<DecoWorld> world = DecoManager::Current()->CurrentWorld;
    // Worlds are numbered in sequence: with world 3 finished, the road ends if the library has no
    // world 4.
    return world->IsFinish() && !DecoWorld::WorldLib().contains(world->Id + 1);
}

void UIWorldNewAreaUnlockController::GoOn() {
    // The id is copied and the window is not captured, since the camera may finish after the
    // window has closed.
    auto startGuide = [doneId = areas.CurrentAreaId] {
        GuideSubSystem::Instance().Trigger(GuideTrigger::WorldNewAreaUnlock, ToText(doneId));
        if (IsRoadAtItsEnd()) UIWorldComingSoonNoticeController::Open();
    };
    if (areas.WillUnlcokAreaId < 1)
        startGuide();
    else
        DecoManager::Current()->CurrentWorld->PlayAreaUnlockCameraAnimation(areas.WillUnlcokAreaId, startGuide);
    CloseWindowWithinUIMgr();
}

}  // namespace deco
