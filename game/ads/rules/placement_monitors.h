// They lie on an ad's button, and tell analytics each time that it comes to be really offered to the player.
#pragma once

#include "engine/base/function.h"
#include "engine/scene/node.h"
#include "game/rooms.h"

namespace ads {

class AdPlacementMonitor : public Component {
public:
    // AdLogicManager calls it about ten times a second.
    void Check();
    void Destroyed() override;

protected:
    template <class Monitor>
    static void Attach(Ref<Node> button, TextView placementId, Function<bool()> customCheck);
    // Beyond a button that is shown and takes taps.
    virtual bool IsOffered() const { return true; }
    virtual void Report() const = 0;

    Text placementId;

private:
    Function<bool()> customCheck;
    bool validShould = false;
    double lastCheckTime = 0;
};

class AdRewardedVideoPlacementMonitor : public AdPlacementMonitor {
    COMPONENT(AdRewardedVideoPlacementMonitor)
public:
    // Once for a button.
    static void Bind(Ref<Node> button, TextView placementId, Function<bool()> customCheck = {});

private:
    bool IsOffered() const override;
    void Report() const override;
};

class AdOfferWallPlacementMonitor : public AdPlacementMonitor {
    COMPONENT(AdOfferWallPlacementMonitor)
public:
    static void Bind(Ref<Node> button, TextView placementId, Function<bool()> customCheck = {});

private:
    void Report() const override;
};

}  // namespace ads
