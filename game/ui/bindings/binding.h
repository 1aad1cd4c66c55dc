// What the views of this folder are made of, and how their fields are called.
//
// A child has one field: its node's name in lower camel case, without "_", "*" and blanks. "__NumberText" is
// `numberText`, "**LevelCell0" is `levelCell0`, the root is `self`. Children of one name each add what sets them apart:
// `rareGroupTitleText`, `puzzleImage12`. All that the child has is reached through that field:
//
//     view.buyButton                      the component that its line names first
//     view.buyButton.node                 its node, which is also its rectangle
//     view.buyButton.Its<Image>()         a further component; the kit's pieces may do without
//     view.scrollView.content             and `.viewport`
//     view.levelCell0->boxBubble          a child of a nested view
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/core/scene/code_gen_view.h"

namespace ui {

// A view that always puts its root at its parent's origin.
class CentredView : public View {
public:
    // False when a child is missing.
    bool FindChildren(Ref<Node> root) {
        root->SetLocalPosition({});
        return Bind(root);
    }
};

// A text in the player's language, with the label that shows it.
using BoundText = Bound<LocalizeTextMeshUi, Label>;

// Sets a CodeGenView's two names for its template.
#define ASSET_PATHS(window)                                   \
    static constexpr const char* AssetPath4UIWindow = window; \
    static constexpr const char* AssetPath4Component = "UI/" window;

}  // namespace ui
