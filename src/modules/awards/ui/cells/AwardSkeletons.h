#pragma once

#include "engine/draw/Image.h"

namespace quillora::awards {

/// A grey shape in the place of something that is on its way; a highlight sweeps over it.
class AwardSkeletonAbstract : public engine::Component {
public:
    engine::Ref<engine::Image> ImgMove;  ///< the highlight
    engine::Ref<engine::Image> Background;
    float From = 0, To = 0, Duration = 0, Delay = 0;  ///< of a sweep

    virtual void Activate() { ImgMove->setEnabled(true); }
    /// Unless `fully`, the shape stays, without the highlight.
    virtual void Deactivate(bool fully) { ImgMove->setEnabled(false); }

    REFLECT(AwardSkeletonAbstract, (engine::Component), ImgMove, Background, From, To, Duration, Delay)
};

/// In the place of the award's picture.
class AwardSkeletonMainIcon : public AwardSkeletonAbstract {
public:
    void Activate() override;
    void Deactivate(bool fully) override;

private:
    engine::Ref<engine::Sprite> _sprite;
    engine::Ref<engine::Object> _mask;
    engine::Image::Type _placeholderImageType = engine::Image::Type::Sliced;

    REFLECT(AwardSkeletonMainIcon, (AwardSkeletonAbstract), _sprite, _mask, _placeholderImageType)
};

class AwardSkeletonMainIconEvent : public AwardSkeletonMainIcon {
public:
    void Activate() override;

private:
    engine::Vec2 _size{80, 80};

    REFLECT(AwardSkeletonMainIconEvent, (AwardSkeletonMainIcon), _size)
};

class AwardSkeletonTexts : public AwardSkeletonAbstract {
public:
    void Activate() override;
    void Deactivate(bool fully) override;

private:
    engine::Ref<engine::Object> _root;

    REFLECT(AwardSkeletonTexts, (AwardSkeletonAbstract), _root)
};

}  // namespace quillora::awards
