#pragma once

#include "ui/framework/themes/ThemeSetting.h"

namespace quillora::shell {

enum class ProjectThemeColorKey { reaction_subtext_color };
ENUM_NAMES(ProjectThemeColorKey, reaction_subtext_color)

/// What the game itself adds to a theme. It has no pictures.
class ThemeSettingsProject : public ui::AbstractThemeSettingEnumBased {
public:
    std::string SettingName() const override { return "Project"; }

protected:
    bool IsColorKey(std::string_view key) const override {
        return engine::enumValue<ProjectThemeColorKey>(key).has_value();
    }
    bool IsSpriteKey(std::string_view) const override { return false; }

private:
    REFLECT(ThemeSettingsProject, (ui::AbstractThemeSettingEnumBased))
};

}  // namespace quillora::shell
