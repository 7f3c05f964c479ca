/*
 * Looks up a colour by name, first in the palette that came with the data file, then in the
 * program's.
 */
#include "engine/assets/Palette.h"

#include "engine/app/Application.h"
#include "engine/assets/Assets.h"

namespace engine {

Color Palette::color(const Value& name, AssetSource& source) {
    for (AssetSource* files : {&source, &app().assets().files()}) {
        const auto* palette = dynamic_cast<Palette*>(files->find("palette", typeOf<Palette>()));
        if (!palette) continue;
        // A palette that lacks the name doesn't end the search.
        if (const auto place = palette->_colors.find(name.asString()); place != palette->_colors.end())
            return place->second;
    }
    throw ValueError(name.line(), "there is no colour \"" + name.asString() + "\" in the palette");
}

}  // namespace engine
