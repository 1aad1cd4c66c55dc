/*
 * Hands out settings records that are kept in the asset cache. Loading the asset reads only the
 * JSON text, because the reader isn't told the record's type. The first LoadSettings call for a
 * path supplies that type, makes the record and parses the text into it; later calls get the same
 * record back.
 */
#include "engine/assets/settings.h"

#include "engine/assets/assets.h"
#include "engine/base/error.h"
#include "engine/base/format.h"
#include "engine/base/json.h"
#include "engine/base/log.h"

namespace engine {

namespace {

// The file's text, and the record once somebody has said which it is.
class SettingsAsset : public Asset {
public:
    static constexpr const char* AssetType = "Settings";
    std::optional<Bytes> text;
    const ValueType* type = nullptr;
    std::unique_ptr<void, void (*)(void*)> record{nullptr, nullptr};
};

Asset* ReadSettingsAsset(const AssetRequest& request) {
    auto* settings = new SettingsAsset;
    settings->text = request.ReadFile({"json"});
    if (!settings->text) LogOnce(LogLevel::Warning, Format("missing: Settings \"{0}\"", request.path));
    return settings;
}
const AssetKind settingsAssets(SettingsAsset::AssetType, &ReadSettingsAsset);

}  // namespace

const void* LoadSettings(TextView path, const ValueType& type, void* (*make)(), void (*free)(void*)) {
    SettingsAsset& settings = *Assets::Current().Load<SettingsAsset>(path);
    // Types are compared by address, so a record type must be described by one and the same
    // ValueType object in every call.
    if (settings.type == &type) return settings.record.get();
    if (settings.type) throw Error(Format("the settings \"{0}\" were read as another record before", path));
    settings.type = &type;
    // Made before the text is looked at, so that a missing file still leaves a new record to
    // return.
    settings.record = {make(), free};
    Text error;
    if (settings.text && !ReadJson(*settings.text, {type, settings.record.get()}, {}, &error))
        LogOnce(LogLevel::Error, Format("{0}: {1}", settings.Path(), error));
    return settings.record.get();
}

}  // namespace engine
