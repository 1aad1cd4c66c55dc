// How the Inspector draws each kind of value: its own row, and the level below it.
#pragma once

#include "game/debug/inspector/inspector.h"

namespace debug {

class VisualizerBase {
public:
    virtual Text GetLabelPostfix() const { return ""; }
    // Behind the label. This and InspectChildren answer whether they have changed anything.
    virtual bool InspectSelf(const Text& /*path*/, Subject&) const { return false; }
    virtual bool HasChildren() const { return false; }
    // Without a foldout.
    virtual bool AlwaysShowChildren() const { return false; }
    virtual bool InspectChildren(Inspector&, const Text& /*path*/, Subject&) const { return false; }
};

// By the value's type. A number whose name speaks of a time, and that is one, is shown as a date.
const VisualizerBase& GetVisualizer(const Text& name, const Subject& value);

}  // namespace debug
