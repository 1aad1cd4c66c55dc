// Lets the phone vibrate. Nothing does until somebody has called Init.
//
//     HapticsManager::Haptics(HapticTypes::Success);
#pragma once

#include "engine/base/enum.h"
#include "game/rooms.h"

namespace core {

ENUM(HapticTypes, Selection, Success, Warning, Failure, Light, Medium, Heavy, None)

// Knows no effects, and vibrates for as long as the device usually does.
class HapticsBase {
public:
    virtual ~HapticsBase() = default;

    bool Avaiable = false;
    bool IsHapticsSupported = true;  // until Init finds out otherwise

    // False when it was so already.
    virtual bool Init() { return !std::exchange(init, true); }
    virtual bool Release() { return std::exchange(init, false); }
    virtual void Vibrate(int64_t milliseconds);
    virtual void Haptics(HapticTypes) {}

private:
    bool init = false;
};

// Plays each effect as the device's pattern of that name. Init and Release always answer true.
class HapticsAndroid : public HapticsBase {
public:
    bool Init() override;
    bool Release() override;
    void Vibrate(int64_t milliseconds) override;
    void Haptics(HapticTypes type) override;
};

namespace HapticsManager {

// Also makes it active.
void Init();
void Release();
bool Active();
void SetActive(bool on);

void Vibrate(int64_t milliseconds);
void Haptics(HapticTypes type);

// Made on first use; before that the two questions are answered with no.
HapticsBase& Handler();
bool Avaiable();
bool IsHapticsSupported();

}  // namespace HapticsManager

}  // namespace core
