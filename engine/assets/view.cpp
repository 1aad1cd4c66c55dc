#include "engine/assets/view.h"

#include <pugixml.hpp>
#include <sstream>

#include "engine/assets/template.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/strings.h"

namespace engine {

namespace {
struct KnownView {
    const char* templatePath;
    View* (*make)();
};
std::vector<KnownView>& KnownViews() {
    static auto* views = new std::vector<KnownView>;
    return *views;
}
}  // namespace

ViewKind::ViewKind(const char* templatePath, View* (*make)()) { KnownViews().push_back({templatePath, make}); }

std::vector<Text> View::Missing() const {
    std::vector<Text> missing;
    for (BoundChild* child : children)
        if (!child->LookUp(root ? root->Find(child->path) : nullptr))
            missing.push_back(Format("{0}: no {1} at \"{2}\"", Name(), child->Wanted(), child->path));
    return missing;
}

bool View::Bind(Ref<Node> newRoot) {
    root = newRoot;
    std::vector<Text> missing = Missing();
    for (const Text& line : missing) LogOnce(LogLevel::Warning, line);
    return missing.empty();
}

std::vector<Text> CheckViews() {
    std::vector<Text> problems;
    for (const KnownView& known : KnownViews()) {
        std::unique_ptr<View> view(known.make());
        Ref<Template> bound = Assets::Current().Load<Template>(known.templatePath);
        if (!bound) {
            problems.push_back(Format("{0}: there is no template \"{1}\"", view->Name(), known.templatePath));
            continue;
        }
        view->root = bound->root;
        for (const Text& line : view->Missing()) problems.push_back(Format("{0} in \"{1}\"", line, known.templatePath));
    }
    return problems;
}

static void AddToStub(pugi::xml_node node, TextView path, const char* component) {
    for (const Text& name : Split(path, "/", EmptyPieces::Drop)) {
        pugi::xml_node child = node.find_child_by_attribute("node", "name", name.Chars());
        if (!child) (child = node.append_child("node")).append_attribute("name") = name.Chars();
        node = child;
    }
    if (TextView(component) != "node" && !node.child(component)) node.prepend_child(component);
}

Text StubTemplate(TextView path) {
    pugi::xml_document stub;
    pugi::xml_node root = stub.append_child("template").append_child("node");
    root.append_attribute("name") = Text(path.substr(path.rfind('/') + 1)).Chars();
    bool isKnown = false;
    for (const KnownView& known : KnownViews()) {
        if (AssetPath(known.templatePath) != AssetPath(path)) continue;
        isKnown = true;
        std::unique_ptr<View> view(known.make());
        for (const BoundChild* child : view->children) AddToStub(root, child->path, child->Wanted());
    }
    if (!isKnown) return {};
    std::ostringstream text;
    stub.save(text, "    ", pugi::format_indent | pugi::format_no_declaration);
    return text.str();
}

}  // namespace engine
