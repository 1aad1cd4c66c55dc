// The thick soft things that the kit is made of, by the name of their look. Any part may be given by hand instead:
//
//     <Surface look="panel"/>
//     <Surface look="button" tone="leaf"/>
//     <Surface colour="night"/>
//     <Surface radius="24 0" face="#E9B972 #D99F55" lip="5 crust" shadow="6 10 shade 35%"/>
//
// The node's rectangle is the face; lip, ring and shadow lie outside it. Only a button holds its lip within.
#pragma once

#include "engine/draw/kit.h"
#include "engine/ui/graphic.h"

namespace engine {

class Surface : public Graphic {
    COMPONENT(Surface)
public:
    // Templates write them with a small first letter. Awning, ribbon and stars take no parts by hand.
    enum class Look {
        Plain,
        Panel,
        Window,
        Well,
        Bubble,
        Track,
        Fill,
        CurrencyBar,
        Button,
        Badge,
        Awning,
        Ribbon,
        Star,
        EmptyStar
    };

    Shown<Look> look;
    Shown<Tone> tone{tones::Tomato};  // of a fill, button, badge, awning or ribbon
    Shown<ButtonState> state;         // of a button: "normal", "pressed", "disabled"; a Button around it adds its own
    Shown<int> stripes;               // of an awning; 0 goes by its width

    // In place of the look's own. See SurfaceLook for what they are, and look_words.h for how they are written.
    Shown<std::optional<Corners>> radius;
    Shown<std::optional<SoftShadow>> shadow;
    Shown<std::optional<Gradient>> face;
    Shown<std::optional<Line>> lip, ring, light, shade, edge, gloss;

    // Where the face lies now, around the pivot: that of a button stands on its lip, and sinks when it is pressed.
    Rect FaceRect() const;

    void Fields(FieldList& f) override;
    void Draw(Painter& painter) override;

private:
    ButtonParts ButtonNow() const;
    SurfaceLook KitLook() const;
    SurfaceLook WholeLook() const;
};

}  // namespace engine
