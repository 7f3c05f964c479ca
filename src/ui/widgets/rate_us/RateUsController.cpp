/*
 * Turns a request for a rating into a window and the window's answer into stored state. A planned
 * request goes through all the rules of `RateUsLogicController`, a forced one through
 * `CanShowRateUs` alone; both end in `Show`, which picks the store's window or the game's own. The
 * latter answers through callbacks that lead to `OnAnswer`. `Initialize` has to come first, since
 * until then there is no logic controller and both requests return false.
 */
#include "ui/widgets/rate_us/RateUsController.h"

namespace quillora::widgets {

using Reason = RateUsAnalytics::Reason;
using PopupAction = RateUsAnalytics::PopupAction;

// The services that the facade needs too are copied into the fields, not moved, as they are read
// again in the last initializer. The braced values follow the order of the fields in `Services`.
RateUsController::RateUsController(engine::Ref<RateUsConfig> defaultConfig, std::shared_ptr<IRateUsUiAdapter> uiAdapter,
                                   engine::Ref<data_management::IDataProvider> dataProvider,
                                   engine::Ref<json::IJsonProvider> jsonProvider,
                                   engine::Ref<platform::IConfigController> configController,
                                   engine::Ref<platform::INimboUtils> utils,
                                   engine::Ref<qgas::ResourcesProvider> resourcesProvider,
                                   engine::Ref<localization::ILanguageDetector> languageDetector,
                                   engine::Ref<localization::LocalizationControllerBase> projectLocalizationController,
                                   engine::Ref<localization::TmpFontsControllerBase> projectFontsController,
                                   engine::Ref<localization::CultureInfoConfig> cultureInfoConfig,
                                   engine::Ref<RateUsFontsSettings> rateUsFontsSettings)
    : _defaultConfig(std::move(defaultConfig)),
      _uiAdapter(std::move(uiAdapter)),
      _dataProvider(dataProvider),
      _jsonProvider(std::move(jsonProvider)),
      _configController(configController),
      _nativeProvider(std::make_shared<NativeRateUsProviderAndroid>(std::move(utils))),
      _localizationFacade({dataProvider, resourcesProvider, languageDetector, projectLocalizationController,
                           projectFontsController, cultureInfoConfig, rateUsFontsSettings, configController}) {}

void RateUsController::Initialize() {
    _controller = std::make_shared<RateUsLogicController>(_dataProvider, _configController, _nativeProvider,
                                                          _defaultConfig, _jsonProvider);
    // The facade asks the rules for the configuration during this very call, so they have to exist
    // by now.
    _localizationFacade.Initialize(_controller.get(), _defaultConfig);
}

bool RateUsController::ShowRateDialog(Placement placement) {
    if (!IsInitialized()) return false;
    const auto response = _controller->NeedShowRateUs();
    // The answer is used up here, so that the next request is judged anew. `response` is a copy
    // and outlives the clearing.
    _controller->ClearCachedResponse();
    if (response.Result)
        Show(response.Config, placement, Reason::planned);
    else
        ReportRefusal(response.Config, placement);
    return response.Result;
}

// Pauses, lost games and the number of wins don't count here, but a disabled module or a player
// who has already rated still means no.
bool RateUsController::ShowRateDialogForced(Placement placement) {
    if (!IsInitialized()) return false;
    const RateUsConfig config = _controller->GetConfigFromNative(*_defaultConfig);
    _controller->ClearCachedResponse();
    if (!_controller->CanShowRateUs(config)) return false;
    Show(config, placement, Reason::extended);
    return true;
}

void RateUsController::Show(const RateUsConfig& config, Placement placement, Reason reason) {
    // A forced request isn't registered, so it moves neither the next impression nor the pause
    // after a request.
    if (reason == Reason::planned) _controller->RegisterEvent(RateEventType::ShowingRateUs);
    RateUsAnalytics::SendDisplay(_controller->SuccessCounter(), GetRateType(config.CustomUiForAndroid), placement,
                                 reason);
    if (!ShouldShowCustomUi(config.CustomUiForAndroid)) return _nativeProvider->ShowRateDialog(0);

    // Chosen at each opening, since fonts may have arrived since the last one.
    _localizationFacade.SelectLocalizationController();
    // The callbacks hold a bare `this`, so the controller has to outlive the window.
    _uiAdapter->OpenPopup({.OnYes = [this](Placement where) { OnAnswer(PopupAction::yes, where); },
                           .OnNo = [this](Placement where) { OnAnswer(PopupAction::no, where); },
                           .Placement = placement,
                           .LocalizationFacade = &_localizationFacade,
                           .SortingOrder = _defaultConfig->CustomSortingOrder});
}

void RateUsController::ReportRefusal(const RateUsConfig& config, Placement placement) const {
    auto reasons = LastFailedReasons();
    if (reasons.empty()) reasons.push_back(RateUsAnalytics::RateFailedReason::no_internet);
    RateUsAnalytics::SendFailed(_controller->SuccessCounter(), std::move(reasons),
                                GetRateType(config.CustomUiForAndroid), placement);
}

void RateUsController::OnAnswer(PopupAction action, Placement placement) {
    // The player counts as having rated only if the store's page could be opened; otherwise they
    // can be asked again.
    if (action == PopupAction::yes && _nativeProvider->OpenAppInPlayStore()) _controller->SetAlreadyRated(true);
    RateUsAnalytics::SendAction(_controller->SuccessCounter(), action, placement);
    _uiAdapter->ClosePopup();
}

}  // namespace quillora::widgets
