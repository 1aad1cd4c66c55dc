// Answers what the account, the save, the version check and the downloads report: with a report to analytics, a notice,
// the choice between two saves, or a return to the login.
#pragma once

#include "engine/scene/routine.h"
#include "game/core/events/sdk_events.h"

namespace launch {

class SDKEventsHandler : public Component {
    COMPONENT(SDKEventsHandler)
public:
    void Created() override;

private:
    template <class Event>
    void LogWhenRaised(const char* line);
    Routine AfterTheLaunch(Function<void()> action);

    void OnProfileConflict(const ProfileConflictEvent& event);
    void OnLoginOnOtherDevice();
    void OnProfileReplaced(const ProfileReplacedEvent& event);
    void OnProfileFetched();
    void OnProfileResolved(const ProfileResolvedEvent& event);
    void OnCheckUpdate(const CheckUpdateEvent& event);
    void OnDownloadFile(const DownloadFileEvent& event);
    void OnDeepLink(const DeepLinkEvent& event);
    void OnConfirmWindow(const ConfirmWindowEvent& event);
};

}  // namespace launch
