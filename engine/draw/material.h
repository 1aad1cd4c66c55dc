// How something is drawn beyond its colour: a shader, by name, and the values that it reads. As a file:
//
//     <material shader="Color/FixColor" _Saturation="0" _Color="#FFFFFFC0"/>
//
// Every shader has the colours "_Color" and "_SelectColor", which tint, and the texture "_MainTex", which a mesh shows.
// Places and lengths are units of the node that is drawn, from its pivot. Besides:
//
//     Sprites/Default   nothing
//     Color/FixColor    _Saturation, _Brightness, _Contrast, _Alpha
//     UI/Shiny          a band of light: _ShinyLocation (0 to 1), _ShinyWidth, _ShinyRotation, _ShinySoftness,
//                       _ShinyBrightness, _ShinyHighlight, _ShinyColor, _HighlightThreshold, _HighlightSoftFactor
//     World/Water       waves, _WaveLength apart, moved by the seconds in _Dt or u_time
//
// and four that cut a hole into a dark cover:
//
//     UI/CircleMask     _Center, _Radius
//     UI/TutorialMask   an ellipse: _Center, and its radii _width and _height
//     UI/GuideMask      _Center, radius _Silder, soft edge _Gradient; with _Rect, a rectangle that reaches _Extend far
//     UI/HollowMask     by _MaskType: 0 the circle _Origin (x, y, radius), 1 the rectangle _Origin (x, y, width,
//                       height), 2 and 3 with corners round by _Raid, 4 with the circle _TopOri besides
#pragma once

#include "engine/assets/assets.h"
#include "engine/draw/texture.h"

namespace engine {

struct Effect;

// Values by name. Setting another one changes the picture; one that was never set reads as 0, or none.
class MaterialValues {
public:
    void SetFloat(TextView name, float value) { SetVector(name, {value}); }
    void SetVector(TextView name, Vec4 value) { Set(name, value, {}); }
    void SetColour(TextView name, Colour value) { SetVector(name, {value.r, value.g, value.b, value.a}); }
    void SetTexture(TextView name, Texture value) { Set(name, {}, std::move(value)); }
    void Clear();

    bool Has(TextView name) const { return Find(name); }
    float GetFloat(TextView name) const { return GetVector(name).x; }
    Vec4 GetVector(TextView name) const;
    Colour GetColour(TextView name) const;
    Texture GetTexture(TextView name) const;

private:
    struct Value {
        Text name;
        Vec4 numbers;
        Texture texture;
    };
    const Value* Find(TextView name) const;
    void Set(TextView name, Vec4 numbers, Texture texture);
    std::vector<Value> values;
};

// Shared by all that hold it: whoever wants values of their own takes a copy.
class Material : public Asset, public MaterialValues {
public:
    static constexpr const char* AssetType = "Material";
    // With all values of that shader, as they are at first. An unknown one is logged and draws things as they are.
    explicit Material(TextView shaderName);
    ~Material() override;

    Text name;
    std::vector<Text> keywords;  // for the game to read; no shader does
    const Text& Shader() const { return shader; }

    // With the same shader, values and keywords. It lasts like a made one.
    Ref<Material> Copy() const;

private:
    friend Effect EffectOf(const Material* material, const MaterialValues& overrides, Rect area);
    Text shader;
    const struct MaterialShader* known;
};

// A material made while the game runs. It lasts until it is unloaded, or until unused assets are and no component's
// field holds it.
Ref<Material> MakeMaterial(TextView shader);

// What the painter has to do for something that fills an area and has this material, or none.
Effect EffectOf(const Material* material, const MaterialValues& overrides, Rect area);

}  // namespace engine
