// The host's profile, with this game's heads and frames on two tabs. A tap chooses at once.
#pragma once

#include "game/second_game/config/game_rows.h"
#include "game/services/settings/choose_head_icon_controller.h"

namespace second_game {

// A head; or a frame, around the player's head.
class BrenvikHeadCell : public Component {
    COMPONENT(BrenvikHeadCell)
public:
    using OnTap = Function<void(const Brenvik::Avatar& cfg, Ref<Node> cell)>;

    void Init(const Brenvik::Avatar& row, OnTap tapped);
    void Refresh();

private:
    void AddFrame();

    HeadIconCellView view;
    const Brenvik::Avatar* cfg = nullptr;
    OnTap onClick;
};

class BrenvikChooseHeadIconController : public ChooseHeadIconController {
    COMPONENT(BrenvikChooseHeadIconController)
public:
    // Before its level, a tip names that instead.
    static void Open();
    void SwitchTab(AvatarType wanted);

private:
    struct ProfileTabs : View {
        VIEW(ProfileTabs, "Brenvik/UI/Social/BrenvikTabs")
        Bound<Toggle> avatar{this, "AvatarTab"}, frame{this, "FrameTab"};
    };

    void OnCloseWindow(bool destroy) override;
    void BuildCells(Ref<Node> contentRoot) override;
    void OnRenameClicked() override;
    void AddTabs();
    void Rebuild();
    void OnCellClick(const Brenvik::Avatar& cfg, Ref<Node> cell);
    void Choose(int id, Ref<Node> cell);

    ProfileTabs tabs;
    AvatarType tab = AvatarType::Avatar;
    List<Ref<BrenvikHeadCell>> cells;
};

// The name alone, by the same rules.
class BrenvikRenameController : public UIRenameController {
    COMPONENT(BrenvikRenameController)
public:
    static void Open();

private:
    void OnOpenWindow(const UIWindowData& data) override;
    void onFinishedClick() override;
};

}  // namespace second_game
