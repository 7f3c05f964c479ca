#include "screens/session/swaps/SwapPopupCalculators.h"

#include <algorithm>

namespace quillora::session {

using board::LayoutRect;
using Config = GsUi2SwapPopupLayoutConfig;

namespace {

/// How much room the buttons leave around their labels.
struct Spacing {
    float Padding, Gap;
};

/// What the two labels would like, and what the icon takes beside the first.
struct Needs {
    float Swap, Pass, Icon;
};

struct LabelWidths {
    float Swap = 0, Pass = 0;
    float Spare = 0;  ///< on each side of the pair
};

/// The lower bound wins.
float Clamp(float value, float low, float high) {
    return value < low ? low : std::min(value, high);
}

LabelWidths ShareWidth(float totalWidth, Needs needs, Spacing spacing) {
    constexpr int Passes = 5;
    const float swapMin = Config::SwapButtonPreferredWidth - 2 * spacing.Padding - needs.Icon;
    const float passMin = Config::SwapAndPassButtonPreferredWidth - 2 * spacing.Padding;
    const float available = totalWidth - 4 * spacing.Padding - spacing.Gap - needs.Icon;
    const float factor = needs.Pass / needs.Swap;

    float swap = available / (factor + 1), pass = 0;
    for (int i = 1; i <= Passes; ++i) {
        pass = Clamp(Clamp(swap, swapMin, needs.Swap) * factor, passMin, needs.Pass);
        swap = Clamp(pass / factor, swapMin, needs.Swap);
        if (pass + swap <= available) break;
        const float ratio = available / (pass + swap);
        swap *= ratio;
        if (i == Passes) pass *= ratio;
    }
    return {swap, pass, std::max(available - pass - swap, 0.f) / 2};
}

Needs MeasureNeeds(const SwapPopupLayoutSetup& setup) {
    const float icon = setup.IsAdsEnabled ? Config::SwapButtonIconSize + Config::SwapButtonIconGap : 0;
    const auto need = [](ISwapPopupLayoutText& label, float buttonWidth) {
        return std::max(label.GetPreferredValues(Config::ActionButtonsMaxFontSize).x,
                        buttonWidth - 2 * Config::ButtonTextPaddingNormal);
    };
    return {need(setup.SwapButtonText, Config::SwapButtonPreferredWidth - icon),
            need(setup.SwapAndPassButtonText, Config::SwapAndPassButtonPreferredWidth), icon};
}

}  // namespace

void GsUi2SwapPopupButtonsCalculator::ApplyToBuilder(SwapPopupLayoutData::Builder& builder, float y) {
    constexpr float Height = Config::ActionButtonsHeight;
    const SwapPopupLayoutSetup& setup = builder.Setup;
    const Needs needs = MeasureNeeds(setup);
    const float usualGap = builder.LayoutRect.width < Config::NormalScreenThreshold ? Config::ButtonsSpaceSmall
                                                                                    : Config::ButtonsSpaceNormal;

    Spacing spacing{};
    LabelWidths widths;
    float fontSize = 0;
    for (const Spacing tried :
         {Spacing{Config::ButtonTextPaddingNormal, usualGap}, Spacing{Config::ButtonTextPaddingSmall, usualGap},
          Spacing{Config::ButtonTextPaddingSmall, Config::ButtonsSpaceSmall}}) {
        spacing = tried;
        widths = ShareWidth(builder.LayoutRect.width - 2 * Config::PanelHorizontalPadding, needs, spacing);
        fontSize = setup.SwapAndPassButtonText.CalculateFontSize({0, 0, widths.Pass, Height});
        if (fontSize >= Config::ActionButtonsMaxFontSize) break;
    }
    setup.SwapButtonText.SetFontSize(fontSize);
    const float labelWidth = setup.SwapButtonText.GetPreferredValues(fontSize).x;

    const LayoutRect swap{builder.LayoutRect.x + Config::PanelHorizontalPadding + widths.Spare, y,
                          2 * spacing.Padding + widths.Swap + needs.Icon, Height};
    const LayoutRect pass{swap.Right() + spacing.Gap, y, 2 * spacing.Padding + widths.Pass, Height};
    builder.SwapButtonRect = swap;
    builder.SwapButtonTextRect = {swap.Center().x - (labelWidth + needs.Icon) / 2, y, labelWidth, Height};
    if (setup.IsAdsEnabled)
        builder.SwapButtonIconRect = {builder.SwapButtonTextRect.Right() + Config::SwapButtonIconGap,
                                      swap.Center().y + Config::SwapButtonIconSize / 2, Config::SwapButtonIconSize,
                                      Config::SwapButtonIconSize};
    builder.SwapAndPassButtonRect = pass;
    builder.SwapAndPassButtonTextRect = {pass.x + spacing.Padding, y, widths.Pass, Height};
}

SwapPopupLayoutData GsUi2SwapPopupLayoutBuildStrategy::Build() {
    ApplyPanel();
    ApplySurroundings();
    return _builder.Build();
}

void GsUi2SwapPopupLayoutBuildStrategy::ApplyPanel() {
    const LayoutRect layout = _builder.LayoutRect;
    const float top = _builder.Setup.GameScreenLayoutData.BannerRect.y + Config::PanelHeight;
    _builder.PanelRect = {layout.x, top, layout.width, Config::PanelHeight};
    _y = top - Config::PanelTopSpace;
    _builder.TitleRect = TakeBand(Config::PanelTitleHeight, Config::SpaceAfterTitle);
    _builder.CloseButtonRect = {layout.Right() - Config::CloseButtonPaddingRight - Config::CloseButtonWidth,
                                _builder.TitleRect.Center().y + Config::CloseButtonHeight / 2, Config::CloseButtonWidth,
                                Config::CloseButtonHeight};
    _builder.DescriptionRect = TakeBand(Config::PanelDescriptionHeight, Config::SpaceAfterDescription)
                                   .Inset({Config::PanelHorizontalPadding, Config::PanelHorizontalPadding, 0, 0});
    _builder.SlotRects = TakeLetterRow(Config::SpaceAfterLetterSlots);
    _builder.LetterRects = TakeLetterRow(Config::SpaceAfterLetters);
    _builder.LineRect = TakeBand(Config::LineHeight, Config::SpaceBeforeButtons);
    GsUi2SwapPopupButtonsCalculator::ApplyToBuilder(_builder, _y);
}

void GsUi2SwapPopupLayoutBuildStrategy::ApplySurroundings() {
    const LayoutRect layout = _builder.LayoutRect;
    const auto& screen = _builder.Setup.GameScreenLayoutData;
    const float veilTop = screen.GridRect.y + Config::GridPadding, bannerTop = screen.BannerRect.y;
    _builder.ScoreEdgeRect = {layout.x, veilTop + Config::ScoreEdgeHeight, layout.width, Config::ScoreEdgeHeight};
    _builder.FadeoutRect = {layout.x, veilTop, layout.width, veilTop - bannerTop};
    _builder.BannerBackgroundRect = {layout.x, bannerTop, layout.width, bannerTop + _builder.Setup.BottomSafeAreaSize};
}

LayoutRect GsUi2SwapPopupLayoutBuildStrategy::TakeBand(float height, float spaceAfter) {
    const LayoutRect band{_builder.LayoutRect.x, _y, _builder.LayoutRect.width, height};
    _y -= height + spaceAfter;
    return band;
}

std::vector<LayoutRect> GsUi2SwapPopupLayoutBuildStrategy::TakeLetterRow(float spaceAfter) {
    const int count = _builder.Setup.LetterHandSize;
    const LayoutRect band = TakeBand(Config::LetterSize, spaceAfter);
    // Six letters are smaller on the narrowest phones.
    const float share = std::min(1.f, band.width / (count * (Config::LetterSize + Config::LettersSpace)));
    const float size = Config::LetterSize * share, gap = Config::LettersSpace * share;
    const float left = band.Center().x - (count * (size + gap) - gap) / 2, top = band.Center().y + size / 2;
    std::vector<LayoutRect> row;
    for (int i = 0; i < count; ++i) row.push_back({left + i * (size + gap), top, size, size});
    return row;
}

}  // namespace quillora::session
