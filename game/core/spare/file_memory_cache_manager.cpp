/*
 * Keeps file bytes in order of use: adding or finding an entry puts it at the back, and room is
 * made from the front.
 */
#include "game/core/spare/file_memory_cache_manager.h"

#include "game/core/debug_util.h"

namespace core {

void FileMemoryCacheManager::AddDataToMemoryCache(TextView key, SharedBytes data) {
    if (!data || key.empty() || data->size() >= MaxSingleFileMemoryCacheSize) return;
    std::lock_guard guard(lock);
    // An older entry of this key goes first, so its bytes don't count against the limit. As one
    // file is below 5 << 20 and the limit is 50 << 20, the loop ends at the latest with an empty
    // cache.
    Take(key);
    while (size + data->size() > MaxMemoryCacheSize) Take(Text(files.front().key));
    Append(key, std::move(data));
    DebugUtil::Log("File data memory cache size : {0}", size.load());
}

SharedBytes FileMemoryCacheManager::GetDataFromMemoryCache(TextView key) {
    std::lock_guard guard(lock);
    SharedBytes data = Take(key);
    if (data) Append(key, data);
    return data;
}

void FileMemoryCacheManager::ClearMemoryCache() {
    std::lock_guard guard(lock);
    files.clear();
    size = 0;
}

// Expects the caller to hold the lock, which is not recursive.
SharedBytes FileMemoryCacheManager::Take(TextView key) {
    SharedBytes data = files.Get(key);
    if (files.erase(key)) size -= static_cast<int>(data->size());
    return data;
}

void FileMemoryCacheManager::Append(TextView key, SharedBytes data) {
    size += static_cast<int>(data->size());
    files.Add(key, std::move(data));
}

}  // namespace core
