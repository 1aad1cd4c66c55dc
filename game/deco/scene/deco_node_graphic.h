// A node in the scene: the child of its area's template that its items hang on, and the bubble above it.
#pragma once

#include "game/deco/scene/deco_graphic.h"

namespace deco {

class BubbleButtonController;
class DecoNode;

class DecoNodeGraphic : public DecoGraphic {
public:
    explicit DecoNodeGraphic(DecoNode& node) : node(node) {}

    Ref<BubbleButtonController> BubbleButton;  // from the first time that it is needed, until the node is built
    Ref<Node> Area109Node;                     // its root, if it is the harbour's node
    bool IsEndArea109NodeAnim = true;          // false while the harbour's old item is still leaving

    // Those of the item that stands there, else its own, else its root.
    Ref<Node> TipTransform() const;
    Ref<Node> CameraTipTransform() const;

    void Show();
    void Hide();
    // To be called while the node still has its old item.
    void changeItem(int itemId);
    // The harbour is hidden until it opens, and shows its old and its new item one after the other.
    void HandleArea109Node();

    void ShowBubble(bool isShow);
    void RecycleBubble();

private:
    Text TEMPLATE_PATH() const override { return ""; }
    void OnLoad() override;
    void OnUnload() override;
    void RemoveShownItem();
    void CreateBubble();

    DecoNode& node;
    Ref<Node> tipTransform, cameraTipTransform;
};

}  // namespace deco
