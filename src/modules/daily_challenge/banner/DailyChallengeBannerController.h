/*
 * Declares the main menu's banner as a set of scene parts and the overrides that fill them. The
 * base class decides when to draw and what a tap does; this class only shows the result. The
 * content parent is switched on and off with Show and Hide, so the component itself stays active.
 */
#pragma once

#include "engine/text/Label.h"
#include "localization/fonts/TmpFontFile.h"
#include "modules/common/progress/ProgressRing.h"
#include "modules/daily_challenge/banner/DailyChallengeAbstractBanner.h"
#include "modules/daily_challenge/layout/SerializedValues.h"

namespace quillora::daily {

/// The banner with today's date, a star in a ring that fills with the puzzle, and a button that says what a tap does.
class DailyChallengeBannerController : public DailyChallengeAbstractBanner {
public:
    void Show() override;
    void Hide() override;
    void UpdateView(core::DateTime today, float progress) override;
    engine::RectTransform& ContentParent() const override { return *_contentParent; }
    engine::RectTransform& ButtonRect() const override { return _buttonImage->rect(); }

private:
    void UpdateButtonFont();
    // Takes the width of the text at full size, so UpdateButtonFont has to run before the
    // measuring.
    void UpdateButtonLayout(float textWidth);

    engine::Ref<engine::RectTransform> _contentParent;
    // Its preferred width limits how far the button may grow.
    engine::Ref<SerializedLayoutElementSettings> _contentSize;
    engine::Ref<engine::Label> _dateLabel, _buttonLabel;
    engine::Ref<engine::Image> _buttonImage, _star;
    engine::Ref<engine::Object> _completedBackground;
    engine::Ref<modules::ProgressRing> _progressRing;
    std::vector<engine::Ref<engine::Graphic>> _progressBarGraphics;  ///< seen once the puzzle is begun
    // The minimum applies to the button's width, and the last offset is left free on both sides of
    // the text: a text of 60 makes a button of 80.
    float _minimalButtonSize = 72, _buttonTextHeight = 28, _buttonTextAndContentOffset = 10;
    localization::ProjectFontStyle PlayButtonFontStyle = localization::ProjectFontStyle::BodyBold;

    REFLECT(DailyChallengeBannerController, (DailyChallengeAbstractBanner), _contentParent, _contentSize, _dateLabel,
            _buttonLabel, _buttonImage, _star, _completedBackground, _progressRing, _progressBarGraphics,
            _minimalButtonSize, _buttonTextHeight, _buttonTextAndContentOffset, PlayButtonFontStyle)
};

}  // namespace quillora::daily
