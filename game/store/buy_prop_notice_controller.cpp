/*
 * Shows one boost's pack with its gem price and closes once it is bought. The boost arrives as
 * window data, while the report data and the wish to pause are set on the window after it is
 * opened. Both ways of closing release the level through SetNeedPauseGame, which passes on changes
 * only.
 */
#include "game/store/buy_prop_notice_controller.h"

#include "game/config/cooking/play_rows.h"
#include "game/core/utils/utils.h"
#include "game/framework/audio_logic_manager.h"
#include "game/ui/res_util.h"
#include "game/ui/ui_manager.h"

namespace store {

void BuyPropNoticeController::Open(BoostTypeEnum boost, const StoreUIModel::IAPBIPara& biPara, bool needPauseGame) {
    Ref<BuyPropNoticeController> window = UIManager::OpenWindow<BuyPropNoticeController>(Path, Data{boost});
    window->biPara = biPara;
    window->SetNeedPauseGame(needPauseGame);
}

void BuyPropNoticeController::PrivateAwake() {
    view.Bind(node);
    root = view.notice;
    BindEvent(view.close, &BuyPropNoticeController::Close);
    BindEvent(view.buy, &BuyPropNoticeController::OnBuyWithDiamondButtonClick);
}

void BuyPropNoticeController::OnOpenWindow(const UIWindowData& data) {
    boostType = data.Get<Data>().boostType;
    // Without a row for the boost the window still appears, with its texts and icon left unfilled.
    if (const BoostConfig* boost = StoreUIModel::GetBoostConfig(int(boostType))) RefreshUI(*boost);
    PlayAppearAnim();
}

void BuyPropNoticeController::RefreshUI(const BoostConfig& boost) {
    view.title->SetTerm(boost.Name);
    view.desc->SetTerm(boost.Desc);
    view.number->SetText(Utils::TimesText(boost.BuyCount));
    view.price->SetText(Utils::FormatNumber(boost.CostDiamond));
    view.icon->sprite = ResUtil::GetIcon(ResourceId(boost.Id), ResourceIconType::Big);
}

void BuyPropNoticeController::OnBuyWithDiamondButtonClick() {
    // A purchase that fails leaves the window open and silent.
    if (!StoreUIModel::Instance().BuyBoost(int(boostType), true, biPara)) return;
    AudioLogicManager::Instance().PlaySound("sfx_gain_diamond");
    Close();
}

void BuyPropNoticeController::Close() {
    // The level runs on while the animation plays. OnCloseWindow then finds the flag already false
    // and calls no hook.
    SetNeedPauseGame(false);
    PlayDisappearAnim([this] { Disappear(); });
}

// The back key comes here without Close.
void BuyPropNoticeController::OnCloseWindow(bool) { SetNeedPauseGame(false); }

void BuyPropNoticeController::SetNeedPauseGame(bool pause) {
    if (std::exchange(needPauseGame, pause) != pause) PauseLevel(pause);
}

}  // namespace store
