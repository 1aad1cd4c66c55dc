/*
 * Switches the inspector window by making or destroying the one node that carries it; there is no
 * separate flag, so the node's handle is the state.
 */
#include "game/debug/inspector/in_game_mem_inspector.h"

#include "game/core/scene/scene_object_factory.h"
#include "game/core/singletons.h"
#include "game/debug/inspector/mb_code_mem_inspector.h"

namespace debug {

namespace {

struct InspectorHost : Singleton<InspectorHost> {
    Ref<Node> node;
};

}  // namespace

bool InGameMemInspector::On() { return bool(InspectorHost::Instance().node); }

void InGameMemInspector::SetOn(bool on) {
    if (on == On()) return;
    Ref<Node>& host = InspectorHost::Instance().node;
    // The handle is emptied before Destroy is called, so On() already answers false by then.
    if (!on) return SceneObjectFactory::Destroy(std::exchange(host, nullptr));
    host = SceneObjectFactory::Create("InGameMemInspector");
    host->Add<debug::MBCodeMemInspector>();
}

}  // namespace debug
