// What differs from build to build: its type, the servers, the keys. The values stand in
// content/Settings/ConfigurationController.json; no key or secret has a default here.
//
//     if (ConfigurationController::Instance().IsDevelopment()) ShowDebugButton();
#pragma once

#include "engine/base/enum.h"
#include "game/rooms.h"

namespace core {

ENUM(VersionStatus, RELEASE, DEBUG, LOCAL)

struct ConfigurationController {
    static constexpr const char* Path = "Settings/ConfigurationController";

    VersionStatus version = VersionStatus::DEBUG;

    Text API_Config_Class_Name;
    Text API_Server_URL_Release;
    Text API_Server_Secret_Release;
    int API_Server_Timeout_Release = 15;
    Text API_Server_URL_Beta;
    Text API_Server_Secret_Beta;
    int API_Server_Timeout_Beta = 15;
    bool Realtime_Socket_Enabled = false;
    Text Res_Server_URL_Release;
    Text Res_Server_URL_Beta;
    Text Chat_App_Id_Release;
    Text Chat_App_Id_Beta;

    Text _AesKey;
    Text _RC4Key;
    Text RijndaelKey;      // Base64 of 32 bytes; with another one, or another IV, no save can be read
    Text RijndaelIV;       // Base64 of 16 bytes
    Text PluginConfigKey;  // 16 letters, for the enciphered texts that are shipped
    Text PatchPublicKey;   // Base64 of the Ed25519 key that patches are signed with; without it none is taken

    // What a login asks the social network for.
    bool kUserPermissionLoginToken = true;
    bool kUserPermissionBasicInfo = true;
    bool kUserPermissionPublish = false;
    bool kUserPermissionFriendList = true;

    Text UPDATE_URL = "";
    Text PrivacyPolicyURL = "";
    Text TermsOfServiceURL = "";
    Text SocialPicturesURL = "";  // below which the social network has its users' pictures

    // Read once a run. Only tests and the local server change it.
    static ConfigurationController& Instance();
    // As it was shipped, for those who must know before the engine runs.
    static ConfigurationController Shipped();

    // Such a build talks to the beta servers and shows the development tools.
    bool IsDevelopment() const { return version != VersionStatus::RELEASE; }

    const Text& APIServerURL() const { return IsDevelopment() ? API_Server_URL_Beta : API_Server_URL_Release; }
    const Text& APIServerSecret() const { return IsDevelopment() ? API_Server_Secret_Beta : API_Server_Secret_Release; }
    // In seconds.
    int APIServerTimeout() const { return IsDevelopment() ? API_Server_Timeout_Beta : API_Server_Timeout_Release; }
    const Text& ResServerURL() const { return IsDevelopment() ? Res_Server_URL_Beta : Res_Server_URL_Release; }
    const Text& ChatAppId() const { return IsDevelopment() ? Chat_App_Id_Beta : Chat_App_Id_Release; }
    const Text& APIConfigClassName() const { return API_Config_Class_Name; }
    bool RealtimeSocketEnabled() const { return Realtime_Socket_Enabled; }
};

}  // namespace core
