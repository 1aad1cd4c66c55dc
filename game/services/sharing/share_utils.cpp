/*
 * Stamps a watermark onto a copy of a picture, saves the copy as a JPEG file and offers that file
 * to the system's sheet. ShareImg leads through these steps and stops at the first that fails;
 * AddWatermark blends the raw pixels.
 */
#include "game/services/sharing/share_utils.h"

#include "engine/base/files.h"
#include "engine/outside/sheets.h"
#include "engine/scene/engine.h"
#include "game/assets/file_path_tools.h"
#include "game/core/debug_util.h"
#include "game/framework/systems/game_pause_manager.h"
#include "game/services/sharing/ui_snap_shot_model.h"

namespace services {

constexpr TextView DefaultWatermark = "UI/Basic/Login/logo";
constexpr int SharedPictureQuality = 100;

void ShareUtils::ShareImg(const Texture& picture, const Text& shareTitle, const Text& shareContent,
                          const Text& shareSubject, TextView waterMarkPath) {
    if (picture.IsNone()) return DebugUtil::LogError("There is no picture to share");
    // The mark goes onto a copy, so the caller's picture, which may still be on the screen, stays
    // unmarked.
    Texture stamped(picture.Width(), picture.Height(), picture.Pixels().data());
    AddWatermark(stamped, UISnapShotModel::PictureOf(waterMarkPath.empty() ? DefaultWatermark : waterMarkPath), 0, 0);

    Text path = Format("{0}/Share/shared_img{1}.jpg", FilePathTools::persistentDataPath_Platform, index);
    // The first share writes shared_img1.jpg, the second shared_img0.jpg, the third the first name
    // again. A failed write uses up its turn too.
    index = 1 - index;
    if (!Engine::Current().files.Write(path, stamped.Jpeg(SharedPictureQuality)))
        return DebugUtil::LogError("{0} can't be written", path);
    DebugUtil::Log("file saved : {0}", path);
    // Registered only once the file is written, so a failure leaves no pause behind.
    GamePauseManager::Instance().RegisterPauseReason(PauseReasonMask::Share);
    Outside<ShareSheet>().Share({shareSubject.IsEmpty() ? shareTitle : shareSubject, shareContent, path});
}

void ShareUtils::AddWatermark(Texture& background, const Texture& watermark, int offsetX, int offsetY) {
    if (watermark.IsNone()) return;
    std::vector<uint8_t> pixels = background.Pixels(), mark = watermark.Pixels();
    // A mark 200 wide on a background of 800 with an offset of 10 starts at column 590. A mark
    // that is too wide starts below 0, and the loop skips those columns.
    int left = background.Width() - watermark.Width() - offsetX;
    for (int row = 0; row < watermark.Height(); ++row) {
        for (int column = 0; column < watermark.Width(); ++column) {
            int x = left + column, y = offsetY + row;
            if (x < 0 || y < 0 || x >= background.Width() || y >= background.Height()) continue;
            uint8_t* below = &pixels[4 * (y * background.Width() + x)];
            const uint8_t* above = &mark[4 * (row * watermark.Width() + column)];
            // Adding 127 rounds to the nearest value: 201 at alpha 128 over 0 gives 25855 / 255 =
            // 101, where plain division would give 100.
            for (int channel = 0; channel < 4; ++channel)
                below[channel] = uint8_t((below[channel] * (255 - above[3]) + above[channel] * above[3] + 127) / 255);
        }
    }
    background.Write(0, 0, background.Width(), background.Height(), pixels.data());
}

}  // namespace services
