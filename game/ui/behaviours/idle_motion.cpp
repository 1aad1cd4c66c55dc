/*
 * Switches off the animator on its node when enabled at a quality level below Medium, and doesn't
 * switch it on again.
 */
#include "game/ui/behaviours/idle_motion.h"

#include "engine/motion/animator.h"
#include "game/ui/quality_mgr.h"

namespace ui {

void IdleMotion::Enabled() {
    bool isWeak = QualityMgr::Instance().Level < QualityMgr::QualityLevel::Medium;
    if (isWeak) node->Get<Animator>()->SetEnabled(false);
}

}  // namespace ui
