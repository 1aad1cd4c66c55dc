/*
 * Enciphers, digests, signs and packs bytes and writes them as text, mostly over OpenSSL and zlib.
 * The AES functions share CipherRun, which checks the sizes of key and start vector before the
 * library reads them. Digests share DigestRun, fed in one go or block by block. These small
 * structs own the library's contexts and free them on every way out. Damaged input is answered
 * with none or false, while SecretBytes and HmacSha256 throw when the library fails.
 */
#include "engine/base/ciphers.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>
#include <zlib.h>

#include <bit>

#include "engine/base/error.h"

namespace engine {

namespace {

const uint8_t* Raw(BytesView bytes) { return reinterpret_cast<const uint8_t*>(bytes.data()); }
uint8_t* Raw(Bytes& bytes) { return reinterpret_cast<uint8_t*>(bytes.data()); }

// Owns the context of one run: Start, then updates, then one final call. A copy would free the
// context twice.
struct CipherRun {
    EVP_CIPHER_CTX* context = EVP_CIPHER_CTX_new();
    ~CipherRun() { EVP_CIPHER_CTX_free(context); }
    bool Start(const EVP_CIPHER* cipher, BytesView key, BytesView startVector, bool encipher) {
        // The library takes bare pointers and would read past the end of a short key. ECB has a
        // start vector of length 0, so an empty one passes.
        return int(key.size()) == EVP_CIPHER_get_key_length(cipher) &&
               int(startVector.size()) == EVP_CIPHER_get_iv_length(cipher) &&
               EVP_CipherInit_ex(context, cipher, nullptr, Raw(key), Raw(startVector), encipher);
    }
};

std::optional<Bytes> Aes(const EVP_CIPHER* cipher, BytesView key, BytesView startVector, BytesView bytes,
                         bool encipher) {
    CipherRun run;
    if (!run.Start(cipher, key, startVector, encipher)) return {};
    // Padding adds 1 to 16 bytes: 16 plain bytes become 32. Whatever room stays unused is cut off
    // at the end.
    Bytes result(bytes.size() + 16, '\0');
    int count = 0, last = 0;
    // OpenSSL counts in int, so the size with its padding has to fit one.
    if (bytes.size() > INT32_MAX - 16) return {};
    if (!EVP_CipherUpdate(run.context, Raw(result), &count, Raw(bytes), int(bytes.size()))) return {};
    // When deciphering with padding, the last block is held back until here, and fails if its
    // padding is wrong.
    if (!EVP_CipherFinal_ex(run.context, Raw(result) + count, &last)) return {};
    result.resize(size_t(count + last));
    return result;
}

struct DigestRun {
    explicit DigestRun(const EVP_MD* kind) { EVP_DigestInit_ex(context, kind, nullptr); }
    ~DigestRun() { EVP_MD_CTX_free(context); }
    void Add(BytesView bytes) { EVP_DigestUpdate(context, bytes.data(), bytes.size()); }
    // Ends the run; nothing may be added afterwards. The buffer fits the longest digest and is cut
    // to this kind's size, 16 bytes for MD5.
    Bytes Finish() {
        Bytes digest(EVP_MAX_MD_SIZE, '\0');
        unsigned size = 0;
        EVP_DigestFinal_ex(context, Raw(digest), &size);
        digest.resize(size);
        return digest;
    }
    EVP_MD_CTX* context = EVP_MD_CTX_new();
};

Bytes DigestOf(const EVP_MD* kind, BytesView bytes) {
    DigestRun run(kind);
    run.Add(bytes);
    return run.Finish();
}

Text HexWith(const char* digits, BytesView bytes) {
    std::string text;
    // Unsigned, since a negative char would index before the digits. 0xAF takes digits 10 and 15.
    for (unsigned char byte : bytes) {
        text += digits[byte >> 4];
        text += digits[byte & 15];
    }
    return text;
}

struct SigningKey {
    ~SigningKey() {
        EVP_PKEY_free(key);
        EVP_MD_CTX_free(context);
    }
    EVP_PKEY* key;
    EVP_MD_CTX* context = EVP_MD_CTX_new();
};

// Built straight into the caller's variable. A copied SigningKey would free key and context twice.
// The key is null when the bytes have the wrong size.
SigningKey PrivateKey(BytesView bytes) {
    return {EVP_PKEY_new_raw_private_key(EVP_PKEY_ED25519, nullptr, Raw(bytes), bytes.size())};
}

}  // namespace

std::optional<Bytes> AesCbcEncipher(BytesView key, BytesView startVector, BytesView plain) {
    return Aes(EVP_aes_256_cbc(), key, startVector, plain, true);
}

std::optional<Bytes> AesCbcDecipher(BytesView key, BytesView startVector, BytesView enciphered) {
    return Aes(EVP_aes_256_cbc(), key, startVector, enciphered, false);
}

std::optional<Bytes> AesEcbEncipher(BytesView key, BytesView plain) {
    return Aes(EVP_aes_128_ecb(), key, {}, plain, true);
}

std::optional<Bytes> AesEcbDecipher(BytesView key, BytesView enciphered) {
    return Aes(EVP_aes_128_ecb(), key, {}, enciphered, false);
}

// Any other size falls through to AES-256, where Start refuses it unless it is 32.
static const EVP_CIPHER* CfbFor(BytesView key) {
    return key.size() == 16 ? EVP_aes_128_cfb128() : key.size() == 24 ? EVP_aes_192_cfb128() : EVP_aes_256_cfb128();
}

std::optional<Bytes> AesCfbEncipher(BytesView key, BytesView startVector, BytesView plain) {
    return Aes(CfbFor(key), key, startVector, plain, true);
}

std::optional<Bytes> AesCfbDecipher(BytesView key, BytesView startVector, BytesView enciphered) {
    return Aes(CfbFor(key), key, startVector, enciphered, false);
}

Bytes SecretBytes(size_t count) {
    Bytes bytes(count, '\0');
    if (RAND_bytes(Raw(bytes), int(count)) != 1) throw Error("the device gives no secret bytes");
    return bytes;
}

std::optional<Bytes> Rc4(BytesView key, BytesView bytes) {
    if (key.empty()) return {};
    uint8_t state[256];
    for (int i = 0; i < 256; ++i) state[i] = uint8_t(i);
    for (int i = 0, j = 0; i < 256; ++i) {
        // The key repeats over all 256 steps; an empty one, refused above, would divide by zero
        // here.
        j = (j + state[i] + Raw(key)[size_t(i) % key.size()]) & 255;
        std::swap(state[i], state[j]);
    }
    Bytes result(bytes);
    uint8_t i = 0, j = 0;
    for (char& byte : result) {
        // Both indices are bytes and wrap from 255 to 0 by themselves. The first step uses
        // state[1], as i rises before it is read.
        j += state[++i];
        std::swap(state[i], state[j]);
        byte ^= char(state[uint8_t(state[i] + state[j])]);
    }
    return result;
}

Bytes Md5(BytesView bytes) { return DigestOf(EVP_md5(), bytes); }
Bytes Sha1(BytesView bytes) { return DigestOf(EVP_sha1(), bytes); }
Bytes Sha256(BytesView bytes) { return DigestOf(EVP_sha256(), bytes); }

Bytes HmacSha256(BytesView key, BytesView bytes) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    auto* data = reinterpret_cast<const unsigned char*>(bytes.data());
    if (!HMAC(EVP_sha256(), key.data(), int(key.size()), data, bytes.size(), digest, &size)) throw Error("No HMAC");
    return Bytes(digest, digest + size);
}

