/*
 * Turns an atlas file into a flat list of recipes. ReadAtlas walks the sprites, ReadPart reads
 * what each is made of, and ReadSvg loads a drawing and fills its gaps, so recipes carry finished
 * SVG text. Tones are multiplied out last, from a complete recipe. A file that can't be used ends
 * the program through GiveUp, so callers get no error to check.
 */
#include "tools/sprites/recipe.h"

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <pugixml.hpp>
#include <sstream>

namespace {

// strtof moves `rest` past each number it reads. Numbers the text doesn't reach keep what the
// caller had there: an empty pivot leaves 0.5 0.5.
void ReadNumbers(const char* text, float* numbers, int count) {
    char* rest = const_cast<char*>(text);
    for (int i = 0; i < count && *rest; ++i) numbers[i] = std::strtof(rest, &rest);
}

// Replaces the first {tone} only; a text without one comes back as it was.
std::string WithTone(std::string text, const char* tone) {
    size_t at = text.find("{tone}");
    return at == std::string::npos ? text : text.replace(at, 6, tone);
}

[[noreturn]] void GiveUp(const std::string& file, const std::string& reason) {
    std::fprintf(stderr, "%s: %s\n", file.c_str(), reason.c_str());
    std::exit(1);
}

// Only from the atlas's own folder: the build watches no other.
std::string ReadSvg(pugi::xml_node node, const std::filesystem::path& folder) {
    std::string name = node.attribute("svg").value();
    std::ifstream file(folder / name);
    if (!file || name.find("..") != std::string::npos) GiveUp(folder, "there is no drawing " + name + " in it");
    std::string svg = (std::ostringstream() << file.rdbuf()).str();
    // All attributes take part, even those with a meaning of their own such as name or scale.
    for (pugi::xml_attribute value : node.attributes()) {
        // With top="#5FE0CC", each {top} in the drawing becomes #5FE0CC.
        std::string gap = std::string("{") + value.name() + "}", filling = value.value();
        // Goes on behind the inserted text, so a filling that contains its own gap can't be
        // replaced for ever.
        for (size_t at = 0; (at = svg.find(gap, at)) != std::string::npos; at += filling.size())
            svg.replace(at, gap.size(), filling);
    }
    // Only a brace right after a quote counts as an unfilled gap, so those around style rules
    // pass. For fill="{top}" the message names {top}, braces included.
    if (size_t gap = svg.find("\"{"); gap != std::string::npos)
        GiveUp(folder / name, "its recipe gives no " + svg.substr(gap + 1, svg.find('}', gap) - gap));
    return svg;
}

Part ReadPart(pugi::xml_node node, const std::filesystem::path& drawings) {
    Part part;
    if (std::string_view(node.name()) == "svg") {
        // Printed below as a document of its own, the element needs the namespace that marks it as
        // SVG.
        if (!node.attribute("xmlns")) node.append_attribute("xmlns") = "http://www.w3.org/2000/svg";
        std::ostringstream svg;
        node.print(svg);
        part.svg = svg.str();
        return part;
    }
    if (node.attribute("svg")) part.svg = ReadSvg(node, drawings);
    part.layers = node.attribute("layers").value();
    part.glyph = node.attribute("glyph").value();
    part.picture = node.attribute("picture").value();
    part.person = node.attribute("person").value();
    part.doing = node.attribute("doing").as_string("talk");
    part.x = node.attribute("x").as_float();
    part.y = node.attribute("y").as_float();
    part.size = node.attribute("size").as_float(1);
    part.turn = node.attribute("turn").as_float();
    part.rim = node.attribute("rim").as_float();
    part.outline = node.attribute("outline").as_float();
    ReadNumbers(node.attribute("joint").value(), part.joint, 3);
    part.mirror = node.attribute("mirror").as_bool();
    if (auto tint = node.attribute("tint")) part.tint = ParseColour(tint.value());
    // Read after tint, so flat wins when both are given.
    if (auto flat = node.attribute("flat")) part.tint = ParseColour(flat.value()), part.isFlat = true;
    return part;
}

}  // namespace

std::vector<Recipe> ReadAtlas(const std::string& file) {
    pugi::xml_document document;
    pugi::xml_parse_result result = document.load_file(file.c_str());
    pugi::xml_node atlas = document.child("atlas");
    if (!result || !atlas) GiveUp(file, result ? "no atlas in it" : result.description());
    // For content/sprites/food.xml this is the folder content/sprites/food.
    const std::filesystem::path drawings = std::filesystem::path(file).replace_extension();
    // The emoji skin tone modifiers from light to dark, so guest_1 is the lightest and guest_5 the
    // darkest.
    constexpr const char* tones[] = {"\U0001F3FB", "\U0001F3FC", "\U0001F3FD", "\U0001F3FE", "\U0001F3FF"};
    std::vector<Recipe> recipes;
    for (pugi::xml_node node : atlas.children("sprite")) {
        Recipe recipe;
        recipe.name = node.attribute("name").value();
        recipe.is = node.attribute("is").value();
        // The sprite's own scale, else the atlas's, else 1. The pivot below falls back in the same
        // way.
        recipe.scale = node.attribute("scale").as_float(atlas.attribute("scale").as_float(1));
        pugi::xml_attribute pivot = (node.attribute("pivot") ? node : atlas).attribute("pivot");
        recipe.standing = std::string_view(pivot.value()) == "foot";
        if (!recipe.standing) ReadNumbers(pivot.value(), recipe.pivot, 2);
        ReadNumbers(node.attribute("border").value(), recipe.border, 4);
        ReadNumbers(node.attribute("cell").value(), recipe.cell, 2);
        // Short form: the sprite element doubles as its own first part, and its children are laid
        // over it.
        if (node.attribute("glyph") || node.attribute("picture") || node.attribute("svg") || node.attribute("person"))
            recipe.parts.push_back(ReadPart(node, drawings));
        for (pugi::xml_node part : node.children()) recipe.parts.push_back(ReadPart(part, drawings));
        if (recipe.name.find("{tone}") == std::string::npos) {
            recipes.push_back(recipe);
            continue;
        }
        // "guest_{tone}" becomes guest_1 to guest_5. Within the parts only the glyph changes, with
        // the modifier character in place of the digit.
        for (int tone = 0; tone < 5; ++tone) {
            Recipe toned = recipe;
            toned.name = WithTone(recipe.name, std::to_string(tone + 1).c_str());
            toned.is = WithTone(recipe.is, std::to_string(tone + 1).c_str());
            for (Part& part : toned.parts) part.glyph = WithTone(part.glyph, tones[tone]);
            recipes.push_back(toned);
        }
    }
    return recipes;
}
