/*
 * Takes a cell from the shared pool when the placeholder enters its area, and gives it back when
 * it leaves. Init must come before the first check, which uses the template and the callback.
 */
#include "game/ui/spare/ui_reuseable.h"

#include "engine/base/list.h"
#include "engine/scene/engine.h"
#include "game/core/singletons.h"

namespace ui {

namespace {

struct ReusableCells : Singleton<ReusableCells> {
    List<Ref<Node>> free;
};

}  // namespace

void UIReuseable::Init(Ref<Node> childTemplate, Rect availableRect, Function<void(Ref<Node>)> initChildCallback) {
    cellTemplate = childTemplate;
    area = availableRect;
    initChild = std::move(initChildCallback);
    child = nullptr;
}

void UIReuseable::FixedFrame() {
    secondsToFirstCheck -= Engine::Current().clock.frameTime;
    if (secondsToFirstCheck > 0) return;
    bool inside = area.Contains(node->Position().XY());
    if (inside && !child) initChild(child = GetReusedCell(cellTemplate, node));
    // The cell stays active under this node until another placeholder takes it from the pool.
    if (!inside && child) ReusableCells::Instance().free.push_back(std::exchange(child, nullptr));
}

Ref<Node> UIReuseable::GetReusedCell(Ref<Node> childTemplate, Ref<Node> parent) {
    List<Ref<Node>>& free = ReusableCells::Instance().free;
    free.RemoveIf([](Ref<Node> cell) { return !cell || cell->IsDoomed(); });  // with their windows
    // The template counts only when the pool is empty. Otherwise the cell freed last is taken,
    // whichever template it came from, so placeholders in use together need interchangeable ones.
    if (free.empty()) free.push_back(childTemplate->CopyInto(parent));
    Ref<Node> cell = free.back();
    free.pop_back();
    cell->SetParent(parent, Keep::Nothing);
    cell->SetActive(true);
    cell->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    cell->SetSize(parent->Size());
    cell->SetLocalPosition({});
    return cell;
}

void UIReuseable::ClearPool() { ReusableCells::Instance().free.clear(); }

}  // namespace ui
