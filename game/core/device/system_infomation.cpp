/*
 * Asks the platform for the advertising id and keeps it in the singleton. The request is
 * asynchronous: OnRuntimeLoad starts it, and RequestADIDCallback stores a successful answer.
 */
#include "game/core/device/system_infomation.h"

#include "game/core/debug_util.h"
#include "game/core/utils/utils.h"

namespace core {

void SystemInfomation::OnRuntimeLoad() {
    DebugUtil::Log("Start Runtimeload SystemInfomation");
    Utils::GetADIDByPlatformAsync(&RequestADIDCallback);
}

void SystemInfomation::RequestADIDCallback(const Text& adid, bool success, const Text&) {
    // A failure leaves the id as it was.
    if (!success) return;
    DebugUtil::Log(" SystemInfomation completed , and trigger the event, adid = {0}", adid);
    Instance().adid = adid;
}

}  // namespace core
