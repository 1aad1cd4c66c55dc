/*
 * Shows queued texts through a single notice under the guide root, made at the first Show and
 * found again later. The appearing clip ends in InEnd, which waits and plays the disappearing one;
 * that ends in OutEnd, which drops the front entry and starts the next. IsAniming is set
 * throughout, so texts never overlap.
 */
#include "game/ui/spare/tip_text_notice_controller.h"

#include "engine/assets/template.h"
#include "engine/motion/animator.h"
#include "game/assets/resources_manager.h"
#include "game/ui/animation_utils.h"
#include "game/ui/ui_root.h"

namespace ui {

constexpr int MostTipTextNotices = 3;

static Ref<TipTextNoticeController> ExistingTipTextNotice() {
    return UIRoot::Instance().mGuideRoot->GetBelow<TipTextNoticeController>(true);
}

void TipTextNoticeController::Show(const Text& showText, float timeOut) {
    Ref<TipTextNoticeController> notice = ExistingTipTextNotice();
    if (!notice) {
        Ref<Template> look = ResourcesManager::Instance().LoadResource<Template>("UI/UICommon/TipTextNotice");
        // Without the template the text is dropped silently.
        if (!look) return;
        notice = look->Create(UIRoot::Instance().mGuideRoot)->Add<TipTextNoticeController>();
    }
    notice->showTextList.push_back({showText, timeOut});
    if (notice->showTextList.size() > MostTipTextNotices) notice->DropOldest();
    notice->ShowAnim();
}

void TipTextNoticeController::Clear() {
    if (Ref<TipTextNoticeController> notice = ExistingTipTextNotice()) notice->showTextList.clear();
}

void TipTextNoticeController::Created() {
    NoticeText = node->Find("DescriptionText")->Get<LocalizeTextMeshUi>();
    // The queue moves on only through these clip events: if "OutEnd" never came, IsAniming would
    // stay set and no further text would show.
    HearClipEvent(this, "InEnd", &TipTextNoticeController::InEnd);
    HearClipEvent(this, "OutEnd", &TipTextNoticeController::OutEnd);
}

void TipTextNoticeController::ShowAnim() {
    // Called after every push, but a text that comes during a run waits for OutEnd.
    if (IsAniming || showTextList.empty()) return;
    IsAniming = true;
    NoticeText->SetText(showTextList[0].showText);
    node->Get<Animator>()->Play("TipTextNotice_appear");
}

void TipTextNoticeController::InEnd() {
    // Clear may have emptied the list while the clip ran; the notice then leaves without a wait.
    float seconds = showTextList.empty() ? 0 : showTextList[0].timeOut;
    Start(CommonUtils::DelayWork(seconds, [this] { node->Get<Animator>()->Play("TipTextNotice_disappear"); }));
}

void TipTextNoticeController::OutEnd() {
    DropOldest();
    // Has to come before ShowAnim, which would otherwise return at once.
    IsAniming = false;
    ShowAnim();
}

void TipTextNoticeController::DropOldest() {
    if (!showTextList.empty()) showTextList.erase(showTextList.begin());
}

}  // namespace ui
