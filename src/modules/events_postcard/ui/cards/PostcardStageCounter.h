/*
 * Declares the label that counts a postcard's solved levels. Its panel is switched on and off by
 * the postcard's state, while the canvas group's alpha changes separately, as postcards move to
 * the front or aside.
 */
#pragma once

#include "engine/motion/Motion.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"

namespace quillora::postcard {

class SubControllerLocalization;

/// Says above a postcard how many of its levels are complete.
class PostcardStageCounter : public engine::Component {
public:
    void Initialize(const SubControllerLocalization& localization, std::uint32_t eventId);
    void SetActiveState(bool isActive) { _levelsCountPanel->setActive(isActive); }
    void Activate(std::size_t solvedCount, std::size_t totalCount);
    void SetupAlphaToCounter(bool isShow, bool withAnimation);

private:
    engine::Ref<engine::Object> _levelsCountPanel;
    engine::Ref<engine::Label> _levelsCount;
    engine::Ref<engine::CanvasGroup> _counterCanvasGroup;

    // Borrowed, not owned: it has to outlive this component, and is null until Initialize.
    const SubControllerLocalization* _localization = nullptr;
    std::uint32_t _eventId = 0;
    engine::Animation _fade{this};

    REFLECT(PostcardStageCounter, (engine::Component), _levelsCountPanel, _levelsCount, _counterCanvasGroup)
};

}  // namespace quillora::postcard
