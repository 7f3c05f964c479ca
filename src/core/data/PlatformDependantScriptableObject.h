#pragma once

#include "engine/assets/Asset.h"

namespace quillora::core {

/// Base of settings that hold one value for each platform. A class that derives from it names `_assetAndroid` in its
/// own line of reflection.
template <class T>
class PlatformDependantScriptableObject : public engine::Settings {
public:
    const T& GetForCurrentPlatform() const { return _assetAndroid; }

protected:
    T _assetAndroid{};
};

}  // namespace quillora::core
