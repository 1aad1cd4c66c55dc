// Rows of what moves through the town: people, cars and bikes.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace config {

struct TableNpc {
    int id{};
    Text templateName;
    Text idle;
    Text walk;
    Text walk_B;  // second walk animation
    Text sitdown;
    Text eat;
};

struct TableNpcBodyColor {
    int id{};
    Text color;
    Text note;  // for authors only
};

struct TableNpcHairColor {
    int id{};  // picked at random for a wandering person
    Text color;
    Text note;  // for authors only
};

// The colour of a mouth.
struct TableNpcMouseColor {
    int id{};
    Text color;
    Text note;  // for authors only
};

// A point on the paths of people, cars and bikes.
struct TableNpcPoint {
    int id{};
    int pointType{};   // point kind (birth point of cars and bikes, wander point ...)
    int stayWeight{};  // chance of staying at the point (compared with a random draw; 0: never)
    int stayTime{};    // time spent at the point
    int openCD{};
    int nodeTrigger{};  // node whose state starts the action
    int nodeAction{};   // action started at that node
    int pickupPoint{};
    int spawnNpcPoint{};    // point where a person gets out of a car
    int checkAreaId{};      // area whose state the point tests
    int unlockAreaID{};     // area that must be unlocked before people wander here
    List<int> changeStage;  // stages that change the point
    Text wanderCD1;         // wander cool-down, stage 1
    Text wanderCD2;
    Text wanderCD3;
    Text wanderCD4;
    Text wanderCD5;
    Text wanderCount;
};

struct TableCar {
    int id{};
    int type{};  // car kind (spawn rules pick cars by kind)
    Text templateName;
    List<Text> colorChangeParts;  // parts that take the paint colour
    float moveSpeed{};
    float size{};  // length of the car on the road
};

struct TableCarPaint {
    int id{};
    Text paintColor;  // paint colour as an HTML-style colour text
    Text note;        // for authors only
};

struct TableBike {
    int id{};
    Text templateName;
    List<Text> colorChangeParts;  // parts that take the paint colour
    float moveSpeed{};
};

struct TableBikePaint {
    int id{};
    Text paintColor;      // colour of the rider
    Text paintColorBike;  // colour of the bike
};

}  // namespace config
