#pragma once

#include "engine/assets/Template.h"
#include "ui/framework/controls/tabs/TabBarButton.h"

namespace quillora::ui {

/// The tabs at the bottom of the main screens:
///
///     _tabBar->SetButtons({TabBarButtonType::Main, TabBarButtonType::DailyChallenge, TabBarButtonType::Me},
///                         TabBarButtonType::Main);
///     _tabBar->Subscribe([this](TabBarButtonType tab) { Go(tab); }, [this] { _sound->Play(SoundId::Button); });
///     _tabBar->Show();
class TabBarController : public engine::Component {
public:
    /// As many tabs as there are already stay, whatever their types, and only the selection changes.
    virtual void SetButtons(const std::vector<TabBarButtonType>& buttons, TabBarButtonType activeButton);
    /// `onPlaySound`: another tab than the selected one was clicked.
    virtual void Subscribe(std::function<void(TabBarButtonType)> onClick, std::function<void()> onPlaySound);
    virtual void Unsubscribe();
    virtual void Show();
    virtual void Hide() { _contentParent->object().setActive(false); }
    float GetPreferredHeight() const;

protected:
    virtual void OnButtonClick(TabBarButtonType type);

    void onRectChanged() override { UpdateLayout(); }
    void onLateUpdate() override;

private:
    void CreateButtons(const std::vector<TabBarButtonType>& types, TabBarButtonType active);
    void Listen(TabBarButton& button);
    void UpdateLayout();
    void LayOutForPhone();
    void LayOutForTablet();

    engine::Ref<engine::RectTransform> _contentParent, _buttonsParent;
    std::vector<engine::TemplateOf<TabBarButton>> _buttonTemplatesPhone, _buttonTemplatesTablet;  ///< one for each type
    float _heightPhones = 56, _heightTablets = 50, _tabletMaxButtonWidth = 200;

    std::vector<engine::Ref<TabBarButton>> _buttons;
    engine::Ref<TabBarButton> _actualButton;
    std::function<void(TabBarButtonType)> _onClick;
    std::function<void()> _onPlaySound;
    bool _isSubscribed = false;
    bool _haveTextsChanged = false;

    REFLECT(TabBarController, (engine::Component), _contentParent, _buttonsParent, _buttonTemplatesPhone,
            _buttonTemplatesTablet, _heightPhones, _heightTablets, _tabletMaxButtonWidth)
};

}  // namespace quillora::ui
