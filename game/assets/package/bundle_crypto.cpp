/*
 * Wraps a bundle's file in a stream that deciphers in place what each Read returns.
 */
#include "game/assets/package/bundle_crypto.h"

#include "engine/base/files.h"
#include "engine/scene/engine.h"
#include "game/assets/asset_config_controller.h"

namespace assets::BundleCrypto {

std::unique_ptr<CryptoStream> CryptoStream::Open(TextView path) {
    std::unique_ptr<ByteStream> file = Engine::Current().files.Open(path);
    return file ? std::make_unique<CryptoStream>(std::move(file)) : nullptr;
}

// The members are set in the order of their declaration, `file` before `keys`, so the size can be
// asked of `file` here.
CryptoStream::CryptoStream(std::unique_ptr<ByteStream> opened)
    : file(std::move(opened)), keys(AssetConfigController::Instance().EnhancedEncryptionSecret, file->Size()) {}

size_t CryptoStream::Read(char* into, size_t count) {
    size_t read = ReadRaw(into, count);
    // Covers `read` bytes, not `count`, which may be more at the file's end.
    Decrypt(into, read);
    return read;
}

}  // namespace assets::BundleCrypto
