// package_maker FOLDER TARGET NAME VERSION: packs a folder, see engine/assets/package_maker.h.
#include <cstdio>

#include "engine/assets/package_maker.h"

using namespace engine;

int main(int count, char** arguments) {
    if (count != 5) {
        std::fprintf(stderr, "usage: package_maker FOLDER TARGET NAME VERSION\n");
        return 2;
    }
    Text source = arguments[1], target = arguments[2];
    std::unique_ptr<Files> files =
        MachineFiles({.persistent = target, .temporary = target, .data = source, .builtIn = source});
    return MakePackage(*files, {arguments[3], arguments[4], DataFolder, PersistentFolder, {}}) ? 0 : 1;
}