bool IsSameSecret(BytesView a, BytesView b) {
    // CRYPTO_memcmp takes one length for both, so the sizes must be equal before it runs.
    return a.size() == b.size() && CRYPTO_memcmp(a.data(), b.data(), a.size()) == 0;
}

std::optional<Bytes> Md5OfFile(Files& files, TextView path) {
    auto stream = files.Open(path);
    if (!stream) return {};
    DigestRun run(EVP_md5());
    std::vector<char> block(64 << 10);
    while (size_t count = stream->Read(block.data(), block.size())) run.Add({block.data(), count});
    // The loop ends at the first read of nothing. Short of the file's end, the digest would cover
    // only a part, so none is given.
    if (stream->Position() != stream->Size()) return {};
    return run.Finish();
}

Text Hex(BytesView bytes) { return HexWith("0123456789abcdef", bytes); }
Text UpperHex(BytesView bytes) { return HexWith("0123456789ABCDEF", bytes); }

// Every pair of digits: the whole save passes here once a second, and goes twelve bits at a time.
static constexpr auto Base64Pairs = [] {
    constexpr char digits[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    std::array<std::array<char, 2>, 4096> pairs{};
    // The upper six bits choose the first digit, the lower six the second: 1 gives "AB".
    for (size_t bits = 0; bits < pairs.size(); ++bits) pairs[bits] = {digits[bits >> 6], digits[bits & 63]};
    return pairs;
}();

// Eight digits for the first six of eight bytes.
static void PutBase64Digits(const char* bytes, char* digits) {
    static_assert(std::endian::native == std::endian::little);
    uint64_t bits;
    // Reads eight bytes although six count, so the caller must have eight readable ones.
    std::memcpy(&bits, bytes, sizeof bits);
    // Puts the first byte on top. The four shifts are then 52, 40, 28 and 16, and the lowest 16
    // bits, the two spare bytes, go unused.
    bits = __builtin_bswap64(bits);
    for (int pair = 0; pair < 4; ++pair)
        std::memcpy(digits + pair * 2, &Base64Pairs[bits >> (52 - pair * 12) & 4095], 2);
}

static char* PutBase64(BytesView bytes, char* digits) {
    // Stops below eight bytes, not six, because each step reads eight. Up to seven remain for the
    // end.
    for (; bytes.size() >= 8; bytes.remove_prefix(6), digits += 8) PutBase64Digits(bytes.data(), digits);
    // Zeros fill up the last group. The second call below reads from last + 6 to last + 13, still
    // inside the 16.
    char last[16] = {}, lastDigits[16];
    bytes.copy(last, bytes.size());
    PutBase64Digits(last, lastDigits);
    PutBase64Digits(last + 6, lastDigits + 8);
    // One byte over a group of three needs two "=", two bytes need one. Seven remaining bytes give
    // 10 digits and "==".
    size_t padding = (3 - bytes.size() % 3) % 3;
    digits = std::copy_n(lastDigits, (bytes.size() + 2) / 3 * 4 - padding, digits);
    return std::fill_n(digits, padding, '=');
}

Text Base64(BytesView bytes) {
    return Text::Written((bytes.size() + 2) / 3 * 4, [&](char* digits) { PutBase64(bytes, digits); });
}

// Piece by piece, so that what is enciphered is still in the processor's cache when its digits are written.
std::optional<Text> AesCbcEncipherToBase64(BytesView key, BytesView startVector, BytesView plain) {
    CipherRun run;
    if (!run.Start(EVP_aes_256_cbc(), key, startVector, true)) return {};
    constexpr size_t piece = 48 * 256;  // whole blocks of the cipher, and whole groups of digits
    // The text's length must be known before enciphering. Padding adds a whole block to full ones:
    // 16 bytes become 32, and 44 digits.
    size_t size = (plain.size() / 16 + 1) * 16;
    return Text::Written((size + 2) / 3 * 4, [&](char* digits) {
        uint8_t enciphered[piece + 16];
        int count = 0, last = 0;
        for (; plain.size() >= piece; plain.remove_prefix(piece)) {
            // Whole blocks go in, so exactly as many bytes come out and none wait in the context.
            // A piece also divides by 3, so no "=" lands in the middle.
            EVP_CipherUpdate(run.context, enciphered, &count, Raw(plain), piece);
            digits = PutBase64({reinterpret_cast<char*>(enciphered), piece}, digits);
        }
        // Less than a piece is left, possibly nothing; the final call still writes the padding
        // block.
        EVP_CipherUpdate(run.context, enciphered, &count, Raw(plain), int(plain.size()));
        EVP_CipherFinal_ex(run.context, enciphered + count, &last);
        PutBase64({reinterpret_cast<char*>(enciphered), size_t(count + last)}, digits);
    });
}

Text Base64Url(BytesView bytes) {
    std::string text = Base64(bytes).ToString();
    std::erase(text, '=');
    std::ranges::replace(text, '+', '-');
    std::ranges::replace(text, '/', '_');
    return text;
}

static int Base64Digit(char c) {
    if (c >= 'A' && c <= 'Z') return c - 'A';
    if (c >= 'a' && c <= 'z') return c - 'a' + 26;
    if (c >= '0' && c <= '9') return c - '0' + 52;
    if (c == '+' || c == '-') return 62;
    if (c == '/' || c == '_') return 63;
    return -1;
}

std::optional<Bytes> FromBase64(TextView text) {
    Bytes bytes;
    bytes.reserve(text.size() / 4 * 3);
    uint32_t bits = 0;
    int waiting = 0;
    size_t digits = 0, padding = 0;
    for (char c : text) {
        if (c == ' ' || (c >= '\t' && c <= '\r')) continue;
        if (c == '=') {
            ++padding;
            continue;
        }
        int digit = Base64Digit(c);
        // After "=" only more "=" or white space may follow.
        if (digit < 0 || padding > 0) return {};
        ++digits;
        // Bits pushed out at the top were already written as bytes. After each digit at most six
        // wait: the counts go 6, 4, 2, 0.
        bits = bits << 6 | uint32_t(digit);
        waiting += 6;
        if (waiting < 8) continue;
        waiting -= 8;
        bytes += char(bits >> waiting);
    }
    // Padding may be missing, but if present it must fill the group: "QQ" and "QQ==" pass, "QQ="
    // doesn't.
    bool isPaddedRightly = padding == 0 || (padding <= 2 && (digits + padding) % 4 == 0);
    // One digit over a group holds six bits, too few for a byte.
    if (digits % 4 == 1 || !isPaddedRightly) return {};
    return bytes;
}

Bytes Gzip(BytesView bytes) {
    z_stream stream{};
    // 15 is the largest window, and adding 16 asks zlib for a gzip header and trailer.
    deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, 15 + 16, 8, Z_DEFAULT_STRATEGY);
    // Room for the worst case, so that a single deflate call can finish.
    Bytes packed(deflateBound(&stream, bytes.size()), '\0');
    stream.next_in = const_cast<Bytef*>(Raw(bytes));
    stream.avail_in = uInt(bytes.size());
    stream.next_out = Raw(packed);
    stream.avail_out = uInt(packed.size());
    deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    return packed;
}

