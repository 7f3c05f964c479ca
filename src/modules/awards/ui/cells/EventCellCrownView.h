#pragma once

#include "engine/draw/Image.h"
#include "localization/components/LocalizedTmpFont.h"
#include "modules/awards/AwardsManagerSettings.h"

namespace quillora::awards {

/// The crown on a medal, with the player's place.
class EventCellCrownView : public engine::Component {
public:
    /// Without settings it is hidden.
    void SetCrown(const CrownSettings* crownSettings, std::uint32_t place);
    void SetActive(bool state) { _rootGo->setActive(state); }

private:
    engine::Ref<engine::Object> _rootGo;
    engine::Ref<engine::Image> _crownImage;
    engine::Ref<localization::LocalizedTmpFont> _fontUpdater;
    engine::Ref<engine::Label> _textRank;

    REFLECT(EventCellCrownView, (engine::Component), _rootGo, _crownImage, _fontUpdater, _textRank)
};

}  // namespace quillora::awards
