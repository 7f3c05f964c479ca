#pragma once

#include "screens/menus/settings/LanguageToggle.h"
#include "screens/menus/settings/SubSettingsContext.h"
#include "screens/menus/settings/content/NestedPages.h"

namespace quillora::menus {

class LanguageContentController;

/// The page that lists the game's languages.
class LanguageContent : public AbstractSubContent {
public:
    /// Takes a `std::shared_ptr<SubContentController>` that is a `LanguageContentController`. With anything else it is
    /// in the profile window and makes its own.
    void OnInit(const std::any& data) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void ShowLogic() override;
    void HideLogic() override;
    void OnUnload() override {}
    void OnOrientationChanged() override {}

    void SetSelectedIndex(int index) { _createdToggles.at(index)->SetOn(); }

private:
    void CreateToggles();

    engine::TemplateOf<LanguageToggle> _languageTogglePrefab;
    engine::Ref<engine::Template> _separatorPrefab;
    engine::Ref<engine::Object> _contentTransform;
    engine::Ref<engine::ToggleGroup> _toggleGroup;

    std::vector<engine::Ref<LanguageToggle>> _createdToggles;
    std::shared_ptr<LanguageContentController> _controller;

    REFLECT(LanguageContent, (AbstractSubContent), _languageTogglePrefab, _separatorPrefab, _contentTransform,
            _toggleGroup)
};

/// Changes the game's language as soon as another one is picked.
class LanguageContentController : public SubContentController {
public:
    LanguageContentController(LanguageContent& content, SubSettingsContextType contextType)
        : SubContentController(content), _contextType(contextType) {}

    void OnInit() override {}
    void OnShow() override;
    void OnLanguageButton(int index);

private:
    SubSettingsContextType _contextType;
};

}  // namespace quillora::menus
