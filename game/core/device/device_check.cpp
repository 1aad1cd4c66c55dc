/*
 * Decides whether the device belongs to a fixed list of models. The test asks DeviceHelper for the
 * model's name and looks for the listed fragments in it, stopping at the first hit. It keeps no
 * state, so each call reads the name and walks the list anew.
 */
#include "game/core/device/device_check.h"

#include "engine/base/strings.h"
#include "game/core/device/device_helper.h"

namespace core::DeviceCheck {

// Entries are fragments, not whole names: a short one such as "Q8" or "Y7" matches every model
// that has it anywhere in its name. Their order doesn't change the result.
constexpr TextView LeakingModels[] = {"Redmi S2",
                                      "Redmi Y2",
                                      "Redmi 8A",
                                      "Redmi 7A",
                                      "moto g(5)",
                                      "Moto G (5S)",
                                      "Moto G (5) Plus",
                                      "moto g(6)",
                                      "Moto Z Play Droid",
                                      "moto g(7)",
                                      "Moto Z (2) Play",
                                      "Moto Z Play",
                                      "REVVLRY",
                                      "XT1799-2",
                                      "moto e5 plus",
                                      "Moto G (5th Gen)",
                                      "SM-J610FN",
                                      "Galaxy J4",
                                      "Galaxy A6+",
                                      "Galaxy J8",
                                      "LG Stylo 4",
                                      "LG Q7+",
                                      "L-03K",
                                      "Q8",
                                      "QStylus",
                                      "LG Q6",
                                      "DM-01K",
                                      "LG Stylus2 Plus",
                                      "HUAWEI MAR-LX2",
                                      "HUAWEI STK-L22",
                                      "vsmart",
                                      "VIBE K6 Power",
                                      "Aquaris V",
                                      "honor 6A Pro",
                                      "Y7"};

bool GraphicMemeryLeak() {
    Text model = DeviceHelper::GetDeviceModel();
    // The entry is sought in the model, not the other way round: "LG Q7+ Dual" contains "LG Q7+"
    // and gives true, while plain "LG Q7" contains no entry and gives false.
    return std::ranges::any_of(LeakingModels, [&](TextView leaking) { return Contains(model, leaking); });
}

}  // namespace core::DeviceCheck
