// Dresses a figure. Its skeleton's default skin has an empty picture for every place. Each cell is a copy of that with
// the cell's sprite; the copies gather in the caller's *replacement skin*, which is packed and put on the figure.
//
// All of these answer the first error, which is logged too, or none. After an error the figure looks as before.
#pragma once

#include "engine/motion/figure.h"
#include "game/avatar/doll/doll_config_manager.h"
#include "game/avatar/doll/doll_utility.h"

namespace avatar::DollManager {

// A cell with this image shows nothing.
constexpr const char* gBlankImage = "BlankImage/BlankImage_01";
constexpr int LargestDollAtlas = 4096;

struct DollSlotInfo {
    Text slot, attachment, relativePath;
};
using SlotList = List<DollSlotInfo>;

// From all cells of an outfit and those of its gender, or from the cache. `modelId` is then a hold on the DollCache,
// which the caller gives back. With `completion`, places that stay unfilled are warned of.
Text GenerateDoll(Figure& figure, int gender, DollSkin& replaceSkin, const PartsMap& parts, uint32_t& modelId,
                  bool completion);
// The same from the few cells by which `parts` differs from what the replacement skin holds.
Text ChangeDoll(Figure& figure, DollSkin& replaceSkin, const SlotList& infos, const PartsMap& parts, uint32_t& modelId);

// These two leave the cache's skins alone.
Text GenerateSkin(Figure& figure, DollSkin& replaceSkin, const SlotList& infos, int textureMaxSize, bool completion);
Text ChangeCell(Figure& figure, const Sprite& sprite, TextView slotName, TextView attachmentName, DollSkin& replaceSkin,
                int textureMaxSize);

}  // namespace avatar::DollManager
