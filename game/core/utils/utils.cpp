/*
 * Keeps enciphered texts among the preferences, draws at random by weight, and gives features
 * small helpers for the scene and the device. What SaveToLocal writes can be read back only
 * through ReadFromLocal, which undoes the Base64 and then the cipher. Both forms of RandomByWeight
 * share DrawIndex and differ in what they give when it finds nothing.
 */
#include "game/core/utils/utils.h"

#include "engine/base/ciphers.h"
#include "engine/base/preferences.h"
#include "engine/base/random.h"
#include "engine/motion/animator.h"
#include "engine/outside/device.h"
#include "engine/scene/engine.h"
#include "game/core/ciphers/rijndael_manager.h"

namespace core::Utils {

constexpr float RightAngle = 90;

void SaveToLocal(TextView key, TextView data) {
    Engine::Current().preferences.SetText(key, RijndaelManager::Instance().EncryptStringToBase64(data));
}

Text ReadFromLocal(TextView key, const Text& defaultData) {
    const Preferences& preferences = Engine::Current().preferences;
    if (!preferences.Has(key)) return defaultData;
    // Starts as the default, which stays in place if reading throws inside Guarded.
    Text data = defaultData;
    Guarded(Format("reading the stored value \"{0}\"", key), [&] {
        std::optional<Bytes> enciphered = FromBase64(preferences.GetText(key));
        if (!enciphered) throw Error("it is no Base64");
        data = RijndaelManager::Instance().DecryptStringFromBytes(*enciphered);
    });
    return data;
}

// Takes each weight off a random number below the total until it falls under 0. Of the weights 2,
// 3 and 5 a draw of 5 leaves 3, then 0, then -5, so index 2 wins. A weight of 0 never wins, and a
// list of nothing but zeros gives no index.
static std::optional<int> DrawIndex(const List<int>& weights) {
    int total = 0;
    for (int weight : weights) total += weight;
    int rest = total > 0 ? SharedRandom().IntBelow(0, total) : 0;
    for (int i = 0; i < weights.size(); ++i) {
        rest -= weights[i];
        if (rest < 0) return i;
    }
    return {};
}

int RandomByWeight(const Map<int, int>& idWeights) {
    if (idWeights.empty()) return 0;
    List<int> weights;
    for (const auto& [id, weight] : idWeights) weights.push_back(weight);
    // The weights were gathered in the map's order, so an index among them is also one among its
    // keys.
    return idWeights.Keys()[DrawIndex(weights).value_or(weights.size() - 1)];
}

int RandomByWeight(const List<int>& weights) { return DrawIndex(weights).value_or(0); }

List<int> GetRandomList(int first, int last) {
    List<int> numbers;
    // Counts with 64 bits, because an int would overflow after the largest last number.
    for (int64_t number = first; number <= last; ++number) numbers.push_back(static_cast<int>(number));
    // Each place swaps with itself or a later one, so places already drawn stay as they are.
    for (int i = 0; i < numbers.size(); ++i) std::swap(numbers[i], numbers[SharedRandom().IntBelow(i, numbers.size())]);
    return numbers;
}

void AmendBuildingRotation(Ref<Node> building) {
    Vec3 degrees = building->LocalEuler();
    // A tie goes to the lower angle: 45 degrees become 0, 46 become 90, and 135 become 90.
    degrees.y = std::ceil(degrees.y / RightAngle - 0.5f) * RightAngle;
    building->SetLocalEuler(degrees);
}

void JumpToAnimation(Ref<Animator> animator, TextView stateName, float normalizedTime) {
    animator->Play(stateName, normalizedTime);
}

// The callback is taken by value, so the coroutine keeps its own while it waits for the device.
static Task<> TellAdvertisingId(Function<void(const Text&, bool, const Text&)> callback) {
    AdvertisingIdentity identity = co_await Outside<HostDevice>().AdvertisingId();
    callback(identity.id, identity.error.IsEmpty(), identity.error);
}

void GetADIDByPlatformAsync(Function<void(const Text&, bool, const Text&)> callback) {
    TellAdvertisingId(std::move(callback));
}

}  // namespace core::Utils
