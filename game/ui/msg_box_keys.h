// The keys of the texts that message boxes show: UIMsgBoxController::COMMON_BUTTON_OK.
#pragma once

namespace ui {

// Most keys are called as their constant is.
#define SAME_KEY(name) static constexpr const char* name = "&key." #name

// Holds keys, not texts: each value has to go through the localization before a player may see it.
// The members are compile-time constants, so the struct needs no object, and a class that derives
// from it can offer them under its own name.
struct MsgBoxKeys {
    // These are written out because constant and key differ. COMMON_BUTTON_OK stands for
    // "&key.UI_BUTTON_Ok", while SAME_KEY would have made "&key.COMMON_BUTTON_OK" of it.
    static constexpr const char* COMMON_TITLE_MSG = "&key.UI_POPUP_MESSAGE_Title";
    static constexpr const char* COMMON_TITLE_FAILED = "&key.UI_POPUP_FAILED_Title";
    static constexpr const char* COMMON_BUTTON_CONTINUE = "&key.UI_BUTTON_Continue";
    static constexpr const char* COMMON_BUTTON_RETRY = "&key.UI_BUTTON_Retry";
    static constexpr const char* COMMON_BUTTON_CANCEL = "&key.UI_BUTTON_Cancel";
    static constexpr const char* COMMON_BUTTON_OK = "&key.UI_BUTTON_Ok";
    // The key ends in a 0 that the constant lacks, so SAME_KEY can't produce it.
    static constexpr const char* UI_POPUP_IAPFAILED_Content = "&key.UI_POPUP_IAPFAILED_Content0";
    static constexpr const char* UI_SETTING_USER_ID = "&key.UI_SETTING_LABEL_Pid";

