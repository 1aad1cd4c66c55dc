// Many files in one. A bundle is read through any stream that can seek: a file, bytes in memory, an enciphered file.
//
//     AssetSource* bundle = assets.AddSource(OpenBundle(files.Open(path)));
//     Ref<Texture> sign = assets.Load<Texture>("shop/sign");
//     assets.RemoveSource(bundle);
#pragma once

#include "engine/assets/assets.h"
#include "engine/base/stream.h"

namespace engine {

// Null when there is no stream or no whole bundle in it. With a checksum (MD5 in lower-case hex) all its bytes are
// compared first.
std::unique_ptr<AssetSource> OpenBundle(std::unique_ptr<ByteStream> stream, TextView checksum = {});

// A bundle begins with this mark, which names its format, and the size of its index as eight hex digits. Then come the
// index and the bytes of the files, in the order of the index.
constexpr TextView BundleMark = "bundle-1";

}  // namespace engine
