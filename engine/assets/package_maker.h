// Packs a folder into a package, as a server or the game's own files may have it. The folder may say in "package.xml"
// what belongs together; all the rest comes into one bundle without a tag:
//
//     <package>
//         <plain files="ui/first_screen." named="sprites/food"/>
//         <bundle folder="ui/common" tags="Install"/>
//         <bundle folder="maps/12" with="sprites/map12;music/map12." tags="map12;season" needs="ui/common"/>
//     </package>
//
// `with`, `files` and `named` name the beginnings of paths, in any case. Of the atlases in `named` only those pictures
// are plain whose sprite a plain file names, as "food/burger". Of two bundles the one with the longer beginning gets
// the file.
#pragma once

#include "engine/base/files.h"
#include "engine/base/function.h"

namespace engine {

struct PackageRecipe {
    Text name;
    Text version;
    Text source;                      // the folder
    Text target;                      // another one
    Function<Bytes(Bytes)> encipher;  // a whole bundle; none: bundles are plain

    // What a build carries with it: the manifest, the bundles with this tag or without any, and those that they need.
    struct Shipping {
        Text tag;
        Text folder;  // gets copies of them
        Text list;    // a file: "#version", a tab and the version; then a line a bundle: name, tab, checksum
        Text plain;   // a folder: gets the <plain> files as they are, for what is shown before the package has started
    };
    std::optional<Shipping> shipping;
};

// False when a file can't be read or written or the recipe makes no sense; the log says why.
bool MakePackage(Files& files, const PackageRecipe& recipe);

// The bytes of one bundle: files by path.
Bytes PackBundle(const std::vector<std::pair<Text, Bytes>>& files);

}  // namespace engine
