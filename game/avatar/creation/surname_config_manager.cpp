#include "game/avatar/creation/surname_config_manager.h"

#include "engine/base/json.h"
#include "engine/base/random.h"
#include "engine/base/record.h"
#include "game/assets/resources_manager.h"
#include "game/avatar/role/role_manager.h"
#include "game/config/changeable_config.h"
#include "game/core/debug_util.h"

namespace avatar {

RECORD(NameConfig)
RECORD(RoleNamesConfig)

static Text DrawName(const List<NameConfig>& names) {
    return names.empty() ? Text() : names[SharedRandom().IntBelow(0, names.size())].English;
}

void SurnameConfigManager::InitConfig() {
    Ref file = ResourcesManager::Instance().LoadResource<TextAsset>("Configs/SurnameConfig/surname", false, false);
    if (!file || file->content.empty()) return DebugUtil::LogError("Load surname config error!");
    names = FromJson<RoleNamesConfig>(ChangeableConfig::Instance().AddChangeableConfig("surname", Text(file->content)));
}

Text SurnameConfigManager::RandomSurname() const { return DrawName(names.surname); }

Text SurnameConfigManager::RandomName(int gender) const {
    if (gender == int(RoleManager::RoleGender::male)) return DrawName(names.boyname);
    return gender == int(RoleManager::RoleGender::femal) ? DrawName(names.girlname) : Text();
}

Text SurnameConfigManager::RandomFullName(int gender) const {
    Text surname = RandomSurname();
    return RandomName(gender) + " " + surname;
}

}  // namespace avatar
