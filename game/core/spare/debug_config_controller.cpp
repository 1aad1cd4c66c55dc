/*
 * Serves the development settings from one record, read at the first call and then kept.
 */
#include "game/core/spare/debug_config_controller.h"

#include "engine/base/record.h"
#include "game/core/settings/kept_settings.h"

RECORD(core::DebugConfigController)

namespace core {

DebugConfigController& DebugConfigController::Instance() { return KeptSettings<DebugConfigController>(); }

}  // namespace core
