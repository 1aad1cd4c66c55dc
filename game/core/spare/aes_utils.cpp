#include "game/core/spare/aes_utils.h"

#include "engine/base/ciphers.h"
#include "game/core/debug_util.h"
#include "game/core/settings/configuration_controller.h"

namespace core::AESUtils {

constexpr size_t BlockBytes = 16;

static Text Key() {
    Text key = ConfigurationController::Instance()._AesKey;
    if (key.IsNone()) throw Error("The build's settings have no _AesKey");
    return key;
}

static std::optional<Bytes> LogIfNone(std::optional<Bytes> result) {
    if (!result) DebugUtil::Log("_AesKey must be 16, 24 or 32 bytes long");
    return result;
}

// The start vector is enciphered along with the rest. In this mode each enciphered block is the start vector of what
// follows, so the reader begins with the first block as it finds it.
std::optional<Bytes> AESEncrypt(BytesView plain) {
    Bytes startVector = SecretBytes(BlockBytes);
    size_t padding = BlockBytes - plain.size() % BlockBytes;
    Bytes message = startVector;
    message.append(plain).append(padding, static_cast<char>(padding));
    return LogIfNone(AesCfbEncipher(Key(), startVector, message));
}

std::optional<Bytes> AESDecryptBytes(BytesView encrypted) {
    if (encrypted.size() < BlockBytes) throw Error("The message is shorter than its start vector");
    return LogIfNone(AesCfbDecipher(Key(), encrypted.substr(0, BlockBytes), encrypted.substr(BlockBytes)));
}

Text AESDecrypt(BytesView encrypted) {
    std::optional<Bytes> plain = AESDecryptBytes(encrypted);
    return plain ? Text(*plain) : Text();
}

}  // namespace core::AESUtils
