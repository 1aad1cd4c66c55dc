/*
 * Reads font and font material assets from XML and provides the kit's font. A font asset holds no
 * letters of its own: it names a fallback, from which KitFontWith puts together the kit's file and
 * one face of the fallback file. The fonts come from AddFont's registry, so assets with the same
 * fallback share one. KitFont gives the font set by SetKitFont, or else the usual one.
 */
#include "engine/draw/font_asset.h"

#include <pugixml.hpp>

#include "engine/base/files.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/draw/look_words.h"
#include "engine/platform/content.h"

namespace engine {

namespace {

constexpr const char* KitFontFile = "/fonts/SaffronRound-Bold.ttf";
constexpr float KitFontFattening = 0.0375f, FallbackFattening = 0.012f;
constexpr const char* FallbackFontFile = "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc";
constexpr const char* ChineseWordsFile = "built-in/fonts/chinese_words.txt";
constexpr TextView FallbackFaces[] = {"japanese", "korean", "simplified", "traditional"};  // in that file's order

// Gives null for an unknown fallback. The place in FallbackFaces is also the face number within
// the file: "simplified" opens face 2. Only the two Chinese ones get the word list.
const Font* KitFontWith(TextView fallback) {
    auto face = std::ranges::find(FallbackFaces, fallback);
    if (face == std::end(FallbackFaces)) return nullptr;
    bool isChinese = fallback == "simplified" || fallback == "traditional";
    return AddFont(Format("Kit, {0}", fallback),
                   {{ContentFolder() + KitFontFile, 0, KitFontFattening},
                    {FallbackFontFile, static_cast<int>(face - FallbackFaces), FallbackFattening}},
                   isChinese ? BuiltInFiles().Read(ChineseWordsFile).value_or("") : "");
}

// False if the file is missing or damaged, but only damage is logged here.
bool ReadFontDocument(const AssetRequest& request, const char* extension, pugi::xml_document& document) {
    std::optional<Bytes> file = request.ReadFile({extension});
    if (!file) return false;
    pugi::xml_parse_result result = document.load_buffer(file->data(), file->size());
    if (!result) LogError(Format("damaged {0} \"{1}\": {2}", extension, request.path, result.description()));
    return result;
}

Asset* ReadFontAsset(const AssetRequest& request) {
    pugi::xml_document document;
    if (!ReadFontDocument(request, "font", document)) return nullptr;
    auto asset = std::make_unique<FontAsset>();
    // A document without the attribute gets "simplified"; an unknown name fails the asset in the
    // next line.
    asset->font = KitFontWith(document.document_element().attribute("fallback").as_string("simplified"));
    return asset->font ? asset.release() : nullptr;
}

Asset* ReadFontMaterial(const AssetRequest& request) {
    pugi::xml_document document;
    if (!ReadFontDocument(request, "fontmaterial", document)) return nullptr;
    pugi::xml_node parts = document.document_element();
    auto* material = new FontMaterial;
    material->on = ReadTone(parts.attribute("on").value());
    material->outline = ReadLine(parts.attribute("outline").value());
    material->shadow = ParseFloat(parts.attribute("shadow").value());
    return material;
}

const AssetKind fontKind(FontAsset::AssetType, &ReadFontAsset);
const AssetKind fontMaterialKind(FontMaterial::AssetType, &ReadFontMaterial);

}  // namespace

static Ref<FontAsset>& GivenKitFont() {
    static Ref<FontAsset> given;  // none again once the game that gave it has ended
    return given;
}

const Font& KitFont() {
    // Made at the first call, even if a font has been given, and kept for good.
    static const Font* usual = KitFontWith("simplified");
    return GivenKitFont() ? *GivenKitFont()->font : *usual;
}

// An empty Ref brings the usual font back.
void SetKitFont(Ref<FontAsset> font) { GivenKitFont() = font; }

}  // namespace engine
