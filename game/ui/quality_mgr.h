// Chooses once, by a phone's memory, how much the device is asked to draw: weak ones get fewer pixels and smaller
// atlases. Features scale their own load by it:
//
//     int cars = QualityMgr::Instance().Level < QualityMgr::QualityLevel::Medium ? 2 : 6;
#pragma once

#include "game/core/singletons.h"

namespace ui {

class QualityMgr : public Manager<QualityMgr> {
    COMPONENT(QualityMgr)
public:
    enum class QualityLevel { VeryLow, Low, Medium, High, VeryHigh };

    QualityLevel Level = QualityLevel::Medium;  // until its first frame
    int originalWidth = 0, originalHeight = 0;  // of the screen at the start

    // Chooses the level, and fits the device to it.
    void MatchQuality();
    // For a level that was set by hand.
    void FitDeviceLevel();
    // Lowers the resolution to the least one of the screen's shape that holds this size. It is chosen only once.
    void SetDesignContentScale(int designWidth, int designHeight);

    void FirstFrame() override;

private:
    void ChooseResolution(int designWidth, int designHeight);

    int scaleWidth = 0, scaleHeight = 0;  // 0 while none is chosen
};

}  // namespace ui
