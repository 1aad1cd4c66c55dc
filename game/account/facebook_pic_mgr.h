// The profile pictures of the social network.
#pragma once

#include "engine/base/map.h"
#include "engine/draw/texture.h"
#include "game/core/singletons.h"

namespace account {

class FacebookPicMgr : public Singleton<FacebookPicMgr> {
public:
    // Fetched once a run. An id that names nobody is answered with none at once; a download that fails, never.
    void GetFacebookPic(const Text& fbId, Function<void(Text, Texture)> callback);

    // Any picture from outside, within limits of bytes and pixels. It is none after a failure, which the text names.
    static void Download(const Text& address, Function<void(const Texture&, const Text& failure)> done);

private:
    Map<Text, Texture> pictures;
};

}  // namespace account
