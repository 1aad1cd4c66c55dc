/*
 * Shows the active buff's icon, description and amount, and holds back the caller's callback until
 * the player leaves the window. Open either runs that callback at once or hands it to Tell, which
 * keeps it for OnExit. The exit button and the back action both end there.
 */
#include "game/cooking/video_buff/level_property_random_buff_notice_controller.h"

#include "game/cooking/video_buff/video_random_buff_model.h"
#include "game/framework/audio_logic_manager.h"

namespace cooking {

void LevelPropertyRandomBuffNoticeController::Open(const LevelCollection& level, Function<void()> onClosed) {
    if (!VideoRandomBuffModel::Instance().ActivedBuffConfig) return onClosed();
    Ref notice = UIManager::OpenWindow<LevelPropertyRandomBuffNoticeController>(
        "Cooking/LevelProperty/LevelPropertyRandomBuffNotice");
    notice->Tell(VideoRandomBuffModel::Instance(), level, onClosed);
}

void LevelPropertyRandomBuffNoticeController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.exit, &LevelPropertyRandomBuffNoticeController::OnExit);
}

// The model must have an active buff, because its row is dereferenced below; Open has checked
// that.
void LevelPropertyRandomBuffNoticeController::Tell(RandomBuffModel& model, const LevelCollection& level,
                                                   Function<void()> closed) {
    onClosed = closed;
    AudioLogicManager::Instance().PlaySound("sfx_ui_magichat_randomBuff");
    model.SetBuffIcon(view.icon, level);
    model.SetBuffDescription(view.description, level);
    const VideoRandomBuffConfig& row = *model.ActivedBuffConfig;
    // The row's text type picks one of the two labels: a value of 20 reads "+20%" or "+20". Any
    // other type shows neither.
    view.percentage.node->SetActive(ActivityBuffTextType(row.BuffTextType) == ActivityBuffTextType::ShowPercent);
    view.percentage->SetText(Format("+{0}%", row.BuffTextValue));
    view.quantity.node->SetActive(ActivityBuffTextType(row.BuffTextType) == ActivityBuffTextType::ShowValue);
    view.quantity->SetText(Format("+{0}", row.BuffTextValue));
}

void LevelPropertyRandomBuffNoticeController::OnExit() {
    // The callback is moved into a local first, so it can still be called if closing destroys this
    // window.
    Function<void()> goOn = std::exchange(onClosed, {});
    Disappear();
    goOn();
}

bool LevelPropertyRandomBuffNoticeController::OnBack() {
    OnExit();
    return true;
}

}  // namespace cooking
