#include "game/cooking/screens/brief_popup.h"

namespace cooking {

constexpr float BriefPopupSeconds = 2;

void BriefPopup::CloseSoon(Function<void()> then) {
    onClosed = std::move(then);
    autoClose.Kill();
    autoClose = CallAfter(this, BriefPopupSeconds, &BriefPopup::CloseAndCallBack);
}

void BriefPopup::CloseAndCallBack() {
    Function<void()> then = std::exchange(onClosed, {});
    Disappear();
    then();
}

}  // namespace cooking
