#include "game/cooking/screens/brief_popup.h"

namespace cooking {

void BriefPopup::CloseSoon(Function<void()> then, float seconds) {
    onClosed = std::move(then);
    autoClose.Kill();
    autoClose = CallAfter(this, seconds, &BriefPopup::CloseAndCallBack);
}

void BriefPopup::CloseAndCallBack() {
    Function<void()> then = std::exchange(onClosed, {});
    Disappear();
    then();
}

}  // namespace cooking
