// Paths that many share, and the names of a room's bundles, which the global settings give.
#pragma once

#include "engine/base/text.h"
#include "game/rooms.h"

namespace assets {

class PathManager {
public:
    static constexpr const char* dynSubPath = "DynRes";  // on the resource server
    static constexpr const char* dynPathFile = "pathfile.json";
    static constexpr const char* uiTemplatePathUnderExport = "Prefabs/UI/";
    static constexpr const char* DummyMaterialBundleName = "dummyMaterial";
    static constexpr const char* CookingTemplatePrefix = "Prefabs/UI/Cooking/";
    static constexpr const char* MaterialsCommon = "Materials";

    // Empty without the setting.
    static Text GetRoom3DResAB(int roomId);
    static Text GetItem2DResAB(int roomId);
    static Text GetItem3DResAB(int roomId);
    static Text GetRoomAnimationResAB(int roomId);
    static Text GetRoomBGMResAB(int roomId);
};

}  // namespace assets
