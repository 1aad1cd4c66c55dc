// A currency bar shows how much the player has of something, and is where its icons land. It changes no amount, and
// learns of a change only by a ResChangeEvent. A window adds it to one of the pieces in content/bars/:
//
//     <bars.home_coin_num name="Coins"/>             coins = GetItem("Coins")->Add<HomeCoinNum>();
//
// A new kind says what it shows:
//
//     void Created() override { view.Bind(node); SetUp(ResourceId::Coin, view.icon, view.number); }
#pragma once

#include "engine/base/function.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/core/events/resource_events.h"

namespace config {
class LocalizeTextMeshUi;
}

namespace ui {

class ResBar : public Component {
public:
    static constexpr float NUMBER_INCREASE_DURATION = 1;

    Ref<Image> Icon() const { return icon; }
    bool IsCounting() const;
    // For a window from which the way to more is closed.
    virtual void HideAdd() {}

    // Takes a change that concerns it; without one, it counts to what there is.
    void UpdateTopResource(const ResChangeEvent* change = nullptr);
    // Jumps or counts to what there is, less what the change says is still on its way. A count doesn't stop an earlier
    // one.
    virtual void UpdateNumber(bool playAnimation, const ResChangeEvent* change = nullptr);

    void Enabled() override;
    void Disabled() override;

protected:
    void SetUp(ResourceId shown, Ref<Image> shownIcon, Ref<Label> number);
    // Every button of the bar leads to onAddButtonClick.
    void BindAddButtons();

    virtual bool TypeTest(ResourceId changed) const { return changed == resourceId; }
    virtual int CurrentCount() const;
    virtual Ref<Label> CountText() const { return countText; }
    // Opens the shop, unless rewards are flying over the home screen.
    virtual void onAddButtonClick();

    // Counts from the number that the bar last rested on, and answers the seconds.
    float playNumberAnimation(Ref<Label> label, Function<void()> callBack, const ResChangeEvent* change);
    float playNumberAnimation(Ref<LocalizeTextMeshUi> label, Function<void()> callBack, const ResChangeEvent* change);

    ResourceId resourceId = ResourceId::None;
    int currentNumber = 0;
    ResHostUI hostUI = ResHostUI::None;  // named by the last change

private:
    void OnResChange(const ResChangeEvent& change) { UpdateTopResource(&change); }
    void FinishCount(ResHostUI host, int ignored);

    Ref<Image> icon;
    Ref<Label> countText;
};

}  // namespace ui
