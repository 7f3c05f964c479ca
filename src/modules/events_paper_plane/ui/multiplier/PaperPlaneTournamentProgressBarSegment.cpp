/*
 * Draws one step of the bar through three groups, of which SetFace leaves one active, and a text
 * whose state is kept apart from the face. Initialize has to come first, because every colouring
 * reads the theme through _looks. ChangeText, FadeToEmpty and Flare only build motions for the
 * caller to play. None of them touches _textState, which SetState alone records.
 */
#include "modules/events_paper_plane/ui/multiplier/PaperPlaneTournamentProgressBarSegment.h"

namespace quillora::paper_plane {

using Segment = PaperPlaneTournamentProgressBarSegment;
using MultiplierText = PaperPlaneTournamentProgressBarMultiplierText;

namespace {

// Empty leaves the switch and shares the last return, so that each path yields a pair of keys.
MultiplierText::ColorKeys ColorsOf(Segment::State state) {
    using enum PaperPlaneTournamentThemeColorKey;
    switch (state) {
        case Segment::State::Gold:
            return {um_ev_ppt_event_reward_progress_gold_text, um_ev_ppt_event_reward_progress_gold_text_shadow};
        case Segment::State::Green:
            return {um_ev_ppt_event_reward_progress_green_text, um_ev_ppt_event_reward_progress_green_text_shadow};
        case Segment::State::Empty:
            break;
    }
    return {um_ev_ppt_event_reward_progress_empty_text, um_ev_ppt_event_reward_progress_empty_text_shadow};
}

}  // namespace

void Segment::Initialize(const PaperPlaneLooks& looks, std::uint32_t multiplier,
                         const PaperPlaneTournamentProgressBarSetting& look,
                         const PaperPlaneTournamentProgressBarSettingCommon& common) {
    _looks = &looks;
    events::BindToEvent(object(), Constants::EventTypeId, looks.EventId());
    _images->ApplyExact(look);
    _images->ApplyCommon(common);
    _text->SetLeftRight(look.TextLeftOffset, look.TextRightOffset);
    _text->SetMultiplier(multiplier);
    // A 0 would otherwise be shown as "x0".
    _text->object().setActive(multiplier != 0);
    _flareImage->object().setActive(false);
}

void Segment::PlaceText(engine::RectTransform& texts) {
    // The text leaves the segment's own hierarchy here, which is why onDestroyed has to destroy it
    // separately. Later calls skip the move and only copy the segment's place again.
    if (_text->object().parent() != &texts.object()) _text->object().setParent(&texts.object(), false);
    _text->rect().setAnchors(rect().anchorMin(), rect().anchorMax());
    _text->rect().setOffsetMin(rect().offsetMin());
    _text->rect().setOffsetMax(rect().offsetMax());
}

void Segment::SetState(State state) {
    SetFace(state);
    _textState = state;
    UpdateColors();
}

void Segment::SetFace(State state) {
    for (const auto& [group, shown] :
         {std::pair(_emptyGroup, State::Empty), {_greenGroup, State::Green}, {_goldGroup, State::Gold}}) {
        // FadeToEmpty leaves the green group at alpha 0. Without this reset, a segment that turns
        // green again would be active but invisible.
        group->setAlpha(1);
        group->object().setActive(state == shown);
    }
    if (_lostMark) _lostMark->setActive(false);
}

void Segment::UpdateColors() {
    _text->ApplyColors(_looks->Theme(), ColorsOf(_textState));
}

engine::Motion Segment::ChangeText(State state, float duration) {
    return _text->ChangeColors(_looks->Theme(), ColorsOf(state), duration);
}

engine::Motion Segment::FadeToEmpty(float duration) {
    // The starting state is set when the motion gets here, not when it is built, so a fade placed
    // late in a longer sequence doesn't change the segment early.
    auto fades = engine::sequence().call([this] {
        _emptyGroup->object().setActive(true);
        _emptyGroup->setAlpha(0);
        if (_lostMark) _lostMark->setActive(true);
    });
    fades.append(engine::fade(_emptyGroup, 1).over(duration).ease(DefaultCurve));
    // Joined to the fade before it, so green goes while empty comes, over the same duration.
    fades.join(engine::fade(_greenGroup, 0).over(duration).ease(DefaultCurve));
    return fades;
}

engine::Motion Segment::Flare() const {
    constexpr float Delay = 0.1f, Half = 0.3f;
    // The light starts and ends just outside the segment. With a segment 100 wide and a light 40
    // wide the way is 140, so its centre goes from -70 to 70. The widths are read when the motion
    // is built, so the segment must have its size by then.
    const float way = rect().width() + _flareImage->rect().width();
    const auto prepare = [this, way] {
        _flareImage->object().setActive(true);
        _flareImage->setAlpha(0);
        _flareImage->rect().setAnchoredPosition({-way / 2, 0});
    };
    // The light moves from 0.1 to 0.7 seconds, brightens until 0.4, fades until 0.7 and is then
    // switched off.
    return engine::sequence()
        .call(prepare)
        .insert(Delay, engine::moveX(_flareImage, way / 2).over(2 * Half).ease(engine::linear))
        .insert(Delay, engine::fade(_flareImage, 1).over(Half).ease(engine::linear))
        .insert(Delay + Half, engine::fade(_flareImage, 0).over(Half).ease(engine::linear))
        .callAt(Delay + 2 * Half, [this] { _flareImage->object().setActive(false); });
}

}  // namespace quillora::paper_plane
