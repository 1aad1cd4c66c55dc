/*
 * Shows the starter packs and the special sale as rows of bundle cells. Open takes the rows of the
 * player's saved group from the model and Open_Debug those of a given group; both go through
 * OpenWith, which hands them to the window as its data. OnOpenWindow fills one cell for each row
 * and binds its button to the model's purchase call. The sale also runs a countdown that closes
 * it, and on closing each window plays its own animation on the home screen.
 */
#include "game/store/personal_offers/starter_windows.h"

#include "game/framework/audio_logic_manager.h"
#include "game/store/personal_offers/offer_reports.h"
#include "game/store/personal_offers/special_sale_model.h"
#include "game/store/personal_offers/starter_pack_model.h"
#include "game/ui/home_screen.h"

namespace store {

constexpr const char* StarterAtlas = "SpecialOfferAtlas";
// Played by both windows as they open, in place of the default sound that each turns off when it
// awakes.
constexpr const char* OfferOpensSound = "sfx_ui_common_openspecial";

// --- the starter packs -----------------------------------------------------------------------------------------------

void BeginnerBundleController::Open() { OpenWith(StarterPackModel::Instance().GetStarterPacks()); }

void BeginnerBundleController::Open_Debug(int group) { OpenWith(StarterPackModel::GetStarterPack_Debug(group)); }

void BeginnerBundleController::OpenWith(const List<TableStarterPack>& rows) {
    // The rows travel as window data, so OnOpenWindow must read them back as the same list type.
    UIManager::OpenWindow<BeginnerBundleController>("SpecialOffer/BeginnerBundle", rows);
}

void BeginnerBundleController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &BeginnerBundleController::OnClickClose, false);
    // This window plays its own sounds, in OnOpenWindow and OnClickClose. With the defaults left
    // on, two would be heard.
    isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = false;
    ReportStarterPackShown();
}

void BeginnerBundleController::OnOpenWindow(const UIWindowData& data) {
    AudioLogicManager::Instance().PlaySound(OfferOpensSound);
    const auto& rows = data.Get<List<TableStarterPack>>();
    // The prefab has a fixed number of cells. With 1 or 3 rows the whole group is hidden, so no
    // cell is left without a row and no index runs past the array.
    if (rows.size() != std::ssize(view.cells)) return view.bundles->SetActive(false);
    for (int i = 0; i < rows.size(); ++i) {
        const TableStarterPack& row = rows[i];
        view.cells[i]->Show({row.shopId, row.discount, StarterAtlas, row.icon, row.itemlist,
                             StarterPackModel::Instance().IsPurchasedThisStarterPack(row)});
        // The id is copied into the handler, because row refers to the window's data and a click
        // comes after this method has returned.
        BindEvent(view.cells[i]->buy,
                  [shopId = row.shopId] { StarterPackModel::Instance().PurchaseStarterPack(shopId); });
    }
}

void BeginnerBundleController::OnClickClose() {
    AudioLogicManager::Instance().PlaySound("sxf_ui_common_close");
    Disappear();
}

void BeginnerBundleController::OnCloseWindow(bool) {
    HomeScreen::PlayAnimation(HomeScreen::MainUIAnimationType::BeginnerBundle);
}

// --- the special sale ------------------------------------------------------------------------------------------------

void SpecialSaleController::Open() { OpenWith(SpecialSaleModel::Instance().GetSpecialSaleConfigs()); }

void SpecialSaleController::Open_Debug(int group) { OpenWith(SpecialSaleModel::GetSpecialSaleConfigs_Debug(group)); }

void SpecialSaleController::OpenWith(const List<TableSpecialSaleConfig>& rows) {
    UIManager::OpenWindow<SpecialSaleController>("SpecialOffer/SpecialSale", rows);
}

void SpecialSaleController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &SpecialSaleController::Disappear);
    // Only the opening sound is replaced here. Closing keeps the default.
    isPlayDefaultOpenAudio = false;
    ReportSpecialSaleShown();
}

void SpecialSaleController::OnOpenWindow(const UIWindowData& data) {
    AudioLogicManager::Instance().PlaySound(OfferOpensSound);
    // Started before the rows are checked, so the window still closes in time when its bundles are
    // hidden.
    Start(CountDown());
    const auto& rows = data.Get<List<TableSpecialSaleConfig>>();
    if (rows.size() != std::ssize(view.cells)) return view.bundles->SetActive(false);
    for (int i = 0; i < rows.size(); ++i) {
        const TableSpecialSaleConfig& row = rows[i];
        view.cells[i]->Show({row.shopId, row.discount, StarterAtlas, row.icon, row.itemlist});
        BindEvent(view.cells[i]->buy,
                  [shopId = row.shopId] { SpecialSaleModel::Instance().PurchaseSpecialSale(shopId); });
    }
}

Routine SpecialSaleController::CountDown() {
    const SpecialSaleModel& sale = SpecialSaleModel::Instance();
    // The text is set before the first wait, so the label isn't stale for a second. With 2.5
    // seconds left it is written at 2.5, 1.5 and 0.5, and the window closes at the check after
    // that.
    do {
        view.time->text = sale.GetSpecialSaleLeftTimeString();
        co_await Seconds(1);
    } while (sale.GetSpecialSaleLeftTime() > 0);
    Disappear();
}

void SpecialSaleController::OnCloseWindow(bool) {
    HomeScreen::PlayAnimation(HomeScreen::MainUIAnimationType::SpecialBundle);
}

}  // namespace store
