/*
 * Moves render targets between two lists that own them, lent and spares, while callers get mere
 * references. Create takes a spare of the same width, height and depth, or else makes a target;
 * Destroy brings it back. Release empties both lists, so targets still lent out go as well.
 */
#include "game/framework/scene/render_texture_factory.h"

namespace framework {

namespace {

auto TargetsSized(int width, int height, int depth) {
    return [=](const std::unique_ptr<RenderTarget>& target) {
        return target->Width() == width && target->Height() == height && target->depthBits == depth;
    };
}

}  // namespace

Ref<RenderTarget> RenderTextureFactory::Create(TextView name, int width, int height, int depth) {
    auto spare = std::ranges::find_if(spares, TargetsSized(width, height, depth));
    if (spare == spares.end()) {
        lent.push_back(std::make_unique<RenderTarget>(width, height, depth, antiAliasing));
    } else {
        lent.push_back(std::move(*spare));
        spares.erase(spare);
    }
    // Also replaces the name that a spare kept from its last use.
    lent.back()->name = name;
    return lent.back().get();
}

void RenderTextureFactory::Destroy(Ref<RenderTarget> target) {
    auto place = std::ranges::find(lent, target.Get(), &std::unique_ptr<RenderTarget>::get);
    if (place == lent.end()) return;
    if (std::ranges::count_if(spares, TargetsSized(target->Width(), target->Height(), target->depthBits)) <
        MaxCountAKey)
        spares.insert(spares.begin(), std::move(*place));
    // Removes an emptied entry if the target became a spare. Otherwise the entry still owns it,
    // and this deletes the target, as for a third of one size.
    lent.erase(place);
}

void RenderTextureFactory::SetAntiAliasing(int level) {
    antiAliasing = level;
    for (auto& target : lent) target->samples = level;
    for (auto& target : spares) target->samples = level;
}

void RenderTextureFactory::Release() {
    lent.clear();
    spares.clear();
}

}  // namespace framework
