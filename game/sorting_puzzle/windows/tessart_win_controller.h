// Shows what a win has paid, and offers a video that multiplies it. Then comes the next level, or the lobby.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/sorting_puzzle/windows/level_window.h"

namespace sorting_puzzle {

struct TessartWinView : View {
    VIEW(TessartWinView, "Prefabs/UI/Tessart/TessartWin")
    Bound<Node> root{this, "LevelWinUI"};
    Bound<Label> level{root, "Title/Text"};
    Bound<Image> coinIcon{root, "Rewards/Coins/Icon"};
    Bound<Label> coins{root, "Rewards/Coins/AmountText"};
    // The prefab's names differ from the roles here: going on is its UpgradeButton, the video its
    // RetryButton.
    Bound<Button> goOn{root, "Button/UpgradeButton"};
    Bound<Button> video{root, "Button/RetryButton"};
    // Lies below the video button, so it is hidden together with it.
    Bound<Label> multiple{video, "BtnImage/ButtonText"};
};

class TessartWinController : public TessartWindow {
    COMPONENT(TessartWinController)
public:
    static void Open() { BrenvikQv6Layer::Open<TessartWinController>("Tessart/TessartWin"); }
    // Static, as it needs only the active level and no window.
    static void AfterWin();
    static int Multiple(int difficulty);

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void OnCloseWindow(bool) override;
    void OnLeave() override;
    void OnVideo();
    void ShowMultiplied();

    TessartWinView view;
    // coins is the sum before multiplying, also after the video. multiple is 1 when there is
    // nothing to gain.
    int coins = 0, multiple = 1;
};

}  // namespace sorting_puzzle
