/*
 * Converts between the flat lists of texts that native messages carry and the records of the game.
 * Util splits a message into fields, and the Decode functions then read them by position from a
 * start index. Two small helpers for numbers and text stand at the end.
 */
#include "game/analytics/spare/native_messages.h"

#include <cmath>

#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "game/analytics/plugins/sdk.h"
#include "game/analytics/spare/plugin_collections.h"

namespace analytics {

// Encode, Decode and DecodeMany all depend on this count; change it together with the field order
// in both.
constexpr int TextsInProduct = 5;

static int NumberInField(const Text& field) {
    if (std::optional<int> number = ParseInt(field)) return *number;
    throw Error(Format("\"{0}\" is no number", field));
}

DataStatPurchase& DataStatPurchase::CopyPaymentInfo(const PaymentInfo& payment) {
    // Assigns the base part only, so what DataStatPurchase adds of its own stays as it was.
    PaymentInfo::operator=(payment);
    return *this;
}

Text ProductInfo::ToString() const {
    return Format("[ProductInfo id:{0} title:{1} price:{2} localePrice:{3} type:{4} description:{5}]", productId, title,
                  price, localePrice, productType, description);
}

List<Text> ProductInfo::Encode() const {
    // Decode reads the fields in this same order. The localePrice is not sent, so it is lost on
    // the way.
    return {productId.View(), ToText(productType), ToText(price), description.View(), title.View()};
}

std::optional<ProductInfo> ProductInfo::Decode(const List<Text>& parts, int startIndex) {
    if (parts.size() < startIndex + TextsInProduct) return {};
    return ProductInfo{.productId = parts[startIndex],
                       .description = parts[startIndex + 3],
                       .title = parts[startIndex + 4],
                       .productType = NumberInField(parts[startIndex + 1]),
                       .price = NumberInField(parts[startIndex + 2])};
}

List<ProductInfo> ProductInfo::DecodeMany(const List<Text>& parts, int startIndex) {
    List<ProductInfo> products;
    // With 12 parts from index 0, products are read at 0 and 5; the two parts left over are too
    // few and are ignored. A field that is no number throws, and the whole list is lost.
    for (; std::optional<ProductInfo> product = Decode(parts, startIndex); startIndex += TextsInProduct)
        products.push_back(*product);
    return products;
}

static List<int> PermissionsInField(const Text& field) {
    List<int> permissions;
    for (const Text& piece : Split(field, ",")) {
        // A bad piece is logged and skipped, so "1,x,3" still gives 1 and 3.
        if (std::optional<int> number = ParseInt(piece))
            permissions.push_back(*number);
        else
            SDK::FormatError("UserInfo.Create ----> {0} is not a valid permission number:{1}", piece, "no number");
    }
    return permissions;
}

std::optional<UserInfo> UserInfo::Decode(const List<Text>& parts, int startIndex) {
    if (parts.empty()) return {};
    auto field = [&](int index) { return ArrayExtensions::GetWithDefault(parts, startIndex + index, Text()); };
    UserInfo user{.userId = field(0), .userName = field(1), .userToken = field(2), .email = field(3)};
    // NumberInField throws on a text that is no number, so a message that ends earlier must not
    // get there; the status then keeps its default.
    if (startIndex + 4 < parts.size()) user.status = NumberInField(field(4));
    if (startIndex + 5 < parts.size()) user.userPermissions = PermissionsInField(field(5));
    return user;
}

List<Text> Util::DecodeNativeMessage(TextView msg) {
    return msg.empty() ? List<Text>() : Split(msg, Constants::kNativeMessageDelimiter);
}

List<Text> Util::DecodeStructString(TextView str) {
    return str.empty() ? List<Text>() : Split(str, Constants::kStructDelimiter);
}

Text Util::EncodeStructString(const List<Text>& parts) {
    using IEnumerableExtensions::ToStringEx;
    // Nothing escapes the delimiter, so no part may contain it, or it comes back as two.
    Text joined = Join(parts, Constants::kStructDelimiter);
    DebugUtil::Log("EncodeStructString:{0}", ToStringEx(parts, "struct"));
    DebugUtil::Log("After EncodeStructString:{0}", ToStringEx(DecodeStructString(joined), "struct"));
    return joined;
}

int Util::Float01MapToInteger(float value01, int a, int b) {
    auto [low, high] = std::minmax(a, b);
    // The bounds may come in either order. From 10 to 20, 0.25 gives 10 + ceil(2.5) = 13, and only
    // 0 gives 10 itself. The 64-bit difference can't overflow, and min catches float rounding
    // above the upper bound.
    return std::min(high, ToInt(double(low) + std::ceil(float(int64_t(high) - low) * value01)));
}

Text Util::RemoveEmojiFromString(const Text& text) {
    if (text.IsEmpty()) return text;
    std::u32string letters = ToLetters(text);
    // Goes by code point alone: everything above U+FFFF is removed, including rare Chinese
    // characters, while symbols below it, such as U+2764, stay.
    std::erase_if(letters, [](char32_t letter) { return letter > 0xFFFF; });
    return FromLetters(letters);
}

}  // namespace analytics
