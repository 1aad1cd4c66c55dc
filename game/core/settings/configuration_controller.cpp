/*
 * Gives the build's settings in two ways: a shared record kept for the run, and a fresh copy
 * parsed straight from the built-in content.
 */
#include "game/core/settings/configuration_controller.h"

#include "engine/assets/assets.h"
#include "engine/base/json.h"
#include "engine/base/record.h"
#include "engine/platform/content.h"
#include "game/core/settings/kept_settings.h"

RECORD(core::ConfigurationController)

namespace core {

ConfigurationController& ConfigurationController::Instance() { return KeptSettings<ConfigurationController>(); }

ConfigurationController ConfigurationController::Shipped() {
    std::optional<Bytes> text = BuiltInContent().Read(AssetPath(Path) + ".json");
    // Defaults would pass for a DEBUG build without server addresses, so a missing file is an
    // error.
    if (!text) throw Error(Format("The build lacks its settings, \"{0}\"", Path));
    return FromJson<ConfigurationController>(*text);
}

}  // namespace core
