/*
 * Writes one multiplier into a label and its shadow, and insets and colours both. Each setter runs
 * over the pair, so the two can't show different numbers or insets.
 */
#include "modules/events_paper_plane/ui/multiplier/PaperPlaneTournamentProgressBarMultiplierText.h"

#include "engine/motion/Tween.h"
#include "modules/events_core/themes/EventThemesProviders.h"
#include "modules/events_paper_plane/ui/Looks.h"
#include "ui/widgets/common/Texts.h"

namespace quillora::paper_plane {

using Text = PaperPlaneTournamentProgressBarMultiplierText;

void Text::SetMultiplier(std::uint32_t multiplier) {
    for (const auto& label : {_textShadow, _text}) widgets::ShowText(*label, fmt::format("x{}", multiplier));
}

void Text::SetLeftRight(float left, float right) {
    for (const auto& label : {_textShadow, _text}) {
        // Only x changes; the vertical offsets are read back. The right inset is negated because
        // offsets count towards the upper right: an inset of 6 becomes -6.
        label->rect().setOffsetMin({left, label->rect().offsetMin().y});
        label->rect().setOffsetMax({-right, label->rect().offsetMax().y});
    }
}

void Text::ApplyColors(const Theme& theme, const ColorKeys& keys) {
    for (const auto& [label, key] : {std::pair(_text, keys.Text), {_textShadow, keys.Shadow}})
        if (engine::Color color; theme.GetColor(engine::enumName(key), color)) label->setColor(color);
}

engine::Motion Text::ChangeColors(const Theme& theme, const ColorKeys& keys, float duration) {
    auto both = engine::sequence();
    // Both tints start at 0 and so run together. A key that the theme lacks adds no tint.
    for (const auto& [label, key] : {std::pair(_text, keys.Text), {_textShadow, keys.Shadow}})
        if (engine::Color color; theme.GetColor(engine::enumName(key), color))
            both.insert(0, engine::tint(label, color).over(duration).ease(DefaultCurve));
    return both;
}

}  // namespace quillora::paper_plane
