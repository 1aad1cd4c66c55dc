// How the display fits its screen, and how much of that it leaves to the board.
#include "engine/draw/display.h"
#include "game/sorting_puzzle/display/belt_gauge.h"
#include "game/sorting_puzzle/display/hud_guide.h"
#include "game/sorting_puzzle/display/tessart_hud.h"

namespace sorting_puzzle {
namespace {

constexpr float BoardInsetTop = 0.055f, BoardInsetBottom = 0.065f;
constexpr float BoosterGapBelowCoin = 10, BoosterMinBottom = 8, RightColumnMinMargin = 12, SmallestBoosters = 0.5f;

}  // namespace

// It covers its parent, and is at least as large as it is drawn for.
void TessartHud::FitLandscapeRoot() {
    Vec2 room = node->Parent()->Size();
    if (room.x <= 0 || room.y <= 0) return;
    float scale = std::min(room.x / TessartLayout::LandscapeRefWidth, room.y / TessartLayout::LandscapeRefHeight);
    node->SetSizeDelta(room / scale);
    node->SetLocalScale({scale, scale, 1});
}

// Coins and boosters hang from the upper right corner. They move into a notch's band as far as their margin allows, and
// the boosters shrink where they don't fit below the coins.
void TessartHud::FitRightColumn() {
    Node &coin = *view.coin.node, &column = *view.boosters.node;
    float band = node->Width() * (1 - view.safe->AnchorMax().x);
    Vec2 shift{Clamp(band, 0.0f, std::max(std::min(-coinPos0.x, -boosterPos0.x) - RightColumnMinMargin, 0.0f)), 0};
    coin.SetAnchoredPosition(coinPos0 + shift);
    float top = std::min(boosterPos0.y, coinPos0.y - coin.Height() - BoosterGapBelowCoin);
    column.SetAnchoredPosition(Vec2{boosterPos0.x, top} + shift);
    column.SetLocalScale(
        Clamp((view.safe->Height() + top - BoosterMinBottom) / column.Height(), SmallestBoosters, 1.0f));
}

void TessartHud::ReportInsets() {
    float width = Display::Current().Size().x;
    if (width < 1) return;
    float left = std::max(OnScreen(*view.orders.node).Right(), OnScreen(*view.counters.node).Right());
    float right = std::min(OnScreen(*view.boosters.node).x, OnScreen(*view.coin.node).x);
    ctrl->SetHudInsets(
        {BoardInsetTop, std::max(guide->GuideInsetBottom(), BoardInsetBottom), left / width, 1 - right / width});
    if (std::optional<Rect> meter = gauge->ScreenShare()) ctrl->SetHudAvoid(*meter);
}

}  // namespace sorting_puzzle
