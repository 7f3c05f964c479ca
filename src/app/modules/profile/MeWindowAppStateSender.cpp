/*
 * Builds the entries of the profile window and answers their presses. At each opening the window
 * asks for its elements; the sender then fills the same shared entries with callbacks and content,
 * and picks the one to show first. A press runs the entry's action, then raises `ElementClick`
 * with the entry before it. The window is remembered from that call on, so its screen id can go
 * with analytics.
 */
#include "app/modules/profile/MeWindowAppStateSender.h"

#include "core/app/ApplicationUtils.h"
#include "core/screen/ScreenUtils.h"
#include "game/analytics/DudurazarAnalytics.h"
#include "modules/awards/ui/AwardsWindowContentBase.h"
#include "screens/menus/TabBarManager.h"
#include "shell/services/SoundManager.h"
#include "ui/widgets/profile/MeWindowController.h"

namespace quillora::app {

using Element = MeWindowElementType;
using widgets::MeWindowElementModel;

namespace {
constexpr float TopSpacePhone = 32, TopSpaceTablet = 24;
}

MeWindowAppStateSender::MeWindowAppStateSender(MeServices services, const MeWindowContentSettings& content,
                                               engine::Ref<menus::MeNestedContentPrefabsSettings> pages)
    : _services(std::move(services)), _meNestedContentPrefabsSettings(std::move(pages)) {
    // Copies each entry, so that the callbacks and heights written later don't reach the settings
    // object.
    for (const auto& element : content.Elements)
        _elements.push_back(std::make_shared<MeWindowElementSettings>(element));
}

std::string MeWindowAppStateSender::ScreenId() const {
    return _controller ? _controller->ScreenId() : "";
}

widgets::MeWindowElementsSettings MeWindowAppStateSender::GetElementsSettings(widgets::MeWindowController& controller) {
    _controller = &controller;
    // Made anew at each opening, so its locks start fresh. A press uses it unchecked, which holds
    // because the press callbacks are set after this line.
    _actionsController.emplace(_services.Support, _services.App);
    std::shared_ptr<MeWindowElementSettings> preferred;
    for (const auto& element : _elements) {
        AddElementSettings(*element, element == _elements.front());
        const Element type = element->ElementType;
        const bool isSpacer = type == Element::EmptySpace || type == Element::Divider;
        // The first available entry that isn't a spacer becomes the default, and an available one
        // of the start type replaces it. With EmptySpace, Awards, Settings and a start type of
        // Settings, Awards is taken first and then gives way to Settings. Without a start type, or
        // with one that isn't available, Awards stays.
        if (IsAvailable(*element) && (type == _startElementType || (!preferred && !isSpacer))) preferred = element;
    }
    // The default counts as already pressed. If it is Awards, a first press on Settings reports
    // Settings and Awards.
    _prevElementClicked = preferred ? preferred->ElementType : Element::None;
    return {preferred, {_elements.begin(), _elements.end()}};
}

void MeWindowAppStateSender::AddElementSettings(MeWindowElementSettings& element, bool isFirst) {
    const bool isTablet = core::ScreenUtils::IsTablet();
    element.PressActionDefault = [this, type = element.ElementType](MeWindowElementModel&) { OnPress(type); };
    // The reference stays valid, since `_elements` owns every entry by pointer and keeps it. The
    // check runs at each call, so a first message can make the entry available later.
    if (element.AvailabilityType == MeWindowElementAvailabilityType::NewMessage)
        element.GetControlAvailabilityFunc = [this, &element](MeWindowElementModel&) { return IsAvailable(element); };
    AddContent(element);
    // Only a spacer at the very top gets this height; others keep the one from their settings.
    if (element.ElementType == Element::EmptySpace && isFirst)
        element.Height = isTablet ? TopSpaceTablet : TopSpacePhone;
    if (element.ElementType == Element::Awards) {
        element.ShowContentHeaderSeparator = isTablet;
        element.ContentSettings =
            awards::AwardsWindowContentData{_services.Awards, nullptr, _controller->ToastInstance()};
    }
}

void MeWindowAppStateSender::AddContent(MeWindowElementSettings& element) const {
    // An entry without a page keeps no prefab callback, and a press on it has only its action.
    if (!_meNestedContentPrefabsSettings->HasPrefab(element.ContentType)) return;
    element.GetContentPrefabFunc = [pages = _meNestedContentPrefabsSettings,
                                    type = element.ContentType](MeWindowElementModel&) {
        return engine::TemplateOf<ui::AbstractWindowContent>(pages->GetPrefab(type));
    };
}

bool MeWindowAppStateSender::IsAvailable(const MeWindowElementSettings& element) const {
    return element.AvailabilityType != MeWindowElementAvailabilityType::NewMessage ||
           _services.Support->IsMessageReceivedAtLeastOnce();
}

void MeWindowAppStateSender::OnPress(Element type) {
    Act(type);
    // The exchange stores the new type and hands back the old one, so a second press on the same
    // entry reports it twice.
    ElementClick.raise(type, std::exchange(_prevElementClicked, type));
}

void MeWindowAppStateSender::Act(Element type) const {
    switch (type) {
        case Element::Awards:
            return _services.Analytics->SendScreen("awards_screen", ScreenId());
        case Element::Settings:
            return _services.Analytics->SendScreen("settings", ScreenId());
        case Element::AboutGame:
            return _services.Analytics->SendScreen("about", ScreenId());
        case Element::Help:
            return _actionsController->OpenHelpCenter();
        case Element::NewMessage:
            return _actionsController->OpenTickets();
        case Element::PrivacyRights:
            return _actionsController->OpenPrivacyRights();
        case Element::PrivacyPreferences:
            return _actionsController->OpenPrivacyPreferences();
        default:
            // Other types have no action here, yet `OnPress` still raises their click.
            return;
    }
}

void MeWindowAppStateSender::OnTabBarClick(ui::TabBarButtonType type) {
    _services.TabBar->OnTabClicked(type);
}

void MeWindowAppStateSender::OnClickSound() {
    _services.Sound->PlayButtonClick();
}

void MeWindowAppStateSender::OnBack() {
    utils::ApplicationUtils::GoToBackground();
}

}  // namespace quillora::app
