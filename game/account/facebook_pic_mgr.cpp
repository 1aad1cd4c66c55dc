/*
 * Fetches profile pictures by id and keeps them in memory, and also serves as a general bounded
 * picture download. GetFacebookPic answers from the map when it can; otherwise it builds the
 * address and leaves the transfer to Download. Download gathers the body part by part in a state
 * shared by its two callbacks, then decodes it and reports either a picture or a reason.
 */
#include "game/account/facebook_pic_mgr.h"

#include "engine/base/http.h"
#include "engine/scene/engine.h"
#include "game/core/debug_util.h"
#include "game/core/settings/configuration_controller.h"

namespace account {

constexpr size_t LargestPictureBytes = 1 << 20;
constexpr int LargestPictureSide = 1024;

void FacebookPicMgr::GetFacebookPic(const Text& fbId, Function<void(Text, Texture)> callback) {
    // The id becomes part of an address, so only digits pass: "" and "12a" are answered with no
    // picture and no request.
    bool isNumber = !fbId.IsEmpty() && fbId.View().find_first_not_of("0123456789") == TextView::npos;
    if (!isNumber || fbId == "0") return callback(fbId, {});
    if (const Texture* known = pictures.Find(fbId)) return callback(fbId, *known);

    Text address = Format("{0}/{1}/picture?width=84&height=84&type=normal",
                          ConfigurationController::Instance().SocialPicturesURL, fbId);
    Download(address, [this, fbId, callback](const Texture& picture, const Text& failure) {
        // Nothing is stored after a failure, so a later request for the same id tries again.
        if (picture.IsNone()) return DebugUtil::LogError("GetPicture() {0}", failure);
        // Stored before the callback, so that a request made from within it already finds the
        // picture.
        pictures[fbId] = picture;
        callback(fbId, picture);
    });
}

void FacebookPicMgr::Download(const Text& address, Function<void(const Texture&, const Text&)> done) {
    struct Arrival {
        Bytes bytes;
        HttpCall call;
    };
    // Shared by both callbacks, since the transfer outlasts this method.
    auto arrival = std::make_shared<Arrival>();
    auto ended = [arrival, address, done](const HttpAnswer& answer) {
        arrival->call = {};
        if (answer.status == 0) return done({}, "Response null " + address);
        if (!answer.IsSuccess())
            return done({}, Format("Unexpected response from server, status = {0}", answer.status));
        // An overlong body is kept past the limit, never cut to fit, so its size still gives it
        // away here.
        bool fits = arrival->bytes.size() <= LargestPictureBytes;
        done(fits ? Texture::Decode(arrival->bytes, LargestPictureSide) : Texture(), "no picture, or too large a one");
    };
    auto received = [arrival](const HttpAnswer& part) {
        // Adding stops once the limit is passed, so the excess is at most one part. A body of
        // exactly 1048576 bytes is still accepted.
        if (arrival->bytes.size() <= LargestPictureBytes) arrival->bytes += part.body;
        if (arrival->bytes.size() > LargestPictureBytes) arrival->call.Abort();
    };
    arrival->call = Engine::Current().http.Send(
        {.address = address, .connectTimeout = 5, .timeout = 20, .fragmentSize = 16 << 10}, ended, received);
}

}  // namespace account
