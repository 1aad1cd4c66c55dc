/*
 * Dresses a figure in two stages: pictures cloned from the default skin gather in the caller's
 * replacement skin, and then that whole skin is packed and worn. GenerateDoll and ChangeDoll first
 * ask the DollCache for a skin of the same parts and skip both stages on a hit; GenerateSkin and
 * ChangeCell neither look up nor store skins. Errors travel up as text, where empty means success.
 * Wear comes last, so a failure leaves the worn skin alone, though the replacement skin may by
 * then hold some of the new pictures.
 */
#include "game/avatar/doll/doll_manager.h"

#include "game/avatar/doll/doll_cache.h"
#include "game/core/debug_util.h"

namespace avatar::DollManager {

constexpr int DollAtlasPadding = 2;

static Text Logged(Text error) {
    DebugUtil::LogError("{0}", error);
    return error;
}

// A skeleton without a default skin answers the empty one, which is static so that the reference
// outlives the call. Lookups in it then find nothing, and PutPicture reports a missing attachment.
static const DollSkin& BaseSkinOf(const Figure& figure) {
    static const DollSkin none;
    const DollSkin* base = (*figure.skeleton)->FindSkin(DollConfigManager::defaultSkin);
    return base ? *base : none;
}

static Text PutPicture(const Figure& figure, DollSkin& replaceSkin, TextView slotName, TextView attachmentName,
                       const DollCache::Cell& cell) {
    int slot = (*figure.skeleton)->SlotIndex(slotName);
    if (slot < 0) return Logged(Format("miss slot: {0}", slotName));
    const Skeleton::Picture* place = DollUtility::GetAttachment(BaseSkinOf(figure), slot, attachmentName);
    if (!place) return Logged(Format("Slot:{0},attachment:{1},not found", slotName, attachmentName));
    // SetAttachment replaces the picture of the same slot and name, so changing one place again
    // and again does not make the replacement skin grow.
    DollUtility::SetAttachment(replaceSkin, DollUtility::CloneAttachment(*place, cell.region, cell.pixelsPerUnit));
    return {};
}

static Text PutCells(const Figure& figure, DollSkin& replaceSkin, const SlotList& infos) {
    const DollCache::Cell blank;
    for (const auto& [slot, attachment, path] : infos) {
        // The blank image is answered here without asking the cache. Its picture still takes the
        // place of the former one, and that is how a place gets emptied.
        const DollCache::Cell* cell = path == gBlankImage ? &blank : DollCache::Instance().GetRegion(path);
        if (!cell) return Logged(Format("clone attachment fail rep att:{0}, path:{1}", attachment, path));
        if (Text error = PutPicture(figure, replaceSkin, slot, attachment, *cell); !error.IsEmpty()) return error;
    }
    return {};
}

// Only logs. Unfilled places do not stop the figure from being dressed.
static void WarnOfUnfilledPlaces(const Figure& figure, const DollSkin& replaceSkin) {
    for (const Skeleton::Picture& place : BaseSkinOf(figure).pictures)
        if (!DollUtility::GetAttachment(replaceSkin, place.slot, place.name))
            DebugUtil::LogWarning("genderate suit , not found attachment:{0}, slot idx:{1}, slot name:{2}", place.name,
                                  place.slot, (*figure.skeleton)->slots[place.slot].name);
}

static Text ListCellsOfOutfit(int gender, const PartsMap& parts, SlotList& infos) {
    const DollConfigManager& tables = DollConfigManager::Instance();
    // Answers false for an unknown id and leaves the error to the caller, who can name the part or
    // the extension that asked for it.
    auto add = [&](int cellId) {
        const TableCorrespondConfig* cell = tables.GetCorrespondConfig(cellId);
        if (cell) infos.push_back({cell->slotNames, cell->attachmentName, cell->image});
        return cell != nullptr;
    };
    for (const auto& [type, partId] : parts) {
        // A save may name a part that the tables have lost; its owner still gets a figure.
        const TableBodySlotConfig* part = tables.GetPartConfig(partId);
        for (int cellId : part ? part->correspondid : List<int>())
            if (!add(cellId)) return Logged(Format("GenDoll, correspond cfg null=>{0}, part id:{1}", cellId, partId));
    }
    if (tables.GetExtensionGroup(gender).empty()) DebugUtil::LogError("extension group null==>");
    // The gender's cells come after those of the parts. Where both name the same slot and
    // attachment, the later one wins in PutCells.
    for (const TableExtensionConfig& row : tables.GetExtensionGroup(gender))
        if (!add(row.correspondId))
            return Logged(Format("GenDoll, correspond cfg null=>{0}, extension id:{1}", row.correspondId, row.id));
    return {};
}

// On a hit the replacement skin is overwritten whole, so that a later ChangeDoll builds on the
// outfit now worn. On a miss nothing is touched.
static bool WearCachedSkin(Figure& figure, DollSkin& replaceSkin, const PartsMap& parts, uint32_t& modelId) {
    const DollCache::DollCacheInfo* cached = DollCache::Instance().GetSkin(parts);
    if (!cached) return false;
    modelId = cached->modelId;
    replaceSkin = cached->rawSkin;
    figure.Wear(cached->skin);
    return true;
}

static Text GenerateAndCache(Figure& figure, DollSkin& replaceSkin, const SlotList& infos, const PartsMap& parts,
                             uint32_t& modelId, bool completion) {
    Text error = GenerateSkin(figure, replaceSkin, infos, LargestDollAtlas, completion);
    // Must follow GenerateSkin, since Worn() is by then the skin just packed. After an error
    // nothing is cached and `modelId` keeps its old value.
    if (error.IsEmpty()) modelId = DollCache::Instance().AddSkin(parts, figure.Worn(), replaceSkin);
    return error;
}

Text GenerateDoll(Figure& figure, int gender, DollSkin& replaceSkin, const PartsMap& parts, uint32_t& modelId,
                  bool completion) {
    // A hit reads no tables and gives no completion warnings.
    if (WearCachedSkin(figure, replaceSkin, parts, modelId)) return {};
    SlotList infos;
    if (Text error = ListCellsOfOutfit(gender, parts, infos); !error.IsEmpty()) return error;
    return GenerateAndCache(figure, replaceSkin, infos, parts, modelId, completion);
}

// The replacement skin must already hold the rest of the outfit. The result is cached under the
// whole of `parts`, so a skin that does not match them would be handed to later figures that ask
// for the same parts.
Text ChangeDoll(Figure& figure, DollSkin& replaceSkin, const SlotList& infos, const PartsMap& parts,
                uint32_t& modelId) {
    if (WearCachedSkin(figure, replaceSkin, parts, modelId)) return {};
    return GenerateAndCache(figure, replaceSkin, infos, parts, modelId, false);
}

Text GenerateSkin(Figure& figure, DollSkin& replaceSkin, const SlotList& infos, int textureMaxSize, bool completion) {
    if (Text error = PutCells(figure, replaceSkin, infos); !error.IsEmpty()) return error;
    if (completion) WarnOfUnfilledPlaces(figure, replaceSkin);
    figure.Wear(
        DollUtility::CombineGenSkin(replaceSkin, DollConfigManager::defaultSkin, textureMaxSize, DollAtlasPadding));
    return {};
}

Text ChangeCell(Figure& figure, const Sprite& sprite, TextView slotName, TextView attachmentName, DollSkin& replaceSkin,
                int textureMaxSize) {
    Text error = PutPicture(figure, replaceSkin, slotName, attachmentName, {sprite.region, sprite.pixelsPerUnit});
    // Packs the whole replacement skin again for one changed cell, through CombineSkin, so the
    // quality level does not alter the size asked for.
    if (error.IsEmpty())
        figure.Wear(DollUtility::CombineSkin(replaceSkin, "replace_" + figure.node->Name(), textureMaxSize));
    return error;
}

}  // namespace avatar::DollManager
