// Knows why the game sent the player away and for how long, and runs what waits for the player's return.
#pragma once

#include "engine/base/function.h"
#include "game/core/sub_system.h"

namespace framework {

enum class PauseReasonMask : uint8_t { BindFacebook = 1, LikeUs = 2, RateUs = 4, Pay = 8, Share = 16 };

class GamePauseManager : public GlobalSystem<GamePauseManager>, public IPauseListener {
public:
    // Just before the player is sent out of the game; the next return forgets it.
    void RegisterPauseReason(PauseReasonMask mask) { pauseReason |= static_cast<int>(mask); }
    // Called once, at the next return.
    void AddCallback(Function<void()> callback) { callbacks.push_back(std::move(callback)); }

    void OnPauseChanged(bool pause) override;
    // An empty hook.
    void OnResumeFromBackground() {}

private:
    int pauseReason = 0;
    std::vector<Function<void()>> callbacks;
    double pauseTime = 0;  // real seconds since the start
};

}  // namespace framework
