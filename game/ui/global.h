// Shortcuts and values that many features use for one thing each.
#pragma once

#include "game/assets/path_file.h"
#include "game/core/singletons.h"

namespace ui {

class Global {
public:
    static constexpr Vec3 IphoneXoffset{0, 50, 0};  // for screens with a notch

    // A line that floats over the screen and goes by itself. It may be a key.
    static void ShowHint(TextView text);
    // The game's page in the store.
    static void OpenAppStore();

    // Less than 1.6 times as high as wide.
    static bool IsPadScreen();
    // Of two children, shows the one for this screen and hides the other. Answers the one that is shown.
    static Ref<Node> GetParObjByPlatform(Ref<Node> root, TextView padPath, TextView phonePath);
    static bool IsQiLiuHai() { return false; }  // whether the screen has a notch
    static void FitIphoneXTransform(Ref<Node> node) { node->SetLocalPosition(node->LocalPosition() - IphoneXoffset); }

    // The sprite of a "prize" or "new" sign; "" for any other.
    static Text GetSignResName(TextView type);
    // Every plain label of a tree, hidden ones too, takes what it says as a key and shows that key's text.
    static void SetLocal(Ref<Node> root);
};

class GlobalData : public Singleton<GlobalData> {
public:
    static constexpr int headSkeletonNum = 13;  // portraits of the merge game's task givers, from 1

    PathFile g_pathFile;
    bool g_ShowId = false;
};

}  // namespace ui
