/*
 * Builds posts and offers them to one channel after another. The news methods fill a Post and pass
 * it to Share, which tries the messenger, then the feed if Facebook is installed, and the system's
 * sheet otherwise. The invitations use one common post but take different ways through the same
 * channels. The sheet sends a file, so a fixed picture is drawn from its template the first time
 * it is needed and found on the device after that.
 */
#include "game/services/sharing/share_model.h"

#include "engine/base/escape.h"
#include "engine/base/files.h"
#include "engine/base/strings.h"
#include "engine/outside/sheets.h"
#include "engine/scene/engine.h"
#include "game/account/facebook_manager.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/global_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/debug_util.h"
#include "game/core/device/velmora_native_bridge.h"
#include "game/core/settings/configuration_controller.h"
#include "game/net/messages/helpers.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"
#include "game/services/sharing/ui_snap_shot_model.h"

namespace services {

namespace posts {

using Post = ShareModel::Post;

// The text of "&key.NAME" replaces %NAME before the value replaces the first %s, so a %NAME inside
// the value is left alone. Without a value the %s simply disappears.
static Text Words(TextView key, const Text& value = "") {
    LocalizationManager& texts = LocalizationManager::Instance();
    Text name = texts.GetLocalizedString("&key.NAME");
    return ReplaceFirst(Replace(texts.GetLocalizedString(key), "%NAME", name), "%s", value);
}

static Text FileOf(const Text& imageName) { return ShareModel::GetLocalShareImageSavePath() + imageName + ".jpg"; }

// One image name serves both the local file and the picture's web address, while the folder is
// part of the address only. For map 3 that is share_level_3.jpg in the local folder and
// share/map3/share_level_3.jpg on the resource server.
static Post Make(const Text& imageName, const Text& title, TextView textKey, const Text& linkUrl, TextView folder) {
    return {imageName,      FileOf(imageName), title,
            Words(textKey), linkUrl,           ShareModel::CombineImageUrl(folder, imageName)};
}

static Post Invitation() {
    Text reward = ToText(GameConfigManager::Instance().GlobalConfig.InviteRewardDiamond);
    // The link carries the player's id: 42 becomes invite_code=42, which CombineUrl puts behind
    // the locale.
    Text query = Format("invite_code={0}", uint64_t(GetStorage<StorageCommon>().PlayerId));
    return Make("share_invite_1", Words("&key.UI_social_invite_share_title", reward), "&key.UI_social_invite_share_msg",
                ShareModel::CombineUrl("invite", query), "invite");
}

// True ends the sharing; on false the callers go on to another channel. The picture is given by
// its web address, so this way needs no local file.
static bool OfferToMessenger(const Post& post) {
    Text pageId = GlobalConfigManager::Instance().GetGlobalStringConfig(GlobalStringConfigKey::facebook_page_id);
    return FacebookManager::Instance().MessangerShare(post.linkUrl, post.imageUrl, pageId, post.title, post.des,
                                                      Words("&key.UI_button_playnow"));
}

// The text is passed apart from the post because InviteWithURL sends the bare link, while the
// others send the description with it.
static void OfferToSystem(const Post& post, const Text& text) {
    Outside<ShareSheet>().Share({post.title, text, post.imagePath});
}

static Text TextAndLink(const Post& post) { return post.des + "\r\n" + post.linkUrl; }

}  // namespace posts

// --- news ------------------------------------------------------------------------------------------------------------

void ShareModel::ShareRestaurant(int index) {
    // Used twice: index 3 gives "map=map3" in the link and "map3" as the picture's folder on the
    // server.
    Text map = Format("map{0}", index);
    Share(posts::Make(Format("share_level_{0}", index), posts::Words("&key.UI_share_unlock_restaurant_title"),
                      "&key.UI_share_unlock_restaurant_msg", CombineUrl("share", "map=" + map), map),
          true);
}

void ShareModel::ShareAchievement(const Text& name) {
    // The title shows the name as it is, but the link needs it escaped: a space or an & in it
    // would break the query.
    Share(posts::Make("share_achievement_1", posts::Words("&key.UI_share_achievement_title", name),
                      "&key.UI_share_achievement_msg", CombineUrl("achivements", "name=" + EscapeForm(name)),
                      "achievement"),
          true);
}

void ShareModel::ShareGalleryCard(int cardId) {
    Share(posts::Make("share_Gallery_1", posts::Words("&key.UI_social_share_gallery_title"),
                      "&key.UI_social_share_gallery_msg", CombineUrl("gallery_share", Format("id={0}", cardId)),
                      "gallery_share"),
          true);
}

void ShareModel::OnUploadImageSuccess(const SUploadFile& answer, const Text& imageName, const Text& imagePath,
                                      const Text& linkUrlName, const Text& titleName, const Text& title,
                                      const Text& msg) {
    // The picture's address becomes a value inside another address, so it has to be escaped like
    // the name.
    Text link = CombineUrl(linkUrlName, "name=" + EscapeForm(titleName) + "&imgUrl=" + EscapeForm(answer.fileRul));
    // There is no template behind an uploaded picture, so false skips the drawing and the caller's
    // path is used as given.
    Share({imageName, imagePath, title, msg, link, answer.fileRul}, false);
}

void ShareModel::Share(const Post& post, bool fixedImage) {
    // This comes before the choice of a channel, so a picture that can't be made also stops the
    // messenger and the feed, which work with addresses alone.
    if (fixedImage && !CheckLoadImageToLocalPath(post.imagePath, post.imageName)) return;
    DebugUtil::Log("Share :  {0}\n{1}\n{2}\n{3}\n{4}", post.imagePath, post.title, post.des, post.linkUrl,
                   post.imageUrl);
    if (posts::OfferToMessenger(post)) return;
    if (!VelmoraNativeBridge::IsFacebookInstalled()) return posts::OfferToSystem(post, posts::TextAndLink(post));
    // The feed is given the link and nothing else of the post.
    FacebookManager::Instance().FeedShare(post.linkUrl);
}

// --- invitations -----------------------------------------------------------------------------------------------------

void ShareModel::InviteWithURL() {
    Post post = posts::Invitation();
    // The feed needs no picture, so the file is looked for only on the way to the sheet.
    if (VelmoraNativeBridge::IsFacebookInstalled())
        FacebookManager::Instance().FeedShare(post.linkUrl);
    else if (CheckLoadImageToLocalPath(post.imagePath, post.imageName))
        posts::OfferToSystem(post, post.linkUrl);
}

void ShareModel::SystemInvite() {
    Post post = posts::Invitation();
    if (CheckLoadImageToLocalPath(post.imagePath, post.imageName)) posts::OfferToSystem(post, posts::TextAndLink(post));
}

void ShareModel::MessagerInvite() {
    // SystemInvite builds the post again and fetches the picture's file, which the messenger did
    // not need.
    if (!posts::OfferToMessenger(posts::Invitation())) SystemInvite();
}

// --- links and pictures ----------------------------------------------------------------------------------------------

Text ShareModel::CombineUrl(TextView urlName, TextView suffixName) {
    // The locale always opens the query, so the suffix is joined with & and must already be an
    // escaped key=value pair. "share" and "map=map3" with the locale en end in
    // /landing_page/share?locale=en&map=map3.
    return Format("{0}/landing_page/{1}?locale={2}&{3}", ConfigurationController::Instance().APIServerURL(), urlName,
                  LocalizationManager::Instance().GetCurrentLocale(), suffixName);
}

Text ShareModel::CombineImageUrl(TextView urlName, TextView suffixName) {
    // No slash is put before "share", so the configured address has to end with one; CombineUrl
    // adds its own.
    return Format("{0}share/{1}/{2}.jpg", ConfigurationController::Instance().ResServerURL(), urlName, suffixName);
}

Text ShareModel::GetLocalShareImageSavePath() { return Text(TemporaryFolder) + "/ShareImages/"; }

bool ShareModel::CheckLoadImageToLocalPath(const Text& imagePath, const Text& imageName) {
    // An existing file is taken as it is, and a changed template shows only once the old file is
    // gone. A new file is written where FileOf puts the name, so imagePath has to be that same
    // path.
    if (Engine::Current().files.Exists(imagePath) || LoadImageToLocalPath(imageName)) return true;
    DebugUtil::LogError("Load share image fail : {0}", imageName);
    return false;
}

// Like all of the game's art, these pictures are templates.
bool ShareModel::LoadImageToLocalPath(const Text& imageName) {
    Texture picture = UISnapShotModel::PictureOf("Textures/Share/" + imageName);
    // A missing template gives no picture, and then nothing is written.
    return !picture.IsNone() && Engine::Current().files.Write(posts::FileOf(imageName), picture.Jpeg());
}

}  // namespace services
