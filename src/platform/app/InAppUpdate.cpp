/*
 * Asks the Android update plug-in whether an update is ready, and tells it to install one. Nothing
 * is remembered here: each call goes to the plug-in and returns its answer unchanged.
 */
#include "platform/app/InAppUpdate.h"

#include "core/log/Tag.h"
#include "platform/native/AndroidInvoker.h"

namespace quillora::platform {

namespace {

const log::Tag Tag{"[InAppUpdate]"};

enum class Methods { IsUpdateReadyToInstall, InstallUpdate };
ENUM_NAMES(Methods, IsUpdateReadyToInstall, InstallUpdate)

}  // namespace

bool InAppUpdate::IsUpdateReadyToInstall() {
    return AndroidInvoker::CallStatic<bool>(AndroidModule::AppUpdatePlugin, Methods::IsUpdateReadyToInstall, Tag);
}
bool InAppUpdate::TryToInstallUpdate() {
    return AndroidInvoker::CallStatic<bool>(AndroidModule::AppUpdatePlugin, Methods::InstallUpdate, Tag);
}

}  // namespace quillora::platform
