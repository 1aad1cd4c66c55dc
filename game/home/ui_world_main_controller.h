// The home screen: the bars and buttons over the town. It has no template yet, and does nothing.
#pragma once

#include "game/ui/home_screen.h"

namespace home {

class UIWorldMainController : public HomeScreen {
    COMPONENT(UIWorldMainController)
public:
    bool IsCanClicked() override { return true; }
    void HideVideoTip() override {}
    void EnableTouch(bool) override {}
    void OnUIStatusChanged(const DecoUIEvent& e) override { status = e.status; }
    void OnBtnNextLevel() override {}
    void PushCacheUI(Ref<Component>) override {}
    void FlyPendingItemListToResBar(const Map<ResourceId, int>&) override {}
    Ref<Button> PlayButton() const override { return nullptr; }
    Ref<Image> CoinIcon() const override { return nullptr; }
    Ref<Image> GemIcon() const override { return nullptr; }
    void ShowRedGemGuide() override {}

private:
    void PrivateAwake() override {}
    Ref<Animator> AttentionAnimator(MainUIAnimationType) const override { return nullptr; }
};

}  // namespace home
