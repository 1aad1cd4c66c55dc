// What lies over the board while a level runs: coins, level, orders, the belt's load, boosters, and the first levels'
// guide. Every frame it tells the controller how much of the screen it covers.
#pragma once

#include "game/sorting_puzzle/control/game_controller.h"
#include "game/sorting_puzzle/display/hud_view.h"

namespace sorting_puzzle {

class BeltGauge;
class BoosterColumn;
class HudGuide;
class OrderColumn;
class TessartPlayOneHost;

class TessartHud : public Component {
    COMPONENT(TessartHud)
public:
    static constexpr TextView TemplatePath = "Tessart/UI/TessartHud";

    Ref<TessartPlayOneHost> Host;

    // Below the second game's windows. None when its template is missing.
    static Ref<TessartHud> Create(Ref<Node> parent, Ref<GameController> controller);
    // Offers a belt booster to go on with. Either button takes the bar away, and then calls.
    void ShowNeedSpaceBar(Function<void()> onUse, Function<void()> onSkip);
    void CloseNeedSpaceBar();
    // As a tap on its button would; false when something lies over that.
    bool TryPause();

    void Frame() override;

    // For its parts.
    TessartHudView view;
    Ref<GameController> ctrl;
    bool CanBuyByAd() const { return buyByAd; }
    bool CanUnlockByAd() const { return unlockByAd; }
    static Ref<Sprite> HudSprite(TextView name);
    // A point of the screen in the display's own units.
    std::optional<Vec2> ScreenToHud(Vec2 pixel) const;
    Rect OnScreen(const Node& part) const;  // in pixels

private:
    void Bind(Ref<GameController> controller);
    void Refresh();
    void RefreshAdFlags();
    void AnswerNeedSpace(bool isUsed);
    Routine PlayAddPlate(Text bayId);

    // hud_layout.cpp
    void FitLandscapeRoot();
    void FitRightColumn();
    void ReportInsets();

    Ref<OrderColumn> orders;
    Ref<BoosterColumn> boosters;
    Ref<BeltGauge> gauge;
    Ref<HudGuide> guide;
    Vec2 coinPos0, boosterPos0;  // as they are drawn
    std::optional<int> shownCoins, shownLevel;
    bool buyByAd = false, unlockByAd = false;
    double adCheckAt = -1;
    Function<void()> needSpaceUse, needSpaceSkip;
};

}  // namespace sorting_puzzle
