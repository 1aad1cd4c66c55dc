// Says whether the game may use the network. One that starts without it watches for it; it is never taken away again.
#pragma once

#include "engine/base/function.h"
#include "engine/scene/routine.h"
#include "game/core/sub_system.h"

namespace framework {

class NetworkSubSystem : public GlobalSystem<NetworkSubSystem>, public IInitable {
public:
    void Init() override;
    bool UseNetwork() const { return useNetwork; }

protected:
    // The proof that the network is back.
    virtual Routine LoadVersionFile(Function<void(bool)> onComplete);

private:
    Routine WatchForNetwork();
    void OnVersionFileLoaded(bool success);

    bool useNetwork = false;
};

}  // namespace framework
