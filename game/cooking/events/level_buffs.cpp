// The two sources of buffs that a level can have, an event and a video, taken together.
#include "game/cooking/events/activity_buff_model_base.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/video_buff/level_property_random_buff_notice_controller.h"
#include "game/cooking/video_buff/video_random_buff_model.h"
#include "game/core/events/resource_events.h"

namespace cooking {

// Read by both Grants and UseBoost, so the two agree. A buff that isn't listed, such as AddTime,
// never counts as a boost. The order matters to UseBoost, which stops at the first match.
constexpr std::pair<BoostTypeEnum, ActivityBuffType> BoostsOfBuffs[] = {
    {BoostTypeEnum::AutoServe, ActivityBuffType::AutoServe},
    {BoostTypeEnum::InstantCook, ActivityBuffType::InstantCook},
    {BoostTypeEnum::SupperCook, ActivityBuffType::SupperCook}};

bool ActivityBuffModelBase::Grants(const LevelCollection& level, BoostTypeEnum boost) const {
    return std::ranges::any_of(BoostsOfBuffs,
                               [&](auto pair) { return pair.first == boost && PreCheck(level, pair.second); });
}

bool ActivityBuffModelBase::UseBoost(LevelCollection& level) {
    for (auto [boost, buff] : BoostsOfBuffs) {
        if (!PreCheck(level, buff)) continue;
        // Only announces the use; whoever listens for UseItemEvent starts the boost.
        EventDispatcher::Instance().DispatchEvent(UseItemEvent(int(boost)));
        return true;
    }
    return false;
}

namespace {

// One object serves level after level. AddActivityBuff picks the two sources, and the other
// answers go by these until the next pick. A null source counts as giving nothing, so each use
// tests for it.
class LevelBuffs : public BuffInLevel {
public:
    void AddActivityBuff(const TinyGameFsmParam& param) override {
        // Whole division yields the map: level 12034 belongs to map 12.
        bool getsBuffs = GetsBuffs(param.LevelID / LevelIdsOfAMap);
        // Assigned even when it becomes null, or the source of the level before would stay in
        // force. The magic hat is asked only if no ticket event answers.
        event = getsBuffs ? SeasonDayBuffOf(param) : nullptr;
        if (getsBuffs && !event) event = MagicHatBuffOf(param);
        SetVideoBuff(getsBuffs && param.ActivedVideoBuff);
        ActivityBuffModel::Instance().ActivityRestaurantId = event ? event->ActivityRestaurantId() : 0;
    }

    void ActivedBuff(LevelCollection& level) override {
        // A retry may have set the video through SetVideoBuff, which doesn't look at the map, so
        // it is dropped again here.
        if (!GetsBuffs(level.MapId)) SetVideoBuff(false);
        if (event) event->ActivedBuff(level);
        // The event must have chosen first: its type is read here, for the video's choice to be
        // made beside it.
        if (video) video->ActivedBuffBeside(level, event ? event->ActivedBuffType() : ActivityBuffType::None);
        if (event || video) level.LevelResult.SetInLevelUsedBuffState();
    }

    void SetVideoBuff(bool isEarned) override { video = isEarned ? &VideoRandomBuffModel::Instance() : nullptr; }

    bool UseBoost(LevelCollection& level) override {
        // Both calls are made before the results are joined. Written as a single "or", a boost
        // started by the event would keep the video's from starting.
        bool ofEvent = event && event->UseBoost(level), ofVideo = video && video->UseBoost(level);
        return ofEvent || ofVideo;
    }

    int AddCustomer(const LevelCollection& level) const override {
        // Customers add up, with 0 for a missing source, while the factors below multiply, with 1:
        // combo factors of 1.5 and 2 make 3.
        return (event ? event->AddCustomer(level) : 0) + (video ? video->AddCustomer(level) : 0);
    }
    float AddComboReward(const LevelCollection& level) const override {
        return (event ? event->AddComboReward(level) : 1) * (video ? video->AddComboReward(level) : 1);
    }
    float AddFoodReward(const LevelCollection& level) const override {
        return (event ? event->AddFoodReward(level) : 1) * (video ? video->AddFoodReward(level) : 1);
    }

    EventBuffKind Kind() const override { return event ? event->Kind() : EventBuffKind::None; }
    bool IsVideoBuffModel() const override { return video; }
    bool IsActivedAnyBuff(const LevelCollection& level) const override {
        return (event && event->IsActivedAnyBuff(level)) || (video && video->IsActivedAnyBuff(level));
    }
    bool Grants(const LevelCollection& level, BoostTypeEnum boost) const override {
        return (event && event->Grants(level, boost)) || (video && video->Grants(level, boost));
    }

    // Where both have one, the video's is shown.
    void SetBuffIcon(Ref<Image> image, const LevelCollection& level) override {
        if (event) event->SetBuffIcon(image, level);
        if (video) video->SetBuffIcon(image, level);
    }
    void SetBuffDescription(Ref<LocalizeTextMeshUi> text, const LevelCollection& level) override {
        if (event) event->SetBuffDescription(text, level);
        if (video) video->SetBuffDescription(text, level);
    }
    void OpenVideoBuffNotice(LevelCollection& level, Function<void()> closed) override {
        LevelPropertyRandomBuffNoticeController::Open(level, closed);
    }

private:
    static constexpr int LevelIdsOfAMap = 1000;
    static bool GetsBuffs(int mapId) { return !InLevelEvents::Instance().ContinuousPassOf(mapId); }

    // Neither is owned or deleted here, so a source that a hook returns must outlive the level.
    ActivityBuffModelBase* event = nullptr;
    VideoRandomBuffModel* video = nullptr;
};

}  // namespace

void ActivityBuffModel::InitImmediately() {
    Buff = new LevelBuffs;
    // Kept for the whole run, as the level's buffs are asked for through this one object.
    KeepForTheRun(Buff.Get());
}

}  // namespace cooking
