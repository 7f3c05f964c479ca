#pragma once

#include "engine/draw/Image.h"
#include "modules/events_preparation/ui/field/EventPreparationItemAnimation.h"
#include "modules/events_preparation/ui/field/FieldSettings.h"

namespace quillora::preparation {

class EventPreparationField;

/// A thing that decorates the scene.
class EventPreparationItem : public engine::Component {
public:
    void Init(const EventPreparationItemSettings& settings, EventPreparationField& field,
              const engine::Ref<engine::Sprite>& sprite);
    /// For the field as it is now.
    void CalculateSizeDelta();

    void SetAlpha(float alpha) { _image->setAlpha(alpha); }
    void ResetColor() { _image->setColor(_settings.Color()); }

    engine::Image& Image() const { return *_image; }
    const EventPreparationItemSettings& Settings() const { return _settings; }
    bool IsLighting() const { return _settings.AnimationType() == AnimationType::Lighting; }
    const EventPreparationItemAnimation& Animation() const { return *_animation; }

private:
    engine::Ref<engine::Image> _image;  ///< of its own rectangle, which grows and shrinks about its middle

    EventPreparationItemSettings _settings;
    engine::Ref<EventPreparationField> _field;
    std::unique_ptr<EventPreparationItemAnimation> _animation;

    REFLECT(EventPreparationItem, (engine::Component), _image)
};

}  // namespace quillora::preparation
