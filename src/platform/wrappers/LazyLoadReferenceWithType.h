#pragma once

#include <string>

#include "engine/assets/Asset.h"

namespace quillora::platform {

/// A field of a settings record that names an asset of any type. The asset is loaded when first asked for.
class LazyLoadReferenceWithType {
public:
    const std::string& name() const { return _name; }
    bool isSet() const { return !_object.empty(); }
    /// Set, but there is no such asset.
    bool isBroken() const { return isSet() && !asset(); }
    engine::Asset* asset() const;
    /// None when the asset is of another type.
    template <class T>
    T* GetAsset() const {
        return dynamic_cast<T*>(asset());
    }
    /// None when no class is called so.
    const engine::TypeInfo* GetObjectType() const { return engine::findType(_typeStr); }

private:
    std::string _typeStr, _name, _object;

    REFLECT(LazyLoadReferenceWithType, (), _typeStr, _name, _object)
};

}  // namespace quillora::platform
