#pragma once

#include "ui/widgets/rate_us/RateUsLocalizationFacade.h"
#include "ui/widgets/rate_us/RateUsLogicController.h"

namespace quillora::widgets {

/// What the window is opened with.
struct RateUsWindowSettings {
    std::function<void(RateUsAnalytics::Placement)> OnYes, OnNo;
    RateUsAnalytics::Placement Placement = RateUsAnalytics::Placement::core;
    engine::Ref<RateUsLocalizationFacade> LocalizationFacade;
    int SortingOrder = 0;
};

/// How the game opens and closes `RateUsWindowController`.
class IRateUsUiAdapter {
public:
    virtual ~IRateUsUiAdapter() = default;
    virtual void OpenPopup(const RateUsWindowSettings& settings) = 0;
    /// If it is open.
    virtual void ClosePopup() = 0;
};

/// Asks the player for a rating, in the game's own window or in the store's. The game tells `Controller()` of every
/// result, and calls `ShowRateDialog` wherever the question would be welcome.
class RateUsController : public engine::Tracked {
public:
    using Placement = RateUsAnalytics::Placement;

    RateUsController(engine::Ref<RateUsConfig> defaultConfig, std::shared_ptr<IRateUsUiAdapter> uiAdapter,
                     engine::Ref<data_management::IDataProvider> dataProvider,
                     engine::Ref<json::IJsonProvider> jsonProvider,
                     engine::Ref<platform::IConfigController> configController,
                     engine::Ref<platform::INimboUtils> utils, engine::Ref<qgas::ResourcesProvider> resourcesProvider,
                     engine::Ref<localization::ILanguageDetector> languageDetector,
                     engine::Ref<localization::LocalizationControllerBase> projectLocalizationController,
                     engine::Ref<localization::TmpFontsControllerBase> projectFontsController,
                     engine::Ref<localization::CultureInfoConfig> cultureInfoConfig,
                     engine::Ref<RateUsFontsSettings> rateUsFontsSettings);

    /// Once the remote configuration is there.
    void Initialize();
    bool IsInitialized() const { return _controller != nullptr; }
    bool CheckInitialized() const { return IsInitialized(); }

    /// Asks if the rules say so; whether it has.
    bool ShowRateDialog(Placement placement);
    /// Asks outside the schedule, and leaves that as it is.
    bool ShowRateDialogForced(Placement placement);
    void MigrateFromCustomRate(const RateUsMigrationData* data) { _controller->MigrateFromCustomRate(data); }

    /// None before `Initialize`.
    const std::shared_ptr<RateUsLogicController>& Controller() const { return _controller; }
    RateUsLocalizationFacade& LocalizationFacade() { return _localizationFacade; }
    const std::vector<RateUsAnalytics::RateFailedReason>& LastFailedReasons() const {
        return _controller->LastFailedReasons();
    }

    static bool ShouldShowCustomUi(bool customUi) { return customUi; }
    static RateUsAnalytics::Type GetRateType(bool customUi) {
        return customUi ? RateUsAnalytics::Type::custom : RateUsAnalytics::Type::standart;
    }

private:
    void Show(const RateUsConfig& config, Placement placement, RateUsAnalytics::Reason reason);
    void ReportRefusal(const RateUsConfig& config, Placement placement) const;
    void OnAnswer(RateUsAnalytics::PopupAction action, Placement placement);

    const engine::Ref<RateUsConfig> _defaultConfig;
    const std::shared_ptr<IRateUsUiAdapter> _uiAdapter;
    const engine::Ref<data_management::IDataProvider> _dataProvider;
    const engine::Ref<json::IJsonProvider> _jsonProvider;
    const engine::Ref<platform::IConfigController> _configController;
    const std::shared_ptr<INativeRateUsProvider> _nativeProvider;
    RateUsLocalizationFacade _localizationFacade;
    std::shared_ptr<RateUsLogicController> _controller;

    REFLECT(RateUsController, (engine::Tracked))
};

}  // namespace quillora::widgets
