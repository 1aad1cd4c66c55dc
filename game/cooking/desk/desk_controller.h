// The kitchen desk: it makes a map's template playable. It puts a station on each node that the map's tables name, owns
// seats and entrances, and is the hub through which taps reach the stations and food travels on from them.
#pragma once

#include "engine/base/function.h"
#include "engine/base/list.h"
#include "engine/motion/tween.h"
#include "game/rooms.h"

namespace cooking {

class AnimComponent;
class BaseComponent;
class CookComponent;
class FoodComponent;
class LevelCollection;
class PlateComponent;
struct OrderMatch;

class DeskController : public Component {
    COMPONENT(DeskController)
public:
    // In the order of their tables, which is the order of every search. Locked stations are there too, hidden.
    List<Ref<AnimComponent>> AnimComponents;
    List<Ref<CookComponent>> CookComponents;
    List<Ref<FoodComponent>> FoodComponents;
    List<Ref<PlateComponent>> PlateComponents;

    Ref<Node> NPCsNode;
    List<Ref<Node>> Entrances;   // left and right, just outside the screen
    float ScreenScaleRatio = 1;  // how much wider the screen is than the way that the map was drawn for
    Ref<Node> DustbinTS, EffectLandingPositionTS, FlyFoodRoot, FlyCoinRoot, ResponseRoot;
    bool IsPause = false;

    // --- life (desk_controller.cpp) ---

    // Once, when the collection knows this desk. Raises an error when the map lacks a node that every map needs.
    void Init(Ref<LevelCollection> collection);
    // By seconds of the level. Nothing while it is paused, or once it is won.
    void Tick(float dt);
    void Pause();
    void Resume();
    // For a retry: all is as at the start, and nothing is built anew.
    void ResetByGame();
    // Ends all sounds and destroys the map. A second call does no harm.
    void TearDown();

    // For boosts that are bought in the middle of a level, once the result has their flag.
    void SwitchToSuperCookHalfway();
    void SwitchToInstantCookHalfway();
    // For a second chance in a level where nothing may burn: what is done starts its wait anew.
    void ResetBurntCookComponentByBoost();
    void ThrowOverCookedFood();

    // Puts one of the shared effects, which lie outside the map, at a place in the world, and shrinks it as the map is.
    void PlaceEffect(Ref<Node> effect, Vec3 position) const;

    // Machines, then food areas, then plates. None, or (0, 0), for an unknown area.
    Ref<BaseComponent> GetAreaById(int areaId) const;
    Vec2 GetAreaWorldPosById(int areaId) const;

    // --- seats (desk_seats.cpp) ---

    // Takes a free seat, whose only child is its order bubble. None when there is none to give.
    Ref<Node> GetEmptySeat();
    int GetEmptySeatCount() const;
    void ResetSeatByName(TextView seatName);
    // Draws the seats, and so the bubbles, over all customers that there are.
    void TopSeats();
    // From 1: customers come to that seat only, and only while all are free.
    void SetFixedCustomerPositionIndex(int value) { fixedCustomerPositionIndex = value; }
    void ReSetFixedCustomerPositionIndex() { fixedCustomerPositionIndex = 0; }

    // --- taps (desk_taps.cpp) ---

    // Gives the station the tap area "NameLevelN", or else "Name". A locked one, of level -1, gets none.
    void BindResponseArea(TextView areaName, Ref<BaseComponent> component, int level);
    // The middle of the station's tap area, for whoever plays by touches; none when it has no area.
    std::optional<Vec2> ScreenPointOf(Ref<BaseComponent> component) const;
    void SetAllowClickDesk(bool value) { allowClickDesk = value; }
    void SetAllowDoubleClickDesk(bool value) { allowDoubleClickDesk = value; }
    // A tap at a point of the ResponseRoot; with (0, 0), the touches that began in this frame. With `force` also while
    // taps are not allowed.
    void CheckClickEvent(Vec2 clickPos, bool force);

    // --- from station to station (desk_routing.cpp) ---
    // Each answers whether some station took the food, or would. A `cook`, which may be none, delivers what it has made;
    // from a tapped station `from` the food is only seen to come.

