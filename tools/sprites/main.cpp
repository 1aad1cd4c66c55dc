// Makes the pictures of an atlas and the list of its sprites:
//     make_sprites content/sprites/food.xml build/content/sprites
// Or a sheet that shows every sprite with its name:
//     make_sprites --sheet content/sprites/food.xml food.png
#include <atomic>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <pugixml.hpp>
#include <thread>

#include "tools/sprites/drawing.h"
#include "tools/sprites/outline.h"
#include "tools/sprites/picture_file.h"
#include "tools/sprites/sheet.h"

namespace {

constexpr const char* EmojiFile = "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf";

// On all cores: work(i) for every i below count. Each core makes its own work first.
template <class MakeWork>
void ForEachOnAllCores(size_t count, MakeWork makeWork) {
    // The next index that nobody has taken. Taking and counting up are one atomic step, so no two
    // threads get the same i, and a slow sprite doesn't hold up the others.
    std::atomic<size_t> next = 0;
    auto run = [&] {
        // Made inside the thread that uses it, so whatever the work captures by value, such as a
        // font, belongs to that thread alone.
        auto work = makeWork();
        for (size_t i; (i = next++) < count;) work(i);
    };
    std::vector<std::thread> threads;
    // Starts at 1 because the calling thread works too: 8 cores and 3 sprites give 2 extra
    // threads. Where the number of cores is unknown it is reported as 0, and the calling thread
    // does everything.
    for (size_t i = 1; i < std::min<size_t>(std::thread::hardware_concurrency(), count); ++i) threads.emplace_back(run);
    run();
    for (std::thread& thread : threads) thread.join();
}

struct Sprite {
    Recipe recipe;
    Picture picture;
    Bounds stored;  // the part of the picture that is kept
    std::string pictureFile;
};

// Every fault is told before the tool gives up.
std::vector<Sprite> DrawAll(const std::filesystem::path& file) {
    std::vector<Sprite> sprites;
    // Aliases have nothing to draw; WriteAtlas reads the file again to list them.
    for (Recipe& recipe : ReadAtlas(file.string()))
        if (recipe.is.empty()) sprites.push_back({std::move(recipe), {}, {}, {}});
    std::atomic<bool> failed = false;
    ForEachOnAllCores(sprites.size(), [&] {
        return [&, font = std::make_shared<EmojiFont>(EmojiFile)](size_t i) {
            auto& [recipe, picture, stored, pictureFile] = sprites[i];
            std::string complaint;
            picture = DrawSprite(recipe, *font, file.parent_path().string(), complaint);
            if (!complaint.empty()) {
                std::fprintf(stderr, "%s: %s: %s\n", file.c_str(), recipe.name.c_str(), complaint.c_str());
                failed = true;
                return;
            }
            // A sprite with a border keeps its whole picture, so its margin is 0. From the others
            // the nearly clear rim is cut off.
            stored = recipe.HasBorder() ? Bounds{0, 0, picture.width, picture.height} : Visible(picture, 0.02f);
            if (recipe.standing) {
                // The pivot goes under the middle of what is at least half opaque, so a faint
                // shadow doesn't move it. Bounds count down from the top, the pivot up from the
                // bottom: in a picture of 100 x 200, solid from 20 to 60 across and down to 180,
                // it becomes 0.4 and 0.1.
                Bounds solid = Visible(picture, 0.5f);
                recipe.pivot[0] = float(solid.left + solid.right) / 2 / picture.width;
                recipe.pivot[1] = 1 - float(solid.bottom) / picture.height;
            }
        };
    });
    // Only after all threads have finished, so that the complaints about the other sprites are
    // printed as well.
    if (failed) std::exit(1);
    return sprites;
}

// The numbers with spaces between them, each multiplied by factor: 2 and 0.5 with factor 2 give "4
// 1". The count is of floats, not of pairs.
std::string Numbers(const float* numbers, size_t count, float factor = 1) {
    std::string text;
    char number[32];
    for (size_t i = 0; i < count; ++i) {
        std::snprintf(number, sizeof number, i ? " %g" : "%g", numbers[i] * factor);
        text += number;
    }
    return text;
}

// Named by what is in it: who knows an older atlas never gets the picture of a newer one.
std::string FileName(const std::string& content) {
    uint64_t hash = 14695981039346656037u;
    // FNV-1a: mix the byte in, then multiply. The product wraps around at 64 bits, which unsigned
    // arithmetic allows.
    for (unsigned char byte : content) hash = (hash ^ byte) * 1099511628211u;
    char name[32];
    std::snprintf(name, sizeof name, "%016llx.webp", static_cast<unsigned long long>(hash));
    return name;
}

void WritePictures(std::vector<Sprite>& sprites, const std::filesystem::path& folder) {
    std::filesystem::create_directories(folder);
    ForEachOnAllCores(sprites.size(), [&] {
        return [&](size_t i) {
            auto& [recipe, picture, stored, pictureFile] = sprites[i];
            // Leaves pictureFile empty, and WriteAtlas then writes no file attribute.
            if (stored.Width() <= 0 || stored.Height() <= 0) return;
            Picture kept(stored.Width(), stored.Height());
            Copy(picture, stored, kept, 0, 0);
            std::string content = PackPicture(kept);
            pictureFile = FileName(content);
            // Empty content counts as a failure and is tested first, so no empty file is created
            // for it.
            if (!content.empty() && std::ofstream(folder / pictureFile, std::ios::binary) << content) return;
            std::fprintf(stderr, "Cannot write the picture of %s\n", recipe.name.c_str());
            std::exit(1);
        };
    });
}

// The list of sprites is in stored pixels, from the lower left corner of the whole picture.
void WriteAtlas(const std::filesystem::path& file, const std::filesystem::path& folder) {
    std::vector<Sprite> sprites = DrawAll(file);
    std::string name = file.stem().string();
    WritePictures(sprites, folder / name);

    pugi::xml_document document;
    pugi::xml_node root = document.append_child("atlas");
    for (const auto& [recipe, picture, stored, pictureFile] : sprites) {
        float kept[] = {float(stored.Width()), float(stored.Height())};
        float size[] = {float(picture.width), float(picture.height)};
        // Clear space left of and below the stored part: with a height of 100 and a bottom of 90,
        // the second number is 10.
        float margin[] = {float(stored.left), float(picture.height - stored.bottom)};
        pugi::xml_node node = root.append_child("sprite");
        node.append_attribute("name") = recipe.name.c_str();
        if (!pictureFile.empty()) node.append_attribute("file") = (name + "/" + pictureFile).c_str();
        node.append_attribute("stored") = Numbers(kept, 2).c_str();
        node.append_attribute("size") = Numbers(size, 2).c_str();
        node.append_attribute("margin") = Numbers(margin, 2).c_str();
        node.append_attribute("scale") = recipe.scale;
        node.append_attribute("pivot") = Numbers(recipe.pivot, 2).c_str();
        // The border is still in units of the recipe, while the other sizes are pixels already;
        // hence the factor.
        if (recipe.HasBorder()) node.append_attribute("border") = Numbers(recipe.border, 4, recipe.scale).c_str();
        // Traced on the whole picture, so the points share their origin with margin and pivot.
        // They are read as one run of floats, x and y by turns: Point must stay two floats and
        // nothing else.
        for (const Outline& outline : TraceOutlines(picture))
            node.append_child("outline").text() = Numbers(&outline[0].x, outline.size() * 2).c_str();
    }
    for (const Recipe& recipe : ReadAtlas(file.string())) {
        if (recipe.is.empty()) continue;
        pugi::xml_node node = root.append_child("alias");
        node.append_attribute("name") = recipe.name.c_str();
        node.append_attribute("is") = recipe.is.c_str();
    }
    document.save_file((folder / (name + ".atlas")).c_str(), " ");
}

}  // namespace

int main(int count, char** arguments) {
    if (count == 4 && !std::strcmp(arguments[1], "--sheet")) {
        std::vector<LabelledPicture> pictures;
        // The sheet needs only names and pictures, so the pictures are moved out of the sprites
        // and no atlas is written.
        for (Sprite& sprite : DrawAll(arguments[2]))
            pictures.push_back({sprite.recipe.name, std::move(sprite.picture)});
        return WritePicture(arguments[3], DrawSheet(pictures)) ? 0 : 1;
    }
    if (count != 3) {
        std::fprintf(stderr, "make_sprites ATLAS.xml FOLDER\nmake_sprites --sheet ATLAS.xml PICTURE.png\n");
        return 1;
    }
    std::filesystem::path atlas = arguments[1], folder = arguments[2];
    std::filesystem::create_directories(folder);
    WriteAtlas(atlas, folder);
}
