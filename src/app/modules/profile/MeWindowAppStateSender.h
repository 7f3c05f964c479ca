#pragma once

#include "app/modules/profile/MeWindowActionsController.h"
#include "app/modules/profile/MeWindowContentSettings.h"

namespace quillora::awards {
class AwardsManager;
}
namespace quillora::game {
class DudurazarAnalytics;
}
namespace quillora::menus {
class TabBarManager;
}
namespace quillora::shell {
class SoundManager;
}

namespace quillora::app {

/// What the profile tab needs of the game.
struct MeServices {
    engine::Ref<shell::SoundManager> Sound;
    engine::Ref<awards::AwardsManager> Awards;
    engine::Ref<game::DudurazarAnalytics> Analytics;
    engine::Ref<shell::ZendeskWrapper> Support;
    engine::Ref<platform::INimboAppController> App;
    engine::Ref<menus::TabBarManager> TabBar;
};

/// Tells the profile window which entries it has and what they do.
class MeWindowAppStateSender : public engine::Tracked, public widgets::IMeWindowAppStateSender {
public:
    MeWindowAppStateSender(MeServices services, const MeWindowContentSettings& content,
                           engine::Ref<menus::MeNestedContentPrefabsSettings> pages);

    /// With the entry that was pressed, and the one before it.
    engine::Event<MeWindowElementType, MeWindowElementType> ElementClick;

    /// Becomes the default entry at the next opening, if it is available.
    void SetStartElementToOpen(std::optional<MeWindowElementType> type) { _startElementType = type; }
    /// Empty while there is no window.
    std::string ScreenId() const;

    engine::Event<>& RequestUpdate() override { return _requestUpdate; }
    widgets::MeWindowElementsSettings GetElementsSettings(widgets::MeWindowController& controller) override;
    void OnTabBarClick(ui::TabBarButtonType type) override;
    void OnClickSound() override;
    void OnBack() override;

private:
    void AddElementSettings(MeWindowElementSettings& element, bool isFirst);
    void AddContent(MeWindowElementSettings& element) const;
    bool IsAvailable(const MeWindowElementSettings& element) const;
    void OnPress(MeWindowElementType type);
    void Act(MeWindowElementType type) const;

    MeServices _services;
    /// The same ones at every opening: by them the window finds its rows and the open panel again.
    std::vector<std::shared_ptr<MeWindowElementSettings>> _elements;
    engine::Ref<menus::MeNestedContentPrefabsSettings> _meNestedContentPrefabsSettings;
    engine::Ref<widgets::MeWindowController> _controller;
    std::optional<MeWindowActionsController> _actionsController;
    std::optional<MeWindowElementType> _startElementType;
    MeWindowElementType _prevElementClicked = MeWindowElementType::None;
    engine::Event<> _requestUpdate;
};

}  // namespace quillora::app
