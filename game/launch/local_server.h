// The game server of this machine (server/), as a process beside the game. It ends with this, and when the game dies.
#pragma once

#include "engine/platform/shared_clock.h"
#include "game/net/wire/signer.h"

namespace launch {

class LocalServer {
public:
    // Listens when this returns; raises an Error if it doesn't. Without a folder it keeps nothing. The signer must be
    // that of the folder, if there is one. `words` go on its command line. One that follows the game's clock begins at
    // `firstMs`, and knows no time but what SetClock tells it.
    LocalServer(const Text& folder, const Signer& signer, const List<Text>& words = {},
                std::optional<int64_t> firstMs = {});
    ~LocalServer();
    LocalServer(const LocalServer&) = delete;

    // Puts its addresses in place of the build's; before the game's first request.
    void Introduce() const;
    void SetClock(int64_t utcMs) { clock.Set(utcMs); }

    const Text& Address() const { return address; }
    int ProcessId() const { return process; }

private:
    void End();

    SharedClock clock;
    int process = 0, lifeline = -1;
    Text address;
};

}  // namespace launch
