/*
 * Shows the shop from the home screen's button to the preview in the town. The windows change no
 * state themselves: a tap on a cell goes to the model, whose RefreshUI event makes the open window
 * read the themes again and redraw its cells. The preview closes the shop's window while it lasts
 * and opens it again on the way back. Both the shop and its button check that the event is open
 * before they appear.
 */
#include "game/events/decoration_shop/decoration_shop_windows.h"

#include "game/assets/resources_manager.h"
#include "game/config/decoration_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/events/decoration_shop/decoration_shop_reports.h"
#include "game/events/shared/town_prizes.h"
#include "game/guide/guide_sub_system.h"
#include "game/store/price_label.h"
#include "game/ui/common_windows.h"
#include "game/ui/popup_manager.h"

namespace events::decoration_shop {

using State = DecorationShopModel::DecorationShopState;
using Theme = DecorationShopModel::DecorationShopUIModel;

static void FinishGuide() { GuideSubSystem::Instance().FinishCurrent(GuideTargetType::DecorationShop); }

static const Text& NameKeyOf(const Theme& theme) {
    // Used without a null test, because a config with a theme that lacks its stage is refused at
    // load.
    return DecorationConfigManager::Instance().GetActivityAreaStageConfig(theme.ThemeId, theme.StageId)->name;
}

Ref<Node> DecorationShopButtonController::Create(Ref<Node> parent, EActivityType) {
    if (!Shop().IsActivityOpened()) return nullptr;
    // Comes after the test above, so a closed shop isn't reported as shown.
    Shop().SendShowEntryBI();
    Ref button = CreateFrom<DecorationShopButtonController>(Shop().GetResFolder() + "/DecorationShopButton", parent);
    button->RefreshOn(EventEnum::RefreshUI);
    return button->node;
}

void DecorationShopButtonController::OnTap() { DecorationShopController::Open(); }

// --- a theme ---------------------------------------------------------------------------------------------------------

void DecorationShopCell::Created() {
    view.Bind(node);
    OnClick(view.button, this, &DecorationShopCell::OnTap);
    OnClick(view.search, this, &DecorationShopCell::OnPreviewClick);
}

void DecorationShopCell::Refresh(const Theme& model) {
    // A copy, as the taps come later and need the theme that this cell shows.
    theme = model;
    // The guide may point only at a theme that can still be chosen; the theme's id tells the cells
    // apart.
    if (theme.State != State::Owned)
        GuideSubSystem::Instance().RegisterTarget(GuideTargetType::DecorationShop, node, ToText(theme.ThemeId));
    view.icon->sprite = ResourcesManager::Instance().GetSpriteVariant(DecorationShopModel::GetAtlas(), theme.Icon);
    view.name->SetTerm(NameKeyOf(theme));
    // The three states exclude each other, so exactly one of these nodes is on.
    view.selected->SetActive(theme.State == State::Selected);
    view.unowned->SetActive(theme.State == State::Unowned);
    view.owned->SetActive(theme.State == State::Owned);
}

void DecorationShopCell::OnTap() {
    // Has to be tested before the call below, whose RefreshUI event can refresh this very cell and
    // change its state to Selected.
    if (theme.State == State::Unowned) view.animator->Play("Click");
    // Called in each state, since the model itself ignores a theme that isn't Unowned.
    Shop().Selected(theme);
}

void DecorationShopCell::OnPreviewClick() {
    FinishGuide();
    UIManager::CloseWindow<DecorationShopController>();
    DecorationShopPreviewController::Open(theme);
}

// --- the shop --------------------------------------------------------------------------------------------------------

void DecorationShopController::Open() {
    // Tested here because the button, the daily opening and the way back from the preview all come
    // through this method, and the event may have ended meanwhile.
    if (!Shop().IsActivityOpened()) return;
    ReportOpened();
    UIManager::OpenWindow<DecorationShopController>(Shop().GetUIPath() + "/DecorationShop");
}

void DecorationShopController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, [this] { OnBack(); });
    BindEvent(view.buy, &DecorationShopController::OnBuy);
    CountDown(Shop(), view.time);
    EventDispatcher::Instance().AddEventListener(EventEnum::RefreshUI, this, &DecorationShopController::Refresh);
    Refresh();
    // Must follow Refresh, in which the cells are made and register themselves as the guide's
    // targets.
    GuideSubSystem::Instance().Trigger(GuideTrigger::FirstOpenUI, "DecorationShopController");
}

void DecorationShopController::Refresh() {
    PriceLabel::Show(view.price, DecorationShopModel::ActivityConfig()->ShopId);
    List<Theme> themes = Shop().Models();
    for (int index = 0; index < themes.size(); ++index) {
        // Cells are made once and then reused. With two themes the first call makes two, and later
        // calls find index below the size and only refresh them.
        if (index == cells.size()) {
            cells.push_back(CreateFrom<DecorationShopCell>("decoration_shop/display", view.displays));
            // Counted from 1. The tour finds the cells by these names.
            cells.back()->node->SetName(Format("Item{0}", index + 1));
        }
        cells[index]->Refresh(themes[index]);
    }
}

bool DecorationShopController::OnBack() {
    FinishGuide();
    // The shop may have been opened by the popups on arrival, so leaving it also ends their
    // current stage.
    PopupManager::Instance().FinishCurrentStage(true);
    Close();
    return true;
}

void DecorationShopController::OnBuy() {
    // Without a choice there is only a hint, and the question below isn't asked.
    if (!Shop().CurrentSelected()) return HomeScreen::ShowFloatingNoticeAtScreenCenter("UI_decorationShop_tip1", node);
    LocalizationManager& texts = LocalizationManager::Instance();
    NoticeUIData question{.DescString = texts.GetLocalizedString("&key.UI_decorationShop_tip2")};
    question.OKButtonText = texts.GetLocalizedString("&key.UI_decorationShop_btn_confirm");
    question.CancelButtonText = texts.GetLocalizedString("&key.UI_decorationShop_btn_later");
    question.HasCancelButton = question.NoTweenClose = true;
    question.HasCloseButton = false;
    // Captures nothing: Purchase looks up the selected theme when the player confirms.
    question.OKCallback = [] { Shop().Purchase(); };
    CommonUtils::OpenCommonConfirmWindow(question);
}

// --- in the town -----------------------------------------------------------------------------------------------------

void DecorationShopPreviewController::Open(const Theme& model) {
    Ref preview = UIManager::OpenWindow<DecorationShopPreviewController>(Shop().GetUIPath() + "/DecorationShopPreview");
    // Kept for LeadBack, which must end the preview of the same theme and stage that is started
    // below.
    preview->theme = model;
    preview->GetItem<LocalizeTextMeshUi>("Title/Text")->SetTerm(NameKeyOf(model));
    TownPrizes::OnEnterPreview(model.ThemeId, model.StageId);
}

void DecorationShopPreviewController::LeadBack() {
    // Opens nothing if the event has ended during the preview; the preview in the town is ended
    // all the same.
    DecorationShopController::Open();
    TownPrizes::OnExitPreview(theme.ThemeId, theme.StageId);
}

}  // namespace events::decoration_shop
