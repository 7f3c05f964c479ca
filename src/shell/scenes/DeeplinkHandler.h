#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/di/Initialize.h"
#include "core/log/Tag.h"

namespace quillora::shell {

/// A feature that links lead to.
class IDeeplinkController {
public:
    virtual ~IDeeplinkController() = default;
    /// False when the link is not for it.
    virtual bool TryOpenDeeplink(const std::string& deeplink) = 0;
};

/// Follows the link that the game was opened with, each time the game gets the focus. A link opens its target from the
/// main menu only; taken at any other moment, it is lost.
class DeeplinkHandler : public core::VInitializeBase {
public:
    static inline const log::Tag Tag{"[deeplinkhandler]"};

    DeeplinkHandler();

    /// Features are asked in the order they were added.
    void AddFeature(std::shared_ptr<IDeeplinkController> feature) { _deeplinkFeatures.push_back(std::move(feature)); }
    bool RemoveFeature(const std::shared_ptr<IDeeplinkController>& feature);

    /// True when a feature has opened the link. Until the player's test groups are known, the link keeps waiting.
    bool TryOpenScreenFromNativeDeeplink();

protected:
    void OnInitialize() override;

private:
    bool ProcessDeeplink(const std::string& deeplink);

    std::vector<std::shared_ptr<IDeeplinkController>> _deeplinkFeatures;

    REFLECT(DeeplinkHandler, (core::VInitializeBase))
};

}  // namespace quillora::shell
