// Shows the templates of content/gallery, or of another folder, a page at a time. The arrow keys and two small arrows
// turn the pages.
//
// A page lies on a canvas that is 750 high. One that brings its own camera stands at the root of the scene.
#pragma once

#include "engine/scene/node.h"

namespace launch {

class Gallery : public engine::Component {
    COMPONENT(Gallery)
public:
    // The pages whose names contain this, with the first one shown; "prefabs/ui/mail/" names another folder. Throws an
    // Error when there is none.
    static engine::Ref<Gallery> Open(engine::TextView namePart);

    // The paths of their templates.
    const std::vector<engine::Text>& Pages() const { return pages; }
    // Before the first page comes the last one.
    void Show(int number);
    void HideArrows() { arrows->SetActive(false); }

    void Frame() override;

private:
    void AddArrow(engine::TextView name, int step);

    std::vector<engine::Text> pages;
    int shown = 0;
    engine::Ref<engine::Node> paper, arrows, page;
};

}  // namespace launch
