/*
 * Enciphers values for the database and reads them back, storing the random start vector in front
 * of the ciphertext.
 */
#include "server/endpoint.h"

#include "engine/base/ciphers.h"

namespace server {

constexpr size_t StartVectorBytes = 16;

// Derived from the signer's key: if that or the label changes, values stored earlier can't be
// read.
static Bytes StorageKeyOf(const Signer& signer) { return HmacSha256(signer.Key(), "stored values"); }

Bytes Call::Encipher(BytesView plain) const {
    Bytes startVector = SecretBytes(StartVectorBytes);
    return startVector + AesCbcEncipher(StorageKeyOf(signer), startVector, plain).value();
}

Bytes Call::Decipher(BytesView stored) const {
    BytesView startVector = stored.substr(0, StartVectorBytes);
    std::optional<Bytes> plain = AesCbcDecipher(StorageKeyOf(signer), startVector, stored.substr(startVector.size()));
    if (!plain) throw Error("A stored value can't be read with this key");
    return std::move(*plain);
}

}  // namespace server
