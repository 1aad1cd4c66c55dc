/*
 * Offers a text and perhaps a picture on a Sheet, then copies the one or saves the other; the
 * answer is true only if that was done.
 */
#include "stand_ins/sharing.h"

#include "engine/base/files.h"
#include "engine/base/strings.h"
#include "engine/outside/device.h"
#include "engine/scene/engine.h"
#include "stand_ins/sheet.h"

namespace stand_ins {

// Takes its own copy, because the thing is still needed after the wait for the player, when the
// caller's may be gone.
static Task<bool> OfferToKeep(ThingToShare thing) {
    constexpr int Copy = 0;
    SheetContent content{.title = "Share",
                         .icon = "icons/megaphone",
                         .text = thing.subject + "\n" + Replace(thing.text, "\r", ""),
                         .choices = {"Copy"}};
    // Offered only with a file, so any choice past Copy means that thing.file is set.
    if (!thing.file.IsEmpty()) content.choices.push_back("Save");

    int choice = co_await Sheet::Open(content)->Choice();
    if (choice == Sheet::Left) co_return false;
    if (choice == Copy) {
        Outside<HostDevice>().SetClipboard(thing.text);
        co_return true;
    }
    Files& files = Engine::Current().files;
    // If the file can't be read, nothing is written and the answer is false.
    std::optional<Bytes> picture = files.Read(thing.file);
    co_return picture&& files.Write(SharedPictureFile, *picture);
}

Task<bool> DemoShareSheet::Share(const ThingToShare& thing) { return OfferToKeep(thing); }

}  // namespace stand_ins
