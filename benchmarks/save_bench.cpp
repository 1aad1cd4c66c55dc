// A save of a megabyte on its way to the disk, beside what cipher and disk alone take for its bytes.
#include <filesystem>

#include "benchmarks/figures.h"
#include "benchmarks/large_save.h"
#include "engine/base/ciphers.h"
#include "engine/base/preferences.h"
#include "engine/scene/engine.h"
#include "game/core/ciphers/rijndael_manager.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "game/save/stored_save.h"

namespace save {

FIGURES(Save) {
    // The fresh bytes in the name keep two runs out of each other's folder.
    std::string folder = std::filesystem::temp_directory_path() / ("save-" + Hex(SecretBytes(4))).View();
    // Declared outside the block because the engine holds only a plain pointer to it and has to be
    // gone first.
    std::unique_ptr<Files> files = MachineFiles({.persistent = folder});
    {
        Engine engine({.files = files.get()});
        RijndaelManager& cipher = RijndaelManager::Instance();
        cipher.RijndaelKey = SecretBytes(32);
        cipher.RijndaelIV = SecretBytes(16);
        StorageManager& storage = StorageManager::Instance();
        storage.Init();
        StorageCook& cook = GetStorage<StorageCook>();
        PlayEveryLevel(cook);
        // This first save puts the text in place that ReadStored fetches below.
        storage.SaveToLocal();
        Text document = ReadStored(StorageKey);

        // The level changes each time, so no two saves have the same content. WriteChanges is
        // called here directly, so the writing falls within the measured time.
        auto save = [&] {
            ++cook.MaxLevel;
            storage.SaveToLocal();
            engine.preferences.WriteChanges(engine.clock.realTime);
        };
        // Encrypts the text fetched above, so building it is not counted, and writes to a path of
        // its own beside the real save.
        auto alone = [&] { bench::Keep(files->Write("persistent/alone", cipher.EncryptStringToBytes(document))); };
        bench::Compare(Format("write a {0} KB save, against cipher and disk", document.Bytes() / 1000).Chars(), 2, save,
                       alone);
    }
    // Only after the block, when the engine that used the folder has been destroyed.
    std::filesystem::remove_all(folder);
}

}  // namespace save
