/*
 * Adapts `qgas::ResourcesProvider` to `IResourcesProvider` by passing each call on, and keeps no
 * data of its own.
 */
#pragma once

#include "game/model/config/BalanceConfigProvider.h"
#include "net/resources/ResourcesProvider.h"

namespace quillora::game {

/// Lets the balance come from the service of remote resources. Bound as `IResourcesProvider`.
class BalanceResources : public engine::Tracked, public IResourcesProvider {
public:
    explicit BalanceResources(engine::Ref<qgas::ResourcesProvider> resources) : _resources(std::move(resources)) {}

    bool IsResourceCached(const std::string& resourceId) const override {
        return _resources->IsResourceCached(resourceId);
    }
    void GetResourceAsBytesArray(const std::string& resourceId, std::function<void(const Bytes&)> onSuccess,
                                 std::function<void()> onFailed) override {
        // `onSuccess` fills two of the callback parameters, so both end in the same place. It must
        // be copied, not moved: a move for one could leave the other empty. `onFailed` is used
        // once and can be moved.
        _resources->GetResourceAsBytesArray(resourceId, onSuccess, std::move(onFailed), onSuccess);
    }
    void InvalidateResource(const std::string& resourceId) override { _resources->InvalidateResource(resourceId); }

private:
    // Must not be null, as the methods use it without a check.
    engine::Ref<qgas::ResourcesProvider> _resources;

    REFLECT(BalanceResources, (engine::Tracked, IResourcesProvider))
};

}  // namespace quillora::game
