// The save as it lies in the preferences: the document and three versions, each enciphered. The preferences reach the
// disk as a whole, so the four always belong together. Utils::SaveToLocal writes the document.
#pragma once

#include "game/rooms.h"

namespace save {

constexpr TextView StorageKey = "StorageData";
constexpr TextView LocalVersionKey = "StorageVersion";
constexpr TextView RemoteVersionAckKey = "RemoteStorageVersion";
constexpr TextView RemoteVersionLocalKey = "RemoteVersionLocal";

void WriteStoredVersion(TextView key, uint64_t version);

// None for what is missing or unreadable.
Text ReadStored(TextView key);
std::optional<uint64_t> ReadStoredVersion(TextView key);

// Moves the document, as it lies there, to the first free key of "StorageDataUnreadable1", "StorageDataUnreadable2" …
// and forgets its versions.
void PutStoredSaveAside();

}  // namespace save
