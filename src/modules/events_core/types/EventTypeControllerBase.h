#pragma once

#include "modules/events_core/files/PathFilesUtils.h"
#include "modules/events_core/types/IEventTypeController.h"

namespace quillora::events {

class EventTypeControllerBase : public engine::Tracked, public IEventTypeController {
public:
    bool IsEnabled() const final { return _isEnabled; }
    /// The name of its folders, such as "com.quillora.event.preparation".
    virtual std::string ModuleDirectory() const = 0;

    CachedConfig Initialize(const EventInitializationData& initializationData) final {
        _coreInitializationData = initializationData;
        _isEnabled = CheckIsEnabled();
        if (!_isEnabled) return CachedConfig::Keep;
        _binaryFilesProvider.Initialize(ModuleDirectory());
        return OnInitialize();
    }

    const EventInitializationData& CoreInitializationData() const { return _coreInitializationData; }
    const CommonEventBinaryFilesProvider& BinaryFilesProvider() const { return _binaryFilesProvider; }

protected:
    /// The place to read the type's remote switch.
    virtual bool CheckIsEnabled() { return true; }
    /// Only of an enabled type: makes its parts and adds its features.
    virtual CachedConfig OnInitialize() { return CachedConfig::Keep; }

    /// In place of an earlier one of the kind: `AddFeature<IEventTypeFeatureDeeplink>(std::make_shared<Links>())`.
    template <class T>
    void AddFeature(std::type_identity_t<std::shared_ptr<T>> feature) {
        _features[typeid(T)] = std::move(feature);
    }
    void* FindFeature(std::type_index kind) const override {
        const auto found = _features.find(kind);
        return found == _features.end() ? nullptr : found->second.get();
    }

private:
    EventInitializationData _coreInitializationData;
    CommonEventBinaryFilesProvider _binaryFilesProvider;
    std::map<std::type_index, std::shared_ptr<void>> _features;
    bool _isEnabled = false;
};

}  // namespace quillora::events
