/*
 * Computes MD5 digests of files as hexadecimal text, compares them with expected ones, and deletes
 * what a folder lists.
 */
#include "game/assets/legacy/asset_utils.h"

#include "engine/base/files.h"
#include "engine/base/strings.h"
#include "engine/scene/engine.h"
#include "game/core/debug_util.h"

namespace assets::AssetUtils {

Text BuildFileMd5(TextView filename) {
    Files& files = Engine::Current().files;
    if (std::optional<Bytes> digest = Md5OfFile(files, filename)) return FormatMD5(*digest);
    // A missing file is an ordinary case and stays silent; a file that exists but yields no digest
    // is logged.
    if (files.Exists(filename)) DebugUtil::LogError("{0} can't be read", filename);
    return {};
}

bool HasMd5(TextView filename, TextView expected) {
    // A file without a digest fails here whatever is expected.
    Text digest = BuildFileMd5(filename);
    return !digest.IsNone() && digest == Trim(expected);
}

void Empty(TextView directory) {
    Files& files = Engine::Current().files;
    for (const FileEntry& entry : files.List(directory))
        if (!files.Delete(entry.path)) DebugUtil::LogError("{0} can't be deleted", entry.path);
}

}  // namespace assets::AssetUtils
