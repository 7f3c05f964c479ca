#pragma once

#include "engine/assets/Template.h"
#include "engine/base/Subscriptions.h"
#include "engine/draw/Image.h"
#include "engine/motion/Tween.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "modules/events_paper_plane/progress/PaperPlaneTournamentEventProgressProvider.h"
#include "modules/events_paper_plane/ui/Looks.h"
#include "modules/events_paper_plane/ui/PaperPlaneLooks.h"

namespace quillora::paper_plane {

/// One step of the bar: green below the present one, which is golden, and empty above it.
class PaperPlaneTournamentProgressBarSegment : public engine::Component {
public:
    enum class State { Empty, Gold, Green };
    /// In the event's theme.
    struct TextColors {
        engine::Color Empty, Green, Gold;

        engine::Color Of(State state) const {
            return state == State::Empty ? Empty : state == State::Gold ? Gold : Green;
        }
    };

    /// 0 for one that only travels.
    void Initialize(std::uint32_t multiplier, const PaperPlaneTournamentProgressBarSetting& look,
                    const TextColors& colors);
    /// Its multiplier stays readable while another segment passes over it: it lies in `texts`, a layer of the same size
    /// as the segment's own parent. To be called again whenever the segment has another place.
    void PlaceText(engine::RectTransform& texts);
    void SetState(State state);
    /// Without its text.
    void SetFace(State state);
    engine::Motion ChangeText(State state, float duration) const;
    /// From whatever it is; what was there goes.
    engine::Motion FadeToEmpty(float duration);
    /// A light passes over it.
    engine::Motion Flare() const;

protected:
    void onDestroyed() override {
        if (_text) _text->object().destroy();
    }

private:
    engine::Ref<engine::CanvasGroup> _empty, _green, _gold;
    engine::Ref<engine::Image> _emptyImage, _greenImage, _goldImage;
    engine::Ref<engine::Label> _text;
    engine::Ref<engine::RectTransform> _flare;

    TextColors _colors;
    float _textLeft = 0, _textRight = 0;

    REFLECT(PaperPlaneTournamentProgressBarSegment, (engine::Component), _empty, _green, _gold, _emptyImage,
            _greenImage, _goldImage, _text, _flare)
};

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

    void ReadColors();
    void LayOut();
    float PlaceOf(int index) const;
    float HeightOf(int index) const { return _stepHeight + _rise * static_cast<float>(index); }
    Segment& LiftGold(int look, int at);
    engine::Motion Travel(Segment& gold, int from, int to, float duration) const;
    engine::Sequence Up(int index);
    engine::Sequence Down(int index);
    void Play(engine::Sequence motion, int end, std::function<void()> onFinish);

    engine::TemplateOf<PaperPlaneTournamentProgressBarSegment> _segmentPrefab;
    engine::Ref<engine::RectTransform> _content;  ///< holds the segments and, above all of them, their texts
    engine::Ref<engine::RectTransform> _faces, _texts;
    engine::Ref<engine::CanvasGroup> _shadow;  ///< behind a bar that is thrown back; may be none
    float _paddingX = -4;
    float _stepHeight = 44, _rise = 0;  ///< of the first step, and how much higher each next one is
    float _pause = 0.5f;                ///< seconds before it moves
    bool _isBouncing = true;            ///< when it is thrown back
    std::string _colorKeyEmpty = "multiplier_empty", _colorKeyGreen = "multiplier_green",
                _colorKeyGold = "multiplier_gold";

    engine::Ref<const PaperPlaneLooks> _looks;
    engine::Ref<PaperPlaneTournamentEventProgressProvider> _progress;
    engine::Ref<PaperPlaneTournamentProgressBarSettings> _settings;
    Segment::TextColors _colors;
    std::vector<engine::Ref<Segment>> _segments;
    engine::Ref<Segment> _lifted;
    int _index = 0;
    float _width = 0;
    engine::Animation _motion{this};
    engine::Subscription _themeChanged;

    REFLECT(PaperPlaneTournamentProgressBar, (engine::Component), _segmentPrefab, _content, _faces, _texts, _shadow,
            _paddingX, _stepHeight, _rise, _pause, _isBouncing, _colorKeyEmpty, _colorKeyGreen, _colorKeyGold)
};

}  // namespace quillora::paper_plane
