// Reads enciphered bundles, with the secret of the assets' settings.
#pragma once

#include "engine/base/stream.h"
#include "game/assets/package/bundle_keys.h"
#include "game/rooms.h"

namespace assets::BundleCrypto {

// A file whose bytes are deciphered as they are read.
class CryptoStream final : public ByteStream {
public:
    // Null when the file is missing or can't be read.
    static std::unique_ptr<CryptoStream> Open(TextView path);
    explicit CryptoStream(std::unique_ptr<ByteStream> file);

    int64_t Size() const override { return file->Size(); }
    int64_t Position() const override { return file->Position(); }
    bool Seek(int64_t position) override { return file->Seek(position); }
    size_t Read(char* into, size_t count) override;
    size_t ReadRaw(char* into, size_t count) { return file->Read(into, count); }

    void Decrypt(char* bytes, size_t count) const { keys.Decrypt(bytes, count); }
    void Encrypt(char* bytes, size_t count) const { keys.Encrypt(bytes, count); }

private:
    std::unique_ptr<ByteStream> file;
    BundleKeys keys;
};

}  // namespace assets::BundleCrypto
