// The kitchen of a restaurant: foods and recipes, stations, decorations and upgrades. Nodes are named by their path
// below the desk; lists "by level" have one entry for each level of the upgrade.
#pragma once

#include "engine/base/enum.h"
#include "engine/base/record.h"
#include "game/rooms.h"

namespace config {

struct FoodConfig {
    int Id{};
    Text Name;
    Text Description;
    Text Type;  // letters: b goes into a station, c onto a plate, d is burnt, e can be handed out, f is ordered
    int Servable{};
    int UnlockLevel{};
    int FormulaId{};
    List<int> Ingredients;
    List<int> Price;  // by level
    Text Audio;
    Text FoodHungPoint;  // nodes of the plate that show it, with "," between
    Text OrderTemplate;
    Text OrderHungPoint;  // likewise, of its picture in orders
    Text MutexHungPoint;  // shown while it is not on the plate
    Text HideHungPoint;   // hidden while it is
    List<int> MutexFoodId;
};

struct FormulaConfig {
    int Id{};
    int OutPut{};
    List<int> Ingredients;
    List<int> Priority;  // for each ingredient: it may join once all of a higher one are there
    List<int> PriceWeights;
    int AutoApply{};
};

// A machine. Rows of one area are merged into one that takes several foods.
struct CookRegionConfig {
    int Id{};
    int AreaId{};
    Text Name;
    int SupplyMaterial{};
    int AutoStart{};
    int AutoGatherCount{};   // portions of one go
    List<float> PhaseTime1;  // seconds, by level
    int PhaseFormulaId1{};   // below 1: no such phase
    List<float> PhaseTime2;
    int PhaseFormulaId2{};
    List<float> PhaseTime3;
    int PhaseFormulaId3{};
    int ProgressBarStyle{};
    Text AudioBegin;
    Text AudioWork;
    Text AudioEnd;
    Text AudioBurnt;
    int ActionInstantCook{};
    Text HungNode;
    Text AnimNode;
    int AnimType{};              // 1 bottle, 2 spoon, 3 static, 4 bottle and cup, 5 sandwich
    List<float> AnimSpeedRatio;  // by level
    bool IsDirectServeToCustomer{};
    int TriggerCooker{};  // the area whose taps reach this one too
    List<int> FoodUnlock;
    Text BindScaleNode;
    int OutputAreaId{};
    int MachineType{};  // if not 0, the kind of station, whatever its recipes say

    Computed fromHere;
    bool IsCombinedFoodCook{};
    // One entry for each merged row.
    List<int> SupplyMaterialList;
    List<int> PhaseFormulaId1_List;
    List<int> PhaseFormulaId2_List;
    List<int> PhaseFormulaId3_List;
    // What the supplied foods are made of.
    List<int> IngredientsList;
};

// A spot that supplies a food.
struct FoodRegionConfig {
    int Id{};
    int AreaId{};
    int SupplyMaterial{};
    int Limit{};  // -1: never runs out
    int OriginalCount{};
    Text HungNode;
    int StaticSpritesBindFood{};
    int StaticSpritesBindArea{};
};

struct PlateRegionConfig {
    int Id{};
    int AreaId{};
    List<int> SupplyMaterials;
    Text HungNode;
    int StaticSpritesBindFood{};
    int StaticSpritesBindArea{};
    bool IsTrayDishFromCooker{};
    bool IsCombinedRawFood{};
    Text DependOnFoodNode;
    List<int> DependOnFoodList;
};

// When a node of the desk is shown.
struct DecorationConfig {
    int DecorationId{};
    int OpenType{};  // 0 always, 1 once the player has reached OpenValue, 2 from that level on, 3 before it
    int OpenValue{};
    int UnlockBindType1{};  // 1 the food is unlocked, 2 is not; 3 the area is unlocked, 4 is not
    int UnlockBindValue1{};
    int UnlockBindType2{};
    int UnlockBindValue2{};
    int UltraBindType{};    // 1 only with super cook, 2 only without
    int UpgradeBindType{};  // its pictures follow the level of 1 a food, 2 an area
    int UpgradeBindValue{};
    Text HungNode;
};

ENUM(UpgradeConfigType, Food, Cooker)

// A dish or cooker at one level, and the price of the step to the next.
struct UpgradeConfig {
    static constexpr int MaxLevel = 2;

    Text Notes;
    int Id{};
    int Level{};
    Text Name;
    Text Image;
    int Type{};
    List<int> AreaIds;
    List<int> FoodIds;
    int Cash{};
    int Diamond{};
    int UnlockLevelId{};  // 0: that of its first food, or of what its first area takes
    int RecommendLevel{};
    int RecommendPriority{};  // higher first
    int ShowPriority{};       // lower first
    int CookerExp{};          // pays for the step too, if above 0
    int Gradetime{};          // seconds

    bool IsFood() const { return Type == 0; }
    config::UpgradeConfigType UpgradeConfigType() const { return static_cast<config::UpgradeConfigType>(Type); }
};

}  // namespace config
