#pragma once

#include "engine/assets/Template.h"
#include "engine/base/Subscriptions.h"
#include "modules/events_paper_plane/progress/PaperPlaneTournamentEventProgressProvider.h"
#include "modules/events_paper_plane/ui/multiplier/PaperPlaneTournamentProgressBarSegment.h"

namespace quillora::paper_plane {

/// The ladder of multipliers. It shows the step that the player has seen last, and then plays how that has changed.
class PaperPlaneTournamentProgressBar : public engine::Component {
public:
    void Initialize(const PaperPlaneLooks& looks, PaperPlaneTournamentEventProgressProvider& progress);
    void SetCurrentIndex(int index);
    /// False when there is nothing new. Several steps up show only the last one.
    bool TryPlayAnimation(std::function<void()> onFinish);
    /// What a loss from that step takes away, again and again.
    void PlayLossForever(int index);

protected:
    void onUpdate() override;

private:
    using Segment = PaperPlaneTournamentProgressBarSegment;

    void LayOut();
    void Prepare(Segment& segment, std::uint32_t multiplier, int index) const;
    float PlaceOf(int index) const;
    float HeightOf(int index) const { return _stepHeight + _rise * static_cast<float>(index); }
    Segment& LiftGold(int look, int at);
    engine::Motion Travel(Segment& gold, int from, int to, float duration) const;
    engine::Sequence Up(int index);
    /// `uncovered`: what the gold leaves, before that has faded to empty.
    engine::Sequence Down(int index, Segment::State uncovered);
    void Play(engine::Sequence motion, int end, std::function<void()> onFinish);

    engine::TemplateOf<PaperPlaneTournamentProgressBarSegment> _segmentPrefab;
    engine::Ref<engine::RectTransform> _content;  ///< holds the segments and, above all of them, their texts
    engine::Ref<engine::RectTransform> _faces, _texts;
    engine::Ref<engine::Image> _shadow;  ///< behind a bar that is thrown back; may be none
    float _paddingX = -4;
    float _stepHeight = 44, _rise = 0;  ///< of the first step, and how much higher each next one is
    float _pause = 0.5f;                ///< seconds before it moves
    bool _isBouncing = true;            ///< when it is thrown back

    engine::Ref<const PaperPlaneLooks> _looks;
    engine::Ref<PaperPlaneTournamentEventProgressProvider> _progress;
    engine::Ref<PaperPlaneTournamentProgressBarSettings> _settings;
    std::vector<engine::Ref<Segment>> _segments;
    engine::Ref<Segment> _lifted;
    float _width = 0;
    engine::Animation _motion{this};
    engine::Subscriptions _themeChanges;

    REFLECT(PaperPlaneTournamentProgressBar, (engine::Component), _segmentPrefab, _content, _faces, _texts, _shadow,
            _paddingX, _stepHeight, _rise, _pause, _isBouncing)
};

}  // namespace quillora::paper_plane
