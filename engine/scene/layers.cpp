/*
 * Two process-wide lists translate layer names to indexes and back. They are made on first use and
 * never deleted, so the references handed out stay valid.
 */
#include "engine/scene/layers.h"

namespace engine {

int LayerNames::Index(TextView name) const {
    auto found = std::find(names.begin(), names.end(), name);
    return found == names.end() ? -1 : static_cast<int>(found - names.begin());
}

Text LayerNames::Name(int index) const {
    return index >= 0 && index < static_cast<int>(names.size()) ? names[static_cast<size_t>(index)] : Text();
}

LayerNames& NodeLayers() {
    static auto* layers = new LayerNames({"Default", "UI"});
    return *layers;
}

LayerNames& SortingLayers() {
    static auto* layers = new LayerNames({"Default", "UI"});
    return *layers;
}

int LayerBit(TextView name) {
    int index = NodeLayers().Index(name);
    // With the initial names "UI" has index 1, so its bit is 1 << 1 = 2.
    return index < 0 ? 0 : 1 << index;
}

}  // namespace engine
