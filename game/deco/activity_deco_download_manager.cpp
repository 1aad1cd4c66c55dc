/*
 * Ties live events to the bundles of their decorations through one table. The list of events, the
 * file name and the full path all come from it, so a new event needs just a new row.
 */
#include "game/deco/activity_deco_download_manager.h"

#include "engine/base/format.h"
#include "game/live/activity_type.h"

namespace deco {

using live::EActivityType;

// The order here is the order of NeedCheckActivityDecoResList. The second part is the bundle's
// file name without its ending.
constexpr std::pair<EActivityType, const char*> ActivityResFileName[] = {
    {EActivityType::OPS_EVENT_TYPE_BATTLE_PASS, "battlepass"},
    {EActivityType::OPS_EVENT_TYPE_BATTLE_PASS_2, "battlepass2"},
    {EActivityType::OPS_EVENT_TYPE_BATTLE_PASS_3, "battlepass3"},
    {EActivityType::OPS_EVENT_TYPE_BATTLE_PASS_4, "battlepass4"},
    {EActivityType::OPS_EVENT_TYPE_BATTLE_PASS_5, "battlepass5"},
    {EActivityType::OPS_EVENT_TYPE_BATTLE_PASS_6, "battlepass6"},
    {EActivityType::OPS_EVENT_TYPE_BATTLE_PASS_7, "battlepass7"},
    {EActivityType::OPS_EVENT_TYPE_BATTLE_PASS_8, "battlepass8"},
    {EActivityType::OPS_EVENT_TYPE_BATTLE_PASS_9, "battlepass9"},
    {EActivityType::OPS_EVENT_TYPE_BATTLE_PASS_10, "battlepass10"},
    {EActivityType::OPS_EVENT_TYPE_SUMMER_DAY, "summerday"},
    {EActivityType::OPS_EVENT_TYPE_HALLOWEEN2021, "halloween"},
    {EActivityType::OPS_EVENT_TYPE_XMAS2021, "christmas"},
    {EActivityType::OPS_EVENT_TYPE_EASTERDAY2022, "easterday"},
};

List<EActivityType> ActivityDecoDownloadManager::NeedCheckActivityDecoResList() {
    List<EActivityType> types;
    for (auto [type, folder] : ActivityResFileName) types.push_back(type);
    return types;
}

// An event without a row gives an empty text, which callers use as the sign that it has no
// decorations.
Text ActivityDecoDownloadManager::GetActivityResFileName(EActivityType activityType) {
    for (auto [type, folder] : ActivityResFileName)
        if (type == activityType) return folder;
    return "";
}

// OPS_EVENT_TYPE_BATTLE_PASS_2 gives "Prefabs/Decoration/Building/battlepass2.ab". The empty name
// is returned before formatting, or it would turn into a path that looks real.
Text ActivityDecoDownloadManager::GetActivityDecoResPath(EActivityType activityType) {
    Text folder = GetActivityResFileName(activityType);
    return folder.IsEmpty() ? folder : Format("Prefabs/Decoration/Building/{0}.ab", folder);
}

}  // namespace deco
