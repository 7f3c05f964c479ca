/*
 * Checks that a banner bundle holds all that a banner needs, and hands the loaded parts to a
 * callback. The table of contents is loaded first by its name, and the paths in it lead to the
 * view, the texts and the themes. The first part found lacking ends the check with a message of
 * its own, so the callback never gets incomplete content.
 */
#pragma once

#include "localization/texts/LocalizationFiles.h"
#include "modules/events_core/themes/EventThemesProviders.h"
#include "modules/events_core/toolkit/CommonEventPackageValidator.h"

namespace quillora::events {

// What `Check` gathers from one package. It reaches the callback only after the view, the texts
// and the themes have each been found.
template <class View>
struct EventBannerContent {
    engine::TemplateOf<View> Banner;
    engine::Ref<localization::LocalizationTextFiles> Texts;
    engine::Ref<CommonEventThemesProviderSimpleScriptableStrings> Themes;
};

/// Reads a Banner package. `Data` is its table of contents, with `GetBannerPath`, `LocalizationsPath` and `ThemesPath`.
template <class Data, class View>
class CommonEventBannerValidator : public CommonEventPackageValidator {
public:
    using Register = std::function<void(const EventBannerContent<View>&)>;

    CommonEventBannerValidator(Subject subject, std::string dataName, Register callback)
        : CommonEventPackageValidator(std::move(subject)),
          _dataName(std::move(dataName)),
          _register(std::move(callback)) {}

private:
    void Check() override {
        const auto data = Load<Data>(_dataName);
        if (!data) return Reject("Has no BannerData");
        // An empty path is told apart from a path that leads to nothing, so that the report shows
        // whether the table of contents or the bundle is at fault.
        if (data->GetBannerPath().empty()) return Reject("Has no BannerView path");
        EventBannerContent<View> content;
        content.Banner = Load<View>(data->GetBannerPath());
        if (!content.Banner) return Reject("Has no BannerView");
        content.Texts = Load<localization::LocalizationTextFiles>(data->LocalizationsPath);
        if (!content.Texts) return Reject("Has no Localization");
        content.Themes = Load<CommonEventThemesProviderSimpleScriptableStrings>(data->ThemesPath);
        if (!content.Themes) return Reject("Has no Themes");
        // The flags are set before the callback runs, so that code reached from it already sees
        // the package as valid.
        Accept();
        _register(content);
    }

    const std::string _dataName;
    const Register _register;
};

}  // namespace quillora::events
