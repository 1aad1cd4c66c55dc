// The profile pictures of the social network. It fetches none yet.
#pragma once

#include "engine/base/function.h"
#include "engine/draw/texture.h"
#include "game/core/singletons.h"

namespace account {

class FacebookPicMgr : public Manager<FacebookPicMgr> {
    COMPONENT(FacebookPicMgr)
public:
    // The picture may be none.
    void GetFacebookPic(const Text& fbId, Function<void(Text, Texture)> callback) { callback(fbId, {}); }
};

}  // namespace account
