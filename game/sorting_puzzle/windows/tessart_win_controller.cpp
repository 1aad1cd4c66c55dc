/*
 * Sums up the coins of a won level, shows them, and multiplies them for a watched video.
 * OnOpenWindow works out coins and multiple, on which OnVideo and ShowMultiplied then rely. The
 * video adds only what is missing to the multiple and leaves the window open, so the player still
 * goes on through OnLeave and AfterWin. Music rests from opening to closing.
 */
#include "game/sorting_puzzle/windows/tessart_win_controller.h"

#include "game/core/debug_util.h"
#include "game/core/utils/utils.h"
#include "game/second_game/bridge/game_play_bridge.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/framework/audio_tool.h"
#include "game/second_game/services/brenvik_env.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/services/brenvik_res.h"

namespace sorting_puzzle {

void TessartWinController::PrivateAwake() {
    view.Bind(node);
    if (Ref<Sprite> coin = ItemSprite(BrenvikItem::Coin)) view.coinIcon->sprite = coin;
    BindEvent(view.goOn, &TessartWinController::OnLeave);
    BindEvent(view.video, &TessartWinController::OnVideo);
}

// Difficulty 3 and 2 have lists of their own, and any other value takes the first. Only the front
// entry of a list counts. Without a config or an entry the answer is 1, which offers no video.
int TessartWinController::Multiple(int difficulty) {
    const Brenvik::Global* global = BrenvikConfig::GameConfig().GlobalConfig();
    if (!global) return 1;
    const List<int>& list = difficulty == 3   ? global->GameSuccessCoinAdMultiple3
                            : difficulty == 2 ? global->GameSuccessCoinAdMultiple2
                                              : global->GameSuccessCoinAdMultiple1;
    return list.empty() ? 1 : list.front();
}

void TessartWinController::OnOpenWindow(const UIWindowData&) {
    Ref<PlayOne> level = PlayOne::GetCurrentActive();
    isDone = isAdBusy = false;
    LetHastyTapsPass(this);
    coins = 0;
    // Rewards of 30 coins, 10 coins and some other item give 40. Without a level the list is empty
    // and coins stays 0.
    for (const IdCount& reward : level ? level->Rewards() : List<IdCount>())
        if (reward.Id == BrenvikItem::Coin) coins += reward.Count;
    view.level->text = LevelTitle();
    view.coins->text = Utils::FormatNumber(coins);
    AudioTool::PauseAllMusic();
    AudioTool::PlaySound(BrenvikResPath::SfxLevelWin);

    multiple = Multiple(level ? level->Level().Difficulty : 1);
    // level may be null here, but then coins is 0 and the test ends before it is used. Keep that
    // order.
    bool offersVideo = coins > 0 && multiple > 1 && level->IsAdsEnabled(eAdvertiseRe::StarsMultiply);
    view.video.node->SetActive(offersVideo);
    view.multiple->text = core::Utils::TimesText(multiple);
    if (offersVideo) BrenvikBi::SendGameEvent(BrenvikEvent::GameEventStarMultipleRvShow, ToText(coins), {}, "coin");
}

void TessartWinController::OnCloseWindow(bool) { AudioTool::ResumeAllMusic(); }

void TessartWinController::OnLeave() {
    if (Finish()) AfterWin();
}

void TessartWinController::AfterWin() {
    Ref<PlayOne> level = PlayOne::GetCurrentActive();
    if (!level) return;
    // Within the newbie streak the next level follows at once; otherwise the player leaves the
    // level.
    if (BrenvikEnv::InNewbieStreak(BrenvikEnv::GetCurrentMainLevel()))
        level->NextLevel();
    else
        level->Exit();
}

// What was watched is paid, also if the window has gone meanwhile.
void TessartWinController::OnVideo() {
    if (!TakesOrders() || !HasVideo(eAdvertiseRe::StarsMultiply)) return;
    BrenvikBi::SendGameEvent(BrenvikEvent::GameEventStarMultipleRvClick, ToText(coins), ToText(multiple), "coin");
    isAdBusy = true;
    // The amount is worked out now and kept by value, since the window may be gone when the video
    // ends. With 40 coins and a multiple of 3 it is 80, as the first 40 belong to the win itself.
    auto onEnded = [self = Ref<TessartWinController>(this), more = coins * (multiple - 1)](bool watched,
                                                                                           const Text& why) {
        if (self) self->isAdBusy = false;
        if (!watched) return DebugUtil::Log("[Tessart] 结算翻倍广告失败：{0}", why);
        PlayOne::SetIsPlayStarMultiplyAds(true);
        BrenvikItem::Add(BrenvikItem::Coin, more, "Ads");
        // Comes after Add, so that whoever listens reads the new count.
        BrenvikCurrency::NotifyCurrencyChanged(BrenvikItem::Coin);
        if (self) self->ShowMultiplied();
    };
    GamePlayBridge::Instance().TryShowRv(eAdvertiseRe::StarsMultiply, onEnded);
}

void TessartWinController::ShowMultiplied() {
    // Hidden, so that the same win can't be multiplied twice. coins keeps the plain sum, which the
    // event reports beside the multiple.
    view.video.node->SetActive(false);
    view.coins->text = Utils::FormatNumber(coins * multiple);
    BrenvikBi::SendGameEvent(BrenvikEvent::GameEventStarMultipleRvSuccess, ToText(coins), ToText(multiple), "coin");
}

}  // namespace sorting_puzzle
