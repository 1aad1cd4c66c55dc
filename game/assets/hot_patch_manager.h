// Loads the patches that came with the resources. "Patches/patchlist" names them, one a line ("game.patch"); each lies
// beside it as a text asset ("game.patch.bytes"), signed with the key whose public half is the settings'
// PatchPublicKey.
#pragma once

#include "engine/assets/assets.h"
#include "game/rooms.h"

namespace assets {

class HotPatchManager {
public:
    static constexpr const char* ASSET_PATH = "Patches";
    static constexpr const char* PATCH_LIST = "patchlist";

    // Afterwards exactly the patches of the present list hold. One that is missing or refused is logged and passed
    // over.
    static void Init();
    // Puts all routines back.
    static void Clear();
    static Ref<TextAsset> LoadAsset(TextView name);
};

}  // namespace assets
