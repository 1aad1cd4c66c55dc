/*
 * Passes the module's count of new notices on to the red point center.
 */
#include "game/framework/modules/server_push_module.h"

#include "game/framework/red_point_center.h"

namespace framework {

void ServerPushModule::NotifyRedPointCenter() const {
    RedPointCenter::Instance().Set("menu.homenews", GetNewNoticesCount());
}

}  // namespace framework
