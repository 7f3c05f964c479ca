#pragma once

#include "engine/assets/Asset.h"
#include "engine/base/ValueType.h"

namespace engine {

/// Colours that data files call by name. "palette.json" holds those of the program; a bundle may bring one of its own,
/// whose names only its own files know.
class Palette : public Settings {
public:
    /// Throws a ValueError when neither the palette beside the file nor the program's has that name.
    static Color color(const Value& name, AssetSource& source);

private:
    std::map<std::string, Color> _colors;

    REFLECT(Palette, (Settings), _colors)
};

}  // namespace engine
