// How the player is classed: the server's record of him, and how likely he is to pay. From its first use on it fetches
// that record every two minutes, and tells the server of account and device every five.
//
//     PlayerPropertiesManager::Instance().ManualUpload();    // after a purchase
#pragma once

#include "engine/base/enum.h"
#include "game/core/singletons.h"
#include "game/net/messages/personas_common.h"

namespace analytics {

ENUM(PlayerPurchaseType, UNKNOWN, PAID, HIGH_POSSIBILITY_TO_PAY, LOW_POSSIBILITY_TO_PAY, NO_POSSIBILITY_TO_PAY)

class PlayerPropertiesManager : public Manager<PlayerPropertiesManager> {
    COMPONENT(PlayerPropertiesManager)
public:
    static constexpr float SYNC_INTERVAL = 120, UPLOAD_INTERVAL = 300;
    static constexpr const char* PLAYER_PROPERTIES_KEY = "PlayerPropertiesPb";

    PlayerPurchaseType PurchaseType() const { return playerType; }
    // The campaign that brought the player has decided it.
    bool PlayerPurchaseTypeMarketingOverride() const;
    // The server's record has come at least once in this run.
    bool IsInitialized() const { return isInitialized; }
    const Personas& PlayerProperties() const { return personas; }

    // All at once, without waiting for the first two minutes.
    void Init(Function<void(bool synced)> callback = {});
    // The record's copy among the preferences.
    void Load();
    void Save() const;
    // Answers false at once while another is on its way.
    void Sync(Function<void(bool synced)> callback = {});
    void Upload();
    void ManualUpload();

    void FetchPlayerPurchaseType();
    // The class that the server gives to the player's campaign; UNKNOWN without one.
    void FetchMarketingOverrides(Function<void(PlayerPurchaseType)> callback);
    // In any case, and without white space.
    static bool fuzzyContains(TextView text, TextView part);

    void Frame() override;

private:
    void TakeMarketingOverride(PlayerPurchaseType type);

    float syncTimer = 0, uploadTimer = 0;
    bool syncLock = false, isInitialized = false;
    PlayerPurchaseType playerType = PlayerPurchaseType::UNKNOWN;
    Personas personas;
};

}  // namespace analytics
