/*
 * Pins down the byte formats of the ciphers and digests: padding, text encoding, the form in which
 * keys are set, and what happens on bad input. Where possible, results are compared with an
 * independent function or a well-known test value, since a round trip alone would also pass if
 * both directions were changed alike. Keys come from the ConfigurationController, so the tests set
 * them there before they encipher.
 */
#include <gmock/gmock.h>

#include "game/core/ciphers/rijndael_manager.h"
#include "game/core/ciphers/sha1.h"
#include "game/core/settings/configuration_controller.h"
#include "game/core/spare/aes_utils.h"
#include "game/core/spare/rc4.h"
#include "game/core/utils/utils.h"
#include "tests/support/test_game.h"

namespace core {

TEST(RijndaelManager, TakesItsKeyFromTheSettingsAndPadsToBlocks) {
    TestGame game;
    Bytes key(32, 'k'), startVector(16, 'v');
    ConfigurationController::Instance().RijndaelKey = Base64(key);
    ConfigurationController::Instance().RijndaelIV = Base64(startVector);
    RijndaelManager& cipher = RijndaelManager::Instance();
    Bytes enciphered = cipher.EncryptStringToBytes("sixteen letters!");
    // The text fills one block of 16 bytes exactly, so the padding adds a whole second one.
    EXPECT_EQ(enciphered.size(), 32u);
    EXPECT_EQ(AesCbcDecipher(key, startVector, enciphered), "sixteen letters!");
    // With one byte cut off, 31 are left, which isn't a whole number of blocks.
    EXPECT_THROW(cipher.DecryptStringFromBytes(enciphered.substr(1)), Error);
    cipher.RijndaelKey.clear();
    EXPECT_THROW(cipher.EncryptStringToBytes("soup"), Error);
}

TEST(RijndaelManager, FollowsAByteOrderMarkInTextsOnly) {
    TestGame game;
    RijndaelManager& cipher = RijndaelManager::Instance();
    // The marks are those of UTF-8 and of UTF-16 in little and big endian order. The UTF-16 texts
    // need their length of 6 given, as they contain zero bytes.
    for (BytesView plain :
         {BytesView("\xEF\xBB\xBFok"), BytesView("\xFF\xFEo\0k\0", 6), BytesView("\xFE\xFF\0o\0k", 6)}) {
        Bytes enciphered = cipher.EncryptBytesToBytes(plain);
        EXPECT_EQ(cipher.DecryptStringFromBytes(enciphered), "ok");
        EXPECT_EQ(cipher.DecryptBytesFromBytes(enciphered), plain);
    }
}

TEST(RC4, EnciphersBytesAsTheyAreAndTextsAsUtf16) {
    EXPECT_EQ(UpperHex(RC4::Encrypt("Key", "Plaintext")), "BBF316E8D940AF0AD3");
    // Key and text both become UTF-16 in little endian order, two bytes for each letter here, and
    // the result is written as Base64.
    EXPECT_EQ(RC4::EncryptText("k", "ab"), Base64(RC4::Encrypt({"k\0", 2}, {"a\0b\0", 4})));
    EXPECT_EQ(RC4::DecryptText("k", RC4::EncryptText("k", "厨师🍔")), "厨师🍔");
    EXPECT_THROW(RC4::Encrypt("", "soup"), Error);
}

TEST(AESUtils, NoTwoMessagesAreAlikeAndThePaddingStays) {
    TestGame game;
    // Without a key the call throws, whereas a key of the wrong length, further down, gives an
    // empty optional.
    EXPECT_THROW(AESUtils::AESEncrypt("soup"), Error);
    ConfigurationController::Instance()._AesKey = "sixteen letters!";
    Bytes enciphered = AESUtils::AESEncrypt("onion soup, hot").value();
    EXPECT_NE(AESUtils::AESEncrypt("onion soup, hot"), enciphered);
    // The text has 15 bytes, so the padding is a single byte of value 1, which deciphering leaves
    // in place. Callers have to expect it.
    EXPECT_EQ(AESUtils::AESDecrypt(enciphered), "onion soup, hot\x01");
    // The first block carries no text, so a message of only that block is empty; anything shorter
    // throws.
    EXPECT_EQ(AESUtils::AESDecryptBytes(enciphered.substr(0, 16)), "");
    EXPECT_THROW(AESUtils::AESDecryptBytes(enciphered.substr(0, 15)), Error);
    ConfigurationController::Instance()._AesKey = "short";
    EXPECT_EQ(AESUtils::AESEncrypt("soup"), std::nullopt);
}

TEST(Digests, AreWrittenAsTheirReadersExpect) {
    // This is the same digest as in the next line, in Base64 instead of lower-case hex.
    EXPECT_EQ(Sha1::Hash("abc"), "qZk+NkcGgWq6PiVxeFDCbJzQ2J0=");
    EXPECT_EQ(Sha1::HashEx("abc"), "a9993e364706816aba3e25717850c26c9cd0d89d");
    EXPECT_EQ(Utils::GetMD5Hash("abc"), "900150983CD24FB0D6963F7D28E17F72");
    // Letters outside ASCII are hashed as "?", so texts that differ only in these have the same
    // digest.
    EXPECT_EQ(Utils::GetMD5Hash("café"), Utils::GetMD5Hash("caf?"));
}

}  // namespace core
