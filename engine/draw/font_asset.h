// Fonts and font materials, loaded by name like any other asset:
//
//     fonts/japanese.font       <font fallback="japanese"/>
//     fonts/blue.fontmaterial   <material on="sky"/>
//                               <material outline="3 cocoa" shadow="2"/>
#pragma once

#include "engine/assets/assets.h"
#include "engine/draw/font.h"
#include "engine/draw/kit.h"

namespace engine {

// The kit's typeface. Chinese, Japanese and Korean signs come from a second one, in the forms of the language that
// `fallback` names: "japanese", "korean", "simplified" or "traditional".
class FontAsset : public Asset {
public:
    static constexpr const char* AssetType = "Font";
    const Font* font = nullptr;
};

// What a label without a font of its own is set in. One that is given holds until the game ends.
const Font& KitFont();
void SetKitFont(Ref<FontAsset> font);

// A look that labels share. Its parts mean what those of a Label do.
class FontMaterial : public Asset {
public:
    static constexpr const char* AssetType = "FontMaterial";
    std::optional<Tone> on;
    std::optional<Line> outline;
    std::optional<float> shadow;
};

}  // namespace engine
