/*
 * Shows the buildings of an event's shop and runs the boxes on its progress line. A RewardPoint
 * stores no box: it asks its describe function for a fresh one at each refresh and tap, and leaves
 * the decision whether the box may open to its claim function. PlaceRewardPoints only makes and
 * places the points, so the caller must Init each one before it is refreshed or tapped.
 */
#include "game/events/shared/building_shop.h"

#include "engine/ui/pointer.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/utils/utils.h"
#include "game/deco/deco_item.h"
#include "game/deco/deco_world.h"
#include "game/events/shared/town_prizes.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace events {

constexpr float BoxOpeningSeconds = 0.5f;

Ref<TipRewardController> ShowItemsTip(const List<UIItemData>& items, Ref<Node> target) {
    Map<ResourceId, int> rewards;
    // Entries of the same kind are added up, so 2 and 3 of one item show as 5.
    for (auto [id, count] : items) rewards[id] += count;
    Ref tip = UIManager::OpenWindow<TipRewardController>(TipRewardController::Path);
    tip->ShowTipMsg(rewards, target);
    return tip;
}

void BuildingCardView::Show(int buildingId, State state) const {
    icon->sprite = TownPrizes::BuildingIcon(buildingId);
    name->SetTerm(TownPrizes::BuildingName(buildingId));
    locked->SetActive(state == State::Locked);
    forSale->SetActive(state == State::ForSale);
    // Just one of the three nodes is on at a time. The price and the condition are left to the
    // caller.
    owned->SetActive(state == State::Owned);
}

// --- boxes -----------------------------------------------------------------------------------------------------------

void RewardPoint::Init(Function<Box()> box, Function<bool()> claimBox) {
    describe = std::move(box);
    claim = std::move(claimBox);
    view.Bind(node);
    OnClick(view.button, this, &RewardPoint::OnTap, false);
}

void RewardPoint::Refresh() {
    Box box = describe();
    view.open->sprite = box.open;
    view.closed->sprite = box.closed;
    view.open.node->SetActive(box.isClaimed);
    view.closed.node->SetActive(!box.isClaimed);
    view.needed->text = Utils::FormatNumber(box.needed);
    view.animator->Play(box.isReached && !box.isClaimed ? "Point_Available" : "Point_Non");
}

void RewardPoint::OnTap() {
    Box box = describe();
    if (box.isClaimed) return;
    // The box was read before the claim, so the opening shows what it held. A refused claim leads
    // to the tip instead.
    if (claim()) return void(Start(ShowOpening(box)));
    Ref tip = ShowItemsTip(box.items, view.tipPlace);
    if (Ref<DecoItem> building = DecoWorld::ItemLib().Get(box.buildingId))
        tip->AddReward("BuildingIconAtlas", building->Config.buildingIcon,
                       LocalizationManager::Instance().GetLocalizedString(building->Config.name));
}

// The box is taken by value, since the routine runs on after OnTap and its local box are gone.
Routine RewardPoint::ShowOpening(Box box) {
    TouchLock lock(this);
    view.animator->Play("Point_Open");
    co_await Seconds(BoxOpeningSeconds);
    // Waits for the animation, or the picture would change to the open box too early.
    Refresh();
    // The building gets a window of its own after the items, and only if it has an icon.
    CommonGetRewardController::Open(box.items, box.source, true, [buildingId = box.buildingId] {
        if (Ref<Sprite> icon = TownPrizes::BuildingIcon(buildingId))
            CommonGetSpecialRewardController::Open(List<Ref<Sprite>>{icon});
    });
}

List<Ref<RewardPoint>> PlaceRewardPoints(Ref<Node> line, const List<int>& needs, int highest) {
    List<Ref<RewardPoint>> points;
    Ref<Node> pattern = line->Find("Point");
    for (int needed : needs) {
        Ref<Node> point = pattern->Copy();
        point->SetName(Format("Point{0}", points.size() + 1));
        point->SetAnchoredPosition({line->Width() * needed / std::max(highest, 1), point->AnchoredPosition().y});
        points.push_back(point->Add<RewardPoint>());
    }
    // Hidden only after the copying, so that the copies start out visible.
    pattern->SetActive(false);
    return points;
}

}  // namespace events
