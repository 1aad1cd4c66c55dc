// Digests of files, and emptying a folder.
#pragma once

#include "engine/base/ciphers.h"
#include "game/rooms.h"

namespace assets::AssetUtils {

inline Bytes CreateMD5(BytesView data) { return Md5(data); }
inline Text FormatMD5(BytesView data) { return Hex(data); }
// In lower-case hexadecimal digits; none when the file is missing or can't be read.
Text BuildFileMd5(TextView filename);
// White space around the expected digest doesn't count; its case does.
bool HasMd5(TextView filename, TextView expected);

// The folder itself stays.
void Empty(TextView directory);

}  // namespace assets::AssetUtils
