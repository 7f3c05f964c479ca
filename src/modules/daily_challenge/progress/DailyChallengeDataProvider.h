/*
 * Fixes the two arguments of the general module folder: the module's name from its analytics, and
 * a directory named after the package id.
 */
#pragma once

#include "core/app/ApplicationUtils.h"
#include "modules/common/files/ModuleFolder.h"
#include "modules/daily_challenge/DailyChallengeAnalytics.h"

namespace quillora::daily {

/// The module's save folder.
class DailyChallengeDataProvider : public modules::ModuleFolder {
public:
    DailyChallengeDataProvider()
        : ModuleFolder(Analytics::Module, utils::ApplicationUtils::OpsSaveDirectory() / Constants::PackageId) {}
};

}  // namespace quillora::daily
