/*
 * Small helpers without state of their own: they pass on a hint or a store address, judge the
 * screen's shape, choose between tablet and phone nodes, and localize the labels of a tree. The
 * display's size is read anew on each call, so a changed screen counts from the next call on.
 */
#include "game/ui/global.h"

#include "engine/base/strings.h"
#include "engine/draw/display.h"
#include "engine/outside/device.h"
#include "engine/ui/rich_label.h"
#include "game/config/global_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/debug_util.h"
#include "game/ui/ui_public_text_fly_controller.h"

namespace ui {

constexpr float PadScreenAspect = 1.6f;

void Global::ShowHint(TextView text) { ui::UIPublicTextFlyController::Popup(text); }

void Global::OpenAppStore() {
    Text address = GlobalConfigManager::Instance().GetGlobalStringConfig(GlobalStringConfigKey::gpstore_url);
    if (address.IsEmpty()) return DebugUtil::LogError("google play store url is empty.");
    Outside<HostDevice>().OpenAddress(address);
}

bool Global::IsPadScreen() {
    auto [width, height] = Display::Current().Size();
    // A screen 1536 wide and 2048 high gives 1.33 and is a pad; 1080 by 1920 gives 1.78 and isn't.
    // Held sideways, any screen is below 1 and counts as a pad.
    return height / width < PadScreenAspect;
}

Ref<Node> Global::GetParObjByPlatform(Ref<Node> root, TextView padPath, TextView phonePath) {
    // Both children must exist, since both are switched below.
    Ref<Node> shown = root->Find(padPath), hidden = root->Find(phonePath);
    if (!IsPadScreen()) std::swap(shown, hidden);
    shown->SetActive(true);
    hidden->SetActive(false);
    return shown;
}

Text Global::GetSignResName(TextView type) {
    if (type == "prize") return "ui_public_pic_prize_bg";
    if (type == "new") return "ui_public_pic_new_bg";
    return "";
}

void Global::SetLocal(Ref<Node> root) {
    for (Ref<Label> label : root->AllBelow<Label>(true))
        if (!As<RichLabel>(label.Get()))
            label->text = LocalizationManager::Instance().GetLocalizedString(Trim(*label->text));
}

}  // namespace ui
