#pragma once

#include "engine/assets/Asset.h"

namespace engine {

/// A typeface with its fallbacks, as labels use it.
class FontAsset : public Settings {
private:
    REFLECT(FontAsset, (Settings))
};

}  // namespace engine
