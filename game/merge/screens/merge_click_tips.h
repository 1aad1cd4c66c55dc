// The bar below the board: what the selected item is, how long it waits, and the buttons that act on it. Its prices are
// held against the merge game's own diamonds and the player's coins, but never taken, and a sale pays nothing.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/merge/model/merge_manager.h"

namespace merge {

class MergeBoard;

struct MergeClickTipsView : View {
    VIEW(MergeClickTipsView, "merge/click_tips")
    Bound<Node> item{this, "ItemImage"};
    Bound<Image> icon{item, "icon"};
    Bound<Label> title{this, "TitleText"};
    Bound<Label> content{this, "ContentText"};
    Bound<Node> countdown{this, "CdGroup"};
    Bound<Label> timeLeft{countdown, "CdText"};
    Bound<Button> info{this, "Buttons/TipBtn"};
    Bound<Button> sell{this, "Buttons/SellBtn"};
    Bound<Button> speed{this, "Buttons/SpeedBtn"};
    Bound<Label> price{speed, "Text"};
    Bound<Image> priceIcon{speed, "Icon"};
    Bound<LocalizeTextMeshUi> speedLabel{speed, "SpeedUpText"};
    Bound<Button> start{this, "Buttons/TimeBtn"};
    Bound<Label> openingTime{start, "Text"};
    Bound<Button> undo{this, "Buttons/UndoBtn"};
    Bound<Button> video{this, "Buttons/Rv1"};
    Bound<Label> videosNeeded{video, "VideoText"};
};

class MergeClickTips : public Component {
    COMPONENT(MergeClickTips)
public:
    int SelectIndex() const { return selected.index; }
    void OnSelectGrid(SelectedGrid grid);
    // Unlocks, opens or hurries the selected cell.
    void OnSpeedUp(bool useVideo);
    // Asks whether to split the selected item. No button does: these rules allow no splits.
    void DecomposItem();

    void Created() override;
    void AppFocused(bool) override { BoardModel().ResumAllCdTime(); }

private:
    // The wait that the price is for.
    enum class SpeedUpType { active, product, timeProduct };

    void Refresh();
    void InitView();
    void InitContentText(const MergeItem& item);
    void SetContentText(const Text& text);
    void SetSpeedButton(TextView label, bool isShown, const Text& price, bool isInCoins = false);
    void SetSellButtonActive();
    void SetSpeedUpStatus();
    void SetTimeStatus(const MergeItem& item);
    void CountDown(Function<int()> secondsLeft);
    int SecondsLeftOf(SpeedUpType type) const;
    void SetSpeedUpPrice(int secondsLeft);
    void SetAdSpeedUpStatus(int secondsLeft);

    void UnlockNet(const MergeItem& item);
    void HurryByVideo(const MergeItem& item);
    void HurryByDiamonds();
    void OpenBubble(const MergeItem& item, bool useVideo);
    void OpenChest(const MergeItem& item, bool useVideo);
    void OnClickTime();
    void OnClickSell();
    void SellItem();
    void UndoOperate();
    bool IsAfterSale() const;

    MergeClickTipsView view;
    Ref<MergeBoard> board;
    SelectedGrid selected{-1, -1};
    SpeedUpType speedUpType = SpeedUpType::active;
    int cdCost = 0;
    std::optional<StorageMergeItem> sellItem;  // until something else is selected, the sale can be undone
    std::optional<double> sellTime;
};

}  // namespace merge
