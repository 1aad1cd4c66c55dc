/*
 * Builds the names of a room's bundles: each getter picks one global setting, and RoomBundle
 * formats the room's number into its text.
 */
#include "game/assets/path_manager.h"

#include "engine/base/format.h"
#include "game/config/global_config_keys.h"
#include "game/config/global_config_manager.h"

namespace assets {

// Nothing is kept here: the setting is asked for anew at each call, so callers should hold the
// name if they need it often.
static Text RoomBundle(TextView setting, int roomId) {
    return Format(config::GlobalConfigManager::Instance().GetGlobalStringConfig(setting), roomId);
}

Text PathManager::GetRoom3DResAB(int roomId) { return RoomBundle(GlobalStringConfigKey::room_path, roomId); }
Text PathManager::GetItem2DResAB(int roomId) { return RoomBundle(GlobalStringConfigKey::item_icon_path, roomId); }
Text PathManager::GetItem3DResAB(int roomId) { return RoomBundle(GlobalStringConfigKey::item_path, roomId); }
Text PathManager::GetRoomAnimationResAB(int roomId) {
    return RoomBundle(GlobalStringConfigKey::room_animator_path, roomId);
}
Text PathManager::GetRoomBGMResAB(int roomId) { return RoomBundle(GlobalStringConfigKey::room_bgm_path, roomId); }

}  // namespace assets
