// Plays a file of recipes into OGG files, and lists their lengths and levels beside them:
//
//     make_sounds content/sounds/instruments.xml content/sounds/cooking.xml build/content/Audios
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <set>

#include "tools/sounds/ogg_file.h"

namespace {

using Path = std::filesystem::path;

// The error names only a byte offset; main puts the file in front of it from `place`.
pugi::xml_document ReadXml(const Path& path) {
    pugi::xml_document document;
    pugi::xml_parse_result result = document.load_file(path.c_str());
    if (!result)
        throw std::runtime_error(std::string(result.description()) + " at byte " + std::to_string(result.offset));
    return document;
}

void WriteFile(const Path& path, const std::string& content) {
    std::filesystem::create_directories(path.parent_path());
    std::ofstream file(path, std::ios::binary);
    // The flush forces the bytes out here, so that a full disk throws instead of failing unnoticed
    // in the destructor.
    if (!(file << content << std::flush)) throw std::runtime_error(path.string() + " can't be written");
}

std::string LevelsLine(const std::string& name, const Samples& samples) {
    char figures[80];
    // Full scale is 1, so a peak of 0.5 prints as -6.0 dB. The name is joined on afterwards, so a
    // long one isn't cut by the buffer.
    std::snprintf(figures, sizeof figures, "%6.2f s   peak %5.1f dB   loudness %5.1f dB   ",
                  static_cast<double>(samples.size()) / SamplesPerSecond, 20 * std::log10(Peak(samples)),
                  20 * std::log10(Loudness(samples)));
    return figures + name + "\n";
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 4) return std::puts("make_sounds INSTRUMENTS.xml RECIPES.xml FOLDER"), 2;
    Path recipeFile = argv[2], folder = argv[3];
    std::string place = argv[1], levels;
    try {
        // The XML document dies with this statement, so instruments must hold copies, not nodes.
        // The map itself must outlive each Play, as notes point into it.
        Instruments instruments = ReadInstruments(ReadXml(argv[1]).document_element());
        place = recipeFile;
        pugi::xml_document recipes = ReadXml(recipeFile);
        Path below = folder / recipes.document_element().attribute("folder").value();
        std::set<std::string> names;
        for (pugi::xml_node recipe : recipes.document_element().children()) {
            std::string name = recipe.attribute("name").value();
            // Set before the checks below, so that an error names its recipe.
            place = recipeFile.string() + ", " + name;
            // A repeated name would overwrite the earlier sound's file.
            if (name.empty() || !names.insert(name).second) throw std::runtime_error("a sound needs a name of its own");
            Samples samples = Play(ReadScore(recipe, instruments));
            WriteFile(below / (name + ".ogg"), OggFile(samples));
            levels += LevelsLine(name, samples);
        }
        // For cooking.xml this is cooking.levels, beside the recipes' own folder. One bad recipe
        // leaves it unwritten, though the sounds before it are already stored.
        WriteFile(folder / recipeFile.filename().replace_extension("levels"), levels);
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", place.c_str(), error.what());
        return 1;
    }
}
