// Shows another game of ours to a player who is out of lives. Which games there are, the server says; until it has been
// asked, none is shown.
#pragma once

#include "engine/base/map.h"
#include "engine/draw/atlas.h"
#include "game/core/singletons.h"

namespace ads {

struct PromotionApp {
    int priority = 0;
    Text iconURL, appName;
    Text appId;  // its package
    Text url;    // its page in the store
    List<int> platforms;
    int minLevel = 0;
};

struct PromotionConfig {
    int popUpLevel = 0, cooldownMinutes = 0, maxPopTimes = 0;
    List<PromotionApp> apps;
};

class PromotionManager : public Manager<PromotionManager> {
    COMPONENT(PromotionManager)
public:
    void RequestPromotionConfig();

    // False when there is none to show. With `ignoreCD` no limit holds, and the showing is not counted.
    static bool TryPopPromotion(bool ignoreCD);
    bool IsHavePromotionCanPop(bool ignoreCD) const { return !Candidates(ignoreCD).empty(); }
    // Opens its page in the store, unless it is installed.
    static bool TryPlayPormotionApp(const PromotionApp& app);

    // Replaces the list of games, and fetches the pictures that are lacking.
    void TakeConfig(TextView json);
    Map<Text, Ref<Sprite>> PromotionTextures;  // by appName

private:
    bool IsPromotionEnabled(const PromotionApp& app, bool ignoreCD) const;
    List<PromotionApp> Candidates(bool ignoreCD) const;
    static void AddPromotionWatchCount(const Text& appName);
    Routine DownloadImages(List<PromotionApp> apps);
    Routine LoadUrlImage(Text appName, Text iconUrl);

    PromotionConfig promoted;
    RunningRoutine downloads;
};

}  // namespace ads
