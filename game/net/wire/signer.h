// Texts that prove where they come from. The desktop's stand-ins for signing in and for the store hand them out, and
// the local server, which has the same key, checks them.
//
//     Text receipt = signer.Sign("receipt", content);
//     std::optional<Text> again = signer.Read("receipt", receipt);    // none if forged, or made for another purpose
#pragma once

#include <optional>

#include "engine/base/bytes.h"
#include "game/rooms.h"

namespace net {

enum class SignInKind { Social, System };

struct OutsideAccount {
    Text id, name, email;
};

struct PaidProduct {
    Text productId, transactionId;
};

class Signer {
public:
    // With a new key that nobody else has.
    Signer();
    explicit Signer(Bytes key) : key(std::move(key)) {}
    // With the key that lies in this folder of the machine. The first to ask makes it, readable by its owner only.
    static Signer In(const Text& folder);

    Text Sign(TextView purpose, TextView content) const;
    std::optional<Text> Read(TextView purpose, TextView signedText) const;

    // What a sign-in gives the game, and the game the server.
    Text SignInToken(SignInKind kind, const OutsideAccount& account) const;
    std::optional<OutsideAccount> AccountOf(SignInKind kind, TextView token) const;

    // What the store gives the game for a purchase, in the form of the platforms' receipts.
    Text Receipt(const PaidProduct& paid) const;
    std::optional<PaidProduct> PaidBy(TextView receipt) const;

    const Bytes& Key() const { return key; }

private:
    Bytes key;
};

}  // namespace net
