// The characters that customers can be. It knows only those that live events add yet.
#pragma once

#include "engine/base/map.h"
#include "game/core/singletons.h"

namespace cooking {

class AvatarConfig : public Singleton<AvatarConfig> {
public:
    // A character who brings the items of the event of that type's name.
    static void InitActivity(TextView activityType, const Text& avatarName) {
        if (!IsCollectionAvatarName(activityType, avatarName))
            Instance().activityAvatarNames[activityType].push_back(avatarName);
    }
    static bool IsCollectionAvatarName(TextView activityType, const Text& name) {
        const List<Text>* names = Instance().activityAvatarNames.Find(activityType);
        return names && names->Contains(name);
    }

private:
    Map<Text, List<Text>> activityAvatarNames;
};

}  // namespace cooking
