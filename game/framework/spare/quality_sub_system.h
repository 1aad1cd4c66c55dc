// Chooses a quality level by the device, and lowers it when the home town runs slowly. The application doesn't register
// it: the game goes by ui::QualityMgr.
#pragma once

#include "engine/base/enum.h"
#include "game/core/sub_system.h"

namespace framework {

namespace quality_sub_system {
ENUM(QualityLevel, VeryLow, Low, Medium, High, MobileHigh, Ultra)
}

class QualitySubSystem : public GlobalSystem<QualitySubSystem>, public IStart {
public:
    using QualityLevel = quality_sub_system::QualityLevel;

    QualityLevel currentLevel = QualityLevel::MobileHigh;
    int homeMaxFps = 48, HomeWarningFps = 28, homeErrorFps = 14, homeDeadFps = 7;

    // Reports the device's level, then AutoApply.
    void Start() override;
    // Gives the engine the lower of currentLevel and the device's.
    void AutoApply();
    // Lifts the limit of the frame rate, whatever the level.
    void SwitchGraphicSetting(QualityLevel);
    void EnterHome();
    // The level only ever goes down.
    void AdjustHomeByFps(float fps);
    // Whether the main camera sees nothing but black.
    bool CheckBlack() const;
};

}  // namespace framework
