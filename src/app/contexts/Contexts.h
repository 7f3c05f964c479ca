#pragma once

// The groups of services that the project context lists. Each binds itself once what it depends on is ready. Their
// settings lie in "assets/contexts".

#include "core/di/ProjectContext.h"
#include "localization/fonts/TmpFontsControllerSettings.h"
#include "localization/numbers/CultureInfoConfig.h"
#include "localization/texts/LocalizationFiles.h"
#include "net/resources/QGASServerLink.h"
#include "shell/locales/LocaleConfig.h"
#include "sound/SoundEngineSettings.h"
#include "ui/widgets/rate_us/RateUsConfig.h"
#include "ui/widgets/rate_us/RateUsFontsController.h"

namespace quillora::app {

/// Brings the files of earlier versions up to date, then binds those who read them.
class SavedDataContext : public core::ScriptableContext {
public:
    SavedDataContext();

private:
    void InitContainer() override;

    REFLECT(SavedDataContext, (core::ScriptableContext))
};

/// The client of the service of remote resources, whether that can be reached or not.
class QgasContext : public core::ScriptableContext {
public:
    QgasContext();
    const std::string& QgasUrl() const { return _qgasProdUrl; }

private:
    void InitContainer() override;

    engine::Ref<qgas::QGASServerLink> _qgasServerLink;
    std::string _qgasDevUrl, _qgasProdUrl;

    REFLECT(QgasContext, (core::ScriptableContext), _qgasServerLink, _qgasDevUrl, _qgasProdUrl)
};

/// Texts and locales. The fonts follow with the client of remote resources, which needs the language first.
class LocalizationContext : public core::ScriptableContext {
public:
    LocalizationContext();

private:
    void InitContainer() override;

    engine::Ref<localization::LocalizationTmpFiles> _localizationTmpFiles;
    engine::Ref<localization::CultureInfoConfig> _cultureInfoConfig;
    engine::Ref<localization::TmpFontsControllerSettings> _tmpFontsControllerSettings;
    engine::Ref<shell::LocaleConfig> _localeConfig;

    REFLECT(LocalizationContext, (core::ScriptableContext), _localizationTmpFiles, _cultureInfoConfig,
            _tmpFontsControllerSettings, _localeConfig)
};

class RateUsContext : public core::ScriptableContext {
public:
    RateUsContext();

private:
    void InitContainer() override;

    engine::Ref<widgets::RateUsConfig> _rateUsDefaultConfig;
    engine::Ref<widgets::RateUsFontsSettings> _rateUsFontsSettings;

    REFLECT(RateUsContext, (core::ScriptableContext), _rateUsDefaultConfig, _rateUsFontsSettings)
};

class SoundEngineContext : public core::ScriptableContext {
    void InitContainer() override;

    engine::Ref<sound::SoundEngineSettingsScriptable> _projectSettings, _widgetsSettings;

    REFLECT(SoundEngineContext, (core::ScriptableContext), _projectSettings, _widgetsSettings)
};

class VibrationContext : public core::ScriptableContext {
    void InitContainer() override;

    REFLECT(VibrationContext, (core::ScriptableContext))
};

}  // namespace quillora::app
