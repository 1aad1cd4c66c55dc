// Makes the key that patches are signed with, and signs a module: see engine/patches/patches.h.
#include <sys/stat.h>

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "engine/base/ciphers.h"
#include "engine/patches/patches.h"

using namespace engine;

// Runs one of two commands. "key" writes a fresh private key to a file and prints its public half
// in Base64; "sign" reads that file and a module and writes what SignedPatch makes of them.
// Success exits with 0, anything else with 1 and a message on stderr.
constexpr size_t KeyBytes = 32;
constexpr const char* Usage =
    "usage: patch_signer key KEY_FILE                  make a private key, print the public one\n"
    "       patch_signer sign KEY_FILE MODULE PATCH    sign a shared object";

static int Fail(const Text& why) {
    std::fprintf(stderr, "%s\n", why.Chars());
    return 1;
}

// A missing file, a directory and an empty file look alike to the caller: each gives empty bytes.
static Bytes ReadWhole(const char* path) {
    if (!std::filesystem::is_regular_file(path)) return {};
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

static bool WriteWhole(const char* path, BytesView content) {
    std::ofstream file(path, std::ios::binary);
    // Flushed before the check, because an error that first shows when the destructor closes the
    // file would be lost.
    return (file << content).flush().good();
}

static int MakeKey(const char* path) {
    if (std::filesystem::exists(path)) return Fail(Text(path) + " is there already, and a key is never replaced.");
    // Has to precede the write: the mask takes the rights of group and others only from files
    // created after it.
    umask(S_IRWXG | S_IRWXO);
    Bytes key = SecretBytes(KeyBytes);
    if (!WriteWhole(path, key)) return Fail(Text(path) + " can't be written.");
    std::puts(Base64(*PublicKeyOf(key)).Chars());
    return 0;
}

static int SignModule(const char* keyPath, const char* modulePath, const char* patchPath) {
    Bytes module = ReadWhole(modulePath);
    if (module.empty()) return Fail(Text(modulePath) + " can't be read.");
    std::optional<Bytes> patch = SignedPatch(ReadWhole(keyPath), module);
    if (!patch) return Fail(Text(keyPath) + " holds no key.");
    return WriteWhole(patchPath, *patch) ? 0 : Fail(Text(patchPath) + " can't be written.");
}

int main(int count, char** arguments) {
    if (count == 3 && TextView(arguments[1]) == "key") return MakeKey(arguments[2]);
    if (count == 5 && TextView(arguments[1]) == "sign") return SignModule(arguments[2], arguments[3], arguments[4]);
    return Fail(Usage);
}
