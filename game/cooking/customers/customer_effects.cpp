// What boosts and combos show at a customer, and what it says.
#include "engine/ui/label.h"
#include "game/cooking/customers/customer.h"
#include "game/cooking/customers/customer_manager.h"
#include "game/cooking/customers/order_frame_controller.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/level/game_item_pool.h"
#include "game/cooking/level/level_collection.h"
#include "game/core/debug_util.h"
#include "game/framework/audio_logic_manager.h"

namespace cooking {

constexpr float BigFoodEffectAboveCounter = 40;
constexpr float ComboAtCustomerSeconds = 2;
constexpr float OrderVoiceDelaySeconds = 0.3f;
constexpr Vec2 CustomerEffectOffset{100, 100};

// They take turns, from a combo of three on.
constexpr int FirstComboWithEffect = 3;
constexpr GameTemplateEnum ComboTemplates[] = {GameTemplateEnum::Combo3, GameTemplateEnum::Combo2,
                                               GameTemplateEnum::Combo4, GameTemplateEnum::Combo5};

void Customer::UseSmallFood() {
    if (!OrderController || IsWalking()) return;
    PatientTime = MaxPatientTime;
    RefreshPatience();  // no tick does it for one whose bubble has gone, who would be sent the next small food
    OrderController->SplashSmallFood();
}

bool Customer::SetBigFoodEffectVisible(bool visible) {
    if (!visible) {
        if (bigFoodEffect) bigFoodEffect->SetActive(false);
        bigFoodEffect = nullptr;
        return true;
    }
    if (!bigFoodEffect) {
        bigFoodEffect = GameItemPool::Instance().GetClone(GameTemplateEnum::Happy);
        Vec3 place = Avatar->GetPosition(true) + Vec3(0, BigFoodEffectAboveCounter, 0);
        level.DeskCtr->PlaceEffect(bigFoodEffect, level.DeskCtr->NPCsNode->ToWorld().Point(place));
    }
    bigFoodEffect->SetActive(true);
    PatientTime = MaxPatientTime;
    OrderController->SplashSmallFood();
    return true;
}

void Customer::AddComboEffect(int comboCount) {
    const ComboConfig* combo = level.GetComboConfig(comboCount);
    if (!combo) return;
    if (combo->GameTemplateEnum != GameTemplateEnum{} && comboCount >= FirstComboWithEffect)
        ShowComboEffect(comboCount);
    if (!combo->Audio.IsEmpty()) AudioLogicManager::Instance().PlaySound(combo->Audio);
}

void Customer::ShowComboEffect(int comboCount) {
    GameTemplateEnum kind = ComboTemplates[(comboCount - FirstComboWithEffect) % std::size(ComboTemplates)];
    Ref<Node> effect = GameItemPool::Instance().GetClone(kind);
    if (!effect) return;
    effect->SetActive(true);
    effect->SetAsLastSibling();  // in front of what the guest's last dish made
    auto write = [&](TextView path, const Text& text) { effect->Find(path)->Get<Label>()->text = text; };
    write("Number", "+" + ToText(GameHelper::GetComboReward(level, comboCount)));
    write("Combo/Number_Cmobo", ToText(comboCount));
    write("Combo/Number_Combo_lingt", ToText(comboCount));
    // From the middle of the bubble, whichever of its dishes it was: only so is it always clear of the face.
    if (Ref<Node> dish = OrderController->LastPrivideFoodTs)
        level.DeskCtr->PlaceEffect(effect, dish->Parent()->Position());

    OrderController->SetFoodCheckedDelayTime(ComboAtCustomerSeconds);
    KillTweens(effect);
    CallAfter(effect, ComboAtCustomerSeconds, [effect] { effect->SetActive(false); }).OwnedBy(SeatNode);
}

Vec2 Customer::GetProvidedEffectPosition(LevelPassType passType) const {
    return passType >= LevelPassType::Coin && passType <= LevelPassType::Combocoins ? CustomerEffectOffset : Vec2{};
}

Vec2 Customer::GetDiamondEffectPosition() const { return CustomerEffectOffset; }

// --- voices ----------------------------------------------------------------------------------------------------------

void Customer::PlaySound(CustomerSoundEnum customerSoundEnum) {
    bool orders = customerSoundEnum == CustomerSoundEnum::Order;
    Log(orders ? "准备播放音效，Order" : "准备播放音效，Angry");
    const std::optional<NpcSoundConfig>& voice = Avatar->AvatarJsonData.SoundConfig;
    if (!voice) return;
    Text sound = orders ? voice->OrderSoundMp3() : voice->AngrySoundMp3();
    if (!IsPlayable(sound, orders ? voice->OrderSoundLimit() : voice->AngrySoundLimit())) return;
    if (orders)
        orderVoice = CallAfter(this, OrderVoiceDelaySeconds, [this, sound] { PlaySound(sound); }).OwnedBy(SeatNode);
    else
        PlaySound(sound);
}

void Customer::PlaySound(const Text& soundMp3) {
    level.CustomerMgr->PlaySound(soundMp3);
    Log("已播放音效，" + soundMp3);
}

bool Customer::IsPlayable(const Text& soundMp3, int limit) const {
    return level.CustomerMgr->IsPlayable(soundMp3, limit);
}

void Customer::Log(TextView message) { DebugUtil::Log("播放音效 ：{0}", message); }

}  // namespace cooking
