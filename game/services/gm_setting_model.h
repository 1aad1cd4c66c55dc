// The document of settings that the server has for the whole game. The launch fetches it; it says which versions of the
// application are still supported, and where a new player begins.
#pragma once

#include "engine/base/json.h"
#include "game/core/singletons.h"

namespace services {

class GMSettingModel : public Singleton<GMSettingModel> {
public:
    static constexpr TextView Route = "Settings";
    static constexpr TextView PlatformKey = "google";  // the member of a value that is meant for this platform

    bool Ready = false;  // the fetch has ended, also if it has failed
    Json Settings = Json::Parse("{}");

    void Fetch();
    // Raises a CheckUpdateEvent, at once or when the server has been asked.
    static void CheckAppVersion();

private:
    void Take(const Text& document);
};

}  // namespace services
