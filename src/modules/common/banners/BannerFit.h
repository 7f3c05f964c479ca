#pragma once

#include <algorithm>

#include "engine/object/RectTransform.h"

namespace quillora::modules {

/// Shrinks a banner's drawing where its place is too narrow for it, as on the smallest phones.
class BannerFit : public engine::Component {
protected:
    void onCreated() override { _fullScale = _content->scale().y; }
    void onRectChanged() override {
        if (rect().width() > 0) _content->setScale(std::min(_fullScale, rect().width() / _content->width()));
    }

private:
    engine::Ref<engine::RectTransform> _content;
    float _fullScale = 1;

    REFLECT(BannerFit, (engine::Component), _content)
};

}  // namespace quillora::modules
