// What the dress-up shop shows. The shop doesn't open yet.
#pragma once

#include "game/core/singletons.h"

namespace avatar {

enum class ShopType { None, Suit, Dress, Body };
enum class SubShopType {
    None,
    Suit = 8,
    HeadDeco,
    Cloth,
    Pants,
    Apron,
    Shoes,
    Deco,
    Face,
    Hair,
    Brow,
    Mouse,
    Nose,
    Eye,
    Beard
};

class DressUIModel : public Singleton<DressUIModel> {
public:
    void OpenShop(ShopType, SubShopType) {}
};

}  // namespace avatar
