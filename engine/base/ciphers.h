// Ciphers, digests and packing. What comes from outside may be anything: reading it answers none when it is damaged, or
// made with another key. Keys come from the build's settings and never go into source or log.
#pragma once

#include <optional>

#include "engine/base/bytes.h"
#include "engine/base/files.h"
#include "engine/base/text.h"

namespace engine {

// AES-256-CBC with a key of 32 bytes and a start vector of 16, and AES-128-ECB with a key of 16; both padded by PKCS#7.
// None also for a key of another size.
std::optional<Bytes> AesCbcEncipher(BytesView key, BytesView startVector, BytesView plain);
std::optional<Bytes> AesCbcDecipher(BytesView key, BytesView startVector, BytesView enciphered);
// The same as Base64 of AesCbcEncipher, in less time.
std::optional<Text> AesCbcEncipherToBase64(BytesView key, BytesView startVector, BytesView plain);
std::optional<Bytes> AesEcbEncipher(BytesView key, BytesView plain);
std::optional<Bytes> AesEcbDecipher(BytesView key, BytesView enciphered);

// AES-CFB with a key of 16, 24 or 32 bytes and a start vector of 16. Nothing is padded, and a wrong key goes unnoticed.
std::optional<Bytes> AesCfbEncipher(BytesView key, BytesView startVector, BytesView plain);
std::optional<Bytes> AesCfbDecipher(BytesView key, BytesView startVector, BytesView enciphered);

// Bytes that nobody can guess, for keys and start vectors.
Bytes SecretBytes(size_t count);

// RC4, from the beginning of the key's stream every time; the same operation enciphers and deciphers. None for an empty
// key.
std::optional<Bytes> Rc4(BytesView key, BytesView bytes);

// Digests, as bytes: Hex(Md5(text)), Base64(Sha1(text)).
Bytes Md5(BytesView bytes);
Bytes Sha1(BytesView bytes);
Bytes Sha256(BytesView bytes);
Bytes HmacSha256(BytesView key, BytesView bytes);
// Takes as long wherever they differ, so that a guess learns nothing from it.
bool IsSameSecret(BytesView a, BytesView b);
// Of a whole file, however large; none when it can't be read.
std::optional<Bytes> Md5OfFile(Files& files, TextView path);

Text Hex(BytesView bytes);
Text UpperHex(BytesView bytes);

// Standard form with "=" at the end, and the form for addresses without. Reading takes both, and skips white space.
Text Base64(BytesView bytes);
Text Base64Url(BytesView bytes);
std::optional<Bytes> FromBase64(TextView text);

Bytes Gzip(BytesView bytes);
// None also when it would unpack to more than the limit.
std::optional<Bytes> Gunzip(BytesView packed, size_t limit = 256 << 20);

// Ed25519: was this signed with the private half of the key? Key and signature are raw, 32 and 64 bytes.
bool IsSignedBy(BytesView publicKey, BytesView signature, BytesView bytes);
// For tools and tests; the private key is its 32 raw bytes. None for a key of another size.
std::optional<Bytes> Sign(BytesView privateKey, BytesView bytes);
std::optional<Bytes> PublicKeyOf(BytesView privateKey);

}  // namespace engine
