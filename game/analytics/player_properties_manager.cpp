/*
 * Keeps a local copy of the server's record of the player, sends the server a fresh description of
 * him, and estimates how likely he is to pay. Init starts all of this once, and Frame repeats it
 * on two timers. Answers arrive later through callbacks, which update the record or the purchase
 * type. The estimate lives in playerType, where a real payment outranks a marketing override, and
 * that outranks the remote predictions.
 */
#include "game/analytics/player_properties_manager.h"

#include "engine/base/ciphers.h"
#include "engine/base/json.h"
#include "engine/base/numbers.h"
#include "engine/base/preferences.h"
#include "engine/outside/remote_settings.h"
#include "engine/scene/engine.h"
#include "game/analytics/loaded_save.h"
#include "game/config/changeable_config.h"
#include "game/core/debug_util.h"
#include "game/core/device/device_helper.h"
#include "game/core/firebase_state.h"
#include "game/net/api_manager.h"
#include "game/net/messages/others.h"
#include "game/net/messages/personas_api.h"
#include "game/save/storage_common.h"

namespace analytics {

// The first of these remote settings that is true counts.
constexpr std::pair<const char*, PlayerPurchaseType> PurchasePredictions[] = {
    {"purchase_probability_most_likely", PlayerPurchaseType::HIGH_POSSIBILITY_TO_PAY},
    {"purchase_probability_middle", PlayerPurchaseType::LOW_POSSIBILITY_TO_PAY},
    {"purchase_probability_least_likely", PlayerPurchaseType::NO_POSSIBILITY_TO_PAY},
};

// Load comes first, so that the stored record is in place before the server's answer can replace
// it.
void PlayerPropertiesManager::Init(Function<void(bool)> callback) {
    Load();
    Sync(callback);
    Upload();
    FetchPlayerPurchaseType();
}

void PlayerPropertiesManager::Frame() {
    float frameTime = Engine::Current().clock.frameTime;
    if ((syncTimer += frameTime) >= SYNC_INTERVAL) {
        syncTimer = 0;
        Sync();
        // Comes before the test below, because it may find that the player has paid, and then no
        // campaign needs to be looked up.
        FetchPlayerPurchaseType();
        if (playerType != PlayerPurchaseType::PAID)
            FetchMarketingOverrides([self = Ref(this)](PlayerPurchaseType type) { self->TakeMarketingOverride(type); });
    }
    // ManualUpload resets the timer itself, so an upload made by hand also puts off the next timed
    // one.
    if ((uploadTimer += frameTime) >= UPLOAD_INTERVAL) ManualUpload();
}

// --- the server's record ---------------------------------------------------------------------------------------------

void PlayerPropertiesManager::Load() {
    const Preferences& preferences = Engine::Current().preferences;
    if (!preferences.Has(PLAYER_PROPERTIES_KEY)) return;
    // Text that is no Base64 and bytes that are no Personas both end in the log, and personas
    // keeps what it had.
    std::optional<Bytes> bytes = FromBase64(preferences.GetText(PLAYER_PROPERTIES_KEY));
    if (Maybe<Personas> stored = bytes ? Decode<Personas>(*bytes) : nullptr)
        personas = *stored;
    else
        DebugUtil::LogError("The stored player properties can't be read");
}

void PlayerPropertiesManager::Save() const {
    // The encoded record is binary and the preference holds text, hence Base64.
    Engine::Current().preferences.SetText(PLAYER_PROPERTIES_KEY, Base64(personas.Encode()));
}

void PlayerPropertiesManager::Sync(Function<void(bool)> callback) {
    // One request at a time: a Sync during another sends nothing, and its callback gets false at
    // once.
    if (std::exchange(syncLock, true)) return callback(false);
    ChangeableConfig::Instance().FetchDataAsync();
    APIManager::Instance().Send<CGetPersonas, SGetPersonas>(
        {},
        [self = Ref(this), callback](const SGetPersonas& answer) {
            // Released before the callback runs, so that the callback may start another Sync.
            self->syncLock = false;
            // An answer without a record counts as a failure and leaves the old one in place.
            if (!answer.personas) return callback(false);
            self->personas = *answer.personas;
            self->Save();
            // Set only by an answer of the server; a record from Load does not count.
            self->isInitialized = true;
            callback(true);
        },
        [self = Ref(this), callback](ErrorCode, const Text& error, const auto&) {
            DebugUtil::LogError("{0}", error);
            // Without this, one failed request would block every later Sync.
            self->syncLock = false;
            callback(false);
        });
}

static Personas DescribePlayer(const StorageCommon& player) {
    Personas record;
    record.playerId = player.PlayerId;
    // 1 with a Facebook id, otherwise 0. An email makes no difference here, unlike in the event
    // header.
    record.playerType = player.FacebookId->IsEmpty() ? 0 : 1;
    record.platform = "android";
    record.installedAt = player.InstalledAt;
    record.deviceMemory = ToText(DeviceHelper::GetTotalMemory());
    record.deviceModel = DeviceHelper::GetDeviceModel();
    record.deviceType = DeviceHelper::GetDeviceType();
    record.deviceOsVersion = DeviceHelper::GetOSVersion();
    record.deviceLanguage = DeviceHelper::GetLanguage();
    record.networkType = NameOf(DeviceHelper::GetNetworkStatus());
    record.clientVersion = player.NaviveVersion;
    record.country = player.Country;
    record.resVersion = player.ResVersion;
    record.deviceId = player.DeviceId;
    record.email = player.Email;
    record.facebookEmail = player.FacebookEmail;
    record.facebookName = player.FacebookName;
    record.facebookId = player.FacebookId;
    return record;
}

// Does nothing until the save is read. A failed request is only logged, and the next interval
// sends a new description.
void PlayerPropertiesManager::Upload() {
    const StorageCommon* player = IfLoaded<StorageCommon>();
    if (!player) return;
    Guarded("The upload of the player's properties", [&] {
        CUpdatePersonas request;
        request.personas = DescribePlayer(*player);
        APIManager::Instance().Send<CUpdatePersonas, SUpdatePersonas>(
            request, {}, [](ErrorCode, const Text& error, const auto&) { DebugUtil::LogError("{0}", error); });
    });
}

void PlayerPropertiesManager::ManualUpload() {
    uploadTimer = 0;
    Upload();
}

// --- how likely he is to pay -----------------------------------------------------------------------------------------

bool PlayerPropertiesManager::PlayerPurchaseTypeMarketingOverride() const {
    // Also false while the save is not loaded.
    const StorageCommon* player = IfLoaded<StorageCommon>();
    return player && player->AdsUserGroupMarketingOverride;
}

// Settles the type in order of rank. With revenue of 499 cents the player is PAID, whatever was
// saved. With no revenue, an override and a saved 2, he is of type 2. In both cases the
// predictions are not asked.
void PlayerPropertiesManager::FetchPlayerPurchaseType() {
    if (const StorageCommon* player = IfLoaded<StorageCommon>()) {
        int saved = player->AdsPredictUserGroup;
        bool hasPaid = player->RevenueUSDCents != 0, isOverridden = player->AdsUserGroupMarketingOverride && saved > 0;
        // Without an override the saved type only fills in for an unknown one, so it does not undo
        // a later prediction.
        if (playerType == PlayerPurchaseType::UNKNOWN || isOverridden) playerType = PlayerPurchaseType(saved);
        if (hasPaid) playerType = PlayerPurchaseType::PAID;
        if (hasPaid || isOverridden) return;
    }
    // Until Firebase is initialized the type stays as it is.
    if (!FirebaseState::Instance().Initialized) return;
    ChangeableConfig::Instance().FetchDataAsync();
    // The loop does not wait for the fetch above. If no setting is true, the type found earlier
    // stays.
    for (const auto& [key, type] : PurchasePredictions) {
        if (!Outside<RemoteSettings>().BoolOf(key)) continue;
        playerType = type;
        return;
    }
}

// Ignores case and white space: "Summer Sale_US" contains "summersale", since it is squeezed to
// "summersale_us".
bool PlayerPropertiesManager::fuzzyContains(TextView text, TextView part) {
    auto squeezed = [](TextView words) {
        std::u32string letters = ToLetters(ToLower(words));
        // White space is whatever Trim reduces to nothing. Working on whole letters keeps
        // characters of several bytes in one piece.
        std::erase_if(letters, [](char32_t letter) { return Trim(FromLetters({&letter, 1})).IsEmpty(); });
        return FromLetters(letters);
    };
    return Contains(squeezed(text), squeezed(part));
}

// The text is an object of campaigns' names and their classes. What can't be read raises an error.
static PlayerPurchaseType ClassOfCampaign(const Text& campaign, const Text& json) {
    if (json.IsEmpty()) return PlayerPurchaseType::UNKNOWN;
    Json groups = Json::Parse(json);
    if (groups.GetKind() != Json::Kind::Object) throw Error("campaigns_group is no JSON object");
    for (const Json& group : groups) {
        if (!PlayerPropertiesManager::fuzzyContains(campaign, group.Name())) continue;
        // The class may be written as text or as a number: "2" and 2 both give 2. Only groups that
        // match the campaign are parsed.
        std::optional<int> type = ParseInt(group.AsText(group.ToText()));
        if (!type) throw Error(Format("The class of the campaign {0} is no number", group.Name()));
        // A match of class 0 or less does not end the search. For the campaign "Summer Sale US",
        // {"summer": 0, "summer sale": 2} gives 2.
        if (*type > 0) return PlayerPurchaseType(*type);
    }
    return PlayerPurchaseType::UNKNOWN;
}

void PlayerPropertiesManager::FetchMarketingOverrides(Function<void(PlayerPurchaseType)> callback) {
    const StorageCommon* player = IfLoaded<StorageCommon>();
    Text campaign = player ? Text(player->Marketing.Campaign) : Text();
    // Without a loaded save or a campaign the callback is answered at once, and no request is
    // sent.
    if (campaign.IsEmpty()) return callback(PlayerPurchaseType::UNKNOWN);
    CGetConfig request;
    request.route = "campaigns_group";
    APIManager::Instance().Send<CGetConfig, SGetConfig>(
        request,
        [=](const SGetConfig& answer) {
            // A missing config is read as empty text, which gives UNKNOWN.
            callback(ClassOfCampaign(campaign, answer.config ? answer.config->json : ""));
        },
        [=](ErrorCode, const Text& error, const auto&) {
            DebugUtil::LogError("{0}", error);
            callback(PlayerPurchaseType::UNKNOWN);
        });
}

void PlayerPropertiesManager::TakeMarketingOverride(PlayerPurchaseType type) {
    // Checked again, because the player may have paid while the request was on its way.
    if (int(type) < 1 || playerType == PlayerPurchaseType::PAID) return;
    playerType = type;
    // A positive class comes only from a campaign that was read from the save, so by now the save
    // is loaded.
    StorageCommon& player = GetStorage<StorageCommon>();
    player.AdsPredictUserGroup = int(type);
    // With the flag and a positive group in the save, FetchPlayerPurchaseType applies the override
    // again on later rounds and runs.
    player.AdsUserGroupMarketingOverride = true;
}

}  // namespace analytics
