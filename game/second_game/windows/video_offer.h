// A window's video button: whether it is there, and what a tap on it does.
#pragma once

#include "game/second_game/bridge/game_play_bridge.h"
#include "game/second_game/services/brenvik_text.h"

namespace second_game {

// Not before its level, nor once today's are used up.
inline bool HasVideosToday(eAdvertiseRe placement) {
    return AdvertiseModel::IsRewardUnlock(placement) && !AdvertiseModel::IsRewardCountMeetCap(placement);
}

// Answers exactly once. When no video is ready the player is told so.
inline void PlayVideoOrSayLoading(eAdvertiseRe placement, const Function<void(bool watched)>& answer) {
    GamePlayBridge& bridge = GamePlayBridge::Instance();
    if (bridge.ShouldShowRv(placement))
        return bridge.TryShowRv(placement, [answer](bool watched, const Text&) { answer(watched); });
    bridge.ShowNoticePopup(BrenvikText::ButtonLoadingAds());
    answer(false);
}

}  // namespace second_game
