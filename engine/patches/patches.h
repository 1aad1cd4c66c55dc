// A patch replaces routines of the running program. It is a shared object that defines them anew under their own names
// (see patch() in cmake/patches.cmake), followed by its signature (see tools/patch_signer).
//
// Every routine that a patch shows to others must be one of the program, so its helpers and variables are static.
// What can't be replaced: the engine, bodies in headers, and what is private to a source file. A coroutine that has
// begun ends as it began.
#pragma once

#include <optional>

#include "engine/base/bytes.h"
#include "engine/base/text.h"

namespace engine {

// In the main thread only.
class Patches {
public:
    // The public half of the Ed25519 key that patches are signed with.
    explicit Patches(Bytes publicKey) : publicKey(std::move(publicKey)) {}
    Patches(const Patches&) = delete;
    ~Patches();  // puts everything back

    // Takes the place of the patch that was loaded under this name. Where two patches replace one routine, the later
    // holds. False, with a line in the log and nothing changed, when it can't be applied as a whole.
    bool Load(TextView name, BytesView patch);
    // Puts the routines back. The patch stays in memory: one of its routines may still be running.
    void Unload(TextView name);

private:
    Bytes publicKey;
};

// A shared object as a patch; none for a key of the wrong size.
std::optional<Bytes> SignedPatch(BytesView privateKey, BytesView module);

}  // namespace engine
