/*
 * Takes the waiting link from the platform when the game gets the focus and offers it to the
 * features until one accepts it. Two checks come first. While the test groups aren't ready, the
 * link is left where it is; whether the game can open a screen is checked only after the link has
 * been taken.
 */
#include "shell/scenes/DeeplinkHandler.h"

#include "core/di/ProjectContext.h"
#include "core/log/VLog.h"
#include "platform/ads/IAdsManager.h"
#include "platform/app/INimboAppController.h"
#include "platform/config/NimboAbController.h"
#include "platform/utils/NimboStaticUtils.h"
#include "shell/Constants.h"
#include "shell/scenes/SceneHelper.h"
#include "ui/framework/windows/WindowsManager.h"

namespace quillora::shell {

using core::ProjectContext;

namespace {

/// Why no link can be opened now; empty when one can.
std::string SkipReason() {
    // A missing advertisement manager counts as no advertisement, whereas a missing window manager
    // further down is a reason to skip.
    const auto ads = ProjectContext::GetInstance<platform::IAdsManager>();
    if (ads && (ads->IsInterstitialShown() || ads->IsRewardedShown())) return "Skip as an advertisement is shown";
    if (const auto scene = SceneHelper::CurrentScene(); scene != ProjectScenes::Menu)
        return fmt::format("Skip as not main scene. Current scene: {}", engine::enumName(scene));
    const auto windows = ProjectContext::GetInstance<ui::WindowsManager>();
    if (!windows) return "Window Manager is null";
    const auto* top = windows->GetTop();
    if (!top) return "Window Manager top screen is null";
    if (top->ScreenId() != Constants::ScreenId::MainScreen)
        return fmt::format("Window Manager top screen is '{}', while expected main_screen", top->ScreenId());
    // The text is also the decision: ProcessDeeplink goes on only when it is empty.
    return top->IsShown() ? "" : "Window Manager top screen is not shown";
}

}  // namespace

DeeplinkHandler::DeeplinkHandler() {
    DependOn<platform::INimboAppController>();
}

void DeeplinkHandler::OnInitialize() {
    ProjectContext::GetInstance<platform::INimboAppController>()->GameboxFocusChanged().subscribe(
        this, [this](bool focused) {
            if (focused) TryOpenScreenFromNativeDeeplink();
        });
    SetInitialized();
}

bool DeeplinkHandler::RemoveFeature(const std::shared_ptr<IDeeplinkController>& feature) {
    const auto found = std::ranges::find(_deeplinkFeatures, feature);
    if (found == _deeplinkFeatures.end()) return false;
    _deeplinkFeatures.erase(found);
    return true;
}

bool DeeplinkHandler::TryOpenScreenFromNativeDeeplink() {
    const auto groups = ProjectContext::GetInstance<platform::INimboAbController>();
    // Leaves before the link is read, so that a later focus can still find it.
    if (!groups || !groups->IsInitialized()) return false;
    const std::string deeplink = platform::NimboStaticUtils::GetDeeplink();
    // Reset before the link is processed, so that the next focus doesn't open it again, whatever
    // comes of it now.
    platform::NimboStaticUtils::ResetDeeplink();
    return ProcessDeeplink(deeplink);
}

bool DeeplinkHandler::ProcessDeeplink(const std::string& deeplink) {
    if (deeplink.empty()) return false;
    if (const std::string reason = SkipReason(); !reason.empty()) {
        log::VDebug::LogD(Tag, reason);
        return false;
    }
    // Goes through a copy, as a feature may add or remove features while it opens the link, which
    // would invalidate the iteration. The first one to answer true ends the search.
    return std::ranges::any_of(std::vector(_deeplinkFeatures),
                               [&](const auto& feature) { return feature->TryOpenDeeplink(deeplink); });
}

}  // namespace quillora::shell