    // True when the area has a plate, whether that takes the food or not.
    bool AddProductionFoodToPlateOneByOne(Ref<CookComponent> cook, int foodId, int areaId);
    bool Precheck_AddChildFoodToPlateOneByOne(int areaId);
    // One portion to each plate that takes it, `gatherCount` at most.
    bool AddProductionFoodToPlate(Ref<CookComponent> cook, int foodId, int gatherCount);
    // To the first plate that takes it; only then `taken` runs.
    bool AddChildFoodToPlate(int foodId, const Function<void()>& taken = {}, Ref<BaseComponent> from = nullptr);
    bool Precheck_AddChildFoodToPlate(int foodId);
    bool CheckIfHasPlateArea(int foodId);

    // One portion to each empty area of that food, `gatherCount` at most.
    bool AddAndShowLimitFood(Ref<CookComponent> cook, int foodId, int gatherCount);
    bool IsLackLimitFood(int foodId);
    bool CheckIfHasLimitFoodArea(int foodId);

    bool AddKeepInputOrderFood(int foodId, Ref<BaseComponent> from = nullptr);
    bool Precheck_AddKeepInputOrderFood(int foodId);
    bool AddAndShowRawFood(int foodId, Ref<BaseComponent> from = nullptr);
    bool Precheck_AddAndShowRawFood(int foodId);

    // --- to customers and the dustbin (desk_serving.cpp) ---

    // Empties the station and flies the food to the customer who needs it most. False when nobody has ordered it.
    bool ProvideFoodToCustomer(int foodId, Ref<BaseComponent> component);
    bool Precheck_ProvideFoodToCustomer(int foodId, Ref<BaseComponent> component);
    bool IfHasFoodFlying() const { return !servings.empty(); }
    // Shows a copy of `targetFood` flying from a station and shrinking in the dustbin; without one, the picture of the
    // food. Then `action` runs.
    void ThrowFood(Ref<Node> targetFood, int foodId, Function<void()> action = {}, Ref<BaseComponent> from = nullptr);

    void Destroyed() override;

private:
    struct Seat {
        Ref<Node> node;
        bool isTaken = false;
    };
    struct TapArea {
        Ref<Node> node;
        Ref<BaseComponent> station;
    };
    struct Serving {
        Ref<Node> food;
        Tween flight;
    };

    Ref<Node> Require(TextView path) const;
    Ref<Node> FindHungNode(TextView path) const;
    void CreateFoodAreasAndPlates();
    void CreateAnimatedStations();
    void CreateCookingStations();
    void TryAutoServe();
    void ContinueToCook() { ThrowOverCookedFood(); }

    void ApplyDecorations();
    void ShowBackground();

    void SetUpSeats();
    void FitEntrances();
    void SizeChanged() override { PutEntrancesOffScreen(); }
    void PutEntrancesOffScreen();
    void FreeSeats();

    void CollectTapAreas();
    bool BindTapAreas(TextView name, Ref<BaseComponent> component);
    void TapAtPixel(Vec2 pixel);
    void DoCheckLickEvent(Vec2 clickLocalPos);
    List<TapArea> TapAreasAt(Vec2 point) const;
    bool TrySingleTap(const List<TapArea>& hits);
    bool TryRepeatedTap(const List<TapArea>& hits);
    void PlainTap(const TapArea& hit);

    void LandServing(Ref<Node> food, int foodId, const OrderMatch& order);
    void EndFlights();

    Ref<LevelCollection> collection;
    int autoServeFrames = 0;  // counted from the start of the attempt, so that a seed always plays the same
    bool isTornDown = false;

    List<Seat> seats;
    int fixedCustomerPositionIndex = 0;

    List<TapArea> tapAreas;
    bool allowClickDesk = true, allowDoubleClickDesk = true;
    Ref<BaseComponent> lastClickStation;  // of a tap that did nothing, and so may begin a double tap
    double lastClickTime = 0;

    List<Serving> servings;  // in the air
};

}  // namespace cooking
