/*
 * Keeps four texts per key in StorageGlobal. Until the storage manager is inited, a write is
 * dropped without notice and a read gives null.
 */
#include "game/save/extension_data.h"

#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace CommonUtils {

void SetExtensionData(TextView key, const Text& parm1, const Text& parm2, const Text& parm3, const Text& parm4) {
    if (!StorageManager::Instance().Inited()) return;
    // A known key has all four texts overwritten, so a caller changing one must pass the others
    // again.
    StorageExtensionData& entry = GetStorage<StorageGlobal>().ExtensionData.GetOrAdd(key);
    entry.Parm1 = parm1;
    entry.Parm2 = parm2;
    entry.Parm3 = parm3;
    entry.Parm4 = parm4;
}

StorageExtensionData* GetExtensionData(TextView key) {
    if (!StorageManager::Instance().Inited()) return nullptr;
    return GetStorage<StorageGlobal>().ExtensionData.Find(key);
}

}  // namespace CommonUtils
