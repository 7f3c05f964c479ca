#pragma once

#include "engine/motion/Motion.h"
#include "engine/text/Label.h"
#include "modules/events_paper_plane/ui/PaperPlaneTournamentThemeSettings.h"

namespace quillora::events {
class IFastThemesAccess;
}

namespace quillora::paper_plane {

/// "x3" and its shadow.
class PaperPlaneTournamentProgressBarMultiplierText : public engine::Component {
public:
    struct ColorKeys {
        PaperPlaneTournamentThemeColorKey Text, Shadow;
    };
    using Theme = events::IFastThemesAccess;

    void SetMultiplier(std::uint32_t multiplier);
    /// From the edges of its rectangle.
    void SetLeftRight(float left, float right);
    /// A label keeps the colour that it has where the theme lacks one.
    void ApplyColors(const Theme& theme, const ColorKeys& keys);
    engine::Motion ChangeColors(const Theme& theme, const ColorKeys& keys, float duration);

private:
    engine::Ref<engine::Label> _text, _textShadow;

    REFLECT(PaperPlaneTournamentProgressBarMultiplierText, (engine::Component), _text, _textShadow)
};

}  // namespace quillora::paper_plane
