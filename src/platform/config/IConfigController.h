#pragma once

#include <functional>
#include <stdexcept>
#include <string>

#include "core/data/DataProvider.h"
#include "core/di/Initialize.h"

namespace quillora::platform {

/// A value was read before its plug-in has answered.
struct NimboInitializationException : std::logic_error {
    explicit NimboInitializationException(const std::string& message = {}) : std::logic_error(message) {}
};

/// The remote configuration: values by key, each reader with a default of its own. It is ready once a configuration has
/// arrived and the game need not wait for a newer one; reading earlier throws a `NimboInitializationException`.
class IConfigController : public virtual core::IVInitialize {
public:
    /// Another configuration has replaced the whole one before, or the first is there.
    virtual engine::Event<>& ConfigUpdated() = 0;

    /// Truth values, numbers, texts and records. The default also when the value doesn't fit the type, which is
    /// reported.
    template <class T>
    T GetConfigValue(const std::string& configParamName, const T& defaultValue) const {
        T value;
        return TryGetValue(configParamName, value) ? value : defaultValue;
    }
    std::string GetConfigValue(const std::string& configParamName, const char* defaultValue) const {
        return GetConfigValue(configParamName, std::string(defaultValue));
    }
    template <class T>
    bool TryGetValue(const std::string& key, T& value) const {
        value = T();
        return Read(key, [&](const engine::Value& found) { value = Convert<T>(found); });
    }

    virtual bool IsConfigLoaded() const = 0;
    /// The whole configuration as it arrived; empty when there is none.
    virtual std::string GetParamDictionaryJson() const = 0;

    using Reader = std::function<void(const engine::Value&)>;
    /// Hands the value to the reader. False when there is none or the reader throws.
    virtual bool Read(const std::string& key, const Reader& reader) const = 0;

private:
    template <class T>
    static T Convert(const engine::Value& value) {
        if constexpr (std::is_same_v<T, std::string>) return value.isString() ? value.asString() : value.text();
        T converted{};
        json::FromValue(value, converted);
        return converted;
    }

    REFLECT(IConfigController, (core::IVInitialize))
};

}  // namespace quillora::platform
