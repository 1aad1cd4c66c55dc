/*
 * Builds the display from its template and keeps it in step with the controller. Create fits the
 * root and binds it; Bind adds the orders, boosters, gauge and guide as components on the same
 * node, and each reaches the view and the controller through this one. Frame then fits the layout,
 * refreshes the contents, reports the covered edges and updates the guide. Refresh also runs
 * whenever the controller reports a change, so it has to be cheap and bear repetition.
 */
#include "game/sorting_puzzle/display/tessart_hud.h"

#include "engine/draw/display.h"
#include "engine/ui/canvas.h"
#include "engine/ui/screen_points.h"
#include "game/core/debug_util.h"
#include "game/core/utils/utils.h"
#include "game/second_game/bridge/game_play_bridge.h"
#include "game/second_game/framework/res_tool.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/views/brenvik_view.h"
#include "game/sorting_puzzle/control/play_one_host.h"
#include "game/sorting_puzzle/display/belt_gauge.h"
#include "game/sorting_puzzle/display/booster_column.h"
#include "game/sorting_puzzle/display/hud_guide.h"
#include "game/sorting_puzzle/display/order_column.h"
#include "game/sorting_puzzle/view/game_clock.h"
#include "game/sorting_puzzle/windows/tessart_pause_controller.h"
#include "game/ui/clicks.h"
#include "game/ui/hasty_taps.h"

