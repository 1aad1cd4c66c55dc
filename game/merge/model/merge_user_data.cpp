/*
 * Reads amounts from config text and routes every gain, cost and query to the place where that
 * resource is kept: the home storage, its bag or the energy model. AddRes and CosumeRes work out a
 * new total from GetRes and hand it to SetRes, which clamps and stores it. Energy breaks this
 * pattern, since its model takes differences instead of totals. Ids that are no resource go to the
 * board's reward queue. Icon lookups go through the table of items to a shared atlas.
 */
#include "game/merge/model/merge_user_data.h"

#include "engine/base/strings.h"
#include "engine/draw/atlas.h"
#include "game/assets/resources_manager.h"
#include "game/core/debug_util.h"
#include "game/core/utils/string_utils.h"
#include "game/merge/common/extend_methods.h"
#include "game/merge/event/merge_activity_model.h"
#include "game/merge/model/energy_model.h"
#include "game/merge/model/experence_model.h"
#include "game/merge/model/merge_manager.h"

namespace merge {

// An empty text and "0" both mean nothing and aren't logged. "102,50" gives id 102 and count 50;
// parts after the second are ignored, and a single part is logged as an error.
ResData ResData::Parse(const Text& text) {
    if (text.IsEmpty() || text == "0") return {};
    List<Text> parts = Split(text, ",");
    if (parts.size() >= 2) return {StringUtils::StringToInt(parts[0]), StringUtils::StringToInt(parts[1])};
    DebugUtil::LogError("cfg:{0}", text);
    return {};
}

// A part that can't be read still adds a zero entry, so the later entries keep their positions.
List<ResData> ResData::ParseList(const Text& text) {
    List<ResData> amounts;
    if (text.IsEmpty()) return amounts;
    for (const Text& part : Split(text, ";")) amounts.push_back(Parse(part));
    return amounts;
}

// --- amounts ---------------------------------------------------------------------------------------------------------

bool MergeUserData::IsResource(int resourceId) { return ValuesOf<ResourceType>().Contains(ResourceType(resourceId)); }

// These are range checks over the enum's numbers: 1 to 9 without Coin, which is 6, and 1007 to
// 1014. A new type numbered inside either range would count as a card too.
bool MergeUserData::IsJT7Resource(int resourceId) {
    using enum ResourceType;
    ResourceType type = ResourceType(resourceId);
    return (type >= Buy5Card && type <= Add3Card && type != Coin) || (type >= Add2HandCard && type <= ComboContinue);
}

// A separate field from DecoCoin; SetRes doesn't touch it.
int MergeUserData::GetTotalDecoCoin() { return MergeHome().TotalDecoCoin; }

int MergeUserData::GetRes(ResourceType type) {
    StorageKD4Home& home = MergeHome();
    switch (type) {
        case ResourceType::Coin:
            return 0;
        case ResourceType::Diamond: {
            // Reading doesn't create an entry: before the first SetRes there may be none, and the
            // amount is 0.
            const StorageKD4Currency* diamonds = home.Currency.Find(GetCurrencyKey(type));
            return diamonds ? diamonds->GetValue() : 0;
        }
        case ResourceType::DecoCoin:
            return home.DecoCoin;
        case ResourceType::Exp:
            return home.Exp;
        case ResourceType::Energy:
            return KD4::EnergyModel::Instance().EnergyNumber();
        case ResourceType::Infinity_Energy:
            return KD4::EnergyModel::Instance().EnergyUnlimitedLeftTime();
        default:
            return home.Bag.Get(int(type));
    }
}

// Each cost is held against the full amount on its own, so a list should name a resource only
// once. An empty list can be afforded.
bool MergeUserData::CanAford(const List<ResData>& costList) {
    return std::ranges::all_of(costList, [](ResData cost) { return CanAford(ResourceType(cost.id), cost.count); });
}

void MergeUserData::SetRes(ResourceType type, int count) {
    StorageKD4Home& home = MergeHome();
    int amount = std::max(count, 0);
    switch (type) {
        case ResourceType::Coin:
            return;
        case ResourceType::Diamond:
            return home.Currency.GetOrAdd(GetCurrencyKey(type)).SetValue(amount);
        case ResourceType::DecoCoin:
            home.DecoCoin = amount;
            return;
        case ResourceType::Exp:
            // The new value has to be stored before AutoLevelUp runs.
            home.Exp = amount;
            return ExperenceModel::AutoLevelUp();
        case ResourceType::Energy:
            // Takes the raw count, not the clamped amount, as this is a difference and not a
            // total.
            KD4::EnergyModel::Instance().AddEnergy(count);
            return;
        case ResourceType::Infinity_Energy:
            return KD4::EnergyModel::Instance().AddEnergyUnlimitedTime(count * SecondMs);
        default:
            return home.Bag.Set(int(type), amount);
    }
}

static bool IsEnergy(ResourceType type) {
    return type == ResourceType::Energy || type == ResourceType::Infinity_Energy;
}

void MergeUserData::AddRes(ResData amount, bool isEvent) {
    // Items of the board have no total to raise; they wait in the reward queue.
    if (!IsResource(amount.id)) {
        BoardModel().AddRewardItem(MergeManager::GetEmptyItem(amount.id), amount.count);
        if (isEvent) Bus().DispatchEventImmediately(MergeEvent::MERGE_REWARD_REFRESH);
        return;
    }
    ResourceType type = ResourceType(amount.id);
    // Cards are dropped here. With 20 diamonds owned, a gift of 50 sets 70. Energy passes just the
    // gift, because SetRes adds it to what is there; adding GetRes would count the owned energy
    // twice, and for Infinity_Energy would mix milliseconds into seconds.
    if (!IsJT7Resource(amount.id)) SetRes(type, amount.count + (IsEnergy(type) ? 0 : GetRes(type)));
}

void MergeUserData::AddRes(const List<ResData>& amounts) {
    for (ResData amount : amounts) AddRes(amount);
}

// Energy needs its own call, since SetRes would add to it. For the others a cost above the amount
// ends at 0: spending 50 of 30 leaves 0 and reports nothing.
void MergeUserData::CosumeRes(ResourceType type, int count) {
    if (IsEnergy(type))
        KD4::EnergyModel::Instance().CostEnergy(count);
    else
        SetRes(type, GetRes(type) - count);
}

void MergeUserData::CosumeRes(const List<ResData>& costList) {
    for (ResData cost : costList) CosumeRes(ResourceType(cost.id), cost.count);
}

// --- names and pictures ----------------------------------------------------------------------------------------------

Text MergeUserData::GetResourceName(ResourceType type) { return Localized(Format("UI_boost_name_{0}", int(type))); }
// The term is built from the enum's number, so Diamond reads UI_boost_desc_102. Renumbering a type
// would change its term.
Text MergeUserData::GetResourceDesc(ResourceType type) { return Localized(Format("UI_boost_desc_{0}", int(type))); }

Text MergeUserData::GetResourceIconName(int resourceId, ResourceSubType subType) {
    const MergeGlobalItem* row = GlobalConfigManager::Instance().GetTableItem(resourceId);
    if (!row) return {};
    const Text& name = subType == ResourceSubType::Big      ? row->imageBig
                       : subType == ResourceSubType::Reward ? row->imageReward
                                                            : row->image;
    return name.IsEmpty() ? Text("") : name;
}

Ref<Sprite> MergeUserData::GetResourceIcon(int resourceId, ResourceSubType subType) {
    Text name = GetResourceIconName(resourceId, subType);
    // Without a name the atlas isn't asked at all.
    return name.IsEmpty() ? nullptr : GetResourceIcon(name);
}

Ref<Sprite> MergeUserData::GetResourceIcon(TextView fileName) {
    return ResourcesManager::Instance().GetSpriteVariant("MergeCommonAtlas/MergeCommonAtlas", fileName);
}

}  // namespace merge
