// What passes between the game and its plugins. The numbers in these records are those of plugin_constants.h.
#pragma once

#include <optional>

#include "engine/base/function.h"
#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/analytics/plugins/plugin_constants.h"

namespace analytics {

enum class AD_Type { Unknown, Interstitial, RewardVideo, CrossPromotion, Banner, OfferWall, Mrec, Count };
enum class AD_Event_Type { Impression, Click };

struct PluginDefine {
    Text pluginParam = "";  // its id at the service, such as an app token
    Text pluginName = "";   // its type: "Adjust"
    Text pluginVersion = "";

    Text ToString() const;
};

struct SDKError {
    int err = Constants::kErrorSuccess;
    int channelErrno = 0;  // -1 when the text is the outside service's own
    Text errmsg{};

    Text ToString() const;
};

// Who has logged in. It holds tokens: never log it whole.
struct UserInfo {
    Text userId{}, userName{}, userToken{}, email{};
    int status = Constants::kLoginStatusNotLogin;
    List<int> userPermissions{};
    Text appleIdentityToken{}, appleAuthorizationCode{};
    int facebookMode = 0;  // 1 after a limited login

    // From the fields of a native message, as far as they reach; none without any.
    static std::optional<UserInfo> Decode(const List<Text>& parts, int startIndex);
};

// One ad unit of one network.
struct AdsUnitDefine {
    Text key{};  // see GetKey
    Text pluginParam{}, pluginName{}, placement{}, networkName{};
    AD_Type type = AD_Type::Unknown;
    bool destorySelf = true;
    double ecpmFloor = 0;
    int weight = 0;
    bool needReward = false;
    Function<void(bool)> showPreCallback{}, showPostCallback{};
    int waitRequestMillisecond = 0;
    Text adUnitIdentifier{}, networkPlacement{}, creativeIdentifier{}, revenuePrecision{}, dspName{}, instanceId{};

    // "param@name", as they were when it was first asked for.
    const Text& GetKey();
};

struct PreloadAdsParam {
    Text placement{};
    AD_Type type = AD_Type::Unknown;
};

struct PARAMErrorReport {
    Text logFilePath{}, reason{};
    List<Text> stackTrace{};
    Text gameVersion{};
    int urgentLevel = 0;
    Text userId{}, userContact{};
    int64_t utcTimeInSeconds = 0;
    Text description{};
};

}  // namespace analytics