std::optional<Bytes> Gunzip(BytesView packed, size_t limit) {
    z_stream stream{};
    if (inflateInit2(&stream, 15 + 16) != Z_OK) return {};
    stream.next_in = const_cast<Bytef*>(Raw(packed));
    stream.avail_in = uInt(packed.size());
    Bytes bytes;
    std::vector<uint8_t> block(64 << 10);
    int result = Z_OK;
    // The limit is checked after each block, so at most one block is unpacked beyond it.
    while (result == Z_OK && bytes.size() <= limit) {
        stream.next_out = block.data();
        stream.avail_out = uInt(block.size());
        // Input that is cut short ends in Z_BUF_ERROR here, which leaves the loop and gives none.
        result = inflate(&stream, Z_NO_FLUSH);
        bytes.append(reinterpret_cast<char*>(block.data()), block.size() - stream.avail_out);
        // Several packed pieces in a row are one packed whole.
        if (result == Z_STREAM_END && stream.avail_in > 0) result = inflateReset(&stream);
    }
    inflateEnd(&stream);
    // Exactly the limit still passes. Anything but gzip data after the end makes inflate fail, so
    // it gives none too.
    if (result != Z_STREAM_END || bytes.size() > limit) return {};
    return bytes;
}

bool IsSignedBy(BytesView publicKey, BytesView signature, BytesView bytes) {
    SigningKey signer{EVP_PKEY_new_raw_public_key(EVP_PKEY_ED25519, nullptr, Raw(publicKey), publicKey.size())};
    // Only 1 means a good signature; errors may be negative, which would count as true. No digest
    // is named because Ed25519 does its own hashing.
    return signer.key && EVP_DigestVerifyInit(signer.context, nullptr, nullptr, nullptr, signer.key) == 1 &&
           EVP_DigestVerify(signer.context, Raw(signature), signature.size(), Raw(bytes), bytes.size()) == 1;
}

std::optional<Bytes> Sign(BytesView privateKey, BytesView bytes) {
    SigningKey signer = PrivateKey(privateKey);
    if (!signer.key || EVP_DigestSignInit(signer.context, nullptr, nullptr, nullptr, signer.key) != 1) return {};
    Bytes signature(64, '\0');
    // Goes in as the room available and comes back as the length written.
    size_t size = signature.size();
    if (EVP_DigestSign(signer.context, Raw(signature), &size, Raw(bytes), bytes.size()) != 1) return {};
    return signature;
}

std::optional<Bytes> PublicKeyOf(BytesView privateKey) {
    SigningKey signer = PrivateKey(privateKey);
    // A raw Ed25519 public key is 32 bytes.
    Bytes key(32, '\0');
    size_t size = key.size();
    if (!signer.key || EVP_PKEY_get_raw_public_key(signer.key, Raw(key), &size) != 1) return {};
    return key;
}

}  // namespace engine
