/*
 * Shows the candies collected during a cooking level and links the level to the candy event.
 * CandyInLevel answers the level's questions from the event's model, while the count itself is
 * kept by the level. CreateCounter makes the counter, and FlyCandy then passes it the level's new
 * total whenever a collecting customer has been served in full. The number changes as the flying
 * candies land, not when they set out.
 */
#include "game/events/candy/candy_in_level.h"

#include "engine/base/random.h"
#include "game/cooking/customers/avatar.h"
#include "game/cooking/customers/avatar_config.h"
#include "game/cooking/customers/customer.h"
#include "game/cooking/customers/order_frame_controller.h"
#include "game/cooking/level/level_collection.h"
#include "game/core/utils/utils.h"
#include "game/events/candy/halloween_candy_model.h"
#include "game/events/shared/event_button.h"
#include "game/framework/audio_logic_manager.h"
#include "game/ui/rewards/fly_transform_effect.h"
#include "game/ui/ui_manager.h"

namespace events::candy {

constexpr EActivityType CandyKind = HalloweenCandyInLevel::ActivityType;
// Bounds for the show only, not for the count: a total of 1 sends 2 candies, 4 sends 4 and 50
// sends 6.
constexpr int FewestCandiesInFlight = 2, MostCandiesInFlight = 6;
// Each candy flies longer than the one before, so they land in turn: the first after 0.7 seconds,
// the sixth after 0.7 + 5 * 0.2 = 1.7.
constexpr float FirstCandySeconds = 0.7f, SecondsBetweenCandies = 0.2f;

static Text InCandyFolder(TextView name) { return Format("Prefabs/UI/Cooking/HalloweenCandy/HalloweenCandy{0}", name); }

// candyNum is the level's total so far, not what this customer added.
void HalloweenCandyGameUIController::SetData(int candyNum, Ref<Node> source) {
    Ref<Node> target = node->Find("HalloweenCandy");
    Vec3 from = source->Position(), way = target->Position() - from;
    AudioLogicManager::Instance().PlaySound("sfx_get_sugar");
    for (int i = 0; i < Clamp(candyNum, FewestCandiesInFlight, MostCandiesInFlight); ++i) {
        // The bend is scaled by the way to go. From (0, 0) to (10, 20) it lies between -4 and 2
        // across and between 8 and 18 up, so a candy may first swing away from its target.
        Vec2 bend{from.x + way.x * SharedRandom().Float(-0.4f, 0.2f),
                  from.y + way.y * SharedRandom().Float(0.4f, 0.9f)};
        Ref flight = CreateFrom<FlyTransformEffect>(InCandyFolder("FlyCandy"), node);
        flight->InitData(source, bend, target, FirstCandySeconds + SecondsBetweenCandies * i, 0,
                         [this, flight, candyNum] {
                             flight->node->Destroy();
                             // A late one of an earlier customer takes nothing back.
                             shown = std::max(shown, candyNum);
                             // Every landing writes the number, but only the first to bring a
                             // higher total changes it. If 5 is shown and a candy sent at 3 lands
                             // late, it stays 5.
                             node->Find("NumberText")->Get<Label>()->text = ToText(shown);
                         });
    }
}

void HalloweenCandyDiscontinueWarningController::ShowStake() {
    view.scene->Find("Count")->Get<Label>()->text = Utils::TimesText(warning.level->GetCurrentActivityCount(CandyKind));
}

void CandyInLevel::CreateCompletedLine(Ref<Node> parent, const LevelCollection& level) {
    // A closed event adds no line to the level's result.
    if (!Candy().IsActivityOpened()) return;
    Ref<Node> line = CreateFrom(InCandyFolder("CompletedCandyQuantity"), parent);
    line->Find("CandyQuantityGroup/QuantityText")->Get<Label>()->text =
        ToText(level.GetCurrentActivityCount(CandyKind));
}

bool CandyInLevel::IsActivityOpened() const { return Candy().IsActivityOpened(); }
Text CandyInLevel::ActivityId() const { return Candy().ActivityId; }
const ActivityConfigInterface& CandyInLevel::Config() const { return HalloweenCandyActivityConfigManager::Instance(); }
// The reason for the change is dropped here; the model takes the score alone.
void CandyInLevel::AddScoreCount(int score, const ItemChangeReasonArgs&) { Candy().AddScoreCount(score); }

void CandyInLevel::OpenWarning(const FailWarning& warning) {
    UIManager::OpenWindow<HalloweenCandyDiscontinueWarningController>("HalloweenCandy/HalloweenCandyDiscontinueWarning",
                                                                      warning);
}

Ref<Node> CandyInLevel::CreateCounter(LevelCollection& level, Ref<Node> parent) {
    // A level that isn't collecting for this event gets no counter, and the member keeps what it
    // held.
    if (!level.IsCollectionActivity.Get(NameOf(CandyKind))) return nullptr;
    counter = CreateFrom<HalloweenCandyGameUIController>(InCandyFolder("GameUI"), parent);
    return counter->node;
}

void CandyInLevel::FlyCandy(LevelCollection& level, const Customer& customer) {
    // Needs a counter made by CreateCounter, as it is used without a check. The candies start from
    // the customer's order, and one not yet served in full sends none.
    if (AvatarConfig::IsCollectionAvatarName(NameOf(CandyKind), customer.Avatar->AvatarName) &&
        customer.OrderController->IsProvideAll(false))
        counter->SetData(level.GetCurrentActivityCount(CandyKind), customer.OrderController->PraiseTS);
}

}  // namespace events::candy
