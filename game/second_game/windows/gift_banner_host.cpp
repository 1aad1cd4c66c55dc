/*
 * Shows a gift banner as a view of its own, tied to a panel in another window. Show clears away an
 * earlier host and opens a new one on a bare node, and OnOpen then builds the slot and attaches
 * the banner to it. LateFrame keeps position and drawing order in step with the panel, and OnClose
 * disposes of the banner.
 */
#include "game/second_game/windows/gift_banner_host.h"

#include "engine/scene/layers.h"
#include "engine/ui/canvas.h"

namespace second_game {

void BrenvikGiftBannerHost::Show(Ref<Node> panel, Function<void()> onPaid, Function<void()> onAllFlown) {
    Brenvik::UIManager& views = Brenvik::UIManager::Instance();
    Hide();
    // Hide only starts the leaving, so the old host can still be found here. It is forgotten and
    // removed at once to make room for the new one.
    if (Ref<BrenvikGiftBannerHost> leaving = BrenvikUI::FindView<BrenvikGiftBannerHost>()) {
        views.Forget(leaving.Get());  // it would keep its place until the next fixed step
        leaving->OnRemove();
    }
    Ref<Node> ground = Node::Create("BrenvikGiftBannerHost");
    ground->SetLayer(NodeLayers().Index("UI"));
    views.OpenWithInstance<BrenvikGiftBannerHost>(ground, Data{panel, onPaid, onAllFlown});
}

void BrenvikGiftBannerHost::Hide() { BrenvikUI::Hide<BrenvikGiftBannerHost>(); }

void BrenvikGiftBannerHost::OnOpen(const UIData& data) {
    BrenvikView::OnOpen(data);
    const Data& given = data.Get<Data>();
    // The host fills its parent, because Place takes the host's rectangle as the room the slot
    // must fit in.
    node->SetAnchors({0, 0}, {1, 1});
    node->SetOffsets({}, {});
    anchor = given.Anchor;
    slot = Node::Create("GiftBanner", node);
    slot->SetLayer(node->Layer());
    slot->SetSize({754, 340});
    Place(slot, anchor);
    banner = GiftBannerFactory::Attach(this, slot, given.OnPaid, given.OnAllFlown);
    // Without a banner to show, the empty host is switched off but stays open until Hide.
    if (!banner) node->SetActive(false);
}

// It follows its panel: while that swells in, and below whatever opens above that.
void BrenvikGiftBannerHost::LateFrame() {
    if (!anchor) return;
    Place(slot, anchor);
    if (Ref<Canvas> own = node->Get<Canvas>()) own->order = *anchor->GetAbove<Canvas>()->order;
}

void BrenvikGiftBannerHost::Place(Ref<Node> slot, Ref<Node> panel) {
    if (!panel) return;
    auto inRoom = [&](Vec2 point) { return slot->Parent()->FromWorld().Point(panel->ToWorld().Point(point)).XY(); };
    Rect paper = panel->LocalRect(), room = slot->Parent()->LocalRect();
    Vec2 bottom = inRoom({paper.Centre().x, paper.y}), right = inRoom({paper.Right(), paper.Centre().y});
    Vec2 half = slot->Size() / 2;
    // Below if it fits, with the slot's centre half its height under the panel. With a height of
    // 340 and the room's bottom at -700, a panel ending at -300 gives -640, which fits, and the
    // centre lies at -470. One ending at -400 gives -740, so the slot goes to the right, pushed
    // back as far as the room's edge demands.
    slot->SetLocalPosition(bottom.y - slot->Height() >= room.y
                               ? Vec2{bottom.x, bottom.y - half.y}
                               : Vec2{std::min(right.x + half.x, room.Right() - half.x), right.y});
}

void BrenvikGiftBannerHost::OnClose() {
    if (banner) std::exchange(banner, nullptr)->Dispose();
    BrenvikView::OnClose();
}

}  // namespace second_game
