// Templates: node trees written down as XML.
//
//     <template title="Shop">                                        parameters, with their defaults
//       <node name="ShopWindow" size="900 600">
//         <ShopPanel price="3" buy="Box/Buy"/>                       a component and its fields
//         <panel name="Box" fill="24">                               the kit's panel: content/kit/panel.xml
//           <node name="Price" anchor="top left" at="16 -16"/>
//           <button name="Buy" text="{title}" size="220 112"/>
//         </panel>
//       </node>
//     </template>
//
// An element with a capital letter is a component of the node around it. Any other is a child: a plain `node`, or a
// copy of the kit's template of that name, whose parameters are attributes; <shop.row> is a feature's own piece,
// content/shop/row.xml. What stands inside such a copy is added to it (to the child that its <template slot="…">
// names); a component that it has already, or one derived from that, gets the fields. Its children can be changed and
// taken out:
//
//     <button name="Buy" text="Buy">
//       <in path="Text" name="BuyText" at="20 0"><Label size="30"/></in>
//       <drop path="Icon"/>
//     </button>
//
// Attributes of every node, applied in their order: name, active, size, width, height, at (from its anchor), anchor
// ("top left", "0.5 1"), pivot (as the anchor, unless given), fill (stretched over the parent, this far inside its
// edges: "24", "sides topAndBottom", "left top right bottom"), fillX and fillY (one axis: "24", "left right", "top
// bottom"), scale, turn (degrees), layer, tag, index (among its siblings so far).
//
// Any element is left out when its `if` is empty or "false", or says "{tone}=Milk" and the two differ; `unless` is the
// opposite. An empty attribute changes nothing, but for texts. "{0}" is no parameter and stays as it is.
//
// Fields that point to a node or component hold its path from their own node, or from the template's root with "/" in
// front; "." is the node itself. An empty value leaves a field as it is, unless that is a text.
#pragma once

#include "engine/assets/assets.h"
#include "engine/scene/node.h"

namespace engine {

class Template : public Asset {
public:
    static constexpr const char* AssetType = "Template";
    ~Template();
    // A new tree of nodes, named after the template's root with "(Clone)" behind.
    Ref<Node> Create(Ref<Node> parent) const { return root->CopyInto(parent); }
    Ref<Node> root;  // never runs; look, but don't change
};

// The template of this path below a parent; none when it is missing or damaged.
Ref<Node> CreateFromTemplate(TextView path, Ref<Node> parent);

// Read a template from text, for tools and tests. `origin` names it in messages.
Ref<Node> ReadTemplate(Assets& assets, TextView xml, TextView origin);

}  // namespace engine
