// The wardrobe, in which the player dresses his figure; or the same for a figure that is being made. It ties the doll's
// state to the pages' cells and to the cupboard that shows them.
#pragma once

#include <memory>

#include "engine/scene/callbacks.h"
#include "game/avatar/doll/doll_config_manager.h"

namespace avatar {

class DressCupboard;
class DressUIContext;
class DressUIDoll;
class Role;

class DressUIModel : public Singleton<DressUIModel> {
public:
    using Filter = Function<bool(const TableDressShopConfig&, ShopType)>;

    DressUIModel();
    ~DressUIModel();

    // A player without a figure gets the default one. False when none can be made.
    bool OpenShop(ShopType shop, SubShopType page);
    // What was only tried on comes off, the head is pictured anew, and the save is written and sent.
    void CloseShop();
    // Begins on the first page of the body.
    void OpenCreateShop(DressCupboard& cupboard, Ref<Role> candidate, Filter filter);
    void CloseCreateShop(bool reset);
    bool IsShopOpen() const { return bool(doll); }

    // --- While a shop is open ---

    // The colour's type and id.
    Callbacks<int, int> mainRoleChangeColor;

    void SetShopType(ShopType shop);
    void SetPage(SubShopType page, ShopType shop);
    // A weak device takes one tap a second.
    bool AcceptsClick();

    // Without `sync` they are only tried on.
    void SetUsePart(int type, int partId, bool sync);
    void SetUseSuit(int suitId, const PartsMap& parts, bool sync);
    void SetOwnedPart(int type, int partId);
    void SetOwnedSuit(int suitId, const PartsMap& parts);
    void UpdateColorSelect(int type, int colourId);
    void RandTypePart();
    void RandTypeColor();

    void PlayChangeAnimation();
    void PlayIdle();
    void StopPlay();
    // Has what was changed written and sent, every two seconds at most.
    void OnUpdate();

private:
    void Begin(Ref<Role> dressed, Filter filter);

    Ref<Role> role;
    std::unique_ptr<DressUIDoll> doll;
    std::unique_ptr<DressUIContext> context;
    uint64_t lastOpVersion = 1, lastClickTime = 0;
    double lastTime = 0;
};

}  // namespace avatar
