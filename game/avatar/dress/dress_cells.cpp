/*
 * Cells turn taps into calls on DressUIModel, which decides what is worn and owned; they hold only
 * what they need to show and to buy. DressShopItem carries the shared path of a tap or a purchase,
 * and parts and suits fill in PutOn and OnPostBuy. A purchase runs from OnBuy through a question
 * to Buy, which takes the gems before ownership is passed on. Init has to come before any other
 * use of a cell, because it binds the view.
 */
#include "game/avatar/dress/dress_cells.h"

#include "game/assets/resources_manager.h"
#include "game/avatar/dress/dress_ui_model.h"
#include "game/avatar/role/role_manager.h"
#include "game/core/debug_util.h"
#include "game/core/events/resource_events.h"
#include "game/core/utils/utils.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/user_data_moudule.h"
#include "game/net/messages/item_changes.h"
#include "game/store/store_ui_controller.h"
#include "game/store/store_utils.h"
#include "game/ui/clicks.h"
#include "game/ui/res_util.h"

namespace avatar {

constexpr int PartTypeWithBlackIcon = 4, InfrequentQuality = 3;
constexpr float SuitPreviewScale = 0.68f;

void PlayDressSound() { AudioLogicManager::Instance().PlaySound("sxf_ui_dress_cutover"); }

void DressShopItem::Init(const TableDressShopConfig& row, DressItemView& boundView) {
    // The view is a member of the derived cell and lives as long as it does. Until this line has
    // run, SetMarks has nothing to draw on.
    shared = &boundView;
    shared->Bind(node);
    itemId = row.id;
    diamond = row.diamond;
    // Lights the one frame whose index is the row's quality. A quality beyond the frames lights
    // none.
    for (int quality = 0; quality < std::ssize(shared->qualityFrames); ++quality)
        shared->qualityFrames[quality]->SetActive(quality == row.quality);
    shared->label->SetText(Utils::FormatNumber(diamond));
    shared->currencyImage->sprite = ResUtil::GetIcon(ResourceId::Gem);
    OnClick(shared->self, this, &DressShopItem::OnItemClick, false);
    OnClick(shared->purchaseButton, this, &DressShopItem::OnBuy);
}

// A part on trial is shown but not kept: it has the selection image and, if not owned, still its
// price. An owned part that is kept while another is tried has the check mark alone. The owned
// text is for what is neither shown nor kept.
void DressShopItem::SetMarks(bool isOwnedByRole, bool isShown, bool isKept) {
    isOwned = isOwnedByRole || diamond < 1;
    inUse = isShown && isKept;
    shared->selectImage->SetActive(isShown);
    shared->checkImage->SetActive(isOwned && isKept);
    shared->ownedText->SetActive(isOwned && !isShown && !isKept);
    shared->purchaseButton.node->SetActive(!isOwned);
}

void DressShopItem::OnItemClick() {
    if (!DressUIModel::Instance().AcceptsClick()) return;
    // A tap on what is already in use is silent, but still goes on to PutOn.
    if (!inUse) PlayDressSound();
    PutOn();
}

void DressShopItem::OnBuy() {
    if (isOwned || !DressUIModel::Instance().IsShopOpen()) return;
    // With too few gems the store opens instead of the question, and the purchase ends here.
    if (!UserDataMoudule::CanAford(ResourceId::Gem, diamond))
        return StoreUIController::Open({MonetizationIAPEventPlacement::PlacementEventBuyCard},
                                       {{.data1 = "lobby", .Source = OpenStoreSource::Lobby}}, ItemEffectType::Diamond);
    CommonUtils::AskBeforeGemsGo(diamond, OwnedCall(this, &DressShopItem::Buy));
}

void DressShopItem::Buy() {
    // Ownership and balance are tested again, because either may have changed while the question
    // was open.
    if (isOwned || !UserDataMoudule::CanAford(ResourceId::Gem, diamond)) return;
    UserDataMoudule::CostRes(ResourceId::Gem, diamond, {ItemChangeReason::ItemChangeDress, ToText(itemId)}, true);
    // Sent after the gems are taken, so that listeners who read the balance find the new one.
    EventDispatcher::Instance().DispatchEvent(ResChangeEvent(ResourceId::Gem, ResHostUI::None));
    OnPostBuy();
}

// --- a part ----------------------------------------------------------------------------------------------------------

void DressNormalCell::Init(const TableDressShopConfig& row, const TableBodySlotConfig& part) {
    // The shared Init goes first, since it binds the view that the next lines draw on.
    DressShopItem::Init(row, view);
    itemType = part.type;
    view.iconImage->sprite = ResourcesManager::Instance().GetSpriteVariant("DressUI", part.iconName);
    if (itemType == PartTypeWithBlackIcon) view.iconImage->colour = Colour{0, 0, 0, 1};
}

// Ownership goes along with the part, because the model must know whether to keep it or only try
// it.
void DressNormalCell::PutOn() { DressUIModel::Instance().SetUsePart(itemType, itemId, owned()); }
void DressNormalCell::OnPostBuy() { DressUIModel::Instance().SetOwnedPart(itemType, itemId); }

// --- a suit ----------------------------------------------------------------------------------------------------------

void DressSuitCell::Init(const TableDressShopConfig& row, const TableSetConfig& suit, const Role& wearer) {
    DressShopItem::Init(row, view);
    view.infrequentGroup->SetActive(row.quality == InfrequentQuality);
    // Falls back on the set's name when there is no separate name to show.
    view.titleText->SetTerm(suit.showName.IsEmpty() ? suit.setName : suit.showName);
    // Keyed by type, so a later part replaces an earlier one of its type: parts 11 and 12 of type
    // 2 leave only 12. An unknown part is logged and left out, and the rest of the suit is still
    // shown.
    PartsMap subParts;
    for (int partId : suit.element) {
        if (const TableBodySlotConfig* part = DollConfigManager::Instance().GetPartConfig(partId))
            subParts[part->type] = partId;
        else
            DebugUtil::LogError("DressSuit part config not found:{0}", partId);
    }
    // Must be set before CreatePreview, which dresses the small doll from it. PutOn and OnPostBuy
    // hand on the same map, so what is seen is what is worn and bought.
    suitParts = wearer.GenSuitParts(subParts);
    CreatePreview(wearer);
}

// Builds a role record that serves only for this doll, with the wearer's gender and colours but
// the suit's parts, and has a role made from it.
void DressSuitCell::CreatePreview(const Role& wearer) {
    RoleManager& roles = RoleManager::Instance();
    StorageRole record;
    record.Gender = wearer.gender();
    record.PlayerId = ToText(roles.GetId());
    for (const auto& [type, colourId] : wearer.GetColorsData()) record.Colors.Set(type, colourId);
    for (const auto& [type, partId] : suitParts) record.Parts.Set(type, partId);

    // The role arrives later, when this cell may be gone, so the cell is held as a Ref and tested.
    // The id is copied so that a failure can be logged even then.
    roles.CreateRoleAsync(roles.ConvertDataToJson(record), [self = Ref(this), id = itemId](Ref<Role> made) {
        if (!made) return DebugUtil::LogError("gen suit model fail:{0}", id);
        // With no cell to hang it on, nobody else would end this role.
        if (!self) return void(made->Destroy(false));
        self->model = made;
        made->SetParent(self->view.characterRoot, false);
        made->gameObject()->SetLocalScale(SuitPreviewScale);
        // Listens only once there is a doll to colour.
        DressUIModel::Instance().mainRoleChangeColor.Add(self.Get(), &DressSuitCell::OnRoleChangeColor);
    });
}

void DressSuitCell::OnRoleChangeColor(int type, int colourId) {
    if (model) model->SetColor(type, colourId);
}

void DressSuitCell::PutOn() { DressUIModel::Instance().SetUseSuit(itemId, suitParts, owned()); }
void DressSuitCell::OnPostBuy() { DressUIModel::Instance().SetOwnedSuit(itemId, suitParts); }

// --- a colour --------------------------------------------------------------------------------------------------------

void PartColorItem::Init(const TableColourConfig& row) {
    view.Bind(node);
    colourId = row.id;
    type = row.type;
    view.iconImage->colour = Role::GetColourById(row.gender, row.id);
    view.self->clicked.Add(this, &PartColorItem::OnClick);
}

void PartColorItem::OnClick() {
    // The selection image is itself the record of whether this colour is chosen. Unlike a shop
    // cell, a chosen colour ignores the tap altogether.
    if (isUse() || !DressUIModel::Instance().IsShopOpen()) return;
    DressUIModel::Instance().UpdateColorSelect(type, colourId);
    PlayDressSound();
}

// --- a page ----------------------------------------------------------------------------------------------------------

void PageUIItem::Init(ShopType shop, SubShopType page) {
    view.Bind(node);
    // Without a row the tab keeps the icon of its template.
    if (const TableShopSetUpconfig* row = DollConfigManager::Instance().GetSubShopConfig(shop, page))
        view.iconImage->sprite = ResourcesManager::Instance().GetSpriteVariant(row->iconImage, row->iconName);
    // Switched off quietly and before the listener is added, so that making a tab does not turn
    // the page.
    view.self->SetOnQuietly(false);
    view.self->changed.Add(this, [page](bool isOn) {
        // Turning to another tab also switches the old one off; that change is ignored, or both
        // would set a page.
        if (isOn && DressUIModel::Instance().IsShopOpen()) DressUIModel::Instance().SetPage(page, ShopType::None);
    });
}

}  // namespace avatar
