// What is shipped with the program: the files of content/, and those that the build makes of them.
#pragma once

#include "engine/base/text.h"

namespace engine {

class AssetSource;
class Files;

// All of it as one source of assets. The folders are listed once in a run.
AssetSource& BuiltInContent();

// The same as files, for a game whose own lie in memory.
Files& BuiltInFiles();

// Where content/ lies on this machine.
Text ContentFolder();

}  // namespace engine
