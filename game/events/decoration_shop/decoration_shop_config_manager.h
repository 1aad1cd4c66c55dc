// The config of the decoration shop: which themes it offers, and for what.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/core/singletons.h"

namespace events::decoration_shop {

struct DecorationShopActivityConfig {
    int Id{};
    List<int> OpenType;
    List<int> OpenTypeParam;
    int ShopId{};
    // Index by index.
    List<int> ThemeList;
    List<int> StageList;
    Text IconList;  // with "," between

    List<Text> Icons() const;
};

class DecorationShopConfigManager : public Singleton<DecorationShopConfigManager> {
public:
    // False for a broken one, which leaves the earlier one whole.
    bool InitConfigs(TextView configJson);
    // The first row, or null.
    const DecorationShopActivityConfig* GetActivityConfig() const;

private:
    List<DecorationShopActivityConfig> acitivityConfigs;
};

}  // namespace events::decoration_shop
