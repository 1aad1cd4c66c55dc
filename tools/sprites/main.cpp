// Makes the pages of an atlas and the list of its sprites:      make_sprites content/sprites/food.xml
// build/content/sprites Or a sheet that shows every sprite with its name:             make_sprites --sheet
// content/sprites/food.xml food.png
#include <atomic>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <pugixml.hpp>
#include <thread>

#include "engine/draw/rectangle_packer.h"
#include "tools/sprites/drawing.h"
#include "tools/sprites/outline.h"
#include "tools/sprites/picture_file.h"
#include "tools/sprites/sheet.h"

namespace {

constexpr const char* EmojiFile = "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf";
constexpr int LargestPage = 2048;
constexpr int Gap = 8;  // so that neighbours do not shine through when a page is drawn small

// On all cores: work(i) for every i below count. Each core makes its own work first.
template <class MakeWork>
void ForEachOnAllCores(size_t count, MakeWork makeWork) {
    std::atomic<size_t> next = 0;
    auto run = [&] {
        auto work = makeWork();
        for (size_t i; (i = next++) < count;) work(i);
    };
    std::vector<std::thread> threads;
    for (size_t i = 1; i < std::min<size_t>(std::thread::hardware_concurrency(), count); ++i) threads.emplace_back(run);
    run();
    for (std::thread& thread : threads) thread.join();
}

struct Sprite {
    Recipe recipe;
    Picture picture;
    Bounds stored;  // the part of the picture that goes onto a page
};

// Every fault is told before the tool gives up.
std::vector<Sprite> DrawAll(const std::filesystem::path& file) {
    std::vector<Sprite> sprites;
    for (Recipe& recipe : ReadAtlas(file.string()))
        if (recipe.is.empty()) sprites.push_back({std::move(recipe), {}, {}});
    std::atomic<bool> failed = false;
    ForEachOnAllCores(sprites.size(), [&] {
        return [&, font = std::make_shared<EmojiFont>(EmojiFile)](size_t i) {
            auto& [recipe, picture, stored] = sprites[i];
            std::string complaint;
            picture = DrawSprite(recipe, *font, file.parent_path().string(), complaint);
            if (!complaint.empty()) {
                std::fprintf(stderr, "%s: %s: %s\n", file.c_str(), recipe.name.c_str(), complaint.c_str());
                failed = true;
                return;
            }
            stored = recipe.HasBorder() ? Bounds{0, 0, picture.width, picture.height} : Visible(picture, 0.02f);
            if (recipe.standing) {
                Bounds solid = Visible(picture, 0.5f);
                recipe.pivot[0] = float(solid.left + solid.right) / 2 / picture.width;
                recipe.pivot[1] = 1 - float(solid.bottom) / picture.height;
            }
        };
    });
    if (failed) std::exit(1);
    return sprites;
}

std::string Numbers(const float* numbers, size_t count, float factor = 1) {
    std::string text;
    char number[32];
    for (size_t i = 0; i < count; ++i) {
        std::snprintf(number, sizeof number, i ? " %g" : "%g", numbers[i] * factor);
        text += number;
    }
    return text;
}

// The list of sprites is in stored pixels, from the lower left corner of the page or of the whole picture.
void WriteAtlas(const std::filesystem::path& file, const std::filesystem::path& folder) {
    std::vector<Sprite> sprites = DrawAll(file);
    std::string name = file.stem().string();
    std::vector<engine::PackedRectangle> places;
    for (const Sprite& sprite : sprites) places.push_back({sprite.stored.Width(), sprite.stored.Height()});
    std::vector<engine::PackedPage> pages = engine::PackRectangles(places, LargestPage, Gap);
    auto pageFile = [&](size_t page) { return name + "_" + std::to_string(page) + ".png"; };

    ForEachOnAllCores(pages.size(), [&] {
        return [&](size_t page) {
            Picture picture(pages[page].width, pages[page].height);
            for (size_t i = 0; i < places.size(); ++i)
                if (places[i].page == int(page))
                    Copy(sprites[i].picture, sprites[i].stored, picture, places[i].x,
                         picture.height - places[i].y - places[i].height);
            if (WritePicture((folder / pageFile(page)).string(), picture)) return;
            std::fprintf(stderr, "Cannot write %s\n", (folder / pageFile(page)).c_str());
            std::exit(1);
        };
    });

    // An earlier run may have needed more pages.
    for (size_t page = pages.size(); std::filesystem::remove(folder / pageFile(page)); ++page) {
    }

    pugi::xml_document document;
    pugi::xml_node root = document.append_child("atlas");
    for (size_t page = 0; page < pages.size(); ++page) {
        pugi::xml_node node = root.append_child("page");
        node.append_attribute("file") = pageFile(page).c_str();
        node.append_attribute("width") = pages[page].width;
        node.append_attribute("height") = pages[page].height;
    }
    for (size_t i = 0; i < sprites.size(); ++i) {
        const auto& [recipe, picture, stored] = sprites[i];
        float rectangle[] = {float(places[i].x), float(places[i].y), float(stored.Width()), float(stored.Height())};
        float size[] = {float(picture.width), float(picture.height)};
        float margin[] = {float(stored.left), float(picture.height - stored.bottom)};
        pugi::xml_node node = root.append_child("sprite");
        node.append_attribute("name") = recipe.name.c_str();
        node.append_attribute("page") = places[i].page;
        node.append_attribute("rectangle") = Numbers(rectangle, 4).c_str();
        node.append_attribute("size") = Numbers(size, 2).c_str();
        node.append_attribute("margin") = Numbers(margin, 2).c_str();
        node.append_attribute("scale") = recipe.scale;
        node.append_attribute("pivot") = Numbers(recipe.pivot, 2).c_str();
        if (recipe.HasBorder()) node.append_attribute("border") = Numbers(recipe.border, 4, recipe.scale).c_str();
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
