#pragma once

#include "engine/base/Subscriptions.h"
#include "ui/framework/controls/tabs/TabBarController.h"

namespace quillora::app {

/// The bar in the profile window. There the language can change, and with it the tabs that are offered.
class MeWindowTabBarController : public ui::TabBarController {
public:
    void Subscribe(std::function<void(ui::TabBarButtonType)> onClick, std::function<void()> onPlaySound) override;
    void Unsubscribe() override;

private:
    void OnLocaleChanged();

    engine::Subscriptions _localeChanges;

    REFLECT(MeWindowTabBarController, (ui::TabBarController))
};

}  // namespace quillora::app
