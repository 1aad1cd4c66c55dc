// The cipher of all that the game keeps enciphered on the device: AES-256-CBC under the key of the build's settings.
// An empty input, a missing key and bytes that don't decipher raise an Error.
#pragma once

#include "engine/base/bytes.h"
#include "game/core/singletons.h"

namespace core {

class RijndaelManager : public Singleton<RijndaelManager> {
public:
    RijndaelManager();

    Bytes RijndaelKey, RijndaelIV;

    Bytes EncryptStringToBytes(TextView plainText) const;
    Text EncryptStringToBase64(TextView plainText) const;
    // A byte-order mark at the start of what was enciphered says how it is written, and is dropped.
    Text DecryptStringFromBytes(BytesView cipherText) const;

    Bytes EncryptBytesToBytes(BytesView plainBytes) const;
    Bytes DecryptBytesFromBytes(BytesView cipherBytes) const;

private:
    Bytes Encrypt(BytesView plain, TextView argument) const;
    Bytes Decrypt(BytesView enciphered, TextView argument) const;
    void RequireInput(BytesView input, TextView argument) const;
};

}  // namespace core