namespace sorting_puzzle {

constexpr float AddPlateFxScale = 0.8f;

Ref<TessartHud> TessartHud::Create(Ref<Node> parent, Ref<GameController> controller) {
    Ref<Template> drawn = ResTool::Load<Template>(TemplatePath);
    if (!drawn) {
        DebugUtil::LogError("[TessartHud] 加载不到 Tessart/UI/TessartHud");
        return nullptr;
    }
    Ref<Node> root = drawn->Create(parent);
    root->SetName("TessartHud");
    root->SetAsFirstSibling();
    Ref<TessartHud> hud = root->GetOrAdd<TessartHud>();
    // Fitted before Bind, which calls FitRightColumn and so needs the root's final width.
    hud->FitLandscapeRoot();
    hud->Bind(controller);
    return hud;
}

void TessartHud::Bind(Ref<GameController> controller) {
    ctrl = controller;
    view.Bind(node);
    // Taken before the first fit. FitRightColumn starts from these drawn positions each time, so
    // its shifts don't add up over the frames.
    coinPos0 = view.coin.node->AnchoredPosition();
    boosterPos0 = view.boosters->AnchoredPosition();
    OnClick(view.coin, this, [] { GamePlayBridge::Instance().PopupShop(0, "TessartHud"); });
    OnClick(view.setting, this, [this] { TessartPauseController::Open(Host); });
    OnClick(view.useSpace, this, [this] { AnswerNeedSpace(true); });
    OnClick(view.skipSpace, this, [this] { AnswerNeedSpace(false); });
    (orders = node->Add<OrderColumn>())->Bind(this);
    (boosters = node->Add<BoosterColumn>())->Bind(this);
    (gauge = node->Add<BeltGauge>())->Bind(this);
    (guide = node->Add<HudGuide>())->Bind(this);

    ctrl->Changed.Add(this, &TessartHud::Refresh);
    ctrl->LevelLoaded.Add(this, &TessartHud::CloseNeedSpaceBar);
    ctrl->ReserveOpened.Add(this, [this](const Text& bayId) { Start(PlayAddPlate(bayId)); });
    FitRightColumn();
}

void TessartHud::Frame() {
    if (!ctrl) return;
    // The order matters: ReportInsets measures the parts on the screen, so the root and the right
    // column have to be in place first.
    FitLandscapeRoot();
    FitRightColumn();
    Refresh();
    ReportInsets();
    guide->UpdateGuide();
}

void TessartHud::Refresh() {
    if (!ctrl->Runtime()) return;
    int coins = BrenvikItem::GetCount(BrenvikItem::Coin);
    // The shown values start out empty, so the first refresh writes both texts; after that they
    // are written only on a change.
    if (std::exchange(shownCoins, coins) != coins) view.coins->text = Utils::FormatNumber(coins);
    if (std::exchange(shownLevel, ctrl->LevelId) != ctrl->LevelId) view.level->text = Format("Lv.{0}", ctrl->LevelId);
    view.hint.node->SetActive(ctrl->ShufflePicking());
    RefreshAdFlags();
    gauge->Refresh();
    orders->RefreshOrders();
    boosters->RefreshBoosters();
}

void TessartHud::RefreshAdFlags() {
    // The bridge is asked at most once a second, on the unscaled clock so that a stopped game time
    // doesn't matter. The first call asks at once, since adCheckAt starts at -1; after a check at
    // 5.2 the next comes at 6.2 or later.
    double now = Engine::Current().clock.unscaledTime;
    if (now < adCheckAt) return;
    adCheckAt = now + 1;
    buyByAd = GamePlayBridge::Instance().ShouldShowRv(eAdvertiseRe::PlayOneBuyProp);
    unlockByAd = GamePlayBridge::Instance().ShouldShowRv(eAdvertiseRe::PlayOneAddBox);
}

void TessartHud::ShowNeedSpaceBar(Function<void()> onUse, Function<void()> onSkip) {
    needSpaceUse = onUse;
    needSpaceSkip = onSkip;
    view.useSpace.Its<Surface>()->tone = BoosterColumn::ThemeOf(ctrl->LevelId);
    view.spaceCount->text = ToText(TessartBoosters::Count(BoosterKind::BeltCapacity));
    view.needSpace->SetActive(true);
    LetHastyTapsPass(this);
}

// Drops both answers without calling either. A newly loaded level comes through here too, so an
// offer from the level before can't be answered in it.
void TessartHud::CloseNeedSpaceBar() {
    needSpaceUse = needSpaceSkip = nullptr;
    view.needSpace->SetActive(false);
}

void TessartHud::AnswerNeedSpace(bool isUsed) {
    // Copied first, because closing the bar clears both functions. The bar is closed before the
    // call, so an answer that opens it again isn't undone.
    Function<void()> answer = isUsed ? needSpaceUse : needSpaceSkip;
    CloseNeedSpaceBar();
    answer();
}

Ref<Sprite> TessartHud::HudSprite(TextView name) { return ResTool::GetSprite(TessartBoosters::IconAtlas, name); }

std::optional<Vec2> TessartHud::ScreenToHud(Vec2 pixel) const { return ScreenToLocal(pixel, *node, CameraOf(*node)); }

bool TessartHud::TryPause() {
    if (TouchLock::IsHeld() || !BrenvikUI::CanClick(view.setting.node)) return false;
    TessartPauseController::Open(Host);
    return true;
}

Rect TessartHud::OnScreen(const Node& part) const {
    Vec3 corners[4];
    part.WorldCorners(corners);
    // Corners 0 and 2 are taken as opposite ends, the low one and the high one, which is enough
    // for a part that isn't turned.
    Vec2 low = WorldToScreen(corners[0], CameraOf(*node)), high = WorldToScreen(corners[2], CameraOf(*node));
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// A covered dish drops onto the new bay, and its lid is lifted away. The motion is its template's, for a width of 200.
Routine TessartHud::PlayAddPlate(Text bayId) {
    std::optional<Vec2> at = ScreenToHud(ctrl->BayScreenPos(bayId).XY());
    if (!at) co_return;
    // Turns the bay's length on the screen into the display's units, with 15 percent to spare. For
    // a display 1600 wide on 3200 pixels, a bay of 500 gives 0.5 * 500 * 1.15 = 287.5. That lies
    // within the limits of 180 and 340, so an effect 200 wide gets the scale 287.5 * 0.8 / 200 =
    // 1.15.
    float length = node->Width() / Display::Current().Size().x * ctrl->BayScreenLength(bayId) * 1.15f;
    Ref<Node> effect = view.addPlateFx.node->CopyInto(node);
    effect->SetName("AddPlateFx");
    effect->SetAnchoredPosition(*at);
    effect->SetLocalScale(Clamp(length, 180.0f, 340.0f) * AddPlateFxScale / effect->Width());
    // The copy lives as long as its clip. If the clip isn't found the wait is for zero seconds,
    // and the copy is still destroyed.
    co_await Seconds(effect->Get<engine::Animator>()->ClipSeconds("drops").value_or(0));
    effect->Destroy();
}

}  // namespace sorting_puzzle
