// The curtain that covers the screen while a level or a world is loaded.
//
//     LoadingTransitionController::Show(para, {}, [] {
//         BuildTheLevel();
//         LoadingTransitionController::Hide(StartTheLevel);
//     });
#pragma once

#include "game/ui/transitions/curtain_window.h"

namespace ui {

enum class LoadingType { Decoration, Cooking, Dress, SpringDay };
enum class UIType { Normal, SpringDay, SummerDay, World2 };

struct LoadingTransitionPara {
    ui::LoadingType LoadingType{};
    int MapId = 0;  // for Cooking
    UIType uiType{};
    int worldId = 0;  // for Decoration
};

class LoadingTransitionController : public CurtainWindow {
    COMPONENT(LoadingTransitionController)
public:
    LoadingTransitionController();
    ~LoadingTransitionController() override;

    // Stops the music, and calls back when the screen is covered; at once if the window doesn't open. It shows no
    // progress.
    static void Show(const LoadingTransitionPara& para, Function<float()> progressGetter,
                     Function<void()> onShowAnimationFinished);
    // Calls back when the curtain is gone; never if it wasn't open.
    static void Hide(Function<void()> onAnimationFinished);
    static bool IsOpen();

private:
    struct CurtainView;

    void PrivateAwake() override;
    void OnLifting() override;
    void OnCloseWindow(bool destroy) override;
    void InitLoadingType(const LoadingTransitionPara& para);
    void setUIType(UIType theme);
    void Announce(const Text& titleKey, TextView picture);

    std::unique_ptr<CurtainView> view;
};

}  // namespace ui
