// The bubble over a node that can be worked on, where the player spends his keys. A first tap shows the name and the
// price, a second one pays. When the keys have flown here the node gets its item, or the player chooses one.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/core/resource_id.h"
#include "game/deco/widgets/follow_target_base.h"

namespace deco {

struct NodeBubbleView : View {
    VIEW(NodeBubbleView, "Prefabs/UI/UIWorld/UIWorldMainBubble")
    Bound<Button> selectButton{this, ""};
    Bound<Image> checkedIcon{this, "CheckedIcon"};
    Bound<Image> lockedIcon{this, "LockIcon"};
    Bound<Button> buyButton{this, "MessageGroup"};
    Bound<LocalizeTextMeshUi> nameText{buyButton, "MessageText"};
    Bound<LocalizeTextMeshUi> priceText{buyButton, "consumablesBg/NumberText"};
    Bound<Image> keyIcon{buyButton, "consumablesBg/consumablesIcon"};
    // The price once more, while the bubble is closed.
    Bound<Node> tag{this, "LockIcon/Tag"};
    Bound<LocalizeTextMeshUi> tagPrice{tag, "Number"};
    Bound<Image> tagKey{tag, "Key"};
    Bound<Node> tagFree{tag, "Free"};
};

class BubbleButtonController : public FollowTargetBase {
    COMPONENT(BubbleButtonController)
public:
    static constexpr const char* BUBBLE_TEMPLATE_PATH = NodeBubbleView::TemplatePath;
    enum class BubbleIconType { Build = 1, Clean, Maintain, Dismantle };

    // It is hidden afterwards.
    void BindNode(Ref<DecoNode> newNode);
    Ref<DecoNode> GetNode() const override { return decoNode; }
    // On the screen; but not when it sticks out at the top, where the bars are.
    bool Visible() const;
    void HideNodeBuyUI();
    void Recycle();

    void Created() override;
    void Enabled() override;
    void LateFrame() override;

private:
    void ShowWorkIcons();
    void ShowBuyView(bool isOpen);
    void Bob(bool bobs);
    bool IsFree() const;
    Vec3 Fitted(Vec3 place) const override;

    void OnBtnSelectNode();
    void showNodeBuyUI();
    void onBuyNode();
    void PayAndFly(ResourceId currency);
    static void handleNodeBuy(Ref<DecoNode> bought);
    static void continueChangeDirect(Ref<DecoNode> bought);

    NodeBubbleView view;
    Ref<DecoNode> decoNode;
    bool isFar = false;     // it rests then
    bool isBobbing = true;  // only on the screen
};

}  // namespace deco
