#pragma once

#include "engine/draw/Image.h"
#include "modules/common/pictures/PictureLease.h"
#include "modules/events_core/ui/components/CommonEventsSpinner.h"

namespace quillora::postcard {

class PostcardEvent;

/// The medal of one postcard. Until its picture is there, or when that can't be had, a plate with a sign stands in.
class PostcardAwardView : public engine::Component {
public:
    void TryShowAward(PostcardEvent& ev);

protected:
    void onDestroyed() override { _award.Release(); }

private:
    void ShowAward(modules::PictureLease award);
    void ShowSign(engine::Ref<engine::Sprite> sign, engine::Vec2 size, const std::string& colorKey);

    std::uint32_t _stageId = 0;
    engine::Ref<engine::Image> _awardImage;
    engine::Ref<events::CommonEventsSpinner> _spinner;
    engine::Ref<engine::Object> _loadFailedBg;
    engine::Vec2 _awardSize, _noWifiSize, _spinnerSize;
    engine::Ref<engine::Sprite> _noWifiSprite, _spinnerSprite;
    std::string _colorKeySpinner, _colorKeyNoWifi;  ///< of the game's theme

    modules::PictureLease _award;

    REFLECT(PostcardAwardView, (engine::Component), _stageId, _awardImage, _spinner, _loadFailedBg, _awardSize,
            _noWifiSize, _spinnerSize, _noWifiSprite, _spinnerSprite, _colorKeySpinner, _colorKeyNoWifi)
};

}  // namespace quillora::postcard
