#include "game/core/settings/configuration_controller.h"

#include "engine/assets/assets.h"
#include "engine/assets/settings.h"
#include "engine/base/json.h"
#include "engine/base/record.h"
#include "engine/platform/content.h"
#include "game/core/singletons.h"

RECORD(core::ConfigurationController)

namespace core {

namespace {

constexpr const char* ConfigurationPath = "Settings/ConfigurationController";

// A copy, which stays when unused assets are unloaded.
struct KeptConfiguration : Singleton<KeptConfiguration> {
    ConfigurationController values = Settings<ConfigurationController>(ConfigurationPath);
};

}  // namespace

ConfigurationController& ConfigurationController::Instance() { return KeptConfiguration::Instance().values; }

ConfigurationController ConfigurationController::Shipped() {
    std::optional<Bytes> text = BuiltInContent().Read(AssetPath(ConfigurationPath) + ".json");
    if (!text) throw Error(Format("The build lacks its settings, \"{0}\"", ConfigurationPath));
    return FromJson<ConfigurationController>(*text);
}

}  // namespace core
