#include "engine/patches/patches.h"

#include "engine/base/ciphers.h"
#include "engine/base/error.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/patches/module.h"
#include "engine/patches/routine_entry.h"

namespace engine {

constexpr size_t PatchSignatureBytes = 64;

struct PatchedRoutine {
    const Patches* owner;
    Text patch;
    RoutineEntry entry;
    void* replacement;
};

// In the order of loading. Never freed, so that a static Patches may end after it would have.
static std::vector<PatchedRoutine>& PatchedRoutines() {
    static auto* routines = new std::vector<PatchedRoutine>;
    return *routines;
}

static void FollowLatestPatch(const RoutineEntry& entry) {
    void* latest = nullptr;
    for (const PatchedRoutine& routine : PatchedRoutines())
        if (routine.entry == entry) latest = routine.replacement;
    Guarded("redirecting a routine", [&] { latest ? entry.Redirect(latest) : entry.Restore(); });
}

template <class Condition>
static void PutRoutinesBack(Condition condition) {
    std::vector<PatchedRoutine> before = PatchedRoutines();
    std::erase_if(PatchedRoutines(), condition);
    for (const PatchedRoutine& routine : before)
        if (condition(routine)) FollowLatestPatch(routine.entry);
}

static BytesView CheckedModule(BytesView publicKey, BytesView patch) {
    if (patch.size() <= PatchSignatureBytes) throw Error("it is too short to be signed");
    BytesView module = patch.substr(0, patch.size() - PatchSignatureBytes);
    if (!IsSignedBy(publicKey, patch.substr(module.size()), module)) throw Error("its signature is wrong");
    return module;
}

// Opening a module runs its initialisers, so that comes after everything that can be checked without it.
static std::vector<PatchedRoutine> PreparePatch(const Patches* owner, TextView name, BytesView module) {
    std::vector<Text> symbols = RoutinesDefinedBy(module);
    std::vector<PatchedRoutine> routines;
    for (const Text& symbol : symbols) routines.push_back({owner, name, RoutineEntry(symbol), nullptr});
    OpenModule opened(module);
    for (size_t i = 0; i < symbols.size(); ++i) routines[i].replacement = opened.AddressOf(symbols[i]);
    return routines;
}

bool Patches::Load(TextView name, BytesView patch) {
    std::vector<PatchedRoutine> routines;
    try {
        routines = PreparePatch(this, name, CheckedModule(publicKey, patch));
    } catch (const Error& error) {
        LogError(Format("The patch \"{0}\" was not loaded: {1}", name, error.Message()));
        return false;
    }
    Unload(name);
    for (const PatchedRoutine& routine : routines) {
        PatchedRoutines().push_back(routine);
        FollowLatestPatch(routine.entry);
    }
    return true;
}

void Patches::Unload(TextView name) {
    PutRoutinesBack([&](const PatchedRoutine& routine) { return routine.owner == this && routine.patch == name; });
}

Patches::~Patches() {
    PutRoutinesBack([&](const PatchedRoutine& routine) { return routine.owner == this; });
}

std::optional<Bytes> SignedPatch(BytesView privateKey, BytesView module) {
    std::optional<Bytes> signature = Sign(privateKey, module);
    if (!signature) return {};
    return Bytes(module) + *signature;
}

}  // namespace engine
