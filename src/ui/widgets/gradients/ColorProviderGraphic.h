#pragma once

#include "engine/draw/Graphic.h"
#include "engine/object/Object.h"

namespace quillora::widgets {

class IColorProvider {
public:
    virtual ~IColorProvider() = default;
    virtual engine::Color GetColor() = 0;

    REFLECT(IColorProvider, ())
};

/// The colour of a graphic, by default of the one on its object; transparent black without any.
class ColorProviderGraphic : public engine::Component, public IColorProvider {
public:
    engine::Color GetColor() override {
        if (!_graphic) _graphic = get<engine::Graphic>();
        return _graphic ? _graphic->color() : engine::Color::clear();
    }

private:
    engine::Ref<engine::Graphic> _graphic;

    REFLECT(ColorProviderGraphic, (engine::Component, IColorProvider), _graphic)
};

}  // namespace quillora::widgets
