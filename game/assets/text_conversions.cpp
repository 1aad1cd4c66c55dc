/*
 * Upper-cases the first character of a text, and reads the configured version code as a number.
 */
#include "game/assets/text_conversions.h"

#include "engine/base/strings.h"
#include "game/assets/asset_config_controller.h"

namespace CommonUtils {

Text FirstCharToUpper(TextView text) {
    // Splits into whole letters, so a first one of several bytes isn't cut.
    std::u32string letters = ToLetters(text);
    if (letters.empty()) return text;
    return ToUpper(FromLetters(letters.substr(0, 1))) + FromLetters(letters.substr(1));
}

int GetVersionCode() { return StringToInt(AssetConfigController::Instance().VersionCode); }

}  // namespace CommonUtils
