/*
 * Keeps materials as lists of named values and turns them into the Effect that a picture is drawn
 * with. A table gives each shader its properties, their first values and the function that builds
 * its effect. A new Material takes over those first values, and the file reader then accepts
 * numbers just for names that the material already has. EffectOf brings the renderer's own values
 * and the material's together. Changes are told through PictureChanged.
 */
#include "engine/draw/material.h"

#include <cstring>
#include <pugixml.hpp>

#include "engine/base/colour.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "engine/draw/atlas.h"
#include "engine/draw/effect.h"
#include "engine/scene/picture.h"

namespace engine {

namespace {

constexpr Vec4 NoTint{1, 1, 1, 1};
constexpr float TutorialHoleSoftness = 8;

// What a shader reads: a renderer's own value, else the material's.
struct ShaderInput {
    const MaterialValues &own, &shared;
    Rect area;
    // Chosen name by name and as a whole: a renderer that sets a vector replaces its four numbers,
    // not single ones.
    const MaterialValues& Holder(TextView name) const { return own.Has(name) ? own : shared; }
    float Float(TextView name) const { return Holder(name).GetFloat(name); }
    Vec4 Vector(TextView name) const { return Holder(name).GetVector(name); }
    Vec2 Point(TextView name) const { return {Vector(name).x, Vector(name).y}; }
    // Unlike the others, a name that neither side has gives the default Colour here, not the parts
    // of an empty vector.
    Colour Tint(TextView name) const { return Holder(name).Has(name) ? Holder(name).GetColour(name) : Colour(); }
};

Effect PlainEffect(const ShaderInput&) { return {}; }

Effect GradingEffect(const ShaderInput& in) {
    return {Grading{in.Float("_Saturation"), in.Float("_Brightness"), in.Float("_Contrast")},
            {1, 1, 1, in.Float("_Alpha")}};
}

Effect ShineEffect(const ShaderInput& in) {
    return {Shine{in.area, in.Float("_ShinyLocation"), in.Float("_ShinyWidth"), in.Float("_ShinyRotation"),
                  in.Float("_ShinySoftness"), in.Float("_ShinyBrightness"), in.Float("_ShinyHighlight"),
                  in.Float("_HighlightThreshold"), in.Float("_HighlightSoftFactor"), in.Tint("_ShinyColor")}};
}

Effect WaterEffect(const ShaderInput& in) {
    return {Ripples{in.Float("_Dt") + in.Float("u_time"), in.Float("_WaveLength")}};
}

// A square whose corners are as round as half its side is a circle.
Hole RoundHole(Vec2 centre, float radius, float softness = 0) { return {centre, {radius, radius}, radius, softness}; }

Effect CircleMaskEffect(const ShaderInput& in) { return {RoundHole(in.Point("_Center"), in.Float("_Radius"))}; }

Effect TutorialMaskEffect(const ShaderInput& in) {
    return {Hole{.centre = in.Point("_Center"),
                 .halfSize = {in.Float("_width"), in.Float("_height")},
                 .softness = TutorialHoleSoftness,
                 .isEllipse = true}};
}

Effect GuideMaskEffect(const ShaderInput& in) {
    // Above 0, _Rect picks a rectangle with _Extend as its half size. Otherwise the hole is a
    // circle with _Silder as its radius.
    if (in.Float("_Rect") > 0) return {Hole{in.Point("_Center"), in.Point("_Extend"), 0, in.Float("_Gradient")}};
    return {RoundHole(in.Point("_Center"), in.Float("_Silder"), in.Float("_Gradient"))};
}

Effect HollowMaskEffect(const ShaderInput& in) {
    // The order is that of the numbers in _MaskType, so it must stay as it is.
    enum { Circle, Rectangle, RoundAcross, RoundUpright, CircleAndRectangle };
    int type = int(in.Float("_MaskType"));
    // x and y are the centre. For a circle z is the radius; for the other shapes z and w are the
    // full width and height, halved below: 200 and 100 become 100 and 50.
    Vec4 shape = in.Vector("_Origin");
    if (type == Circle) return {RoundHole({shape.x, shape.y}, shape.z)};
    Hole hole{{shape.x, shape.y}, {shape.z / 2, shape.w / 2}};
    if (type == RoundAcross || type == RoundUpright) hole.corner = in.Float("_Raid");
    // The circle comes on top of the rectangle: _TopOri holds its centre in x and y and its radius
    // in z.
    if (type == CircleAndRectangle) {
        hole.circleCentre = in.Point("_TopOri");
        hole.circleRadius = in.Vector("_TopOri").z;
    }
    return {hole};
}

}  // namespace

// Stands outside the unnamed namespace because Material, which is known elsewhere, points to one.
struct MaterialShader {
    struct Property {
        const char* name;
        Vec4 first;
    };
    const char* name;
    Effect (*effect)(const ShaderInput& in);
    std::vector<Property> properties;
};

namespace {

// The first entry must stay the plain shader: FindShader falls back on it, and ReadMaterial takes
// its name when a file gives none. A property without a number starts with an empty vector.
const MaterialShader MaterialShaders[] = {
    {"Sprites/Default", PlainEffect, {}},
    {"Color/FixColor",
     GradingEffect,
     {{"_Saturation", {1}}, {"_Brightness", {1}}, {"_Contrast", {1}}, {"_Alpha", {1}}}},
    {"UI/Shiny",
     ShineEffect,
     {{"_ShinyLocation"},
      {"_ShinyWidth", {0.25f}},
      {"_ShinyRotation"},
      {"_ShinySoftness", {1}},
      {"_ShinyBrightness", {1}},
      {"_ShinyHighlight", {1}},
      {"_ShinyColor", NoTint},
      {"_HighlightThreshold"},
      {"_HighlightSoftFactor"}}},
    {"World/Water", WaterEffect, {{"_Dt"}, {"u_time"}, {"_WaveLength", {1}}}},
    {"UI/CircleMask", CircleMaskEffect, {{"_Center"}, {"_Radius"}}},
    {"UI/TutorialMask", TutorialMaskEffect, {{"_Center"}, {"_width"}, {"_height"}}},
    {"UI/GuideMask", GuideMaskEffect, {{"_Center"}, {"_Silder"}, {"_Gradient"}, {"_Rect"}, {"_Extend"}}},
    {"UI/HollowMask", HollowMaskEffect, {{"_MaskType"}, {"_Origin"}, {"_TopOri"}, {"_Raid"}}},
};

// Never gives null: an unknown name is logged and drawn plainly, so `known` can be used without a
// check.
const MaterialShader* FindShader(TextView name) {
    for (const MaterialShader& shader : MaterialShaders)
        if (name == shader.name) return &shader;
    LogOnce(LogLevel::Warning, Format("missing: shader \"{0}\"", name));
    return &MaterialShaders[0];
}

// One to four numbers, or a colour.
std::optional<Vec4> ReadMaterialNumbers(TextView text) {
    if (std::optional<Colour> colour = ParseColour(text)) return Vec4{colour->r, colour->g, colour->b, colour->a};
    float numbers[4] = {};
    int count = 0;
    for (const Text& word : Split(text, " ", EmptyPieces::Drop)) {
        std::optional<float> number = ParseFloat(word);
        // A word that is no number, or a fifth one, voids the text. Numbers left out are 0: "0.5
        // 2" gives 0.5, 2, 0, 0.
        if (!number || count == 4) return std::nullopt;
        numbers[count++] = *number;
    }
    return Vec4{numbers[0], numbers[1], numbers[2], numbers[3]};
}

void ReadMaterialValue(const AssetRequest& request, Material& material, TextView name, TextView text) {
    // ReadMaterial has already used it to make the material.
    if (name == "shader") return;
    if (name == "keywords") {
        for (const Text& word : Split(text, " ", EmptyPieces::Drop)) material.keywords.push_back(word);
    } else if (name == "_MainTex") {
        if (Ref<Sprite> picture = request.assets.Load<Sprite>(text)) material.SetTexture(name, picture->region.texture);
    } else if (std::optional<Vec4> numbers = ReadMaterialNumbers(text); numbers && material.Has(name)) {
        material.SetVector(name, *numbers);
    } else {
        LogWarning(Format("{0}: {1}=\"{2}\" doesn't fit the shader", request.path, name, text));
    }
}

Asset* ReadMaterial(const AssetRequest& request) {
    std::optional<Bytes> file = request.ReadFile({"xml"});
    pugi::xml_document document;
    if (!file || !document.load_buffer(file->data(), file->size())) return nullptr;
    pugi::xml_node element = document.child("material");
    if (!element) return nullptr;
    auto material = std::make_unique<Material>(element.attribute("shader").as_string(MaterialShaders[0].name));
    // Without a slash, rfind gives npos, and adding 1 wraps it to 0, so the whole path becomes the
    // name.
    material->name = request.path.View().substr(request.path.View().rfind('/') + 1);
    for (pugi::xml_attribute value : element.attributes())
        ReadMaterialValue(request, *material, value.name(), value.value());
    // The caller owns the material from here on. Until then the unique_ptr frees it if something
    // throws.
    return material.release();
}
const AssetKind materialKind(Material::AssetType, &ReadMaterial);

}  // namespace

const MaterialValues::Value* MaterialValues::Find(TextView name) const {
    for (const Value& value : values)
        if (value.name == name) return &value;
    return nullptr;
}

void MaterialValues::Set(TextView name, Vec4 numbers, Texture texture) {
    // Casting const away is sound, since Set itself isn't const and so `values` may be changed.
    auto* value = const_cast<Value*>(Find(name));
    // Setting the same value again, as may happen each frame, returns before PictureChanged. The
    // numbers are compared bit by bit, so a NaN equals itself, while 0 and -0 differ.
    if (value && std::memcmp(&value->numbers, &numbers, sizeof numbers) == 0 && value->texture == texture) return;
    // Adding may move the other values, so pointers from Find mustn't be kept across a Set.
    if (!value) value = &values.emplace_back(Value{name});
    value->numbers = numbers;
    value->texture = std::move(texture);
    PictureChanged();
}

void MaterialValues::Clear() {
    // Clearing an empty list changes nothing to be seen, so it isn't reported.
    if (!values.empty()) PictureChanged();
    values.clear();
}

Vec4 MaterialValues::GetVector(TextView name) const {
    const Value* value = Find(name);
    return value ? value->numbers : Vec4();
}

Colour MaterialValues::GetColour(TextView name) const {
    Vec4 parts = GetVector(name);
    return {parts.x, parts.y, parts.z, parts.w};
}

Texture MaterialValues::GetTexture(TextView name) const {
    const Value* value = Find(name);
    return value ? value->texture : Texture();
}

// Besides the shader's properties, each material has two tints, at first without effect, and an
// empty main texture. Setting them here is what lets files name them later.
Material::Material(TextView shaderName) : shader(shaderName), known(FindShader(shaderName)) {
    SetVector("_Color", NoTint);
    SetVector("_SelectColor", NoTint);
    SetTexture("_MainTex", {});
    for (const MaterialShader::Property& property : known->properties) SetVector(property.name, property.first);
}

Material::~Material() { PictureChanged(); }

Ref<Material> Material::Copy() const {
    Ref<Material> copy = MakeMaterial(shader);
    // Assigns just the part with the values, replacing the first values from the constructor. Name
    // and keywords lie outside that part and follow on their own.
    static_cast<MaterialValues&>(*copy) = *this;
    copy->name = name;
    copy->keywords = keywords;
    return copy;
}

Ref<Material> MakeMaterial(TextView shader) { return Assets::Current().Keep(std::make_unique<Material>(shader)); }

Effect EffectOf(const Material* material, const MaterialValues& overrides, Rect area) {
    // Without a material the overrides stand on both sides, and the effect is a plain one that
    // only the two tints can colour.
    ShaderInput in{overrides, material ? static_cast<const MaterialValues&>(*material) : overrides, area};
    Effect effect = material ? material->known->effect(in) : Effect();
    // The tints multiply: an _Alpha of 0.5 and a _Color with opacity 0.5 leave 0.25 if
    // _SelectColor is white.
    effect.tint = effect.tint * in.Tint("_Color") * in.Tint("_SelectColor");
    return effect;
}

}  // namespace engine
