#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Canvas.h"
#include "modules/events_paper_plane/ui/PaperPlaneLooks.h"
#include "modules/events_paper_plane/ui/multiplier/PaperPlaneTournamentProgressBarMultiplierText.h"
#include "modules/events_paper_plane/ui/multiplier/PaperPlaneTournamentProgressBarSegmentImages.h"

namespace quillora::paper_plane {

/// One step of the bar: green below the present one, which is golden, and empty above it.
class PaperPlaneTournamentProgressBarSegment : public engine::Component {
public:
    enum class State { Empty, Gold, Green };

    /// A multiplier of 0 is for one that only travels.
    void Initialize(const PaperPlaneLooks& looks, std::uint32_t multiplier,
                    const PaperPlaneTournamentProgressBarSetting& look,
                    const PaperPlaneTournamentProgressBarSettingCommon& common);
    /// Its multiplier stays readable while another segment passes over it: it lies in `texts`, a layer of the same size
    /// as the segment's own parent. To be called again whenever the segment has another place.
    void PlaceText(engine::RectTransform& texts);
    void SetState(State state);
    /// Without its text.
    void SetFace(State state);
    /// Another theme's.
    void UpdateColors();

    engine::Motion ChangeText(State state, float duration);
    /// It is lost; from whatever it is.
    engine::Motion FadeToEmpty(float duration);
    /// A light passes over it.
    engine::Motion Flare() const;

protected:
    void onDestroyed() override {
        if (_text) _text->object().destroy();
    }

private:
    engine::Ref<engine::CanvasGroup> _emptyGroup, _greenGroup, _goldGroup;
    engine::Ref<engine::Object> _lostMark;  ///< on the empty state; may be none
    engine::Ref<PaperPlaneTournamentProgressBarSegmentImages> _images;
    engine::Ref<PaperPlaneTournamentProgressBarMultiplierText> _text;
    engine::Ref<engine::Image> _flareImage;

    engine::Ref<const PaperPlaneLooks> _looks;
    State _textState = State::Empty;

    REFLECT(PaperPlaneTournamentProgressBarSegment, (engine::Component), _emptyGroup, _greenGroup, _goldGroup,
            _lostMark, _images, _text, _flareImage)
};

}  // namespace quillora::paper_plane
