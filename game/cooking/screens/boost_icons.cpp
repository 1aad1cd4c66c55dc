/*
 * Shows which boosts are in use in a level, and an event's buff that can stand in for some of
 * them. Created() binds the view and fills the map of icons, Init() takes a level and clears what
 * an earlier one left, and Refresh() decides what is visible. Refresh() reads the stored level, so
 * Init() has to come first.
 */
#include "game/cooking/screens/boost_icons.h"

#include "game/cooking/events/activity_buff_model.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_boosts.h"
#include "game/cooking/level/level_collection.h"
#include "game/ui/animation_utils.h"
#include "game/ui/res_util.h"

namespace cooking {

constexpr float BuffTipSeconds = 2;

void BoostIcons::Created() {
    view.Bind(node);
    view.buff->clicked.Add(this, &BoostIcons::OnClickSpringDay);
    BuffMap[BoostTypeEnum::SupperCook] = view.supperCook;
    BuffMap[BoostTypeEnum::DoubleProfit] = view.doubleProfit;
    BuffMap[BoostTypeEnum::InstantCook] = view.instantCook;
    BuffMap[BoostTypeEnum::AutoServe] = view.autoServe;
    for (auto& [boost, icon] : BuffMap) icon->Find("BUffImage")->Get<Image>()->sprite = ResUtil::GetIcon(boost);
}

void BoostIcons::Init(Ref<LevelCollection> levelCollection) {
    level = levelCollection;
    // A tip may still be open or moving. Its routine is stopped first, so that it can't carry on
    // after the tip is hidden.
    StopRoutines();
    CompleteTweens(view.tip);
    view.tip->SetActive(false);
    for (auto& [boost, icon] : BuffMap) icon->Find("BUffImage/UnlimitedState")->SetActive(false);
    if (Ref<BuffInLevel> buff = ActivityBuffModel::Instance().BuffOf(*level)) {
        buff->SetBuffIcon(view.buffImage, *level);
        buff->SetBuffDescription(view.tipText, *level);
    }
    Refresh();
}

void BoostIcons::Refresh() {
    Ref<BuffInLevel> buff = ActivityBuffModel::Instance().BuffOf(*level);
    view.buff->node->SetActive(bool(buff));
    for (auto& [boost, icon] : BuffMap)
        icon->SetActive(IsBoostInUse(*level, boost) && !(buff && IsCoveredBy(*buff, boost)));
}

// Whether the buff's icon stands for that boost's too.
bool BoostIcons::IsCoveredBy(const BuffInLevel& buff, BoostTypeEnum boost) const {
    if (buff.Kind() == EventBuffKind::SpringSummerDay) return true;
    // Double profit is judged by the SupperCook grant: a buff that grants SupperCook hides both
    // icons.
    return buff.Grants(*level, boost == BoostTypeEnum::DoubleProfit ? BoostTypeEnum::SupperCook : boost);
}

void BoostIcons::OnClickSpringDay() {
    // The tip stays active until its closing tween is over, so further taps meanwhile start no
    // second routine.
    if (!view.tip->IsActive()) Start(ShowTip());
}

Routine BoostIcons::ShowTip() {
    view.tip->SetActive(true);
    co_await CommonUtils::TweenOpen(view.tip, {});
    co_await Seconds(BuffTipSeconds);
    co_await CommonUtils::TweenClose(view.tip, {});
    view.tip->SetActive(false);
}

}  // namespace cooking
