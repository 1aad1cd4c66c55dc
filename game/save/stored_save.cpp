/*
 * Reads the enciphered base64 texts of the save back from the preferences, and moves an unreadable
 * save out of the way. ReadStoredVersion builds on ReadStored, and both answer none for missing
 * and unreadable alike, so a caller who needs the difference asks the preferences for the key.
 */
#include "game/save/stored_save.h"

#include "engine/base/ciphers.h"
#include "engine/base/numbers.h"
#include "engine/base/preferences.h"
#include "engine/scene/engine.h"
#include "game/core/ciphers/rijndael_manager.h"
#include "game/core/debug_util.h"
#include "game/core/utils/utils.h"

namespace save {

void WriteStoredVersion(TextView key, uint64_t version) { Utils::SaveToLocal(key, std::to_string(version)); }

Text ReadStored(TextView key) {
    std::optional<Bytes> bytes = FromBase64(Engine::Current().preferences.GetText(key));
    Text text;
    if (bytes && !bytes->empty())
        Guarded(key, [&] { text = RijndaelManager::Instance().DecryptStringFromBytes(*bytes); });
    return text;
}

std::optional<uint64_t> ReadStoredVersion(TextView key) { return ParseULong(ReadStored(key)); }

void PutStoredSaveAside() {
    Preferences& preferences = Engine::Current().preferences;
    Text aside;
    // The name starts as none, so the loop runs at least once; with number 1 taken it ends at 2.
    for (int number = 1; aside.IsNone() || preferences.Has(aside); ++number)
        aside = Format("{0}Unreadable{1}", StorageKey, number);
    // Has to come before the deletion below, which removes the source.
    preferences.SetText(aside, preferences.GetText(StorageKey));
    for (TextView key : {StorageKey, LocalVersionKey, RemoteVersionAckKey, RemoteVersionLocalKey})
        preferences.Delete(key);
    DebugUtil::LogError("The local save can't be read, and was put aside as {0}", aside);
}

}  // namespace save
