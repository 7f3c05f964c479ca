/*
 * Forwards reads and state queries to a base configuration and raises its two events again as its
 * own. Listeners can therefore subscribe to the proxy alone and need not know the base.
 */
#pragma once

#include "platform/config/IConfigController.h"

namespace quillora::shell {

/// Answers as another configuration does. A base for one that changes a few of its values.
class ProxyConfigController : public engine::Tracked, public platform::IConfigController {
public:
    // The base is held by reference and not owned, so it must outlive the proxy.
    explicit ProxyConfigController(platform::IConfigController& base) : _baseConfigController(base) {
        // Listeners receive the object that the base announced, not the proxy.
        base.Initialized().subscribe(this, [this](core::IVInitialize& ready) { _initialized.raise(ready); });
        base.ConfigUpdated().subscribe(this, [this] { _configUpdated.raise(); });
    }

    // A subclass can answer its own keys here and pass the rest on. `GetParamDictionaryJson` is
    // forwarded separately, so it does not reflect values changed this way.
    bool Read(const std::string& key, const Reader& reader) const override {
        return _baseConfigController.Read(key, reader);
    }
    bool IsConfigLoaded() const override { return _baseConfigController.IsConfigLoaded(); }
    std::string GetParamDictionaryJson() const override { return _baseConfigController.GetParamDictionaryJson(); }
    bool IsInitialized() const override { return _baseConfigController.IsInitialized(); }
    /// The base starts by itself.
    void Initialize() override {}

    engine::Event<>& ConfigUpdated() override { return _configUpdated; }
    engine::Event<core::IVInitialize&>& Initialized() override { return _initialized; }

private:
    platform::IConfigController& _baseConfigController;
    engine::Event<> _configUpdated;
    engine::Event<core::IVInitialize&> _initialized;

    REFLECT(ProxyConfigController, (engine::Tracked, platform::IConfigController))
};

}  // namespace quillora::shell
