// The lobby's guidances.
#pragma once

#include "game/second_game/guidance/brenvik_guide.h"

namespace second_game {

// First Play, then the player's head. Nothing while teaching is off.
void ActivateLobbyGuidance();

// Pauses the level that runs while a step is shown, and reports each step. However it ends, it counts as done.
class BaseGamePlayGuidanceHandler : public NewbieGuidanceHandler {
public:
    using NewbieGuidanceHandler::NewbieGuidanceHandler;
    void OnStepBegin(int stepIndex) override;
    void OnStepEnd(int stepIndex) override;
    void OnStop() override;
};

class LevelBtnGuidance : public BaseGamePlayGuidanceHandler {
public:
    static constexpr TextView Key = "LevelBtnGuidance";
    LevelBtnGuidance();
    bool CanBeginNow() const override;
};

class AvatarGuidance : public BaseGamePlayGuidanceHandler {
public:
    static constexpr TextView Key = "AvatarGuidance";
    AvatarGuidance();
    bool CanBeginNow() const override;
    void OverrideTarget(int stepIndex, Ref<Node>& target) const override;
    bool IsStepCompleted(int stepIndex) override;
};

// It never begins by itself.
class IOSShopGuidanceHandler : public NewbieGuidanceHandler {
public:
    static constexpr TextView Key = "IOSShopGuidanceHandler";
    IOSShopGuidanceHandler();
    bool CanBeginNow() const override { return false; }
    void OnStop() override { GuidanceModel::SetGuidanceCompleted(Name); }
};

}  // namespace second_game
