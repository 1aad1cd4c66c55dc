// The paths of windows and templates that several features use, or that are not called what one would think.
#pragma once

namespace config::GlobalTemplatePath {

// Below the folder of the windows.
constexpr const char* ActivityHelp = "Challenge/ActivityHelp";
// The constant and the path use different words here, as they do for several others below, so
// search for both when a window is moved or renamed.
constexpr const char* ChooseHeadIconCell = "UICommon/CommonProfileSetCell";
constexpr const char* ChooseHeadIconPanel = "UICommon/CommonProfileSet";
constexpr const char* DebugTmpPanel = "Common/DebugTmpPanel";
// The folder is part of the path; the window's name alone is not enough.
constexpr const char* Gacha = "Gachapon/Gachapon";
constexpr const char* Pause = "Cooking/Common/Pause";
constexpr const char* PrivacyPolicy = "PrivacyPolicy";
constexpr const char* RankingList = "Tournament/RankingList";
constexpr const char* SpecialOffer = "SpecialOffer/SpecialSale";
constexpr const char* StoreUI = "UIStore/StoreUI";
constexpr const char* UIAreaUnlock = "UIWorld/UIWorldNewAreaUnlock";
constexpr const char* UIDecorationDirectory = "UIDecorationDirectory/UIDecorationDirectoryNotice";
constexpr const char* UIFoodModelPreview = "UIFoodModel/UIFoodModelPreviewBuilding";
constexpr const char* UIGiftBagLink = "Activity/GiftBagLink/UIGiftBagLink";
// The spelling belongs to the path and must change only together with the asset.
constexpr const char* UILoading_cutains = "UITransition/Loading_cutains";
constexpr const char* UIMailbox = "Mail/UIMailbox";

// Cells and items, by their whole path.
constexpr const char* CommonGetRewardItem = "Prefabs/UI/CommonGetReward/CommonRewardItem";
// Starts at Prefabs, unlike the paths above, so it must not be given to code that puts the folder
// of the windows in front.
constexpr const char* CommonGetSpecialRewardItem = "Prefabs/UI/CommonGetReward/CommonSpecialRewardItem";
constexpr const char* Efx_Currency_Fly = "Prefabs/UI/Basic/Efx_Currency_Fly";
constexpr const char* FAQItem = "Prefabs/UI/ContactUs/ContactUsCell";
constexpr const char* FlyItemTemplate = "Prefabs/UI/UICommon/FlyItem";
// The numbers are part of the assets' names and are not a running index: 3 follows 1 here.
constexpr const char* MergeItem1 = "Prefabs/UI/Merge/Item1";
constexpr const char* MergeItem3 = "Prefabs/UI/Merge/Item3";
constexpr const char* MergeItem4 = "Prefabs/UI/Merge/Item4";
constexpr const char* StorePurchaseItem = "Prefabs/UI/UIStore/StorePurchaseItem";
// The cells of the directory are called Map, MapStage and Building in their paths, but Area,
// AreaStage and Item in the constants.
constexpr const char* UIDecorationDirectoryAreaCell = "Prefabs/UI/UIDecorationDirectory/DecorationMapCell";
constexpr const char* UIDecorationDirectoryAreaStageCell = "Prefabs/UI/UIDecorationDirectory/DecorationMapStageCell";
constexpr const char* UIDecorationDirectoryItemCell = "Prefabs/UI/UIDecorationDirectory/DecorationBuildingCell";

}  // namespace config::GlobalTemplatePath
