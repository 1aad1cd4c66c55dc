// Makes a window smaller on a screen that is too narrow for it.
#pragma once

#include "engine/scene/node.h"

namespace engine {

// Sits on a node that is stretched over its parent, and scales that one: it still covers the parent, and the scale of
// the content is left to whatever moves it.
class ShrinkToFit : public Component {
    COMPONENT(ShrinkToFit)
public:
    Ref<Node> content;  // none: the widest child of a fixed width
    float margin = 24;  // what stays free at each side

    void Fields(FieldList& f) override;
    void Enabled() override { Fit(); }
    void SizeChanged() override { Fit(); }

private:
    void Fit();
    float ContentWidth() const;
};

}  // namespace engine
