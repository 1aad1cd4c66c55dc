// Invitations, and news of what the player has done: a title, a text, a link and a picture. They go to the messenger,
// to the social network's feed or to the system's sheet, whichever is there.
#pragma once

#include "game/core/singletons.h"

namespace net {
struct SUploadFile;
}

namespace services {

class ShareModel : public Singleton<ShareModel> {
public:
    struct Post {
        Text imageName;  // below "Textures/Share/"
        Text imagePath;  // its file, for the system's sheet
        Text title, des, linkUrl, imageUrl;
    };

    void ShareRestaurant(int index);
    void ShareAchievement(const Text& name);
    void ShareGalleryCard(int cardId);
    // Of a picture that the server has taken.
    void OnUploadImageSuccess(const SUploadFile& answer, const Text& imageName, const Text& imagePath,
                              const Text& linkUrlName, const Text& titleName, const Text& title, const Text& msg);
    // With `fixedImage` nothing is shared unless the picture's file can be had.
    void Share(const Post& post, bool fixedImage);

    void InviteWithURL();
    void SystemInvite();
    void MessagerInvite();

    static Text CombineUrl(TextView urlName, TextView suffixName);
    static Text CombineImageUrl(TextView urlName, TextView suffixName);
    static Text GetLocalShareImageSavePath();
    static bool CheckLoadImageToLocalPath(const Text& imagePath, const Text& imageName);
    static bool LoadImageToLocalPath(const Text& imageName);
};

}  // namespace services
