/*
 * Makes the sign's button open the coming soon notice; following its place is left to the base
 * class.
 */
#include "game/deco/widgets/coming_soon_tip_component.h"

#include "game/deco/notices/ui_world_coming_soon_notice_controller.h"
#include "game/ui/clicks.h"

namespace deco {

void ComingSoonTipComponent::Created() {
    OnClick(node->Find("Button")->Get<Button>(), this, [] { UIWorldComingSoonNoticeController::Open(); });
}

}  // namespace deco
