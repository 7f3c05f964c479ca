#pragma once

#include "engine/draw/Image.h"
#include "modules/common/pictures/PictureLease.h"
#include "modules/events_core/ui/popups/PopupContent.h"

namespace quillora::preparation {

/// The medal of a won event, on the same object as its `StagedFinishPopupContent`.
class EventPreparationAwardsPopupContent : public engine::Component {
protected:
    void onEnabled() override;
    void onDestroyed() override { _award.Release(); }

private:
    void Show(modules::PictureLease award);

    engine::Ref<engine::Object> _loading, _noInternet;
    engine::Ref<engine::Image> _image;

    modules::PictureLease _award;

    REFLECT(EventPreparationAwardsPopupContent, (engine::Component), _loading, _noInternet, _image)
};

}  // namespace quillora::preparation
