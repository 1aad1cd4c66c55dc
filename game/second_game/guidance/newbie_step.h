// The steps of a guidance, as they stand in content/Brenvik/Guide/NAME.json.
#pragma once

#include "engine/base/list.h"
#include "engine/base/maths.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace second_game {

// Beside the hole; the last two are places on the screen.
enum class NewbieMaskLabelPosition {
    Top,
    Down,
    Left,
    Right,
    TopLeft,
    TopRight,
    DownLeft,
    DownRight,
    ScreenCentered,
    ScreenBottom
};
enum class E_Hollow_Type { Circle, Rectangle, CircleRectangle, CircleAndRectangle };

struct NewbieOffset {
    float x{}, y{};
    operator Vec2() const { return {x, y}; }
};

struct NewbieStep {
    // Force: only the target takes touches. NotForce: a touch anywhere counts as one on it, and no hand is shown.
    enum class E_Type { Force, NotForce };

    Text ViewName;    // the last word of its template's path
    Text TargetPath;  // below that view
    bool ShowTipText{};
    int TipTextID{};
    NewbieMaskLabelPosition LabelPosition{};
    NewbieOffset LabelPositionOffset;
    NewbieOffset FingerPositionOffset;  // 0: the usual place
    bool IsFingers{};                   // a hand for each of the following, in place of the one
    List<NewbieOffset> FingersOffset;
    E_Type Type{};
    E_Hollow_Type HollowType{};
    bool IsCloseMask{};    // nothing is dimmed
    bool IsCloseHollow{};  // the hole has no frame
    Text AttachPath;       // a second element to light, for CircleAndRectangle
};

struct NewbieProcess {
    List<NewbieStep> m_Steps;
};

}  // namespace second_game
