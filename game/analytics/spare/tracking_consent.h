// The player's permission to be tracked across apps. Only some phones ask for it, and the ones that this game is built
// for don't: there the native bridge never needs to ask, and its requests do nothing.
#pragma once

#include "game/core/singletons.h"

namespace analytics {

// Says when the game may bring the matter up.
class IDFAManager : public Manager<IDFAManager> {
    COMPONENT(IDFAManager)
public:
    // The server's configuration "idfa".
    bool idfaSwitch = true;
    int showIntervalHour = 8, showLevelId = 1;
    Map<int, int> rewardsDic;  // counts by resource id
    Text minVersion = "14.5";

    // Asks for it, until a usable one has come.
    void GetServerConfig();

    void RequestPermision();
    void GotoSetting();
    bool NeedRequestMission() const;
    // The game has no window for that, so all that this does is to say so in the log.
    void TryToShowPermissionRequestWindow();
    bool canRequestPermission() const;
    bool CanShowIDFAIcon() const;

    void OnATTAccepted(const Text& /*message*/) {}
    void OnATTRefused(const Text& /*message*/) {}

private:
    void ApplyServerConfig(const Text& json);
    bool fetchServerFinish = false;
};

enum class NeedTrackingType { Null, NEED, ALREADY };

// Asks the system, and keeps among the preferences that it was answered.
class iOSATTManager : public Manager<iOSATTManager> {
    COMPONENT(iOSATTManager)
public:
    static constexpr const char* KEY_ATT_REQUEST_ALREADY = "ATTREQUESTALREADY";
    static constexpr const char* KEY_ATT_FORBID = "ATTFORBIDKeyVersion2";
    static constexpr const char* KEY_ATT_STATE_VALUE = "ATTSTATEVALUE";

    // Asks if that is needed, and not forbidden.
    void AutoTracking();
    NeedTrackingType GetNeedTrackingAuthorizationType() const { return NeedTrackingType::Null; }
    void SetForbidAutoModeState(bool state);
    // Fetches and keeps the short text "att.version" of the resource host.
    Routine RequestATTState();

    void OnATTAccepted(const Text& message);
    void OnATTRefused(const Text& message);
};

}  // namespace analytics
