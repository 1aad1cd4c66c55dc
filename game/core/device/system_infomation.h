// The device's advertising id, which is asked for once at the start.
#pragma once

#include "game/core/singletons.h"

namespace core {

class SystemInfomation : public Singleton<SystemInfomation> {
public:
    static void OnRuntimeLoad();
    static void RequestADIDCallback(const Text& adid, bool success, const Text& error);
    // None until the device has told it, which it may never do.
    static Text GetADID() { return Instance().adid; }

private:
    Text adid;
};

}  // namespace core
