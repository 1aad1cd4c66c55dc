// The computer that the game runs on. Make it after the window: without one it knows no screen, has no clipboard and
// opens no address.
#pragma once

#include "engine/outside/device.h"

namespace engine {

class Files;

class DesktopDevice : public HostDevice {
public:
    // `product` holds what the build knows: name, package id and version. The unique id is made up at the first start
    // and kept among the persistent files.
    DesktopDevice(Files& files, DeviceFacts product);

    // The game's server may run on this very machine, so there is a network to try unless this is switched off.
    bool hasNetwork = true;
    // By its English name. Else it is this machine's.
    void SetLanguage(const Text& language) { facts.language = language; }

    Reachability Reach() const override { return hasNetwork ? Reachability::LocalNetwork : Reachability::None; }
    void SetResolution(int width, int height) override;
    Text Clipboard() const override;
    void SetClipboard(const Text& text) override;

protected:
    bool Launch(const Text& address) override;
};

}  // namespace engine
