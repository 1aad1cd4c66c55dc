#include "engine/assets/view.h"

#include "engine/assets/template.h"
#include "engine/base/format.h"
#include "engine/base/log.h"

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

}  // namespace engine
