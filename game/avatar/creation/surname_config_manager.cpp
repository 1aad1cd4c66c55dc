/*
 * Draws a random name for a gender out of three lists, which InitConfig has to fill before the
 * first draw.
 */
#include "game/avatar/creation/surname_config_manager.h"

#include "engine/base/random.h"
#include "engine/base/record.h"
#include "game/avatar/role/role_manager.h"
#include "game/config/config_document.h"
#include "game/core/debug_util.h"

namespace avatar {

RECORD(NameConfig)

static Text DrawName(const List<NameConfig>& names) {
    // An empty list gives empty text, as there is no row to pick.
    return names.empty() ? Text() : names[SharedRandom().IntBelow(0, names.size())].English;
}

void SurnameConfigManager::InitConfig() {
    auto read = [this](const ConfigDocument& document) {
        names = {.surname = document.Rows<SurnameConfig>("surname"),
                 .girlname = document.Rows<NameConfig>("girlname"),
                 .boyname = document.Rows<NameConfig>("boyname")};
    };
    if (ReadConfig("Configs/SurnameConfig/surname", "surname", read) == ConfigReading::Missing)
        DebugUtil::LogError("Load surname config error!");
}

Text SurnameConfigManager::RandomSurname() const { return DrawName(names.surname); }

Text SurnameConfigManager::RandomName(int gender) const {
    // A gender that is neither of the two gets empty text, not a name from either list.
    if (gender == int(RoleManager::RoleGender::male)) return DrawName(names.boyname);
    return gender == int(RoleManager::RoleGender::femal) ? DrawName(names.girlname) : Text();
}

Text SurnameConfigManager::RandomFullName(int gender) const {
    Text surname = RandomSurname();
    // The surname is drawn first but stands last: "Lee" and then "Ann" give "Ann Lee".
    return RandomName(gender) + " " + surname;
}

}  // namespace avatar
