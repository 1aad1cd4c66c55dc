/*
 * Fills in the facts about a desktop computer from SDL and uname, and offers its window size,
 * clipboard and browser through SDL. The facts are gathered once, in the constructor; whatever
 * needs a screen first checks that SDL's video is running and otherwise does nothing or returns an
 * empty result.
 */
#include "engine/outside/desktop_device.h"

#include <SDL.h>
#include <sys/utsname.h>

#include "engine/base/ciphers.h"
#include "engine/base/log.h"
#include "engine/base/strings.h"

namespace engine {

constexpr size_t InstallationIdBytes = 16;
constexpr std::pair<TextView, const char*> LanguagesByCode[] = {
    {"ar", "Arabic"},  {"de", "German"},  {"en", "English"},    {"es", "Spanish"},
    {"fr", "French"},  {"it", "Italian"}, {"id", "Indonesian"}, {"ja", "Japanese"},
    {"ko", "Korean"},  {"nl", "Dutch"},   {"pl", "Polish"},     {"pt", "Portuguese"},
    {"ru", "Russian"}, {"th", "Thai"},    {"tr", "Turkish"},    {"vi", "Vietnamese"}};

static Text InstallationId(Files& files) {
    Text path = PathBelow(PersistentFolder, "device_id");
    std::optional<Bytes> kept = files.Read(path);
    // 16 bytes make 32 hex digits. A kept id of another length, such as a file cut short, is
    // replaced by a new one.
    if (kept && kept->size() == 2 * InstallationIdBytes) return *kept;
    Text id = Hex(SecretBytes(InstallationIdBytes));
    if (!files.WriteThrough(path, id)) LogWarning("The device id can't be kept: the next start will have another");
    return id;
}

static Text EnglishNameOfLanguage(TextView code, TextView region) {
    // Chinese is the one language that needs the region: "zh" with "TW" or "HK" is traditional,
    // with another region or none simplified.
    if (code == "zh") return region == "TW" || region == "HK" ? "ChineseTraditional" : "ChineseSimplified";
    for (auto [known, name] : LanguagesByCode)
        if (known == code) return name;
    return "English";
}

static void ReadDesktopLocale(DeviceFacts& facts) {
    SDL_Locale* preferred = SDL_GetPreferredLocales();
    // SDL returns null if it can't tell, and a null language ends its list. The facts then keep
    // the language and region they came with.
    if (preferred && preferred->language) {
        facts.region = preferred->country;
        facts.language = EnglishNameOfLanguage(preferred->language, facts.region);
    }
    // SDL allocates the list and its strings as one block, so a single call frees both, and only
    // after the texts were read.
    SDL_free(preferred);
}

static void ReadDesktopMachine(DeviceFacts& facts) {
    utsname names{};
    uname(&names);
    facts.type = "Desktop";
    facts.model = Text(names.sysname) + " PC";
    facts.system = Text(names.sysname) + " " + names.release;
    facts.processor = names.machine;
    facts.memoryMegabytes = SDL_GetSystemRAM();
}

static bool HasDesktopScreen() { return SDL_WasInit(SDL_INIT_VIDEO); }

static void ReadDesktopScreen(DeviceFacts& facts) {
    if (!HasDesktopScreen()) return;
    SDL_GetDisplayDPI(0, &facts.dotsPerInch, nullptr, nullptr);
    SDL_DisplayMode mode;
    if (SDL_GetCurrentDisplayMode(0, &mode) == 0) facts.refreshRate = mode.refresh_rate;
}

DesktopDevice::DesktopDevice(Files& files, DeviceFacts product) {
    // Comes first, since it overwrites all facts. The user agent comes last because it needs the
    // system's name, as in "Game/1.2 (Linux 6.1)".
    facts = std::move(product);
    facts.uniqueId = InstallationId(files);
    ReadDesktopMachine(facts);
    ReadDesktopLocale(facts);
    ReadDesktopScreen(facts);
    facts.userAgent = facts.productName + "/" + facts.versionName + " (" + facts.system + ")";
}

void DesktopDevice::SetResolution(int width, int height) {
    // This is the window whose GL context is current on the calling thread; without one nothing
    // happens.
    if (SDL_Window* window = SDL_GL_GetCurrentWindow()) SDL_SetWindowSize(window, width, height);
}

Text DesktopDevice::Clipboard() const {
    if (!HasDesktopScreen()) return "";
    // SDL leaves it to the caller to free this text. The returned Text is built before the pointer
    // goes out of scope and frees it.
    std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
    return text.get();
}

void DesktopDevice::SetClipboard(const Text& text) {
    if (HasDesktopScreen()) SDL_SetClipboardText(text.Chars());
}

bool DesktopDevice::Launch(const Text& address) { return HasDesktopScreen() && SDL_OpenURL(address.Chars()) == 0; }

}  // namespace engine