    // The macro turns the name into a string and the compiler joins it to the prefix, which gives
    // "&key.Game_Name". Renaming a constant from here on therefore changes the key that is looked
    // up, and the compiler can't tell whether that key exists.
    SAME_KEY(Game_Name);
    SAME_KEY(UI_POPUP_FREEDIAMONDS_Title);
    SAME_KEY(UI_POPUP_FREEDIAMONDS_Content);
    SAME_KEY(UI_POPUP_FREEDIAMONDS_BUTTON_Watch);
    SAME_KEY(UI_POPUP_PRIVACY_Title);
    SAME_KEY(UI_POPUP_PRIVACY_Content);
    SAME_KEY(UI_POPUP_PRIVACY_BUTTON_Link);
    SAME_KEY(UI_POPUP_PRIVACY_BUTTON_Accept);
    SAME_KEY(UI_LOGIN_BUTTON_Play);
    SAME_KEY(UI_LOGIN_BUTTON_Facebook);
    SAME_KEY(UI_POPUP_LIKEUS_Title);
    SAME_KEY(UI_POPUP_LIKEUS_Content);
    SAME_KEY(UI_POPUP_LIKEUS_BUTTON_Like);
    // The spelling NTWORK is part of the key; correcting it here alone would ask for a different
    // one.
    SAME_KEY(UI_NTWORKXNET_Title);
    SAME_KEY(UI_NTWORKXNET_Content);
    SAME_KEY(UI_NTWORKOVERTIME_Content);
    SAME_KEY(UI_POPUP_RATEUS_Title);
    SAME_KEY(UI_POPUP_RATEUS_Content);
    SAME_KEY(UI_POPUP_RATEUS_BUTTON_Rating);
    SAME_KEY(UI_POPUP_RATEUS_BUTTON_Later);
    SAME_KEY(UI_POPUP_RATEUS_BUTTON_NoRating);
    SAME_KEY(UI_COLOR_START_LEVEL_Title);
    SAME_KEY(UI_COLOR_BUTTON_TapToContinue);
    SAME_KEY(UI_COLOR_TOAST_BRUSH_Content);
    SAME_KEY(UI_COLOR_TOAST_BUCKET_Content);
    SAME_KEY(UI_POPUP_TV_MAIN_Title);
    SAME_KEY(UI_POPUP_TV_MAIN_Content);
    SAME_KEY(UI_POPUP_TV_MAIN_BUTTON_WatchVideo);
    SAME_KEY(UI_POPUP_TV_CLAIM_Title);
    SAME_KEY(UI_POPUP_TV_CLAIM_Content);
    SAME_KEY(UI_POPUP_TV_CLAIM_BUTTON_WatchAnother);
    SAME_KEY(UI_POPUP_EXIT_Title);
    SAME_KEY(UI_POPUP_EXIT_Content);
    SAME_KEY(UI_POPUP_EXIT_BUTTON_Exit);
    SAME_KEY(UI_CHOOSE_PROFILE_POPUP_SUCCESS_Content);
    SAME_KEY(UI_POPUP_CONTACTUS_Title);
    SAME_KEY(UI_POPUP_CONTACTUS_Empty);
    SAME_KEY(UI_POPUP_IAPFAILED_APContent);
    SAME_KEY(UI_POPUP_IAPFAILED_GPContent);
    SAME_KEY(UI_POPUP_IAPFAILED_Title);
    SAME_KEY(UI_POPUP_IAP_UNFINORDER_Title);
    SAME_KEY(UI_POPUP_IAP_UNFINORDER_Content);
    SAME_KEY(UI_POPUP_SAVE_Content);
    SAME_KEY(UI_HOME_LACKCOINS_Title);
    SAME_KEY(UI_HOME_LACKCOINS_Content);
    SAME_KEY(UI_HOME_LACKCOINS_BUTTON_StartColoring);
    SAME_KEY(UI_POPUP_FB_FAILED_Content);
    SAME_KEY(UI_POPUP_RESERROR_Content);
    SAME_KEY(UI_NEEDUPDATE_Msg);
    SAME_KEY(UI_MULTIDEVICE_LOGIN_Msg);
    // The underscore at the end is kept in the value, "&key.Noti_Text_", as it is in
    // UI_POPUP_SERVERERROR_ below.
    SAME_KEY(Noti_Text_);
    SAME_KEY(UI_POPUP_SERVERERROR_);
    SAME_KEY(UI_POPUP_BUY_Fail_Content);
    SAME_KEY(UI_LOGOUT_POPUP_FAILED_Content);
    SAME_KEY(UI_COMINGSOON_Title);
    SAME_KEY(UI_COMINGSOON_Msg);
    SAME_KEY(UI_COMINGSOON_Button);
    // TITLE and CONTENT are in capitals here, unlike the _Title and _Content of most others, and
    // the key takes over that case exactly.
    SAME_KEY(UI_ROOM_LOCKED_TITLE);
    SAME_KEY(UI_ROOM_LOCKED_CONTENT);
    SAME_KEY(UI_POPUP_ENERGY_REFILL_FTE_BUTTON_FreeRefill);
    SAME_KEY(UI_POPUP_ENERGY_REFILL_FTE_Content);
    SAME_KEY(UI_POPUP_ENERGY_REFILL_Label);
    SAME_KEY(UI_POPUP_ENERGY_REFILL_Content);
    SAME_KEY(UI_POPUP_ENERGY_REFILL_Title);
    SAME_KEY(UI_POPUP_ENERGY_FULL_Title);
    SAME_KEY(UI_POPUP_ENERGY_FULL_Content);
    SAME_KEY(UI_POPUP_ENERGY_FULL_BUTTON_StartColoring);
    SAME_KEY(UI_POPUP_NOADS_Title);
    SAME_KEY(UI_POPUP_NOADS_Content);
    SAME_KEY(UI_POPUP_ALLLEVELSCOMPLETED_Title);
    SAME_KEY(UI_POPUP_ALLLEVELSCOMPLETED_Content);
    SAME_KEY(UI_map_special_tips_common);
    SAME_KEY(UI_level_special_tips_room_not_completed);
    SAME_KEY(UI_map_special_tips_level_not_completed);
    SAME_KEY(UI_map_special_tips_title);
    SAME_KEY(UI_map_special_tips_button);
};

#undef SAME_KEY

}  // namespace ui
