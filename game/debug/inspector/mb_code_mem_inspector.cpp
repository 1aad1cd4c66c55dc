/*
 * Draws the inspector's sections one below the other, all through the one Inspector `v`, so they
 * share its options, foldouts and searches. MBCodeMemInspector adds the GUI: it hangs this drawing
 * on the `contents` of an ImmediateGui, which calls it in every frame. The components, save, scene
 * and settings are looked up anew each time.
 */
#include "game/debug/inspector/mb_code_mem_inspector.h"

#include "engine/scene/application.h"
#include "engine/scene/scene.h"
#include "game/debug/common_tools.h"
#include "game/debug/gui/immediate_gui.h"
#include "game/debug/inspector/in_game_mem_inspector.h"

namespace debug {

constexpr float InspectorsShareOfScreen = 0.55f;

void ProfileWindow::_CodeMemInspecting() {
    GUIScroll scroll("Inspector");
    v.Inspect("Inspector Options", "options", Inspected(v.options));
    InspectNamedType();
    InspectSave();
    InspectScene();
    InspectApplication();
}

void ProfileWindow::InspectNamedType() {
    v.gui.LabelField("Input Type");
    inputType = GUITools::TextField("Input Type", inputType);
    GUITools::EndRow();
    const ComponentType* type = ComponentType::Find(inputType);
    // A name that is still being typed may fit no type, and then there is simply no list.
    if (!type) return;
    List<Element> found;
    Scene::Current().VisitAll([&](Component* component) {
        // The running number keeps the keys apart, and so the paths: "MyMain 0", "MyMain 1".
        if (type->includes(component)) found.push_back({Format("{0} {1}", inputType, found.size()), Ref(component)});
    });
    v.EditDict(inputType, found);
}

void ProfileWindow::InspectSave() {
    for (const auto& [name, root] : RootsOfSave()) v.Inspect(name, name, Inspected(root));
}

void ProfileWindow::InspectScene() {
    // The prefix keeps a scene root from sharing foldouts with a save root of the same name.
    for (Ref<Node> root : Scene::Current().Roots()) v.Inspect(root->Name(), Text("scene.") + root->Name(), root);
}

void ProfileWindow::InspectApplication() {
    Application& application = Application::Current();
    v.InspectMembers("application", {{"targetFrameRate", Inspected(application.targetFrameRate)},
                                     {"verticalSync", Inspected(application.verticalSync)},
                                     {"qualityLevel", Inspected(application.qualityLevel)}});
}

void MBCodeMemInspector::Created() {
    ImmediateGui::Create(node, InspectorsShareOfScreen)->contents = [this] {
        if (GUITools::Button("Close", "Close")) InGameMemInspector::SetOn(false);
        GUITools::EndRow();
        _CodeMemInspecting();
    };
}

}  // namespace debug
