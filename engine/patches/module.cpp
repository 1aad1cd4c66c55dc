#include "engine/patches/module.h"

#include <dlfcn.h>
#include <elf.h>
#include <fcntl.h>
#include <sys/mman.h>
#include <unistd.h>

#include "engine/base/ciphers.h"
#include "engine/base/error.h"
#include "engine/base/format.h"

namespace engine {

static BytesView PartOfModule(BytesView module, uint64_t offset, uint64_t size) {
    if (offset > module.size() || size > module.size() - offset) throw Error("it is no whole shared object");
    return module.substr(offset, size);
}

template <class Entry>
static Entry ModuleTableEntry(BytesView module, uint64_t tableOffset, uint64_t index) {
    Entry entry;
    std::memcpy(&entry, PartOfModule(module, tableOffset + index * sizeof(Entry), sizeof(Entry)).data(), sizeof(Entry));
    return entry;
}

// What comes from a header is hidden or weak: a module has its own copies of that, and they replace nothing.
static bool IsOwnRoutine(const Elf64_Sym& symbol) {
    return symbol.st_shndx != SHN_UNDEF && ELF64_ST_TYPE(symbol.st_info) == STT_FUNC &&
           ELF64_ST_BIND(symbol.st_info) == STB_GLOBAL;
}

std::vector<Text> RoutinesDefinedBy(BytesView module) {
    if (!module.starts_with(ELFMAG)) throw Error("it is no shared object");
    auto header = ModuleTableEntry<Elf64_Ehdr>(module, 0, 0);
    std::vector<Text> routines;
    for (int index = 0; index < header.e_shnum; ++index) {
        auto table = ModuleTableEntry<Elf64_Shdr>(module, header.e_shoff, index);
        if (table.sh_type != SHT_DYNSYM) continue;
        auto names = ModuleTableEntry<Elf64_Shdr>(module, header.e_shoff, table.sh_link);
        for (uint64_t row = 0; row < table.sh_size / sizeof(Elf64_Sym); ++row) {
            auto symbol = ModuleTableEntry<Elf64_Sym>(module, table.sh_offset, row);
            if (!IsOwnRoutine(symbol)) continue;
            BytesView name = PartOfModule(module, names.sh_offset + symbol.st_name, names.sh_size - symbol.st_name);
            routines.emplace_back(name.substr(0, name.find('\0')));
        }
    }
    if (routines.empty()) throw Error("it replaces no routine");
    return routines;
}

static int SealedMemoryFile(BytesView content) {
    int file = memfd_create("patch", MFD_CLOEXEC | MFD_ALLOW_SEALING);
    if (file >= 0 && write(file, content.data(), content.size()) == std::ssize(content) &&
        fcntl(file, F_ADD_SEALS, F_SEAL_WRITE | F_SEAL_GROW | F_SEAL_SHRINK | F_SEAL_SEAL) == 0)
        return file;
    if (file >= 0) close(file);
    throw Error("there is no memory for it");
}

// The file stays open: the loader knows modules by their path, and would take the next of that number for this one.
static void* OpenFromMemory(BytesView module) {
    int file = SealedMemoryFile(module);
    if (void* handle = dlopen(Format("/proc/self/fd/{0}", file).Chars(), RTLD_NOW | RTLD_LOCAL)) return handle;
    close(file);
    throw Error(dlerror());
}

// Patches are loaded anew at every login; the same bytes are opened only once.
OpenModule::OpenModule(BytesView module) {
    static std::unordered_map<Bytes, void*> handlesByDigest;
    void*& known = handlesByDigest[Sha256(module)];
    if (!known) known = OpenFromMemory(module);
    handle = known;
}

void* OpenModule::AddressOf(const Text& symbol) const {
    void* address = dlsym(handle, symbol.Chars());
    if (!address) throw Error("it hides its routine " + symbol);
    return address;
}

}  // namespace engine
