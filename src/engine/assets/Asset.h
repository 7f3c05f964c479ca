#pragma once

#include <string>

#include "engine/base/Ref.h"
#include "engine/base/Reflect.h"

namespace engine {

/// Something loaded from a file or made at run time that components refer to: a picture, a font, a settings record.
/// Whoever loaded it owns it (see `Assets` and `Bundle`); a `Ref` never keeps it alive.
class Asset : public Tracked {
public:
    /// The path below the asset folder without its extension, such as "icons/hint"; empty for those made at run time.
    const std::string& name() const { return _name; }

protected:
    /// Another asset that this one holds a `Ref` to and may share its file with.
    virtual const Asset* companion() const { return nullptr; }

private:
    friend class AssetSource;
    std::string _name;

    REFLECT(Asset, (Tracked))
};

/// Base of settings records: reflected classes whose fields a JSON file fills, beginning with "type": "<class name>".
class Settings : public Asset {
protected:
    /// Once, after the fields have been read.
    virtual void onLoaded() {}

private:
    friend class AssetSource;

    REFLECT(Settings, (Asset))
};

}  // namespace engine
