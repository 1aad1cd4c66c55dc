// Game events: the world map, the level window and the upgrades.
#pragma once

#include "game/core/currency_type.h"
#include "game/core/events/event_dispatcher.h"

namespace assets {
// Declared only, which is enough for a shared_ptr in a field. Code that looks into the object must
// include its definition.
struct DownloadInfo;
}  // namespace assets
namespace config {
struct WorldMapConfig;
}  // namespace config
namespace home {
class LevelCellController;
}  // namespace home
namespace progress {
class RestaurantModel;
}  // namespace progress

namespace core {

struct ClickMapIconEvent : NamedEvent<EventEnum::ClickMapIcon> {
    // The event may wait in the queue while the restaurant goes away, so a listener should test
    // the Ref before using it.
    explicit ClickMapIconEvent(Ref<progress::RestaurantModel> restaurant) : Restaurant(restaurant) {}
    Ref<progress::RestaurantModel> Restaurant;
};

struct ClickWorldMapToggleEvent : NamedEvent<EventEnum::ClickWorldMapToggle> {
    explicit ClickWorldMapToggleEvent(int toggleType) : ToggleType(toggleType) {}
    int ToggleType;
};

// The record and its name differ here: a listener that is added by name must use ClickMapDownload.
struct MapResDownloadEvent : NamedEvent<EventEnum::ClickMapDownload> {
    MapResDownloadEvent(int areaId, bool begin, List<std::shared_ptr<assets::DownloadInfo>> downLoadInfoList)
        : areaId(areaId), begin(begin), downLoadInfoList(std::move(downLoadInfoList)) {}
    int areaId;
    bool begin;
    // The shared pointers keep each DownloadInfo alive while the event waits, even if the raiser
    // lets go of its own.
    List<std::shared_ptr<assets::DownloadInfo>> downLoadInfoList;
};

enum class MapTabShowState { Hide, Expansion, PullBack };

struct ShowMapTabStateChangedEvent : NamedEvent<EventEnum::ShowMapTabStateChanged> {
    explicit ShowMapTabStateChangedEvent(MapTabShowState mapTabState) : MapTabState(mapTabState) {}
    MapTabShowState MapTabState;
};

struct UnlockNewRestaurantEvent : NamedEvent<EventEnum::UNLOCK_NEW_RESTAURANT_AFTER_WINDOW_CLOSED> {
    explicit UnlockNewRestaurantEvent(int mapId) : mapId(mapId) {}
    int mapId;
};

struct UnlockNewRoundEvent : NamedEvent<EventEnum::UNLOCK_NEW_ROUND> {
    explicit UnlockNewRoundEvent(int levelId) : levelId(levelId) {}
    int levelId;
};

struct LevelStarsEvent : NamedEvent<EventEnum::LEVEL_STARS> {
    // A plain pointer, which the event does not own: the config must stay where it is until the
    // queue has been delivered.
    explicit LevelStarsEvent(const config::WorldMapConfig* worldMapConfig) : worldMapConfig(worldMapConfig) {}
    const config::WorldMapConfig* worldMapConfig;
};

struct OpenLevelUIEvent : NamedEvent<EventEnum::OPEN_LEVEL_UI> {
    // Nested, so a raiser writes OpenLevelUIEvent(OpenLevelUIEvent::Tab::Food, 12). Being scoped,
    // it does not turn into an int, and swapped arguments do not compile.
    enum class Tab { Level, Food, Cooker, Upgrade, ExtraMode };
    OpenLevelUIEvent(Tab tab, int cellConfigId) : tab(tab), cellConfigId(cellConfigId) {}
    Tab tab;
    int cellConfigId;
};

struct TouchLevelCellEvent : NamedEvent<EventEnum::TOUCH_LEVEL_CELL> {
    explicit TouchLevelCellEvent(Ref<home::LevelCellController> levelCellController)
        : LevelCellController(levelCellController) {}
    Ref<home::LevelCellController> LevelCellController;
};

using ShowLevelPropertyBoostsNoticeEvent = NamedEvent<EventEnum::ShowLevelPropertyBoostsNotice>;

struct FCUpgradeEvent : NamedEvent<EventEnum::FCUpgrade> {
    // Three ints in the order map, upgrade, level: (2, 15, 4) is level 4 of upgrade 15 on map 2. A
    // swap goes unnoticed by the compiler.
    FCUpgradeEvent(int mapId, int upgradeId, int level) : MapId(mapId), UpgradeId(upgradeId), Level(level) {}
    int MapId;
    int UpgradeId;
    int Level;
};

struct RefreshUpgradeShopEvent : NamedEvent<EventEnum::REFRESH_UPGRADE_SHOP> {
    explicit RefreshUpgradeShopEvent(int itemId) : ItemId(itemId) {}
    int ItemId;
};

struct UpGradeCookerEvent : NamedEvent<EventEnum::UPGRADECOOKER> {
    UpGradeCookerEvent(core::ECurrencyType currencyType, int costCurrency)
        : CurrencyType(currencyType), CostCurrency(costCurrency) {}
    core::ECurrencyType CurrencyType;
    int CostCurrency;
};

// Same fields as UpGradeCookerEvent, but the types are not related beyond BaseEvent. Code that
// reacts to both needs a listener under each name, and a method that takes one record cannot read
// the other.
struct UpGradeFoodEvent : NamedEvent<EventEnum::UPGRADEFOOD> {
    UpGradeFoodEvent(core::ECurrencyType currencyType, int costCurrency)
        : CurrencyType(currencyType), CostCurrency(costCurrency) {}
    core::ECurrencyType CurrencyType;
    int CostCurrency;
};

struct OnSelectedCustomerStoreBGEvent : NamedEvent<EventEnum::OnSelectedCustomerStoreBG> {
    // The index is passed on unchecked, so its range is for the listener to test.
    explicit OnSelectedCustomerStoreBGEvent(int index) : Index(index) {}
    int Index;
};

// Told apart from OnSelectedCustomerStoreBGEvent by name and type alone, since both carry one
// index; take care to raise the right one.
struct OnSelectedMyCustomerBGEvent : NamedEvent<EventEnum::OnSelectedMyCustomerBG> {
    explicit OnSelectedMyCustomerBGEvent(int index) : Index(index) {}
    int Index;
};

}  // namespace core
