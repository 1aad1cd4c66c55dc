// Names of layers, counted from 0. Node layers say which cameras draw a node and which rays hit it; of two sorting
// layers the later one lies on top.
#pragma once

#include <vector>

#include "engine/base/text.h"

namespace engine {

class LayerNames {
public:
    explicit LayerNames(std::vector<Text> names) : names(std::move(names)) {}
    int Index(TextView name) const;  // -1 when unknown
    Text Name(int index) const;      // none when there is no such layer
    void Set(std::vector<Text> newNames) { names = std::move(newNames); }

private:
    std::vector<Text> names;
};

LayerNames& NodeLayers();     // "Default", "UI" unless the game sets others
LayerNames& SortingLayers();  // likewise

// The bit of a node layer, for cameras and rays; 0 when it is unknown.
int LayerBit(TextView name);

}  // namespace engine
