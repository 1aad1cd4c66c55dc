// The second game's assets by path. Unlike ResTool it says so in the log when one is missing.
#pragma once

#include "engine/scene/node.h"
#include "game/second_game/framework/res_tool.h"

namespace second_game {

// The two Shared tables lie under "Configs/", the PlayerGroup ones under "Config/", so a path
// can't be put together from one common root. The views point at string literals, which live as
// long as the program and can be kept or passed on without a copy.
struct BrenvikResPath {
    static constexpr TextView SharedShopMapping = "Configs/GlobalAndDecoration/shopmapping",
                              SharedItemBuy = "Configs/GlobalAndDecoration/lpitembuy",
                              PlayerGroupShop = "Config/Brenvik/PlayerGroup/shopgroup",
                              PlayerGroupNewIceBreak = "Config/Brenvik/PlayerGroup/newicebreak";

    static constexpr TextView AtlasItem = "SpriteAtlasItem";

    static constexpr TextView SfxButtonTip = "Audio/Brenvik/Yx_Botton_tip", SfxLevel = "Audio/Brenvik/YX_Brenvik_Level",
                              SfxLevelWin = "Audio/Brenvik/YX_Brenvik_Level_Win",
                              SfxWindow = "Audio/Brenvik/YX_Brenvik_window", BgmLobby = "Audio/Brenvik/YX_Lobby",
                              SfxTessartClickFood = "Audio/Brenvik/sound_click_food",
                              SfxTessartEnterBox = "Audio/Brenvik/sound_enter_box",
                              SfxTessartBoxFinish = "Audio/Brenvik/sound_box_finish",
                              SfxTessartOrderFinish = "Audio/Brenvik/sound_order_finish",
                              SfxTessartItemFinishOrder = "Audio/Brenvik/sound_item_finish_order",
                              SfxTessartNewOrder = "Audio/Brenvik/sound_new_order";

    static constexpr TextView UILobby = "Brenvik/UI/Main/UILobby",
                              ButtonMovieGiftPack = "Brenvik/UI/BreakIce/ButtonMovieGiftPack",
                              Effect_Lobby_template = "Brenvik/VFX/Effect_Lobby",
                              GuideMask = "Brenvik/Guide/NewbieMask",
                              LevelBtnGuidance = "Brenvik/Guide/LevelBtnGuidance",
                              AvatarGuidance = "Brenvik/Guide/AvatarGuidance",
                              IOSShopGuidance = "Brenvik/Guide/IOSShopGuidance";
};

class BrenvikRes {
public:
    // T decides twice: it is the type that ResTool loads, and its AssetType is the name that goes
    // into the log. A miss still comes back as an empty Ref, so the caller has to test the result
    // before using it.
    template <class T>
    static Ref<T> Load(TextView path) {
        Ref<T> asset = ResTool::Load<T>(path);
        if (!asset) LogMissing(path, T::AssetType);
        return asset;
    }
    // Asks ResTool directly instead of going through Load, so that probing for an optional asset
    // leaves no line in the log. The answer costs a real load of the asset.
    template <class T = Template>
    static bool Exists(TextView path) {
        return bool(ResTool::Load<T>(path));
    }
    // A new copy of that template; none when it is missing.
    static Ref<Node> Instantiate(TextView path, Ref<Node> parent = nullptr);
    static Ref<Node> Instantiate(TextView path, Vec3 position, const Quat& rotation, Ref<Node> parent = nullptr);
    static void Release(Ref<Node> instance);

private:
    // Takes the type as text and not as a template parameter, so the templates above share one
    // function whose body can stay out of the header.
    static void LogMissing(TextView path, TextView type);
};

}  // namespace second_game
