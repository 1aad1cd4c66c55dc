/*
 * Filters a list of files by the ends of their names: with useSdAtlas set, "ui_hd.ab" is dropped
 * while "ui_sd.ab" and "map.ab" stay.
 */
#include "game/assets/legacy/variant_atlases.h"

#include "engine/base/strings.h"
#include "game/assets/resources_manager.h"

namespace assets {

Map<Text, Text> FilterVariantAtlas(const Map<Text, Text>& filesDict) {
    TextView unused = ResourcesManager::Instance().useSdAtlas ? "hd.ab" : "sd.ab";
    Map<Text, Text> kept;
    for (const auto& [file, value] : filesDict)
        if (!EndsWith(file, unused)) kept.Add(file, value);
    return kept;
}

}  // namespace assets
