// Flat shapes for templates. They fill their node, and let touches through unless they are told otherwise:
//
//     <Ellipse face="#462314 30%" blur="6"/>
//     <Ring face="#FFC22E" width="8" part="0.75"/>
//     <Stroke face="white" width="5" points="0 0, 80 40, 200 0" smooth="true" dash="20 22"/>
//     <Mark sign="tick"/>
#pragma once

#include "engine/base/scratch.h"
#include "engine/draw/kit.h"
#include "engine/ui/graphic.h"

namespace engine {

class Shape : public Graphic {
public:
    Shape() { takesHits = false; }

    Shown<Gradient> face;  // white unless given; the graphic's colour tints it

    void Fields(FieldList& f) override;
    void Draw(Painter& painter) final;

protected:
    virtual void DrawIn(Painter& painter, Rect area) const = 0;
};

class Ellipse : public Shape {
    COMPONENT(Ellipse)
public:
    Shown<float> blur;
    Shown<Line> edge;  // along its rim
    Shown<Vec2> dash;  // of the edge: length and gap
    void Fields(FieldList& f) override;

private:
    void DrawIn(Painter& painter, Rect area) const override;
};

// Light that fades to nothing at the rim. Of two colours, the first is that of the middle and the second that of the
// rim.
class Glow : public Shape {
    COMPONENT(Glow)
public:
    Shown<bool> adds;  // brightens what lies below, where it would cover it
    void Fields(FieldList& f) override;

private:
    void DrawIn(Painter& painter, Rect area) const override;
};

class Ring : public Shape {
    COMPONENT(Ring)
public:
    Shown<float> width{8};
    Shown<float> part{1};  // 0 to 1, clockwise from the top
    void Fields(FieldList& f) override;

private:
    void DrawIn(Painter& painter, Rect area) const override;
};

// A shape through points, which are units from the middle of its node.
class PointShape : public Shape {
public:
    Shown<std::vector<Vec2>> points;
    Shown<bool> smooth;  // bends where it would have corners
    void Fields(FieldList& f) override;

protected:
    Scratch<Vec2> Course(Rect area, bool closed) const;
};

class Polygon : public PointShape {
    COMPONENT(Polygon)
    void DrawIn(Painter& painter, Rect area) const override;
};

// A line with round ends.
class Stroke : public PointShape {
    COMPONENT(Stroke)
public:
    Shown<float> width{4};
    Shown<Vec2> dash;  // length and gap
    void Fields(FieldList& f) override;

private:
    void DrawIn(Painter& painter, Rect area) const override;
};

// Bars side by side, with nothing between them: wallpaper, planks, the bars of a grill.
class Stripes : public Shape {
    COMPONENT(Stripes)
public:
    Shown<float> width{24}, gap{24};
    Shown<bool> lying;      // one above the other instead
    Shown<Corners> radius;  // of the area
    void Fields(FieldList& f) override;

private:
    void DrawIn(Painter& painter, Rect area) const override;
};

// The white signs on buttons and badges.
class Mark : public Shape {
    COMPONENT(Mark)
public:
    enum class Sign { Tick, Cross, Plus, Minus, Pause, Left, Right };
    Shown<Sign> sign;
    Shown<float> width;  // of its lines; 0 goes by its size
    void Fields(FieldList& f) override;

private:
    void DrawIn(Painter& painter, Rect area) const override;
};

}  // namespace engine
