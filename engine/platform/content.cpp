/*
 * Finds the shipped content in folders beside the program, and opens it as files and as a source
 * of assets built on them.
 */
#include "engine/platform/content.h"

#include <SDL.h>

#include "engine/assets/assets.h"
#include "engine/base/files.h"

namespace engine {

static Text BesideProgram(TextView name) {
    std::unique_ptr<char, void (*)(void*)> folder(SDL_GetBasePath(), SDL_free);
    return Text(folder.get()) + name;
}

Text ContentFolder() { return BesideProgram("written-content"); }

Files& BuiltInFiles() {
    // Made at the first call, then shared by all later ones.
    static const auto files = MachineFiles({.data = BesideProgram("content"), .builtIn = ContentFolder()});
    return *files;
}

AssetSource& BuiltInContent() {
    static const auto source = FolderSource(BuiltInFiles(), {BuiltInFolder, DataFolder});
    return *source;
}

}  // namespace engine
