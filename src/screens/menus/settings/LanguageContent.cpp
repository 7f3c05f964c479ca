/*
 * Builds a row for each supported language, marks the current one, and switches the game when
 * another is picked. A row's index is its locale's index in LocaleProvider, and this links the
 * list, the selection and the click handler. The page works with a controller given by a window,
 * or makes one for itself in the profile.
 */
#include "screens/menus/settings/LanguageContent.h"

#include "game/analytics/DudurazarAnalytics.h"
#include "game/flow/GameController.h"
#include "game_data/profile/UserProfileManager.h"
#include "screens/menus/MenuModules.h"
#include "shell/locales/LocaleProvider.h"
#include "ui/kit/Services.h"

namespace quillora::menus {

using kit::FindService;
using shell::LocaleProvider;

namespace {
// Both services are used unchecked, so they have to be registered before the page is initialised
// or shown.
int CurrentLocaleIndex() {
    return FindService<LocaleProvider>()->GetIndexOfLocale(FindService<game::UserProfileManager>()->Locale());
}
}  // namespace

void LanguageContent::OnInit(const std::any& data) {
    const auto* given = std::any_cast<std::shared_ptr<SubContentController>>(&data);
    _controller = given ? std::dynamic_pointer_cast<LanguageContentController>(*given) : nullptr;
    // The rows are made once, so a repeated OnInit changes the controller but doesn't double the
    // list.
    if (_createdToggles.empty()) CreateToggles();
    if (_controller) return;
    _controller = std::make_shared<LanguageContentController>(*this, SubSettingsContextType::Me);
    SetSelectedIndex(CurrentLocaleIndex());  // nobody else has the controller to show it
}

void LanguageContent::CreateToggles() {
    const auto& locales = FindService<LocaleProvider>()->SupportedLocales();
    for (std::size_t i = 0; i < locales.size(); ++i) {
        LanguageToggle& row =
            *_createdToggles.emplace_back(&_languageTogglePrefab.instantiate(_contentTransform.get()));
        row.Init(*locales[i], *_toggleGroup);
        // Three languages get top, middle and bottom, with a separator after the first two and
        // none after the last. The test for i > 0 gives a sole language the top background.
        if (i > 0 && i + 1 == locales.size()) return row.SetBottomToggleBackground();
        i == 0 ? row.SetTopToggleBackground() : row.SetMiddleToggleBackground();
        _separatorPrefab->instantiate(_contentTransform.get());
    }
}

void LanguageContent::OnSubscribe() {
    AbstractSubContent::OnSubscribe();
    // Counts in the order in which CreateToggles added the rows, so the index fits
    // GetLocaleByIndex. Each row keeps a share of the controller until it is unsubscribed.
    for (int index = 0; const auto& row : _createdToggles)
        row->Subscribe(std::bind_front(&LanguageContentController::OnLanguageButton, _controller, index++));
}

void LanguageContent::OnUnsubscribe() {
    AbstractSubContent::OnUnsubscribe();
    for (const auto& row : _createdToggles) row->Unsubscribe();
}

void LanguageContent::ShowLogic() {
    AbstractSubContent::ShowLogic();
    object().setActive(true);
}

void LanguageContent::HideLogic() {
    AbstractSubContent::HideLogic();
    object().setActive(false);
}

void LanguageContentController::OnShow() {
    // The cast holds because the constructor accepts nothing but a LanguageContent.
    static_cast<LanguageContent&>(Content()).SetSelectedIndex(CurrentLocaleIndex());
    SubContentController::OnShow();
}

void LanguageContentController::OnLanguageButton(int index) {
    // Stops a row that is turned on for the current language, by a tap or by SetSelectedIndex,
    // from setting and reporting it again.
    if (index == CurrentLocaleIndex()) return;
    const std::string locale = FindService<LocaleProvider>()->GetLocaleByIndex(index);
    FindService<game::GameController>()->SetLocale(locale);
    FindService<game::DudurazarAnalytics>()->SendChangeLanguageAction(
        SubSettingsWindowSettings{_contextType}.Placement(), locale);
    // The profile module is optional; if it is there, it is asked to refresh its content after the
    // change.
    if (const auto profile = FindService<IProfileMenu>()) profile->RequestContentUpdate();
}

}  // namespace quillora::menus
