/*
 * Ties views to the nodes of a template by path, and checks templates against what the views ask
 * for. Each BoundChild enters itself in its view's list, which LookUp walks to find nodes and
 * components, ListMissing to name the gaps and Needs to describe what is wanted. Each ViewKind
 * enters itself in a shared list, from which CheckViews tries the views on their templates and
 * StubTemplate writes a first template for a path.
 */
#include "engine/assets/view.h"

#include <fnmatch.h>

#include <pugixml.hpp>
#include <sstream>

#include "engine/assets/template.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/strings.h"

namespace engine {

namespace {

// Made on first use, so that a ViewKind built during static initialisation finds it whatever the
// order of source files. It is never deleted, so static kinds can still take themselves out at
// exit.
std::vector<const ViewKind*>& KnownViews() {
    static auto* views = new std::vector<const ViewKind*>;
    return *views;
}

bool IsTemplateOf(const ViewKind& kind, TextView path) {
    return fnmatch(AssetPath(kind.templatePath).Chars(), AssetPath(path).Chars(), 0) == 0;
}

std::vector<Text> TemplatesOf(const ViewKind& kind) {
    constexpr TextView Extension = ".xml";
    TextView pattern = kind.templatePath;
    std::vector<Text> paths;
    for (const Text& file : Assets::Current().ListFiles(pattern.substr(0, pattern.find('*')))) {
        if (!file.View().ends_with(Extension)) continue;
        TextView path = file.View().substr(0, file.View().size() - Extension.size());
        if (IsTemplateOf(kind, path)) paths.emplace_back(path);
    }
    return paths;
}

void CheckViewKind(const ViewKind& kind, std::vector<Text>& problems) {
    std::unique_ptr<View> view(kind.make());
    std::vector<Text> paths = TemplatesOf(kind);
    if (paths.empty()) problems.push_back(Format("{0}: there is no template \"{1}\"", view->Name(), kind.templatePath));
    for (const Text& path : paths) {
        Ref<Template> drawn = Assets::Current().Load<Template>(path);
        for (const Text& line : view->BindAndCheck(drawn ? drawn->root : nullptr))
            problems.push_back(Format("{0} in \"{1}\"", line, path));
    }
}

// Creates only the nodes of the path that aren't there yet, so "Box" and "Box/Buy" share one Box.
// An empty path stays at the given node. Components are put in front of child nodes, and one that
// is already there isn't repeated.
void AddToStub(pugi::xml_node node, const View::Need& need) {
    for (const Text& name : Split(need.path, "/", EmptyPieces::Drop)) {
        pugi::xml_node child = node.find_child_by_attribute("node", "name", name.Chars());
        if (!child) (child = node.append_child("node")).append_attribute("name") = name.Chars();
        node = child;
    }
    for (const ComponentType* component : need.components)
        if (component && !node.child(component->name)) node.prepend_child(component->name);
}

}  // namespace

BoundChild::BoundChild(Origin origin, const char* path) : origin(origin), path(path) {
    // The view keeps this address, so the object has to stay where it is. LookUp follows the order
    // of entry, so a child that starts from another must be constructed after it.
    origin.view->children.push_back(this);
}

Text BoundChild::PathFrom(const Text& rootPath) const {
    Text start = origin.child ? origin.child->PathFrom(rootPath) : rootPath;
    // The slash is left out when either side is empty, so an empty path names the starting node
    // itself.
    return start + (start.View().empty() || !*path ? "" : "/") + path;
}

bool View::Bind(Ref<Node> newRoot) {
    std::vector<Text> missing = BindAndCheck(newRoot);
    for (const Text& line : missing) LogOnce(LogLevel::Warning, line);
    return missing.empty();
}

std::vector<Text> View::BindAndCheck(Ref<Node> newRoot) {
    std::vector<Text> missing;
    if (!LookUp(newRoot)) ListMissing(Name(), "", missing);
    return missing;
}

bool View::LookUp(Ref<Node> newRoot) {
    root = newRoot;
    bool isWhole = true;
    for (BoundChild* child : children) {
        Ref<Node> start = child->origin.child ? child->origin.child->node : root;
        child->node = start ? start->Find(child->path) : nullptr;
        // The walk goes on after a failure, so that no child keeps a node from an earlier root. An
        // inner view is looked up even below a null node, for the same reason.
        isWhole &= child->Take();
        if (View* inner = child->Inner()) isWhole &= inner->LookUp(child->node);
    }
    return isWhole;
}

void View::ListMissing(const char* viewName, const Text& rootPath, std::vector<Text>& lines) const {
    for (BoundChild* child : children) {
        Text path = child->PathFrom(rootPath);
        const ComponentType* wanted = child->Components().empty() ? nullptr : child->Components().front();
        // Take is asked again to learn which children failed, so LookUp must have run just before.
        if (!child->Take())
            lines.push_back(Format("{0}: no {1} at \"{2}\"", viewName, wanted ? wanted->name : "node", path));
        if (View* inner = child->Inner()) inner->ListMissing(viewName, path, lines);
    }
}

// Reads only paths and component types, so the view needn't be bound.
std::vector<View::Need> View::Needs(const Text& rootPath) const {
    std::vector<Need> needs;
    for (BoundChild* child : children) {
        Text path = child->PathFrom(rootPath);
        needs.push_back({path, child->Components()});
        if (View* inner = child->Inner())
            for (const Need& need : inner->Needs(path)) needs.push_back(need);
    }
    return needs;
}

ViewKind::ViewKind(const char* templatePath, View* (*make)()) : templatePath(templatePath), make(make) {
    KnownViews().push_back(this);
}

ViewKind::~ViewKind() { std::erase(KnownViews(), this); }

const std::vector<const ViewKind*>& ViewKind::All() { return KnownViews(); }

std::vector<Text> CheckViews() {
    std::vector<Text> problems;
    for (const ViewKind* kind : KnownViews()) CheckViewKind(*kind, problems);
    return problems;
}

Text StubTemplate(TextView path) {
    pugi::xml_document stub;
    pugi::xml_node root = stub.append_child("template").append_child("node");
    // Without a slash, rfind gives npos and adding 1 wraps to 0, so the whole path becomes the
    // name; "shop/row" gives "row".
    root.append_attribute("name") = Text(path.substr(path.rfind('/') + 1)).Chars();
    bool isKnown = false;
    // Several kinds may fit one path, and their needs are merged into the same stub.
    for (const ViewKind* kind : KnownViews()) {
        if (!IsTemplateOf(*kind, path)) continue;
        isKnown = true;
        std::unique_ptr<View> view(kind->make());
        for (const View::Need& need : view->Needs()) AddToStub(root, need);
    }
    if (!isKnown) return {};
    std::ostringstream text;
    stub.save(text, "    ", pugi::format_indent | pugi::format_no_declaration);
    return text.str();
}

}  // namespace engine
