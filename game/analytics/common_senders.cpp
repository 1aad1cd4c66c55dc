/*
 * Builds the events that any game has and passes them to the queue. Each sender fills one record,
 * and SendCommonEvent wraps it in a BiEventCommon without the player state that BiUtil adds.
 * Exceptions take a longer path: SendException describes and logs them, SendErrorEvent limits how
 * many go out, and the crash reports get a line as well once Firebase runs.
 */
#include <cxxabi.h>

#include "engine/outside/reporting.h"
#include "game/analytics/bi_manager.h"
#include "game/core/debug_util.h"
#include "game/core/device/device_helper.h"
#include "game/core/firebase_state.h"

namespace analytics {

// The window is in milliseconds.
constexpr uint64_t ERROR_EVENT_SLIDE_WINDOW_SIZE = 10'000, ERROR_EVENT_MAX_COUNT_IN_WINDOW = 10;
// Depths run from 0 to 4, so one call reports five exceptions at most, the outer one included.
constexpr int DeepestException = 4;

// Nothing is guarded here: a record without a place raises its error in the caller.
void BIManager::SendCommonEvent(const Message& message) {
    BiEventCommon wrapper;
    if (!wrapper.Place(message)) throw Error(Format("{0} is no record of a common event", message.Name()));
    SendEvent(wrapper);
}

void BIManager::SendCommonGameEvent(CommonGameEventType commonGameEventType, const List<Text>& args) {
    BiEventCommon::CommonGameEvent event;
    event.commonGameEventType = commonGameEventType;
    event.params = args;
    SendCommonEvent(event);
}

// The flag goes into the named extras and not into the positional params, as the text "True" or
// "False".
void BIManager::SendApplicationEvent(CommonGameEventType type, const char* name, bool value) {
    BiEventCommon::CommonGameEvent event;
    event.commonGameEventType = type;
    event.extras[name] = ToText(value);
    SendCommonEvent(event);
}

void BIManager::SendCommonOpsEvent(TextView eventType, TextView eventId, CommonOpsEventAction eventAction,
                                   const List<Text>& args) {
    BiEventCommon::CommonOpsEvent event;
    event.eventType = eventType;
    event.eventId = eventId;
    event.eventAction = eventAction;
    event.params = args;
    SendCommonEvent(event);
}

void BIManager::SendCommonMonetizationAdEvent(CommonMonetizationAdEventType eventType, TextView placement,
                                              CommonMonetizationAdEventFailedReason reason, const List<Text>& args) {
    BiEventCommon::CommonMonetizationAdEvent event;
    event.monetizationEventType = eventType;
    event.placement = placement;
    event.reason = reason;
    event.params = args;
    SendCommonEvent(event);
}

// NameOf yields text, so the call goes to the overload above and not back to this one.
void BIManager::SendCommonMonetizationAdEvent(CommonMonetizationAdEventType eventType,
                                              CommonMonetizationAdEventPlacement placement,
                                              CommonMonetizationAdEventFailedReason reason, const List<Text>& args) {
    SendCommonMonetizationAdEvent(eventType, NameOf(placement), reason, args);
}

void BIManager::SendCommonMonetizationIAPEvent(CommonMonetizationIAPEventType eventType, TextView placement,
                                               CommonMonetizationIAPEventFailedReason reason, TextView productId,
                                               TextView transactionId, const List<Text>& args) {
    BiEventCommon::CommonMonetizationIAPEvent event;
    event.monetizationEventType = eventType;
    event.placement = placement;
    event.reason = reason;
    event.productId = productId;
    event.transctionId = transactionId;
    event.params = args;
    SendCommonEvent(event);
}

void BIManager::SendDebugEvent(const Map<Text, Text>& infos) {
    BiEventCommon::DebugEvent event;
    event.infos = infos;
    SendCommonEvent(event);
}

// --- errors ----------------------------------------------------------------------------------------------------------

void BIManager::SendErrorEvent(const BiEventCommon::ErrorEvent& errorEvent) {
    {
        // A std::mutex can't be taken twice by one thread. The block ends before SendCommonEvent,
        // which leads to the queue that the same lock guards.
        std::lock_guard lock(queueLock);
        uint64_t window = DeviceHelper::CurrentTimeMillis() / ERROR_EVENT_SLIDE_WINDOW_SIZE;
        // Windows are fixed stretches of the clock: 19,999 ms lies in window 1, 20,000 ms in
        // window 2. std::exchange stores the new number and returns the old one, and a difference
        // starts the count afresh.
        if (std::exchange(errorEventSlidingWindow, window) != window) errorEventCountInWindow = 0;
        // The count is tested before it grows, so counts 0 to 10 pass and 11 is dropped.
        if (errorEventCountInWindow > ERROR_EVENT_MAX_COUNT_IN_WINDOW) return;
        ++errorEventCountInWindow;
    }
    SendCommonEvent(errorEvent);
}

// __cxa_demangle allocates its result with malloc, hence std::free. It returns null for a name it
// can't read, and then the raw name is used.
static Text NameOfType(const std::type_info& type) {
    std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), std::free);
    return name ? name.get() : type.name();
}

// Of a stack, only the place where an Error was raised is known.
static BiEventCommon::ErrorEvent DescribeException(const std::exception_ptr& exception) {
    // An exception_ptr reveals its type only when it is thrown again. Handlers are tried in order,
    // so Error stands before the more general ones to keep its place in the source.
    BiEventCommon::ErrorEvent event;
    event.logType = "Exception";
    try {
        std::rethrow_exception(exception);
    } catch (const Error& error) {
        event.errno_ = NameOfType(typeid(error));
        event.errmsg = error.Message();
        event.stack = Format("{0}:{1}", error.Place().file_name(), error.Place().line());
    } catch (const std::exception& error) {
        // typeid of the reference gives the actual class, so a std::runtime_error is reported
        // under its own name.
        event.errno_ = NameOfType(typeid(error));
        event.errmsg = error.what();
    } catch (...) {
        // Anything else that was thrown, such as an int, has no message to read.
        event.errno_ = "unknown";
    }
    return event;
}

// Exceptions thrown with std::throw_with_nested also derive from std::nested_exception. For others
// the result is null, which ends the recursion in SendException.
static std::exception_ptr InnerOf(const std::exception_ptr& exception) {
    try {
        std::rethrow_exception(exception);
    } catch (const std::nested_exception& outer) {
        return outer.nested_ptr();
    } catch (...) {
        return nullptr;
    }
}

void BIManager::SendException(const std::exception_ptr& exception, int depth, TextView protocol) {
    // A failing upload must not feed itself.
    if (!exception || protocol == "CSendEvents") return;
    BiEventCommon::ErrorEvent event = DescribeException(exception);
    event.protocol = protocol;
    Text line = Format("Error Type: {0} , Msg : {1}\n Stack : {2}", event.errno_, event.errmsg, event.stack);
    DebugUtil::LogError("{0}", line);
    SendErrorEvent(event);
    // Existing() is asked so that reporting an error does not itself create the Firebase state.
    // The line is captured by copy, because the posted call may run after this function has
    // returned.
    if (const auto* firebase = FirebaseState::Existing(); firebase && firebase->Initialized)
        Post([line] { Outside<CrashReports>().RecordError(line); });
    // The outer exception is reported before the inner ones, and each counts towards the limit in
    // SendErrorEvent.
    if (depth < DeepestException) SendException(InnerOf(exception), depth + 1, protocol);
}

}  // namespace analytics
