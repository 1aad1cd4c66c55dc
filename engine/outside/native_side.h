// The code that a phone's build has beside the game, called by name:
//
//     bool installed = Outside<NativeSide>().AskBool("isAppInstalled", {packageId});
//
// Without a native side calls are skipped, and results are "", 0 and false.
#pragma once

#include <variant>

#include "engine/base/list.h"
#include "engine/outside/service.h"

namespace engine {

using NativeValue = std::variant<std::monostate, Text, int, bool>;

// A component that hears what the native side sends to its node.
class NativeReceiver {
public:
    virtual void NativeMessage(const Text& name, const Text& text) = 0;

protected:
    ~NativeReceiver() = default;
};

class NativeSide : public OutsideService {
public:
    virtual bool IsPresent() const { return false; }

    virtual NativeValue Call(const Text& /*operation*/, const List<NativeValue>& /*arguments*/) { return {}; }
    // The same, for a result of one kind; one of another kind counts as none.
    Text AskText(const Text& operation, const List<NativeValue>& arguments = {});
    int AskNumber(const Text& operation, const List<NativeValue>& arguments = {});
    bool AskBool(const Text& operation, const List<NativeValue>& arguments = {});

    // What the native side reports, from any thread: a message for the receivers on the active node of that name.
    void ReportMessage(Text nodeName, Text name, Text text);
};

}  // namespace engine
