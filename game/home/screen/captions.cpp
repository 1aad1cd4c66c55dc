/*
 * Fills two captions of the home screen from the player's progress, and refills them when the
 * bubbles are shown. NextLevelCaption reads the current level and the play goal, while AreaPanel
 * takes the area under construction from the current world and counts its finished sites. Neither
 * keeps what it has shown, so each Show begins at the models again.
 */
#include "game/home/screen/captions.h"

#include "engine/ui/slider.h"
#include "game/assets/resources_manager.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/events/home_events.h"
#include "game/deco/deco_manager.h"
#include "game/home/screen/level_number.h"
#include "game/progress/cooking_data_utils.h"
#include "game/ui/clicks.h"

namespace home {

namespace {

Ref<DecoArea> AreaBeingBuilt() {
    Ref<DecoWorld> world = DecoManager::Current() ? DecoManager::Current()->CurrentWorld : nullptr;
    if (!world) return nullptr;
    // The first match in AreaDict's order wins; an area without sites is passed over, as it has no
    // progress to show.
    for (const auto& [id, area] : world->AreaDict())
        if (area->IsUnlock() && !area->IsFinish() && !area->IsEmpty()) return area;
    return nullptr;
}

}  // namespace

void NextLevelCaption::Fields(FieldList& f) {
    f("level", level);
    f("badge", badge);
    f("dish", dish);
}

// The bubbles are shown whenever the buttons come back.
void NextLevelCaption::Created() {
    for (const EventName& name : {ShowBubbleEvent::Name, EventEnum::LANGUAGE_CHNAGE})
        EventDispatcher::Instance().AddEventListener(name, this, &NextLevelCaption::Show);
    Show();
}

void NextLevelCaption::Show() {
    ClientMgr& client = ClientMgr::Instance();
    const LevelModel* next = client.GetLevelMode(client.MainCurrentLevelId);
    // When the current id has no model, MainMaxLevel stands in; if that has none either, the old
    // texts stay.
    if (!next) next = client.GetLevelMode(client.MainMaxLevel());
    if (!next) return;
    badge->SetText(ToText(next->Idx));
    ShowGoal();
}

void NextLevelCaption::ShowGoal() {
    PlayGoal goal = CookingDataUtils::GetPlayGoal();
    bool isChallenge = goal.Tab == OpenLevelUIEvent::Tab::ExtraMode;
    // A challenge has no level number, so shown stays null and the dish below comes from
    // goal.MapId instead.
    const LevelModel* shown = isChallenge ? nullptr : CookingDataUtils::GetLevelShownAt(goal);
    LocalizationManager& texts = LocalizationManager::Instance();
    if (isChallenge) level->SetText(texts.GetLocalizedString("UI_level_tab_challenge"));
    if (shown) level->SetText(texts.GetLocalizedStringWithFormat("UI_home_level", LevelNumberText(shown->LevelId())));
    if (const WorldMapConfig* map =
            WorldConfigManager::Instance().GetWorldMapConfig(shown ? shown->MapId() : goal.MapId))
        dish->sprite = ResourcesManager::Instance().GetSpriteVariant("MapUIAtlas", map->MapIcon);
}

void AreaPanel::Created() {
    EventDispatcher::Instance().AddEventListener(ShowBubbleEvent::Name, this, &AreaPanel::Show);
    OnClick(node->Child(0)->Get<Button>(), this,
            [] { EventDispatcher::Instance().DispatchEvent(EventEnum::FocusOnSuggestNode); });
}

void AreaPanel::Show() {
    Ref<Node> panel = node->Child(0);
    Ref<DecoArea> area = AreaBeingBuilt();
    // Only the child is switched off, so this node can still be measured and bring the panel back
    // when it grows.
    panel->SetActive(area && node->Width() >= panel->Width());
    if (!panel->IsActive()) return;
    int built = std::ranges::count_if(area->Nodes(), [](Ref<DecoNode> site) { return site->IsFinish(); });
    panel->Find("Name")->Get<LocalizeTextMeshUi>()->SetTerm(area->Config.areaName);
    // The cast prevents integer division: 3 of 4 sites give 0.75, not 0.
    panel->Find("Bar")->Get<Slider>()->SetValue(float(built) / std::max(1, area->Nodes().size()));
    panel->Find("Icon")->Get<Image>()->sprite =
        ResourcesManager::Instance().GetSpriteVariant("AreaIconAtlas", area->Config.icon);
}

}  // namespace home
