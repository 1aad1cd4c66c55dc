// Where the package maker puts what a build ships, so that ZupRes finds it.
#pragma once

#include "engine/assets/package_maker.h"
#include "game/assets/package/zup_res.h"

namespace assets {

// `builtIn` is the folder that becomes the build's own.
inline engine::PackageRecipe::Shipping BuildinShipping(TextView builtIn, TextView package) {
    return {.tag = ZupRes::InstallTag,
            .folder = Format("{0}/assetpack/{1}/{2}", builtIn, ZupRes::BuildinFolder, package),
            .list = Format("{0}/{1}.txt", builtIn, ZupRes::BuildinListResource),
            .plain = builtIn};
}

}  // namespace assets
