// The languages that the game speaks.
#pragma once

namespace config {

constexpr const char* SupportedLocales[] = {"en", "de", "fr", "kr", "jp", "es", "pt", "zh", "zht", "ru"};

}  // namespace config
