#include "tools/sprites/recipe.h"

#include <cstdio>
#include <cstdlib>
#include <pugixml.hpp>

namespace {

void ReadNumbers(const char* text, float* numbers, int count) {
    char* rest = const_cast<char*>(text);
    for (int i = 0; i < count && *rest; ++i) numbers[i] = std::strtof(rest, &rest);
}

std::string WithTone(std::string text, const char* tone) {
    size_t at = text.find("{tone}");
    return at == std::string::npos ? text : text.replace(at, 6, tone);
}

Part ReadPart(pugi::xml_node node) {
    Part part;
    part.glyph = node.attribute("glyph").value();
    part.picture = node.attribute("picture").value();
    part.x = node.attribute("x").as_float();
    part.y = node.attribute("y").as_float();
    part.size = node.attribute("size").as_float(1);
    part.turn = node.attribute("turn").as_float();
    part.mirror = node.attribute("mirror").as_bool();
    if (auto tint = node.attribute("tint")) part.tint = ParseColour(tint.value());
    return part;
}

}  // namespace

std::vector<Recipe> ReadAtlas(const std::string& file) {
    pugi::xml_document document;
    pugi::xml_parse_result result = document.load_file(file.c_str());
    pugi::xml_node atlas = document.child("atlas");
    if (!atlas) {
        std::fprintf(stderr, "%s: %s\n", file.c_str(), result ? "no atlas in it" : result.description());
        std::exit(1);
    }
    constexpr const char* tones[] = {"\U0001F3FB", "\U0001F3FC", "\U0001F3FD", "\U0001F3FE", "\U0001F3FF"};
    std::vector<Recipe> recipes;
    for (pugi::xml_node node : atlas.children("sprite")) {
        Recipe recipe;
        recipe.name = node.attribute("name").value();
        recipe.is = node.attribute("is").value();
        recipe.scale = node.attribute("scale").as_float(atlas.attribute("scale").as_float(1));
        pugi::xml_attribute pivot = (node.attribute("pivot") ? node : atlas).attribute("pivot");
        recipe.standing = std::string_view(pivot.value()) == "foot";
        if (!recipe.standing) ReadNumbers(pivot.value(), recipe.pivot, 2);
        ReadNumbers(node.attribute("border").value(), recipe.border, 4);
        if (node.attribute("glyph") || node.attribute("picture")) recipe.parts.push_back(ReadPart(node));
        for (pugi::xml_node part : node.children()) recipe.parts.push_back(ReadPart(part));
        if (recipe.name.find("{tone}") == std::string::npos) {
            recipes.push_back(recipe);
            continue;
        }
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
