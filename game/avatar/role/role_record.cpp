// What a role wears and owns, as its record tells it.
#include "engine/base/json.h"
#include "game/avatar/role/role.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace avatar {

constexpr int LastTypeOfFace = 7;  // content/dress/README.md lists the types

static void CopyNumbers(const SavedMap<int, int>& from, SavedMap<int, int>& to) {
    if (!to.empty()) to.Clear();
    for (const auto& [key, value] : from) to.Set(key, value);
}

// Looked up at each call, so a role without its own record holds no reference to the saved one.
// All reading and changing of the record goes through here, which lets both kinds of role share
// the same code.
StorageRole& Role::data() const { return ownRecord ? *ownRecord : GetStorage<StorageGlobal>().Role; }

// --- parts -----------------------------------------------------------------------------------------------------------

PartsMap Role::GetPartsData() const {
    // A copy: changes to this map don't reach the record until they go through SetPart or
    // SetPartsData.
    PartsMap parts;
    for (const auto& [type, partId] : data().Parts) parts[type] = partId;
    return parts;
}

void Role::SetPart(int type, int partId, bool updateDisplay) {
    if (partId < 0) {
        DemountPart(type);
    } else if (data().Parts.Get(type, -1) != partId) {
        // Negative ids have been dealt with above, so the -1 for a missing type matches no id that
        // gets here, and even part 0 is written to an empty type.
        data().Parts.Set(type, partId);
        SetOwnedPart(type, partId);
    }
    if (updateDisplay) UpdatePartImpl(partId);
}

void Role::SetPartsData(const PartsMap& parts) {
    for (const auto& [type, partId] : parts) SetPart(type, partId);
}

int Role::DemountPart(int type) {
    // Read before the removal, or there would be nothing left to answer. The part stays among the
    // owned ones.
    int partId = GetPartByType(type);
    if (data().Parts.contains(type)) data().Parts.Remove(type);
    return partId;
}

void Role::SetOwnedPart(int type, int partId) {
    if (partId < 0) return;
    StorageDollPart& owned = data().OwnedParts.GetOrAdd(type);
    owned.PartType = type;
    if (!owned.Parts.Contains(partId)) owned.Parts.Add(partId);
}

// --- suits -----------------------------------------------------------------------------------------------------------

void Role::SetOwnedSuit(int suitId) {
    if (!data().OwnedSuit.Contains(suitId)) data().OwnedSuit.Add(suitId);
}

void Role::SetUsedSuit(int suitId) {
    data().UseShopSuit = suitId;
    // Zero or a negative id is noted as the suit in use, but isn't added to the owned suits.
    if (suitId > 0) SetOwnedSuit(suitId);
}

void Role::WearDefaultSuit() {
    const DollConfigManager& tables = DollConfigManager::Instance();
    data().DefaultSuit = DollConfigManager::defaultSuit;
    if (const TableSetConfig* suit = tables.GetSuitConfig(gender(), DollConfigManager::defaultSuit))
        SetUsedSuit(suit->id);
    // Goes through SetPart, so the role also owns the clothes it starts with.
    SetPartsData(tables.GetDefaultSuit(gender()));
}

PartsMap Role::WithPartPutOn(PartsMap worn, int type, int partId) const {
    const DollConfigManager& tables = DollConfigManager::Instance();
    worn[type] = partId;
    const TableConflictConfig* rule = tables.GetConflict(gender(), type);
    if (!rule) return worn;
    int takenOff = worn.RemoveIf([&](const auto& part) { return rule->replacementRelationship.Contains(part.key); });
    const TableBodySlotConfig* solution = tables.GetPartConfig(rule->Solution);
    // Say the rule for type 12 names types 10 and 11, and its solution is part 501 of type 9.
    // Putting on type 12 over a worn type 10 takes that off and sets type 9 to 501; if neither 10
    // nor 11 is worn, type 9 stays as it is.
    if (takenOff > 0 && solution) worn[solution->type] = solution->id;
    return worn;
}

PartsMap Role::GenSuitParts(const PartsMap& suitParts) const {
    // The order decides who wins: the record's parts of types up to 7 replace the default ones, so
    // its type 7 is kept but its type 8 isn't. The suit comes last, one part at a time, and a
    // later part may push out an earlier one by its conflict rule.
    PartsMap worn = DollConfigManager::Instance().GetDefaultSuit(gender());
    for (const auto& [type, partId] : GetPartsData())
        if (type <= LastTypeOfFace) worn[type] = partId;
    for (const auto& [type, partId] : suitParts) worn = WithPartPutOn(worn, type, partId);
    return worn;
}

// --- copies ----------------------------------------------------------------------------------------------------------

void Role::CopyLookTo(StorageRole& record) const {
    record.DefaultSuit = *data().DefaultSuit;
    record.Skin = *data().Skin;
    CopyNumbers(data().Colors, record.Colors);
    CopyNumbers(data().Parts, record.Parts);
}

void Role::CopyWardrobeTo(StorageRole& record) const {
    CopyLookTo(record);
    record.UseShopSuit = GetUsedSuit();
    // What the target owned before is replaced, not merged with this role's things.
    if (!record.OwnedParts.empty()) record.OwnedParts.Clear();
    for (const auto& [type, owned] : GetOwnedAllParts()) {
        StorageDollPart& copy = record.OwnedParts.Add(type);
        copy.PartType = *owned.PartType;
        for (int partId : owned.Parts) copy.Parts.Add(partId);
    }
    if (!record.OwnedSuit.empty()) record.OwnedSuit.Clear();
    for (int suitId : GetOwnedSuits()) record.OwnedSuit.Add(suitId);
}

Text Role::CloneRoleJsonData() const { return ToJson(data()); }
Text Role::CloneDollJsonData() const { return ToJson(*CloneDollData()); }

std::unique_ptr<StorageRole> Role::CloneRoleData() const {
    auto copy = std::make_unique<StorageRole>();
    // The copy goes through JSON and is null if that can't be read back, whereas CloneDollData
    // copies field by field and always answers with a record.
    return ReadJson(CloneRoleJsonData(), *copy) ? std::move(copy) : nullptr;
}

std::unique_ptr<StorageRole> Role::CloneDollData() const {
    auto copy = std::make_unique<StorageRole>();
    // CopyLookTo leaves the gender alone, and without one the RoleManager would refuse to make a
    // role from this copy.
    copy->Gender = gender();
    CopyLookTo(*copy);
    return copy;
}

}  // namespace avatar
