// What the rest of a game may ask about the merge game, and the names and numbers that are fixed in it.
#pragma once

#include "game/core/singletons.h"

namespace merge {

class KDClientManager : public Singleton<KDClientManager> {
public:
    int CurGetMergeEnergy = 0;

    // Nothing but its event locks it, and that has its own button and dot.
    static bool IsMergeOpend() { return true; }
    static bool IsMergeAdvanceOpend() { return true; }
    static bool GetMergeAdvanceIsOpened() { return true; }
    static bool IsShowMergeBtnRedDot() { return false; }
    static bool CheckMergeWindowIsOpen() { return false; }

    // Whether any producer on the board has something left.
    static bool IsMergeBoardClick();
};

namespace AppConst {

constexpr int firstTaskId = 90001000, firstNodeId = 9000101, secondTaskId = 90001010, thirdTaskId = 90001012;

// Without its underscores.
Text ConvertBiNameKey(TextView key);

}  // namespace AppConst

namespace KD4 {

enum class GroupEnum { UI, Data, Room, LocalSpriteAtlas, RemoteSpriteAtlas, RemoteConfig, RoomSounds };

namespace AssetBundleEnum {

// The folder of each group.
constexpr TextView GroupNames[] = {"UI",           "Data",      "Scene", "LocalSpriteAtlas", "RemoteSpriteAtlas",
                                   "RemoteConfig", "RoomSounds"};

}  // namespace AssetBundleEnum

}  // namespace KD4

}  // namespace merge
