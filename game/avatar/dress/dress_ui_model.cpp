/*
 * Ties a shop session together. Begin pairs a new doll with a new context, and the methods that
 * dress the figure use both without a test, so they need an open shop. A change goes to the doll,
 * then to the figure if its look changes, then to the cells' marks, with an animation or listeners
 * last. OnUpdate gathers recorded changes into saves, and closing can put the figure back into its
 * recorded clothes before both objects go.
 */
#include "game/avatar/dress/dress_ui_model.h"

#include "engine/base/random.h"
#include "engine/base/strings.h"
#include "engine/scene/engine.h"
#include "game/avatar/creation/create_role_ui_model.h"
#include "game/avatar/dress/dress_cupboard.h"
#include "game/avatar/dress/dress_ui_controller.h"
#include "game/avatar/dress/dress_ui_doll.h"
#include "game/avatar/role/role_manager.h"
#include "game/config/global_config_manager.h"
#include "game/core/debug_util.h"
#include "game/core/device/device_helper.h"
#include "game/core/events/social_events.h"
#include "game/save/storage_manager.h"
#include "game/ui/quality_mgr.h"
#include "game/ui/ui_manager.h"

namespace avatar {

constexpr uint64_t WeakDeviceClickGapMs = 1000;
constexpr double DressSaveSeconds = 2;

static void WriteAndSendSave() {
    StorageManager::Instance().SyncForce = StorageManager::Instance().SyncForceRemote = true;
}

// Defined here, where the types behind the unique_ptrs are complete.
DressUIModel::DressUIModel() = default;
DressUIModel::~DressUIModel() = default;

// --- opening and closing ---------------------------------------------------------------------------------------------

void DressUIModel::Begin(Ref<Role> dressed, Filter filter) {
    // The context refers to the doll, so it must go before the doll is replaced.
    context = nullptr;
    role = dressed;
    doll = std::make_unique<DressUIDoll>(role);
    context = std::make_unique<DressUIContext>(role, *doll, std::move(filter));
    // Starts level with the new doll, so nothing is saved until something changes.
    lastOpVersion = doll->opVersion;
    lastTime = Engine::Current().clock.gameTime;
}

bool DressUIModel::OpenShop(ShopType shop, SubShopType page) {
    CreateRoleUIModel::Instance().LoadOrCreateMainRole();
    Ref<Role> main = RoleManager::Instance().GetMainRole();
    Ref window =
        main ? UIManager::OpenWindow<DressUIController>("DressUI/DressUI", DressUIController::Data{main}) : nullptr;
    if (!window) {
        DebugUtil::LogError("Open shop fail dress ui controller null");
        return false;
    }
    Begin(main, {});
    // Listening starts before ChangeShop, so the first page reaches the cupboard too.
    context->onPageChange.Add(&window->Cupboard(), &DressCupboard::ShowShopPage);
    window->Cupboard().ChangeShop(shop, page);
    return true;
}

void DressUIModel::CloseShop() {
    if (!IsShopOpen()) return;
    // Taking off what was on trial comes first, so the head is pictured as the record has it.
    CloseCreateShop(true);
    RoleManager& roles = RoleManager::Instance();
    roles.CreateIcon(roles.MainRoleId());
    EventDispatcher::Instance().DispatchEvent(RoleHeadChangeEvent(roles.MainRoleId()));
    StorageManager::Instance().SetLocalVersion(StorageManager::Instance().LocalVersion() + 1);
    WriteAndSendSave();
}

void DressUIModel::OpenCreateShop(DressCupboard& cupboard, Ref<Role> candidate, Filter filter) {
    Begin(candidate, std::move(filter));
    context->onPageChange.Add(&cupboard, &DressCupboard::ShowShopPage);
    // The shop is set before the page, because BuildPage filters by it.
    SetShopType(ShopType::Body);
    SetPage(SubShopType::None, ShopType::Body);
}

void DressUIModel::CloseCreateShop(bool reset) {
    if (!IsShopOpen()) return;
    if (reset && role) doll->ResetDoll();
    context = nullptr;
    doll = nullptr;
    DollConfigManager::Instance().UnloadCachedSpriteInResourceManager();
}

void DressUIModel::OnUpdate() {
    double now = Engine::Current().clock.gameTime;
    if (!IsShopOpen() || now - lastTime < DressSaveSeconds) return;
    // The interval restarts even if nothing changed, so a change waits for the end of the running
    // one.
    lastTime = now;
    // The exchange yields the former version: after three changes 1 < 4 holds and a save is asked
    // for once; next time 4 < 4 doesn't.
    if (std::exchange(lastOpVersion, doll->opVersion) < doll->opVersion) WriteAndSendSave();
}

// --- pages and cells -------------------------------------------------------------------------------------------------

void DressUIModel::SetShopType(ShopType shop) { context->shopType = shop; }

void DressUIModel::SetPage(SubShopType page, ShopType shop) {
    context->ChangeSubShop(page == SubShopType::None ? DressUIContext::GetFirstPageId(shop) : page);
}

bool DressUIModel::AcceptsClick() {
    if (!IsShopOpen()) return false;
    if (QualityMgr::Instance().Level > QualityMgr::QualityLevel::Medium) return true;
    uint64_t now = DeviceHelper::CurrentTimeMillis();
    // A refused tap doesn't restart the gap: of taps at 5000, 5600 and 6100 ms the first and third
    // pass. If the clock is set back, the unsigned difference wraps to a huge number and the tap
    // passes.
    if (now - lastClickTime < WeakDeviceClickGapMs) return false;
    lastClickTime = now;
    return true;
}

void DressUIModel::SetUsePart(int type, int partId, bool sync) {
    doll->UpdatePart(doll->SetUsePart(type, partId, sync));
    context->RefreshMarks();
    if (context->shopType == ShopType::Body)
        PlayIdle();
    else
        PlayChangeAnimation();
}

void DressUIModel::SetUseSuit(int suitId, const PartsMap& parts, bool sync) {
    doll->SetUseSuit(suitId, parts, sync);
    // A suit replaces the whole outfit, so the whole figure is redrawn instead of single slots.
    doll->UpdateDoll();
    context->RefreshMarks();
    PlayChangeAnimation();
}

void DressUIModel::SetOwnedPart(int type, int partId) {
    doll->SetOwnedPart(type, partId);
    context->RefreshMarks();
}

void DressUIModel::SetOwnedSuit(int suitId, const PartsMap& parts) {
    doll->SetOwnedSuit(suitId, parts);
    context->RefreshMarks();
}

void DressUIModel::UpdateColorSelect(int type, int colourId) {
    doll->UpdateColor(type, colourId);
    context->RefreshMarks();
    mainRoleChangeColor(type, colourId);
}

void DressUIModel::RandTypePart() {
    // Compared with the record, not with what is on trial.
    for (Ref<DressShopItem> item : context->RandPreTypePart())
        if (item->itemId != role->GetPartByType(item->itemType)) item->PutOn();
}

void DressUIModel::RandTypeColor() {
    for (Ref<PartColorItem> item : context->RandPreTypeColor())
        if (!item->isUse()) UpdateColorSelect(item->type, item->colourId);
}

// --- the figure's motion ---------------------------------------------------------------------------------------------

void DressUIModel::PlayChangeAnimation() {
    const TableDressConstConfig& constants = GlobalConfigManager::Instance().GetDressConstConfig();
    bool isFemale = role->gender() == int(RoleManager::RoleGender::femal);
    // The constant holds names joined by &, as in a&b&c, of which one is drawn.
    List<Text> names = Split(isFemale ? constants.FemaleChangeClothesAction : constants.MaleChangeClothesAction, "&");
    role->SetFreeze(false);
    // Played once; Role::SetAnimation queues the idle loop after it.
    role->SetAnimation(0, names[SharedRandom().IntBelow(0, names.size())], false);
}

void DressUIModel::PlayIdle() {
    role->SetFreeze(false);
    role->SetAnimation(0, "idle", true);
}

// Holds the current pose until PlayIdle or PlayChangeAnimation thaws the figure.
void DressUIModel::StopPlay() { role->SetFreeze(true); }

}  // namespace avatar
