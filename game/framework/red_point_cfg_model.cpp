/*
 * Turns a fixed list of dotted keys into blank points, which RedPointCenter copies and links into
 * its tree.
 */
#include "game/framework/red_point_cfg_model.h"

namespace framework {

constexpr const char* RedPointKeys[] = {"menu",  "menu.dailybonus", "menu.fbfriends", "menu.set", "menu.set.contact_us",
                                        "store", "storeNewChef",    "cookingFund"};

void RedPointCfgModel::Init() {
    Cfg.clear();
    for (const char* key : RedPointKeys) Cfg.Add(key, {});
}

}  // namespace framework
