// What a plugin in a phone's native code would send and be sent: records, and the delimited text that they travel as.
// Nothing is escaped: a field with a delimiter in it falls apart.
#pragma once

#include "game/analytics/plugins/plugin_records.h"

namespace analytics {

struct PaymentInfo {
    Text productId, payload, desc, paymentId;
    int count = 0, productType = 0;
    Text purchaseReceipt, purchaseSignature, purchaseInfo;
};

struct DataStatPurchase : PaymentInfo {
    Text userId;
    int revenue = 0;

    DataStatPurchase& CopyPaymentInfo(const PaymentInfo& payment);
};

struct DataStatLogin {
    Text userId;
};

struct ProductInfo {
    Text productId{}, description{}, title{}, localePrice{};
    int productType = Constants::kProductTypeConsume, price = 0;

    Text ToString() const;
    // Five texts a product. Decoding gives none where fewer are left, and raises an error for a number that is none.
    List<Text> Encode() const;
    static std::optional<ProductInfo> Decode(const List<Text>& parts, int startIndex);
    static List<ProductInfo> DecodeMany(const List<Text>& parts, int startIndex);
};

struct SDKPluginError {
    Text pluginId;
    SDKError error;
};

// Messages

struct MessageBase {
    int msg = 0;
    Text pluginId, context;
    std::optional<SDKError> error;

    void Clear() { *this = {0, "", "", {}}; }
};
struct MSGPayment : MessageBase {
    PaymentInfo paymentInfo;
};
struct MSGPaymentArray : MessageBase {
    List<PaymentInfo> paymentInfos;
};
struct MSGProductArray : MessageBase {
    List<ProductInfo> productInfos;
};
struct MSGAdsLoaded : MessageBase {
    AdsUnitDefine adsUnit;
};
struct MSGAdsWatched : MessageBase {
    AdsUnitDefine adsUnit;
};
struct MSGAdsPlayFinished : MessageBase {
    AdsUnitDefine adsUnit;
};
struct MSGAdsAvailabilityChanged : MessageBase {
    AdsUnitDefine adsUnit;
    bool newAvailability = false;
};
struct MSGNetworkStatusChanged : MessageBase {
    int newStatus = Constants::kNetworkStatusUnknown;
};

// Arguments and results

struct PARAMLogin {
    List<int> permissions;
    Text context;
};
struct PARAMProductArray {
    List<ProductInfo> infos;
};
struct PARAMPay {
    Text productId, desc, payload;
    int count = 0;
};
struct RETPluginArray {
    List<PluginDefine> allPlugins;
};
struct RETAdsUnitArray {
    List<AdsUnitDefine> units;
};

namespace Util {

// Empty parts are kept; an empty text has no parts.
List<Text> DecodeNativeMessage(TextView msg);
List<Text> DecodeStructString(TextView str);
Text EncodeStructString(const List<Text>& parts);

// From the smaller of a and b up to the larger, rounded up.
int Float01MapToInteger(float value01, int a, int b);
// Without the letters that lie outside the basic plane.
Text RemoveEmojiFromString(const Text& text);

}  // namespace Util

}  // namespace analytics
