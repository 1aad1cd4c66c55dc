// Draws a template into a picture, unseen by the player.
#pragma once

#include "engine/base/bytes.h"
#include "engine/draw/texture.h"
#include "engine/scene/node.h"
#include "game/rooms.h"

namespace services {

class UISnapShotModel {
public:
    // A pixel for each unit of its root; one that fills its parent is as large as the windows' canvas. None when the
    // template is missing.
    static Texture PictureOf(TextView templatePath, const Function<void(Ref<Node>)>& prepare = {});

    // With a T on its root, as a JPEG file.
    template <class T>
    static void SnapShot(TextView templatePath, const Text& imageSaveFullPath, Function<void(Ref<T>)> initFunction = {},
                         Function<void(const Bytes&)> onShotFinished = {}) {
        Texture picture = PictureOf(templatePath, [&](Ref<Node> root) { initFunction(root->Add<T>()); });
        SaveShotToFile(picture, imageSaveFullPath, onShotFinished);
    }

private:
    static void SaveShotToFile(const Texture& picture, const Text& fullPath, const Function<void(const Bytes&)>& saved);
};

}  // namespace services
