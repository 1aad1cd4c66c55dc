// The decoration shop: a few themes for the town, of which the player chooses one and buys it for money. That ends the
// event for him.
#pragma once

#include "game/events/decoration_shop/decoration_shop_config_manager.h"
#include "game/live/activity_entity.h"
#include "game/save/events/shop_records.h"

namespace events::decoration_shop {

class DecorationShopModel : public ActivityEntityBaseModel<DecorationShopModel> {
    COMPONENT(DecorationShopModel)
public:
    // These are saved.
    enum class DecorationShopState { Unowned, Owned, Selected };
    struct DecorationShopUIModel {
        DecorationShopState State{};
        Text Icon;
        int ThemeId = 0, StageId = 0;
    };

    static const DecorationShopActivityConfig* ActivityConfig();
    static TextView GetAtlas() { return "DecorationShopAtlas"; }
    Text GetResFolder() const override { return "Prefabs/UI/Activities/DecorationShop" + SubActivityType; }
    StorageCookDecorationShopActivity& GetStorageActivityData();

    // While he has bought nothing, and lacks one of its themes.
    bool IsActivityOpened() override;

    static bool IsOwned(int themeId, int stageId);
    // Owned, too, when he has come by it in another way meanwhile.
    DecorationShopState GetState(int themeId, int stageId);
    // As they are now, in the order of the config.
    List<DecorationShopUIModel> Models();
    std::optional<DecorationShopUIModel> CurrentSelected();
    void Selected(const DecorationShopUIModel& selectedModel);

    void Purchase();
    // What a payment that begins now is for.
    Text NoteOfPurchase();
    // Without a note, what is selected. False, and nothing changes, when that is nothing or the town isn't there.
    bool PurchasedSuccessfully(const Text& note);

    void SendShowEntryBI();
    bool TryAutoOpen();
    void Reset();

private:
    bool InitConfigs(TextView configJson) override;
    void InitThemeData(StorageCookDecorationShopActivity& record);
    static bool AreThemesDownloaded();
};

inline DecorationShopModel& Shop() { return DecorationShopModel::Instance(); }

}  // namespace events::decoration_shop
