// A label whose text may hold tags for colours, sizes, pictures and links; rich_text.h lists them.
//
//     price->text = "<sprite=icons/coin> <color=tomato>450</color>";
#pragma once

#include "engine/scene/callbacks.h"
#include "engine/ui/label.h"
#include "engine/ui/pointer.h"

namespace engine {

class RichLabel : public Label {
    COMPONENT(RichLabel)
public:
    // The address of the link at a point around the pivot; none beside the links.
    Text LinkAt(Vec2 point) const;

    void Draw(Painter& painter) override;

private:
    void ReadRuns(std::vector<TextRun>& runs) const override;
};

// Beside a RichLabel, makes its links answer to a tap. Without it a label leaves clicks to the button that it lies on.
class Links : public Component, public ClickHandler {
    COMPONENT(Links)
public:
    Callbacks<Text> clicked;  // with the address

    void Created() override;
    void OnClick(const PointerEvent& event) override;
};

}  // namespace engine
