/*
 * Checks ciphers, digests, encodings, packing and signatures against known results, by round trips
 * and with bad input. Functions that can fail answer with an optional, so a star in front of a
 * call states that it must succeed, while EXPECT_FALSE on such a call states that it must answer
 * none. The keys and the start vector at the top are shared by the tests.
 */
#include "engine/base/ciphers.h"

#include <gtest/gtest.h>

#include "engine/base/memory_files.h"

using namespace engine;

static const BytesView key32 = "0123456789abcdef0123456789abcdef";
// A view of the first half of key32. It has to stand after key32, as statics in one file are
// initialised in the order in which they are written.
static const BytesView key16 = key32.substr(0, 16);
static const BytesView startVector = "fedcba9876543210";

TEST(Ciphers, AgreeWithPublishedResults) {
    // Fifteen letters are padded to one block of 16 bytes. Sixteen letters below get a whole block
    // of padding, which makes 32 bytes. CFB pads nothing, so 17 bytes stay 17.
    EXPECT_EQ(Hex(*AesCbcEncipher(key32, startVector, "fifteen letters")), "0625f3dc124bef16415db0c3522af692");
    EXPECT_EQ(Hex(*AesEcbEncipher(key16, "sixteen letters!")),
              "2a366f8fec17e952a38e9dbb18e8b608377222e061a924c591cd9c27ea163ed4");
    EXPECT_EQ(Hex(*AesCfbEncipher(key16, startVector, "seventeen letters")), "782ea01498041a6cd618afb3be680f4f73");
    EXPECT_EQ(Hex(*Rc4("Key", "Plaintext")), "bbf316e8d940af0ad3");
    EXPECT_EQ(Hex(Md5("abc")), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(UpperHex(Md5("")), "D41D8CD98F00B204E9800998ECF8427E");
    EXPECT_EQ(Hex(Sha1("abc")), "a9993e364706816aba3e25717850c26c9cd0d89d");
    EXPECT_EQ(Hex(Sha256("abc")), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
}

TEST(Ciphers, GiveBackWhatTheyTook) {
    // The sizes lie around the block of 16 bytes. 12288 divides both by 16 and by the 3 bytes of a
    // Base64 group, and 12287 is one short of it.
    for (size_t size : {0, 1, 15, 16, 17, 1000, 12287, 12288, 30001}) {
        Bytes plain(size, '\0');
        // As 7 is odd, the steps run through all 256 byte values, zero included, once the size
        // allows it.
        for (size_t i = 0; i < size; ++i) plain[i] = char(i * 7);
        EXPECT_TRUE(AesCbcDecipher(key32, startVector, *AesCbcEncipher(key32, startVector, plain)) == plain) << size;
        // Enciphering straight to Base64 must give the same text as the two steps one after the
        // other.
        EXPECT_EQ(AesCbcEncipherToBase64(key32, startVector, plain), Base64(*AesCbcEncipher(key32, startVector, plain)))
            << size;
        EXPECT_TRUE(AesEcbDecipher(key16, *AesEcbEncipher(key16, plain)) == plain) << size;
        EXPECT_TRUE(AesCfbDecipher(key32, startVector, *AesCfbEncipher(key32, startVector, plain)) == plain) << size;
        // Rc4 is its own inverse: the same call enciphers and deciphers.
        EXPECT_TRUE(Rc4(key16, *Rc4(key16, plain)) == plain) << size;
        EXPECT_TRUE(FromBase64(Base64(plain)) == plain) << size;
        EXPECT_TRUE(FromBase64(Base64Url(plain)) == plain) << size;
        EXPECT_TRUE(Gunzip(Gzip(plain)) == plain) << size;
    }
}

TEST(Ciphers, AnswerNoneForBadInput) {
    Bytes enciphered = *AesCbcEncipher(key32, startVector, "fifteen letters");
    // 15 bytes are no whole block. Empty input is refused too, since padding makes even an empty
    // text one block long.
    EXPECT_FALSE(AesCbcDecipher(key32, startVector, enciphered.substr(1)));
    EXPECT_FALSE(AesCbcDecipher(key32, startVector, ""));
    // With this other key the last block doesn't end in valid padding.
    EXPECT_FALSE(AesCbcDecipher("fedcba98765432100123456789abcdef", startVector, enciphered));
    // The key sizes are fixed by mode: CBC wants 32 bytes and ECB 16, while CFB takes either.
    EXPECT_FALSE(AesCbcEncipher(key16, startVector, "text"));
    EXPECT_FALSE(AesCbcEncipher(key32, "", "text"));
    EXPECT_FALSE(AesEcbEncipher(key32, "text"));
    EXPECT_FALSE(AesCfbEncipher("short", startVector, "text"));
    EXPECT_FALSE(Rc4("", "text"));
}

TEST(Base64, ReadsBothFormsAndRefusesTheRest) {
    // The bits of fb ff split into 62, 63 and 60, which are +, / and 8. The URL form writes - and
    // _ for the first two and drops the padding.
    EXPECT_EQ(Base64("\xfb\xff"), "+/8=");
    EXPECT_EQ(Base64Url("\xfb\xff"), "-_8");
    EXPECT_EQ(FromBase64("-_8"), "\xfb\xff");
    EXPECT_EQ(FromBase64("YW\r\nJj\n"), "abc");
    // A single character left over holds 6 bits, too few for a byte. Padding may stand only at the
    // end and must fill up exactly one group of four.
    for (const char* bad : {"YWJjZ", "YW=j", "YWJj=", "YQ=", "YQ===", "YW*j", "Y"})
        EXPECT_FALSE(FromBase64(bad)) << bad;
}

TEST(Gunzip, RefusesDamagedAndOversizedInput) {
    Bytes packed = Gzip(Bytes(100000, 'a'));
    // The second argument is the largest size allowed, and reaching it exactly is fine.
    EXPECT_EQ(Gunzip(packed, 100000)->size(), 100000u);
    EXPECT_FALSE(Gunzip(packed, 99999));
    EXPECT_FALSE(Gunzip(BytesView(packed).substr(0, packed.size() - 1)));
    EXPECT_FALSE(Gunzip(""));
    EXPECT_FALSE(Gunzip("no gzip at all"));
    // Gzip ends with 4 bytes of checksum and 4 of length, so the fifth byte from the end belongs
    // to the checksum.
    packed[packed.size() - 5] ^= 1;  // its checksum
    EXPECT_FALSE(Gunzip(packed));
    // Several gzip members in a row unpack to their joined contents.
    EXPECT_EQ(Gunzip(Gzip("one ") + Gzip("two")), "one two");
}

TEST(Signatures, HoldForOneKeyAndAllBytes) {
    Bytes signature = *Sign(key32, "patch");
    Bytes publicKey = *PublicKeyOf(key32);
    EXPECT_TRUE(IsSignedBy(publicKey, signature, "patch"));
    EXPECT_FALSE(IsSignedBy(publicKey, signature, "patches"));
    EXPECT_FALSE(IsSignedBy(*PublicKeyOf("another private key of 32 bytes."), signature, "patch"));
    // A signature or key of the wrong length gives false like any other mismatch.
    EXPECT_FALSE(IsSignedBy(publicKey, signature.substr(1), "patch"));
    EXPECT_FALSE(IsSignedBy("", signature, "patch"));
    EXPECT_FALSE(Sign("short", "patch"));
    // The first test of RFC 8032.
    Bytes secret = *FromBase64("nWPbaj/6RsK2hTi5vpzfpVAQwQd1YceYdGnqXjlxr8S=");
    EXPECT_EQ(Hex(*PublicKeyOf(secret)), "d7502bc03170e799ae455f111530d770c58e34cc7ea130c80130f324cf2d3796");
}

TEST(Md5OfFile, ReadsLargeFilesPieceByPiece) {
    MemoryFiles files;
    Bytes large(200000, 'x');
    files.Place("data/large", large);
    EXPECT_TRUE(Md5OfFile(files, "data/large") == Md5(large));
    EXPECT_FALSE(Md5OfFile(files, "data/none"));
}
