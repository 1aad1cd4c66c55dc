// The lobby: the second game's one full screen. Its state opens it, ticks it and closes it.
#pragma once

#include "game/second_game/config/game_events.h"
#include "game/second_game/views/brenvik_view.h"

namespace second_game {

class MainTab;
class TopView;

class HomePanel : public BrenvikView {
    COMPONENT(HomePanel)
public:
    static constexpr TextView TemplatePath = "Brenvik/UI/Main/UILobby";
    static constexpr TextView MainPageNode = "ScrollView/Viewport/Root/Main",
                              PlayBtnNode = "ScrollView/Viewport/Root/Main/MainGroup/PlayBtn",
                              Qv6EntryNode = "ScrollView/Viewport/Root/Main/MainGroup/WdBtn",
                              ShopBtnNode = "TopMain/Root/ShopBtn";

    Ref<TopView> CurTopView;

    // Every frame.
    void Tick();
    // It closes without that animation, unless it is asked for here.
    void PlayDisappearAnim(Function<void()> onFinish);
    float PlayAnim(TextView animName) override;
    // Sparks, for a second.
    static void PlayArriveFeedback(Ref<Node> anchor);

private:
    bool IsPage() const override { return true; }
    void OnCreate() override;
    void OnOpen(const UIData& data) override;
    void OnClose() override;
    void OnRemove() override;

    void BindShopButton();
    void BindQv6Entry();
    void RegisterPropFlyTargets();
    void OnGuidanceBegin(const GuidanceGameEvent::OnGuidanceBegin&);
    void OnGuidanceStop(const GuidanceGameEvent::OnGuidanceStop&);

    Ref<MainTab> mainTab;
};

}  // namespace second_game
