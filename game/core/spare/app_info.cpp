/*
 * Reads the build's notes on first use and keeps that one record.
 */
#include "game/core/spare/app_info.h"

#include "engine/base/record.h"
#include "game/core/settings/kept_settings.h"

RECORD(core::AppInfo)

namespace core {

AppInfo& AppInfo::Instance() { return KeptSettings<AppInfo>(); }

}  // namespace core
