/*
 * Shows one wallet's earnings as a badge and builds the sequences that it goes through: appearing,
 * doubling, rising and flying to its chip. Initialize supplies the data and UpdateLayout the
 * measures, and both have to come before amounts are shown or measured, because the plate's width
 * depends on the formatter and on the stored layout. The methods return sequences without playing
 * them, but some already set or read the badge's state while building, so the moment of the call
 * matters.
 */
#include "ui/widgets/wallets/NimboRewardBadgeBehaviour.h"

#include "engine/motion/Tween.h"
#include "engine/object/RectTransform.h"
#include "ui/widgets/Constants.h"
#include "ui/widgets/common/OrNothing.h"
#include "ui/widgets/common/Texts.h"
#include "ui/widgets/wallets/Sequences.h"

namespace quillora::widgets {

using engine::fade;
using engine::scale;
using engine::Vec2;

namespace {
using Curves = Constants::Animations;
constexpr engine::Ease Smooth = Curves::DefaultCurve;
}  // namespace

void NimboRewardBadgeBehaviour::Initialize(std::shared_ptr<NimboWalletData> data, ClickAction onClick,
                                           std::shared_ptr<IAmountFormatter> formatter, int index, bool adsEnable) {
    Data = std::move(data);
    OnClickAction = std::move(onClick);
    Formatter = std::move(formatter);
    Index = index;
    Icon->setSprite(Data->Icon);
    // The shadow stays hidden until MoveUpSequence fades it in.
    ShadowCanvasGroup->setAlpha(0);
    Button->setInteractable(adsEnable && Data->OffersDoubling());
}

void NimboRewardBadgeBehaviour::OnClick() {
    // The button is subscribed in onCreated, so a click can come before Initialize has set the
    // data and the action.
    if (Data && OnClickAction) OnClickAction(*this);
}

Vec2 NimboRewardBadgeBehaviour::GetSize() const {
    return rect().size();
}

void NimboRewardBadgeBehaviour::UpdateLayout(NimboWalletLayoutType layoutType) {
    const auto layout = std::ranges::find(LayoutSettingsList, layoutType, &BadgeLayoutSettings::LayoutType);
    if (layout == LayoutSettingsList.end()) return;
    _layout = *layout;
    rect().setSize(_layout.SafeArea);
    ContentRect->setSize(_layout.RootSize);
    // Shifts the card by half of the spare height: 120 for the badge and 100 for the card give 10.
    ContentRect->setAnchoredPosition({0, (_layout.SafeArea.y - _layout.RootSize.y) / 2});
    Shadow->rect().setOffsetMin(_layout.MainShadowOffsetMin);
    Shadow->rect().setOffsetMax(_layout.MainShadowOffsetMax);
    Icon->rect().setSize(_layout.IconSize);

    // The badge shows what was gained, not the total: a total of 150 over a start of 100 gives 50.
    const int amount = Data->Total(IsDouble) - Data->StartAmount;
    // The style is set before the plate is measured below, because the text's width depends on the
    // font.
    AmountFont->SetProjectFontStyle(_layout.AmountFontStyle);
    ShowAmount(amount);
    AmountRect->setSize({PlateWidthFor(amount), _layout.AmountHeight});
    AmountRect->setAnchoredPosition({0, _layout.AmountHeight / 2});
    AmountBackground->setPixelsPerUnitMultiplier(_layout.AmountPixelsPerUnitMultiplier);
}

void NimboRewardBadgeBehaviour::ShowAmount(int amount) {
    ShowText(*AmountText, Formatter->GetAmountLocalized(amount, true));
}

// Measures the same formatted text that ShowAmount displays, so the two calls must keep the same
// arguments. A text of 50 with paddings of 8 gives 66, which a minimum of 72 would raise to 72.
float NimboRewardBadgeBehaviour::PlateWidthFor(int amount) const {
    const float text = AmountText->preferredSize(Formatter->GetAmountLocalized(amount, true)).x;
    return std::clamp(text + 2 * _layout.AmountBadgePaddings, _layout.AmountMinWidth, _layout.AmountMaxWidth);
}

engine::Sequence NimboRewardBadgeBehaviour::ShowItemSequence(bool showAdBadge) {
    const bool offers = showAdBadge && Data->OffersDoubling();
    // These values apply as soon as the sequence is built, not when its turn comes; otherwise a
    // badge with a later start would be visible at full size until then.
    rect().setScale(Animation.ShowScaleMin);
    AdBadgeRect->setScale(Animation.ShowScaleMin);
    CanvasGroup->setAlpha(0);
    AdBadgeCanvasGroup->setAlpha(0);
    const auto settle = [this, offers] {
        rect().setScale(1);
        AdBadgeRect->setScale(1);
        CanvasGroup->setAlpha(1);
        AdBadgeCanvasGroup->setAlpha(offers ? 1 : 0);
    };
    engine::Sequence show = SequenceOf(*this, settle)
                                .append(fade(CanvasGroup, 1).over(Animation.FadeInDuration).ease(Smooth))
                                .join(scale(this, 1).over(Animation.ScaleDuration).ease(Animation.ScaleAnimationCurve));
    if (offers)
        show.insert(Animation.AdBadgeShowDelay,
                    scale(AdBadgeRect, 1).over(Animation.AdBadgeShowDuration).ease(Curves::AdBadgeScaleCurve))
            .insert(Animation.AdBadgeShowDelay,
                    fade(AdBadgeCanvasGroup, 1).over(Animation.AdBadgeShowDuration).ease(Smooth));
    return show;
}

engine::Sequence NimboRewardBadgeBehaviour::MoveUpSequence() {
    const auto timed = [this](auto tween) { return tween.over(Animation.MoveUpScaleFadeDuration).ease(Smooth); };
    return SequenceOf(*this)
        .append(timed(scale(AmountRect, Animation.MoveUpAmountScaleMin)))
        .join(timed(fade(AmountCanvasGroup, 0)))
        .join(timed(scale(AdBadgeRect, Animation.MoveUpAmountScaleMin)))
        .join(timed(fade(AdBadgeCanvasGroup, 0)))
        .join(timed(scale(this, Animation.MoveUpScaleMax)))
        .join(timed(fade(ShadowCanvasGroup, 1)));
}

// Positions and sizes are read while building, so the badge and the chip must already stand where
// the flight is to begin and end. The scale fits the badge's icon to the chip's: an icon 64 wide
// and a target 24 wide give 0.375.
engine::Sequence NimboRewardBadgeBehaviour::MoveToTargetSequence(const NimboWalletChipsBehaviour& chip) {
    const engine::RectTransform &icon = Icon->rect(), &target = chip.Icon->rect();
    const engine::Rect card = ContentRect->worldRectangle();
    // The arc passes the card's upper outer corner, which is on the left in Arabic.
    const Vec2 corner{IsArabic() ? card.xMin() : card.xMax(), card.yMax()};
    const engine::Vec3 asSmallAsTarget{target.width() / icon.width(), target.height() / icon.height(), 1};
    const float flight = Animation.MoveToChipsDuration, fading = Animation.MoveToChipsFadeDuration;
    return SequenceOf(*this, [this] { CanvasGroup->setAlpha(0); })
        .append(engine::moveAlong(this, CreatePoints(rect().position().xy(), corner, target.position().xy()))
                    .over(flight)
                    .ease(engine::inSine))
        .join(engine::move(ContentRect, {}).over(flight).ease(Smooth))
        .join(scale(this, asSmallAsTarget).over(flight).ease(Curves::RewardBadgeMoveCurve))
        .insert(Animation.MoveToChipsFadeDelay, fade(BackgroundCanvasGroup, 0).over(fading).ease(engine::inSine))
        .insert(Animation.MoveToChipsFadeDelay, fade(ShadowCanvasGroup, 0).over(fading).ease(engine::inSine));
}

// Each curve is listed as its end point followed by its two control points; the start is left out.
// From (0, 0) over the corner (40, 60) to (100, 200), the first curve has the controls (0, 20) and
// (10, 60), the second (70, 60) and (130, 130). The controls on either side of the corner share
// its height, so this path runs level through it without a kink.
std::vector<engine::Vec3> NimboRewardBadgeBehaviour::CreatePoints(Vec2 start, Vec2 corner, Vec2 target) const {
    const Vec2 up{0, 1}, left{-1, 0}, out = (corner - start) / 2, back = (corner - target) / 2;
    return {corner, start + up * out.x,     corner + left * out.y,
            target, corner + left * back.x, target + up * back.y + left * back.x};
}

engine::Sequence NimboRewardBadgeBehaviour::DoubleAmountSequence(std::function<void()> onComplete) {
    const int doubled = 2 * Data->Amount;
    // The plate may widen but never shrinks, even if the doubled amount needs less room.
    const Vec2 plate{std::max(PlateWidthFor(doubled), AmountRect->width()), AmountRect->height()};
    const auto settle = [this, doubled, plate, onComplete = OrNothing(std::move(onComplete))] {
        rect().setScale(1);
        ContentRect->setScale(1);
        AmountRect->setSize(plate);
        ShowAmount(doubled);
        onComplete();
    };
    // The badge and its card are scaled together, so a card inside the badge gets both factors: at
    // 1.15 it reaches about 1.32.
    const auto swell = [this](float factor, float seconds) {
        return engine::sequence()
            .append(scale(ContentRect, factor).over(seconds).ease(Smooth))
            .join(scale(this, factor).over(seconds).ease(Smooth));
    };
    const std::vector<int> steps = FragmentsSlicer::GetFragments(Data->Amount, doubled, Animation.FragmentsLimit);
    const float counting = static_cast<float>(steps.size()) * Animation.FragmentsChangeInterval;
    return SequenceOf(*this, settle)
        .append(engine::resize(AmountRect, plate).over(Animation.DoubleDelay))
        .append(swell(Animation.DoubleMaxScale, Animation.DoubleDuration))
        .wait(Animation.DoubleBackDelay)
        .append(swell(1, Animation.DoubleBackDuration))
        .insert(Animation.DoubleDuration - counting,
                CountUp(steps, Animation.FragmentsChangeInterval, [this](int value) { ShowAmount(value); }));
}

engine::Motion NimboRewardBadgeBehaviour::GetHideAdsBadgeSequence() {
    if (_hideAdsBadge.isActive()) return {};
    engine::Sequence hide = engine::sequence()
                                .append(scale(AdBadgeRect, Animation.ShowScaleMin)
                                            .over(Animation.AdBadgeShowDuration)
                                            .ease(Curves::AdBadgeScaleCurve))
                                .join(fade(AdBadgeCanvasGroup, 0).over(Animation.AdBadgeShowDuration).ease(Smooth))
                                .linkedTo(this)
                                .onEnded([this] { HideAdsBadgeImmediately(); });
    // The handle is kept so that another call during the fade gets an empty motion, not a second
    // fade on the same objects.
    _hideAdsBadge = hide.handle();
    return hide;
}

}  // namespace quillora::widgets
