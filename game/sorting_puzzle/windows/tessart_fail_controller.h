// A level is lost, and its life is gone already: once more, or back to the lobby.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/sorting_puzzle/windows/level_window.h"

namespace sorting_puzzle {

struct TessartFailView : View {
    VIEW(TessartFailView, "Prefabs/UI/Tessart/TessartFail")
    Bound<Node> root{this, "LevelFailedUI"};
    Bound<Button> close{root, "UI_PopBoard_bg/close"};
    Bound<Label> level{root, "UI_PopBoard_bg/LevelText"};
    Bound<Label> description{root, "ui/TitleGroup/TitleText"};
    Bound<Button> retry{root, "Button/RetryButton"};
    Bound<Node> lifeLoss{root, "CharacterPose/Bg"};
    Bound<Image> livesIcon{root, "ui/TargetGroup/Targets/Target1/Coin"};
    Bound<Label> lives{root, "ui/TargetGroup/Targets/Target1/Text"};
};

class TessartFailController : public TessartWindow {
    COMPONENT(TessartFailController)
public:
    static void Open() { BrenvikQv6Layer::Open<TessartFailController>("Tessart/TessartFail"); }
    void Frame() override { ShowLives(); }  // they may be refilled above it

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void ShowLives();
    void OnLeave() override;
    void OnRetry();

    TessartFailView view;
    std::optional<bool> showsUnlimited;
};

}  // namespace sorting_puzzle
