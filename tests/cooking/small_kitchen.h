// A breakfast kitchen in the place of the first restaurant, with what the shipped ones don't have: foods that rule each
// other out, stand-ins, decoration that follows upgrades, spots that machines fill, a tray, overlapping tap areas.
//
//     KitchenGame game({.assets = breakfast::PutKitchen});
#pragma once

#include "tests/support/test_game.h"

namespace cooking::breakfast {

enum Food { Toast = 1, Jam, Ham, JamToast, HamToast, FullToast, RawEgg, Egg, EggToast, Waffle, Tea, Napkin };

enum Area {
    Pot = 11,  // boils an egg in a second; a tap moves it to the egg cup
    Iron,      // a tap bakes a waffle in a second, which flies to the tray
    Kettle,    // a tap makes tea in a second, which goes to the cup
    LeftPlate = 41,
    RightPlate,  // its tap area overlaps the left one's
    Tray,
    ToastTub = 51,
    JamTub,
    HamTub,
    EggTub,
    EggCup,
    Cup,  // within the node "Shelf"
    NapkinTub,
};

void PutKitchen(engine::TestGame& game);
// Replaces one of its tables, after PutKitchen.
void PutTable(engine::TestGame& game, engine::TextView table, engine::TextView rows);
// Replaces the nodes of pot, iron and kettle, likewise. "[levels]" stands for the nodes Level0 to Level2.
void PutMachineNodes(engine::TestGame& game, engine::TextView nodes);

}  // namespace cooking::breakfast
