/*
 * Keeps a list of tips for each language asked for and draws one at random. PickupLocale has to
 * run first, since GetRandomTip gives an empty text while the cache is empty.
 */
#include "game/config/texts/game_text_utils.h"

#include "engine/base/random.h"
#include "game/config/texts/localization_manager.h"

namespace config::GameTextUtils {

namespace {

constexpr int TipCount = 12;

struct Tips : Singleton<Tips> {
    Map<Text, List<Text>> byLocale;

    const List<Text>& OfCurrentLocale() {
        LocalizationManager& texts = LocalizationManager::Instance();
        List<Text>& tips = byLocale[texts.GetCurrentLocale()];
        // Keys count from 1, list places from 0. Filling up to TipCount keeps each drawn index
        // valid.
        while (tips.size() < TipCount)
            tips.push_back(texts.GetLocalizedString(Format("&key.UI_tips_text{0}", tips.size() + 1)));
        return tips;
    }
};

}  // namespace

void PickupLocale() {
    // Without this, full lists would keep the texts of the earlier tables.
    Tips::Instance().byLocale.clear();
    Tips::Instance().OfCurrentLocale();
}

Text GetRandomTip() {
    if (Tips::Instance().byLocale.empty()) return "";
    return Tips::Instance().OfCurrentLocale()[SharedRandom().IntBelow(0, TipCount)];
}

}  // namespace config::GameTextUtils
