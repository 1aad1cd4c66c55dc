/*
 * Fills Cfg with a fixed list of keys, each with an empty value; clearing first lets Init run
 * again without leftovers.
 */
#include "game/services/red_point_cfg_model.h"

namespace services {

constexpr const char* RedPointKeys[] = {"menu",  "menu.dailybonus", "menu.fbfriends", "menu.set", "menu.set.contact_us",
                                        "store", "storeNewChef",    "cookingFund"};

void RedPointCfgModel::Init() {
    Cfg.clear();
    for (const char* key : RedPointKeys) Cfg.Add(key, {});
}

}  // namespace services
