// Keeps the bytes of files that were downloaded lately, and lets go of those that were not used for the longest time.
// Any thread may call, once the main thread has asked for the instance.
#pragma once

#include "engine/base/bytes.h"
#include "engine/base/map.h"
#include "game/core/singletons.h"

namespace core {

using SharedBytes = std::shared_ptr<const Bytes>;

class FileMemoryCacheManager : public Singleton<FileMemoryCacheManager> {
public:
    static constexpr int MaxMemoryCacheSize = 50 << 20;
    static constexpr int MaxSingleFileMemoryCacheSize = 5 << 20;  // a file of this size is too large already

    void AddDataToMemoryCache(TextView key, SharedBytes data);
    // The bytes, or none. Finding them counts as a use.
    SharedBytes GetDataFromMemoryCache(TextView key);
    void ClearMemoryCache();
    // Of all files together, in bytes.
    int CurrentMemoryCacheSize() const { return size; }

private:
    SharedBytes Take(TextView key);
    void Append(TextView key, SharedBytes data);

    std::mutex lock;
    Map<Text, SharedBytes> files;  // the first was not used for the longest time
    std::atomic<int> size = 0;
};

}  // namespace core
