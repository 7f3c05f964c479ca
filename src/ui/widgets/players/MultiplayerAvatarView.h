#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/text/Label.h"

namespace quillora::widgets {

struct GradientColors {
    engine::Color Color1, Color2;  ///< above and below

    REFLECT(GradientColors, (), Color1, Color2)
};

class MultiplayerAvatarColorSettings : public engine::Settings {
public:
    std::vector<GradientColors> Gradients;

    REFLECT(MultiplayerAvatarColorSettings, (engine::Settings), Gradients)
};

/// A player's initials on a disc, whose colours follow from the name: they are the same on every device.
class MultiplayerAvatarView : public engine::Component {
public:
    void UpdateState(const std::string& userName);
    void UpdateBackgroundColor(const std::string& userName);
    bool IsActive() const { return object().active(); }
    void SetActive(bool active) { object().setActive(active); }

private:
    engine::Ref<engine::Graphic> _upperColor, _lowerColor;  ///< the first fades out over the second
    engine::Ref<engine::Label> _initialsText;
    engine::Ref<MultiplayerAvatarColorSettings> _colorSettings;

    REFLECT(MultiplayerAvatarView, (engine::Component), _upperColor, _lowerColor, _initialsText, _colorSettings)
};

}  // namespace quillora::widgets
