// What an atlas file in content/sprites says.
//
//   <atlas scale="2">                              stored pixels for each unit of the canvas; a cell is 136 x 128 units
//     <sprite name="burger" glyph="🍔"/>
//     <sprite name="guest_{tone}" glyph="🙋{tone}" scale="3"/>          five sprites, guest_1 to guest_5: skin tones
//     <sprite name="angry" glyph="🙎" tint="#FFDCD2" mirror="true" pivot="0.5 0"/>
//     <sprite name="locked" glyph="🍔" flat="#C7A06D"/>                 only its shape, in that colour
//     <sprite name="tree" glyph="🌳" pivot="foot"/>                     where the drawing touches the ground
//     <sprite name="waffle" picture="waffle.png" border="8 8 8 8"/>     a file beside the atlas file, at its own size
//     <sprite name="tomatoes">                                          several in one cell, the last one on top
//       <plate/>
//       <part glyph="🍅" x="-20" y="10" size="0.6" turn="15"/>          from the cell's centre, y upwards
//     </sprite>
//     <sprite name="sticker"><part glyph="🍓" size="0.8" rim="6"/></sprite>    with a white edge, this wide
//     <sprite name="beret" svg="beret.svg" outline="3"/>               with a soft edge in its own colours, darkened
//     <sprite name="forearm" svg="arm.svg" outline="3" joint="70 71 17"/>    which is open in that circle around a joint
//     <sprite name="chest" svg="chest.svg" top="#5FE0CC"/>              a drawing in the folder named like the atlas, at
//                                                                       its own size; any attribute fills its {name}
//     <sprite name="lid" svg="chest.svg" layers="Lid Clasp"/>           only the elements with these ids
//     <sprite name="diner" cell="240 200">                              a cell of another size
//       <svg width="240" height="200">…</svg>                           a drawing in place; <part svg="…"/> names one
//       <part glyph="🍔" y="60" size="0.5"/>
//     </sprite>
//     <sprite name="rosa"><part person="rosa" doing="happy" y="-60" size="0.5"/></sprite>     of content/people
//     <sprite name="buns"><part person="girl" layers="Fringe Shine"/></sprite>   only these slots, before they are dyed
//     <sprite name="icon_checked2" is="icons/check_mark"/>              another name for a sprite of another atlas
//   </atlas>
#pragma once

#include <string>
#include <vector>

#include "tools/sprites/picture.h"

constexpr float CellWidth = 136, CellHeight = 128;

struct Part {
    std::string glyph, picture, svg, person;  // none of them: a plate
    std::string doing;                        // the person's animation
    std::string layers;
    float x = 0, y = 0, size = 1, turn = 0, rim = 0, outline = 0;
    float joint[3] = {};  // x, y and radius
    bool mirror = false, isFlat = false;
    Pixel tint = 1;
};

struct Recipe {
    std::string name;
    std::string is;  // when set, nothing is drawn
    std::vector<Part> parts;
    float scale = 1;
    float cell[2] = {};  // in units; without it that of its first part if that is a drawing, else the usual one
    float pivot[2] = {0.5f, 0.5f};
    bool standing = false;  // the pivot is where the drawing touches the ground
    float border[4] = {};   // left, bottom, right, top, in units
    bool HasBorder() const { return border[0] + border[1] + border[2] + border[3] > 0; }
};

std::vector<Recipe> ReadAtlas(const std::string& file);
