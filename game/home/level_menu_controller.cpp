/*
 * Lets the player pick a restaurant and a level, describes the choice and starts it. Every choice
 * goes through Choose, which sets chosenSubLevelId and rebuilds both lists and the description
 * from it. Tiles carry the id of a whole level, while the description and OnPlay use the sub-level
 * that the player's stars lead to. What is open and what is won is read from the progress data on
 * each rebuild, so no tile keeps a state of its own.
 */
#include "game/home/level_menu_controller.h"

#include "engine/assets/template.h"
#include "engine/ui/label.h"
#include "engine/ui/surface.h"
#include "game/assets/resources_manager.h"
#include "game/config/cooking/level_ids.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/cooking/level/game_bi_manager.h"
#include "game/core/utils/utils.h"
#include "game/framework/tiny_game_fsm_param.h"
#include "game/progress/bars/currency_bars.h"
#include "game/progress/bars/life_number.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/energy_model.h"
#include "game/progress/energy_notice_controller.h"

namespace home {

// By LevelPassType.
constexpr TextView TargetKeys[] = {"UI_menu_target_coins", "UI_menu_target_dishes", "UI_menu_target_likes",
                                   "UI_menu_target_combo"};

// A level goes by the id of its first sub-level.
static int WholeLevelOf(int subLevelId) { return subLevelId - CommonUtils::GetSubLevelFromLevelId(subLevelId) + 1; }

// Works across restaurants only as long as level ids grow in the order of play.
static bool IsLevelOpen(int levelId) { return levelId <= progress::ClientMgr::Instance().MainCurrentLevelId; }

// Expects the id of a first sub-level. Counting stops at the first sub-level not passed, so a
// later one that is passed doesn't add a star. The result runs from 0 to SubLevelCount.
static int StarsOf(int levelId) {
    int stars = 0;
    while (stars < SubLevelCount && CommonUtils::IsPassedLevel(levelId + stars)) ++stars;
    return stars;
}

static const MapConfigSet& TablesOf(int mapId) { return *MapConfigManager::Instance().MapConfigDict.at(mapId); }

// 0 while the restaurant is closed.
static int NewestLevelOf(int mapId) {
    int newest = 0;
    // The last open row wins, so the table has to list its levels in rising order.
    for (const CopyConfig& level : TablesOf(mapId).CopyConfigs())
        if (IsLevelOpen(level.LevelId)) newest = WholeLevelOf(level.LevelId);
    return newest;
}

// Needs at least SubLevelCount children, each with a Won node. Stars beyond the count are switched
// off, so the same row can be used again.
static void ShowStars(Ref<Node> stars, int count) {
    for (int i = 0; i < SubLevelCount; ++i) stars->Child(i)->Find("Won")->SetActive(i < count);
}

void LevelMenuController::Open() { UIManager::OpenWindow<LevelMenuController>("Home/LevelMenu"); }

void LevelMenuController::PrivateAwake() {
    isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = fadesOut = false;
    view.Bind(node);
    CallEvery(view.lives->Add<LifeNumber>(), 1, 1, &LifeNumber::UpdateEnergyTime);
    view.coins->Add<HomeCoinNum>();
    view.gems->Add<DiamondNum>()->HideAdd();
    BindEvent(view.play, &LevelMenuController::OnPlay);
    EventDispatcher::Instance().AddEventListener(EventEnum::LANGUAGE_CHNAGE, this,
                                                 &LevelMenuController::OnLanguageChanged);
}

// The launch's question about the language is answered over this window.
void LevelMenuController::OnLanguageChanged() {
    for (Ref<LocalizeTextMeshUi> label : node->AllBelow<LocalizeTextMeshUi>()) label->Localize();
    // These texts are put together from translated parts, so they are built again in the new
    // language. It relies on Choose having set chosenSubLevelId.
    Describe(*CommonUtils::GetLevelCfgByLevelId(chosenSubLevelId));
}

// After a loss the same level again, otherwise the newest.
void LevelMenuController::OnOpenWindow(const UIWindowData&) {
    const progress::ClientMgr& client = progress::ClientMgr::Instance();
    int last = client.MainLastFightLevelId();
    // The lookup comes first because the last level may have no config, for instance when none was
    // played.
    bool isLastUnwon = CommonUtils::GetLevelCfgByLevelId(last) && !CommonUtils::IsPassedLevel(last);
    int levelId = isLastUnwon ? last : client.MainCurrentLevelId;
    // If the current level has no config either, the first level is taken. Choose wants a whole
    // level, whichever sub-level was found.
    Choose(WholeLevelOf(CommonUtils::GetLevelCfgByLevelId(levelId) ? levelId : CommonUtils::FirstLevelId));
}

void LevelMenuController::Choose(int levelId) {
    // Each star moves the choice one sub-level on. If SubLevelCount is 3, level 1001 with one star
    // gives 1002, and with three stars min(3, 2) keeps it at 1003, so a finished level replays its
    // last sub-level.
    chosenSubLevelId = levelId + std::min(StarsOf(levelId), SubLevelCount - 1);
    ListRestaurants(CommonUtils::GetMapIdByLevelId(levelId));
    ListLevels(levelId);
    Describe(*CommonUtils::GetLevelCfgByLevelId(chosenSubLevelId));
}

void LevelMenuController::ListRestaurants(int chosenMapId) {
    // The old tiles have to go first, or each choice would add a second set below them.
    view.restaurants->DestroyChildrenNow();
    int worldId = progress::ClientMgr::Instance().CurrWorldId;
    for (const WorldMapConfig& map : WorldConfigManager::Instance().GetWorldConfig(worldId)->MapConfigs) {
        int newest = NewestLevelOf(map.MapId);
        Ref<Node> tile = CreateFromTemplate("home/restaurant_tile", view.restaurants);
        tile->SetName(Format("Restaurant{0}", map.MapId));
        GetItem<Image>("Icon", tile)->sprite = ResourcesManager::Instance().GetSpriteVariant("MapUIAtlas", map.MapIcon);
        GetItem("Lock", tile)->SetActive(newest == 0);
        // A closed restaurant has 0 as its newest level. Switching its button off keeps that 0
        // from reaching Choose.
        tile->Get<Button>()->interactable = newest != 0;
        BindEvent(tile->Get<Button>(), [this, newest] { Choose(newest); });
        // From here on only the chosen restaurant is dealt with: its tile is tinted and its name
        // becomes the title.
        if (map.MapId != chosenMapId) continue;
        tile->Get<Surface>()->tone = tones::Sun;
        view.title->SetTerm(map.MapName);
    }
}

void LevelMenuController::ListLevels(int chosenLevelId) {
    view.levels->DestroyChildrenNow();
    for (const CopyConfig& level : TablesOf(CommonUtils::GetMapIdByLevelId(chosenLevelId)).CopyConfigs()) {
        int levelId = level.LevelId;
        // The table has rows for sub-levels too; only the first of each level gets a tile.
        if (levelId != WholeLevelOf(levelId)) continue;
        int stars = StarsOf(levelId);
        // The lock is tested first, so a level that isn't open shows as locked whatever its stars.
        TextView kind = !IsLevelOpen(levelId) ? "home/locked_tile" : stars > 0 ? "home/won_tile" : "home/level_tile";
        Ref<Node> tile = CreateFromTemplate(kind, view.levels);
        tile->SetName(Format("Level{0}", levelId));
        // A locked tile gets its name and nothing more: no number, no stars and no tap.
        if (!IsLevelOpen(levelId)) continue;
        GetItem<Label>("Button/Text", tile)->text = ToText(level.Idx);
        GetItem("Chosen", tile)->SetActive(levelId == chosenLevelId);
        ShowStars(GetItem("Button/Stars", tile), stars);
        BindEvent("Button", tile, [this, levelId] { Choose(levelId); });
    }
}

void LevelMenuController::Describe(const CopyConfig& level) {
    LocalizationManager& texts = LocalizationManager::Instance();
    view.name->SetText(texts.GetLocalizedString("&key.UI_common_text_LevelLabel") + " " + level.DisplayID);
    ShowStars(view.stars, StarsOf(WholeLevelOf(level.LevelId)));
    // The pass type is used as an index, so TargetKeys must keep the order of the enum and have an
    // entry for each of its values.
    view.target->SetText(
        texts.GetLocalizedStringWithFormat(TargetKeys[int(level.LevelPassType)], level.LevelPassValue));

    // A level without a time limit shows its number of guests instead, or 0 when it has no
    // timeline.
    bool isTimed = level.TimeOut > 0;
    const TimelineConfig* guests = TablesOf(level.RestaurantId()).GetTimeLineConfigByLvId(level.LevelId);
    view.limitIcon->sprite =
        ResourcesManager::Instance().GetSpriteVariant("icons", isTimed ? "alarm_clock" : "serving_bell");
    view.limit->SetText(isTimed
                            ? Utils::GetTimeString("%mm:%ss", level.TimeOut)
                            : texts.GetLocalizedStringWithFormat("UI_menu_guests", guests ? guests->Infos.size() : 0));
}

void LevelMenuController::OnPlay() {
    // Comes before the report and the switch, so that a player without lives neither counts as
    // entering nor leaves this window.
    if (progress::EnergyModel::Instance().IsEnergyEmpty()) return EnergyNoticeController::Open();
    cooking::GameBIManager::Instance().EnterLevel(chosenSubLevelId, false);
    framework::TinyGameFsmParam wanted;
    // The sub-level goes along, not the whole level, and matches the one reported above.
    wanted.LevelID = chosenSubLevelId;
    progress::CookingDataUtils::SwitchToCooking(wanted);
}

}  // namespace home
