// A player at home who is far enough for videos, and a network that has them.
#pragma once

#include "game/ads/ad_logic_manager.h"
#include "game/deco/state_chapter_map.h"
#include "game/framework/fsm_param_decoration.h"
#include "tests/home/at_home.h"
#include "tests/support/reports.h"
#include "tests/support/videos.h"

namespace ads {

using home::Held;
using home::IsUp;

struct AdGame : home::AtHome {
    explicit AdGame(HomePlan plan = {.pastLevel = 1031}) : AtHome(plan) { LoadAds(*this); }

    // From the asking until the next one is loaded. False if it wasn't paid.
    bool Watch(VideoPosition pos) {
        auto isPaid = std::make_shared<bool>(false);
        int shown = ads.shownPlacements.size();
        AdLogicManager::TryShowRewardedVideo(pos, [isPaid] { *isPaid = true; });
        if (ads.shownPlacements.size() > shown) EndVideo(*this);
        Run(0.4f, 0.05f);
        return *isPaid;
    }

    void ComeHomeFromALevel(bool hasWon) {
        FsmParamDecoration param;
        param.WorldId = param.MapId = 1;
        param.FromCookingLevel = 1012;
        param.Success = hasWon;
        MyMain::myGame().Fsm.ChangeState(FsmStateType::ChapterMap, CommonUtils::FsmParamChapterMap(0));
        Run(2, 0.1f);
        MyMain::myGame().Fsm.ChangeState(FsmStateType::Decoration, param);
        Run(6, 0.1f);
    }

    template <class Window>
    void PressIn(TextView path) {
        Run(0.5f, 0.05f);
        Tap(UIManager::GetOpenedWindow<Window>()->FindObj(path)->Path());
    }
};

inline Function<void(TestGame&)> WithAdTable(Text table, Text rows) {
    return [=](TestGame& game) { game.assets.Put("Configs/GlobalAndDecoration/" + table + ".json", rows); };
}

}  // namespace ads
