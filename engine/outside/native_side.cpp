/*
 * Gives calls to a phone's native code typed results, and delivers its messages to components in
 * the scene. A message is posted first, and its node is looked up by name only when the posted
 * work runs, so the scene of that moment counts.
 */
#include "engine/outside/native_side.h"

#include "engine/base/error.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/scene/scene.h"

namespace engine {

template <class Kind>
static Kind NativeResultOr(const NativeValue& result, Kind fallback) {
    // get_if gives null for another kind and converts nothing: a native 1 asked for through
    // AskBool is false.
    const Kind* value = std::get_if<Kind>(&result);
    return value ? *value : fallback;
}

Text NativeSide::AskText(const Text& operation, const List<NativeValue>& arguments) {
    return NativeResultOr(Call(operation, arguments), Text(""));
}

int NativeSide::AskNumber(const Text& operation, const List<NativeValue>& arguments) {
    return NativeResultOr(Call(operation, arguments), 0);
}

bool NativeSide::AskBool(const Text& operation, const List<NativeValue>& arguments) {
    return NativeResultOr(Call(operation, arguments), false);
}

static List<Ref<Component>> NativeReceiversOn(Ref<Node> node) {
    List<Ref<Component>> receivers;
    if (!node) return receivers;
    for (Component* component : node->Components())
        if (dynamic_cast<NativeReceiver*>(component)) receivers.push_back(component);
    return receivers;
}

void NativeSide::ReportMessage(Text nodeName, Text name, Text text) {
    Post([nodeName, name, text] {
        // All receivers are collected before the first is called, since a handler may change the
        // node's components. One that is gone by its turn casts to null and is skipped.
        List<Ref<Component>> receivers = NativeReceiversOn(Scene::Current().Find(nodeName));
        if (receivers.empty()) LogWarning(Format("Nobody at \"{0}\" hears the native message \"{1}\"", nodeName, name));
        for (Ref<Component> each : receivers)
            if (auto* receiver = dynamic_cast<NativeReceiver*>(each.Get()))
                Guarded("a native message", [&] { receiver->NativeMessage(name, text); });
    });
}

}  // namespace engine
