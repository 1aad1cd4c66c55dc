#include "game/cooking/customers/avatar_config.h"

#include "game/config/cooking/npc_config_manager.h"
#include "game/cooking/events/activity_utils.h"
#include "game/cooking/level/level_collection.h"
#include "game/core/collections/random_choice.h"
#include "game/core/debug_util.h"
#include "game/store/special_customer_model.h"

namespace cooking {

constexpr int FreeCharacterType = 0;

const ActionConfig* AvatarJsonData::FindAction(TextView animationId) const {
    for (const ActionConfig& row : JsonData)
        if (row.AnimationId == animationId) return &row;
    return nullptr;
}

void AvatarConfig::Init() {
    AvatarConfig& self = Instance();
    const NPCConfigManager& tables = NPCConfigManager::Instance();
    self.freeNames.clear();
    self.specialNames.clear();
    self.specialRows.clear();
    for (const NPCConfig& row : tables.NPCConfigs) {
        bool isFree = row.Type == FreeCharacterType;
        (isFree ? self.freeNames : self.specialNames).push_back(row.Name);
        if (!isFree) self.specialRows.push_back(row);

        AvatarJsonData& character = self.data[row.Name] = {tables.NPCActionConfigsMap.Get(row.Name)};
        if (const NpcSoundConfig* sounds = tables.NpcSoundConfigsMap.Find(row.Name)) character.SoundConfig = *sounds;
    }
}

const AvatarJsonData& AvatarConfig::GetConfig(TextView name) { return Instance().data.at(name); }

const ActionConfig* AvatarConfig::GetAnimationConfig(TextView npcName, TextView animName) {
    return GetConfig(npcName).FindAction(animName);
}

void AvatarConfig::InitActivity(TextView activityType, const Text& avatarName) {
    AvatarConfig& self = Instance();
    if (!self.data.Find(avatarName))
        self.data[avatarName] = {NPCConfigManager::Instance().NPCActionConfigsMap.Get(avatarName)};
    if (!IsCollectionAvatarName(activityType, avatarName)) self.activityAvatarNames[activityType].push_back(avatarName);
}

bool AvatarConfig::IsCollectionAvatarName(TextView activityType, const Text& name) {
    const List<Text>* names = Instance().activityAvatarNames.Find(activityType);
    return names && names->Contains(name);
}

// --- the draw --------------------------------------------------------------------------------------------------------

void AvatarConfig::ResetRandomNames() {
    Instance().randomNames.clear();
    Instance().isShowFirstSpecialCustomer = false;
}

void AvatarConfig::RefillWhenEmpty(const List<Text>& selected) {
    if (!randomNames.empty()) return;
    List<Text> everyone = freeNames;
    everyone.insert(everyone.end(), selected.begin(), selected.end());
    randomNames = CommonUtils::RandomSortList(everyone);
}

std::optional<Text> AvatarConfig::TakeCostume(const Text& activityType, LevelCollection& level,
                                              int customerIndex) const {
    const List<Text>* costumes = activityAvatarNames.Find(activityType);
    Map<int, int>* planned = level.ShapeShiftingCustomers.Find(activityType);
    int* uses = planned ? planned->Find(customerIndex) : nullptr;
    if (!costumes || !uses || *uses != 0) return {};
    *uses = 1;
    return (*costumes)[customerIndex % costumes->size()];
}

Text AvatarConfig::RandomGetName(const List<Text>& blackList, LevelCollection& levelCollection, int customerIndex) {
    AvatarConfig& self = Instance();
    List<Text> selected = SpecialCustomerModel::Instance().SelectedNPCNames();
    if (!selected.empty() && !std::exchange(self.isShowFirstSpecialCustomer, true))
        return IListExtensions::Random(selected);

    Text event = ActivityUtils::GetAvailableActivityType();
    if (std::optional<Text> costume = self.TakeCostume(event, levelCollection, customerIndex)) return *costume;

    // What is left of this pool and a whole new one hold every name there is.
    for (int drawsLeft = self.randomNames.size() + self.freeNames.size() + selected.size();; --drawsLeft) {
        self.RefillWhenEmpty(selected);
        Text name = self.randomNames.front();
        self.randomNames.RemoveAt(0);
        if (drawsLeft <= 1 || !blackList.Contains(name) || IsCollectionAvatarName(event, name)) return name;
        DebugUtil::Log("随机人物过滤掉{0}", name);
    }
}

}  // namespace cooking
