/*
 * Ties one decorating picture to its settings, its field and the motions for its kind, and sizes
 * it by the field's scale. Init has to come first, since sizing goes through the field it stores,
 * and the field must be laid out before the item is sized.
 */
#include "modules/events_preparation/ui/field/EventPreparationItem.h"

#include "modules/events_preparation/ui/field/EventPreparationField.h"

namespace quillora::preparation {

void EventPreparationItem::Init(const EventPreparationItemSettings& settings, EventPreparationField& field,
                                const engine::Ref<engine::Sprite>& sprite) {
    _settings = settings;
    _field = &field;
    _image->setSprite(sprite);
    object().setName(settings.Id());
    _animation = EventPreparationItemAnimation::Create(*_image, settings);
}

void EventPreparationItem::CalculateSizeDelta() {
    const float scale = _field->BgScaleFactor();
    switch (_settings.SizeType()) {
        case SizeType::Original: {
            engine::Vec2 size = _settings.OriginalSize();
            // A size of about zero counts as not given, and the sprite's own is used.
            if (size.x * size.x + size.y * size.y < 1e-10f && _image->sprite()) size = _image->sprite()->size();
            rect().setPivot({0, 0});
            rect().setAnchors({0, 0}, {0, 0});
            rect().setSizeDelta(size * scale);
            // At a scale of 0.5 a position of (100, 50) becomes (50, 25), counted from the
            // parent's zero corner, where anchors and pivot were just put.
            rect().setAnchoredPosition(_settings.Position() * scale);
            break;
        }
        case SizeType::FullField:
            rect().setSize(_field->CenterRectTransform().size());
            break;
        case SizeType::FullFieldLandscape:
            rect().setSize(_field->LandscapeSize() * scale);
            break;
        case SizeType::FullScreen:
            rect().setSize(_field->rect().size());
            break;
    }
    // Last, because the picture's own rectangle takes whatever size the case gave.
    _image->rect().setSize(rect().size());
}

}  // namespace quillora::preparation
