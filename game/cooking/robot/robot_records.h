// What the robot keeps in mind: the orders to serve, and the foods to prepare ahead of them.
#pragma once

#include "engine/base/list.h"
#include "engine/scene/object.h"
#include "game/rooms.h"

namespace cooking {

class BaseComponent;
class Customer;

struct OrderStruct {
    List<int> Foods;  // 0 once it is served
    Ref<cooking::Customer> Customer;
};

struct PrepareStruct {
    int Input = 0;  // the food that it starts from
    int Box = 0;    // the food that the input goes into, or 0
    int Output = 0;
    Ref<BaseComponent> FoodComponent;  // the station to tap
    Ref<BaseComponent> BoxComponent;
};

}  // namespace cooking
