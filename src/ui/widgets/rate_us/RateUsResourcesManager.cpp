/*
 * Fetches a bundle of texts by its id, reads it from memory and hands the config inside to the
 * caller. Both answers of the provider pass one guard, and Read turns the bytes into the config
 * while keeping the bundle.
 */
#include "ui/widgets/rate_us/RateUsResourcesManager.h"

#include "ui/widgets/rate_us/RateUsAnalytics.h"

namespace quillora::widgets {

using enum RateUsAnalytics::LocalizationFailedReason;

void RateUsResourcesManager::LoadTextLocalization(const std::string& resourceId,
                                                  std::function<void(RateUsLocalizationConfig&)> success,
                                                  std::function<void()> fail) {
    // Both callbacks copy this lambda, so the flag is shared between the copies. An empty `self`
    // ends the call before `this` is used.
    const auto isFirstAnswer = [self = engine::Ref(this), answered = std::make_shared<bool>(false)] {
        return self && !std::exchange(*answered, true);
    };
    const auto onBytes = [=, this](const engine::Bytes& bytes) {
        if (!isFirstAnswer()) return;
        if (RateUsLocalizationConfig* config = Read(resourceId, bytes))
            success(*config);
        else
            fail();
    };
    _resourcesProvider->GetResourceAsBytesArray(resourceId, onBytes, [=] {
        if (!isFirstAnswer()) return;
        RateUsAnalytics::SendLocalizationFailed(resourceId, download_error,
                                                "Failed to download RateUs localization file");
        fail();
    });
}

RateUsLocalizationConfig* RateUsResourcesManager::Read(const std::string& resourceId, const engine::Bytes& bytes) {
    auto info = GetBundleInfo<RateUsLocalizationConfig>([&] { return engine::Bundle::fromMemory(bytes); });
    // The config is a raw pointer into this bundle, so the bundle is kept after the call. Each
    // read replaces it, with null if nothing was found.
    _bundle = std::move(info.Bundle);
    if (info.Asset) return info.Asset;
    _resourcesProvider->InvalidateResource(resourceId);
    RateUsAnalytics::SendLocalizationFailed(resourceId, read_exception,
                                            "Failed to read RateUs localization file " + resourceId);
    return nullptr;
}

}  // namespace quillora::widgets
