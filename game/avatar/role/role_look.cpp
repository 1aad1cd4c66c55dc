// Dressing and dyeing a role's figure.
#include "engine/base/colour.h"
#include "game/avatar/role/role.h"
#include "game/core/debug_util.h"

namespace avatar {

// Cells with this colour type get the plain Colour(), whichever type is being dyed.
constexpr int UndyedColourType = 6;
constexpr const char* ColourOfUnknownId = "#FFE6DB";

// Those that the tables have.
static List<const TableCorrespondConfig*> CellsOfPart(int partId) {
    const DollConfigManager& tables = DollConfigManager::Instance();
    List<const TableCorrespondConfig*> cells;
    if (const TableBodySlotConfig* part = tables.GetPartConfig(partId))
        for (int cellId : part->correspondid)
            if (const TableCorrespondConfig* cell = tables.GetCorrespondConfig(cellId)) cells.push_back(cell);
    return cells;
}

// A slot and attachment pair that is already in the list is skipped, whatever image it has there,
// so the first entry for a cell wins.
static void ListCellsOfPart(int partId, SlotList& slots, bool hide) {
    for (const TableCorrespondConfig* cell : CellsOfPart(partId)) {
        auto isSame = [&](const auto& info) {
            return info.slot == cell->slotNames && info.attachment == cell->attachmentName;
        };
        if (std::ranges::none_of(slots, isSame))
            slots.push_back({cell->slotNames, cell->attachmentName, hide ? DollManager::gBlankImage : cell->image});
    }
}

// What is shown must be listed first. If one part has cells A and B and the hidden one has B and
// C, A and B get the images of the first and only C goes blank; the other way round B would be
// blanked too.
void Role::GenEliminateInfo(int showId, int hideId, SlotList& slots) {
    ListCellsOfPart(showId, slots, false);
    ListCellsOfPart(hideId, slots, true);
}

void Role::GenPartEliminateInfo(int partId, SlotList& slots, bool hide) {
    if (!DollConfigManager::Instance().GetPartConfig(partId))
        return DebugUtil::LogError("GenPartInfo, part config null:{0}", partId);
    ListCellsOfPart(partId, slots, hide);
}

// --- parts -----------------------------------------------------------------------------------------------------------

void Role::UpdateDoll(const PartsMap& parts) {
    if (!CanBeDressed()) return DebugUtil::LogError("gen doll ex graphic null");
    uint32_t newModelId = 0;
    // A full dressing starts from an empty skin, while UpdatePart hands on the one in use for the
    // slots to build on.
    useSkin = {};
    error = DollManager::GenerateDoll(*graphic, gender(), useSkin, parts, newModelId, true);
    // The hold moves to the new model only on success; after a failure the former one stays. The
    // colours are put on in both cases.
    if (error.IsEmpty()) TakeSkinHold(newModelId);
    UpdateDollColor(&parts);
}

void Role::UpdatePart(const SlotList& slots, const PartsMap& parts) {
    // Without slots nothing is done at all, so the colours aren't renewed either.
    if (slots.empty() || !CanBeDressed()) return;
    // After a failure the skin is no outfit that the slots could build on, and must not get into the cache.
    if (!error.IsEmpty()) return UpdateDoll(parts);
    uint32_t newModelId = 0;
    error = DollManager::ChangeDoll(*graphic, useSkin, slots, parts, newModelId);
    if (error.IsEmpty()) TakeSkinHold(newModelId);
    UpdateDollColor(&parts);
}

// Works cell by cell on the skin in use, and leaves the record, `error` and the slot colours as
// they are. A sprite that can't be found is logged, and the part's remaining cells are still
// changed.
void Role::UpdatePartImpl(int partId) {
    if (!CanBeDressed()) return;
    for (const TableCorrespondConfig* cell : CellsOfPart(partId)) {
        if (cell->image == DollManager::gBlankImage)
            Eliminate({{cell->slotNames, cell->attachmentName, cell->image}});
        else if (Ref<Sprite> sprite = DollConfigManager::Instance().GetSprite(cell->image))
            DollManager::ChangeCell(*graphic, *sprite, cell->slotNames, cell->attachmentName, useSkin,
                                    DollManager::LargestDollAtlas);
        else
            DebugUtil::LogError("cell sprite:{0}", cell->image);
    }
}

void Role::Eliminate(const SlotList& slots) {
    if (!slots.empty() && CanBeDressed())
        DollManager::GenerateSkin(*graphic, useSkin, slots, DollManager::LargestDollAtlas, false);
}

// --- colours ---------------------------------------------------------------------------------------------------------

Colour Role::GetColourById(int gender, int colourId) {
    const TableColourConfig* row = DollConfigManager::Instance().GetColourConfig(gender, colourId);
    if (!row) LogOnce(LogLevel::Error, Format("GetColourById error, colour id:{0}, gender:{1}", colourId, gender));
    // An id without a row gets the fallback colour, and a text that can't be parsed gives
    // Colour(), so the caller has a usable colour in either case.
    return ParseColour(row ? row->Colorscale : ColourOfUnknownId).value_or(Colour());
}

void Role::UpdateDollColor(const PartsMap* parts) {
    // The gender's colours are written into the record itself, for the player's role into the
    // saved one, and later calls find them there.
    if (data().Colors.empty())
        for (const auto& [type, row] : DollConfigManager::Instance().GetDefaultColours(gender()))
            SetColorsData(type, row.id);
    // The parts are passed on because a preview may wear others than the record names, and the dye
    // must reach the slots that are shown.
    for (const auto& [type, colourId] : data().Colors) UpdateCellColor(type, colourId, parts);
}

void Role::UpdateCellColor(int type, int colourId, const PartsMap* parts) {
    if (!CanBeDressed()) return DebugUtil::LogError("UpdateCellColor occur null skip");
    Colour colour = GetColourById(gender(), colourId);
    for (const auto& [partType, partId] : parts ? *parts : GetPartsData()) {
        if (!DollConfigManager::Instance().GetPartConfig(partId))
            LogOnce(LogLevel::Error, Format("not found part config=>ID:{0}", partId));
        for (const TableCorrespondConfig* cell : CellsOfPart(partId)) {
            // When type 2 is dyed, a cell of type 2 takes the colour, one of type 6 is set back to
            // Colour(), and one of type 3 is left for the call for its own type.
            if (cell->colour != type && cell->colour != UndyedColourType) continue;
            if (!graphic->SetSlotColour(cell->slotNames, cell->colour == type ? colour : Colour()))
                DebugUtil::LogError("slot:{0},not found!", cell->slotNames);
        }
    }
}

void Role::SetColor(int type, int colourId, const PartsMap* parts) {
    SetColorsData(type, colourId);
    UpdateCellColor(type, colourId, parts);
}

void Role::ResetDollColor() {
    // With the record's colours gone, the next UpdateDollColor fills in the gender's; until then
    // the slots stay as ResetSlots leaves them.
    data().Colors.Clear();
    if (graphic) graphic->ResetSlots();
}

}  // namespace avatar
