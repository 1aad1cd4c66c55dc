// A folder on this machine with the game's four in it, for as long as the test needs it.
#pragma once

#include <cstdlib>
#include <filesystem>

#include "engine/base/files.h"

namespace engine {

struct MachineFolder {
    MachineFolder() {
        char name[] = "/tmp/files_test_XXXXXX";
        root = mkdtemp(name);
        for (const char* folder : {"/persistent", "/built-in"}) std::filesystem::create_directories(root + folder);
        files = MachineFiles({root + "/persistent", root + "/temporary", root + "/data", root + "/built-in"});
    }
    ~MachineFolder() { std::filesystem::remove_all(root); }

    std::string root;
    std::unique_ptr<Files> files;
};

}  // namespace engine
