/*
 * Signs short texts with a secret key and checks them again later. Sign joins the content and its
 * HMAC, and Read recomputes that to decide whether to give the content back. Sign-in tokens and
 * receipts are JSON passed through this pair, each under a purpose of its own. Signers must hold
 * the same key to accept each other's texts, which In arranges through a file.
 */
#include "game/net/wire/signer.h"

#include <fcntl.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/base/ciphers.h"
#include "engine/base/json.h"
#include "engine/base/record.h"

namespace net {

struct StoreReceipt {
    Text Store, TransactionID, Payload;
};

RECORD(OutsideAccount)
RECORD(PaidProduct)
RECORD(StoreReceipt)

constexpr size_t SigningKeyBytes = 32;

// The purpose goes into the HMAC, so a social token does not pass as a system one.
static TextView PurposeOf(SignInKind kind) { return kind == SignInKind::Social ? "social sign-in" : "system sign-in"; }

// Linked into place when it is whole: of two devices that start at once, both get the first one's.
static void MakeKeyFile(const std::string& path) {
    std::string draft = path + "." + Hex(SecretBytes(8)).ToString();
    int file = open(draft.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0600);
    if (file < 0) return;
    Bytes key = SecretBytes(SigningKeyBytes);
    // The bytes are flushed before link gives them the final name, and link fails if that name
    // exists, so an earlier key stays.
    if (write(file, key.data(), key.size()) == ssize_t(key.size()) && fsync(file) == 0)
        link(draft.c_str(), path.c_str());
    close(file);
    unlink(draft.c_str());
}

Signer::Signer() : key(SecretBytes(SigningKeyBytes)) {}

Signer Signer::In(const Text& folder) {
    std::error_code ignored;
    std::filesystem::create_directories(folder.View(), ignored);
    std::string path = folder.ToString() + "/signing.key";
    if (!std::filesystem::exists(path, ignored)) MakeKeyFile(path);

    // Read back even after making it, since another process's key may have won; a file shorter
    // than 32 bytes throws.
    Bytes key(SigningKeyBytes, 0);
    if (!std::ifstream(path, std::ios::binary).read(key.data(), SigningKeyBytes))
        throw Error(Format("The key {0} can't be read", path));
    return Signer(key);
}

Text Signer::Sign(TextView purpose, TextView content) const {
    return Format("{0}.{1}", Base64Url(content), Base64Url(HmacSha256(key, Format("{0}\n{1}", purpose, content))));
}

std::optional<Text> Signer::Read(TextView purpose, TextView signedText) const {
    // Base64url has no dot, so the first one ends the content. Without a dot the whole text is
    // decoded, and the comparison then fails.
    std::optional<Bytes> content = FromBase64(signedText.substr(0, signedText.find('.')));
    if (!content || !IsSameSecret(Sign(purpose, *content), signedText)) return std::nullopt;
    return *content;
}

Text Signer::SignInToken(SignInKind kind, const OutsideAccount& account) const {
    return Sign(PurposeOf(kind), ToJson(account));
}

std::optional<OutsideAccount> Signer::AccountOf(SignInKind kind, TextView token) const {
    std::optional<Text> content = Read(PurposeOf(kind), token);
    OutsideAccount account;
    if (!content || !ReadJson(*content, account) || account.id.IsEmpty()) return std::nullopt;
    return account;
}

Text Signer::Receipt(const PaidProduct& paid) const {
    return ToJson(StoreReceipt{"Desktop", paid.transactionId, Sign("receipt", ToJson(paid))});
}

std::optional<PaidProduct> Signer::PaidBy(TextView receipt) const {
    // The product and transaction come from the signed Payload, not from the TransactionID beside
    // it.
    std::optional<Text> content = Read("receipt", Json::Parse(receipt)["Payload"].AsText());
    PaidProduct paid;
    if (!content || !ReadJson(*content, paid) || paid.transactionId.IsEmpty()) return std::nullopt;
    return paid;
}

}  // namespace net
