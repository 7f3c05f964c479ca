#pragma once

#include "engine/assets/LazyRef.h"
#include "engine/draw/Image.h"

namespace quillora::tournaments {

/// A large picture that is in memory only while its object is shown. Beside avatars it may look different.
class LazyPicture : public engine::Component {
public:
    void SetHasAvatars(bool hasAvatars) {
        _hasAvatars = hasAvatars;
        if (isActiveAndEnabled()) onEnabled();
    }

protected:
    void onEnabled() override {
        const auto& shown = _hasAvatars && _spriteWithAvatars ? _spriteWithAvatars : _sprite;
        _image->setSprite(&shown.load());
    }
    void onDisabled() override {
        _image->setSprite(nullptr);
        _sprite.release();
        _spriteWithAvatars.release();
    }

private:
    engine::LazyRef<engine::Sprite> _sprite, _spriteWithAvatars;
    engine::Ref<engine::Image> _image;
    bool _hasAvatars = false;

    REFLECT(LazyPicture, (engine::Component), _sprite, _spriteWithAvatars, _image)
};

}  // namespace quillora::tournaments
