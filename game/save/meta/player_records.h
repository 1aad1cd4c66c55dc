// Settings, prompts, mails, guides and stories, as StorageGlobal keeps them. Times are milliseconds of the device
// clock. Members marked unused stay, so that every save has the same keys.
#pragma once

#include "engine/base/saved_containers.h"
#include "game/rooms.h"

namespace save {

// Older saves have the hour on a 12-hour clock; they read as mornings.
constexpr TextView BindingPopupTimeFormat = "yyyy-MM-dd HH:mm:ss";

struct StorageCommonData {
    SavedNow<int> Id;            // unused
    SavedNow<int> HasFirstLead;  // unused
    SavedNow<bool> ConnectFacebook;
    SavedNow<Text> LastPopupConnectFacebook;  // the next showing: local time in BindingPopupTimeFormat
    SavedNow<bool> AcceptPrivacy;             // unused
    SavedNow<Text> InterstialLastShowDay;     // unused
    SavedNow<int> InterstitialTodayCounter;   // unused
    SavedNow<Text> RewardLastShowDay;         // unused
    SavedNow<int> RewardTodayCounter;         // unused
    SavedNow<Text> StarterPackShowTime;       // unused
    SavedNow<int> ShouldShowStarterPack;      // unused
    SavedNow<bool> NotifitionOn;
    SavedNow<bool> MusicOn;           // unused
    SavedNow<bool> SoundOn;           // unused
    SavedNow<bool> PlayCG;            // unused
    SavedNow<bool> GotFacebookAward;  // unused
    SavedNow<bool> IsOldPlayer;       // the first-install check has run
};

// The rewards for binding an account for the first time.
struct StorageSocialBind {
    Saved<bool> AppleFirstBindPendingReward;
    Saved<bool> AppleBindRewardReceived;
    Saved<bool> FacebookFirstBindPendingReward;
    Saved<bool> FacebookBindRewardReceived;
};

struct StorageRateUs {
    Saved<bool> Finished;
    Saved<int64_t> LastPopUpTime;   // the last showing, or the next
    Saved<int> PopTimesiOS;         // unused
    Saved<int64_t> LastPopiOSTime;  // unused
};

struct StorageLikeUs {
    Saved<bool> IsPopedReward;
    Saved<bool> IsLiked;
    Saved<bool> IsClickedLater;
    Saved<int64_t> Dt;  // the last showing, or the next
};

struct StorageMail {
    SavedMap<Text, int> MailState{{.writeNow = true}};  // by mail: 0 listed, 1 claimed
};

struct StorageGuide {
    SavedMap<Text, Text> GuideFinished{{.writeNow = true}};      // each id to itself
    SavedNow<int> GuidingId;                                     // -1 once it has finished
    SavedMap<int, bool> WorldIntroFinished{{.writeNow = true}};  // by decoration world
};

struct StorageDialog {
    SavedList<int> FinishedDialog{{.writeNow = true}};
    SavedMap<int, int> SkipInfoDic;  // a story's first step to the last digit of the step where it was skipped
};

struct StorageExtensionData {
    SavedNow<Text> Parm1;
    SavedNow<Text> Parm2;
    SavedNow<Text> Parm3;
    SavedNow<Text> Parm4;
};

struct StorageUserGroup {
    SavedMap<Text, Text> UserGroupConfig;  // config key to the server's text
};

}  // namespace save
