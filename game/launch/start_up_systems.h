// The subsystems that only start a service at the right moment of the application's start.
#pragma once

#include "engine/scene/node.h"
#include "game/core/sub_system.h"

namespace launch {

// The asset loader, the tables' folder, the plugins and the download queue.
class SDKManagerPack : public GlobalSystem<SDKManagerPack>, public IInitable, public IStart {
public:
    Text AdvertisingId;  // none until the device has answered

    void Init() override;
    void Start() override;
    void Release() override;
    void GetID(const Text& advertisingId, bool trackingEnabled, const Text& error);

private:
    Ref<Node> node;
};

// Has no behaviour of its own.
class RecycleSystem : public GlobalSystem<RecycleSystem> {};

// Lets several fingers play at once.
class GameSettingSubSystem : public GlobalSystem<GameSettingSubSystem>, public IStart {
public:
    void Start() override;
};

// Reads the local save.
class StorageSubSystem : public SubSystem, public IInitable {
public:
    void Init() override;
};

// Applies the player's language and switches.
class CookingSubSystem : public GlobalSystem<CookingSubSystem>, public IStart {
public:
    bool IsInit = false;  // whether Start has run

    void Start() override;
};

// Reads the stored login.
class AccountSubSystem : public SubSystem, public IInitable {
public:
    void Init() override;
};

}  // namespace launch
