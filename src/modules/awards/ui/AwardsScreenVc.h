/*
 * Declares the window around the awards content, its header and the data for opening it. `Open`
 * only stores the data; the header choice is used when the window is shown, and the transition
 * when it closes.
 */
#pragma once

#include "modules/awards/ui/AwardsWindowContent.h"
#include "ui/framework/transitions/NimboTransition.h"
#include "ui/framework/windows/AbstractWindowViewController.h"

namespace quillora::awards {

struct AwardsScreenData {
    bool IsBackButtonType = false;  ///< a back button in place of "Done"
    // Every default-made value gets a new transition object, so an opening without data still has
    // one to close with.
    ui::WindowTransition CloseTransition =
        std::make_shared<ui::NimboTransition>(ui::NimboTransitionType::Back, ui::NimboTransitionDirection::UpToDown);
};

class AwardsHeaderPanel : public engine::Component {
public:
    // The two buttons get opposite states, so exactly one of them is active after each call.
    void Setup(bool useBackButton) {
        _backButton->setActive(useBackButton);
        _doneButton->setActive(!useBackButton);
    }

private:
    engine::Ref<engine::Object> _backButton, _doneButton;

    REFLECT(AwardsHeaderPanel, (engine::Component), _backButton, _doneButton)
};

/// The trophy room as a window of its own.
class AwardsScreenVc : public ui::AbstractWindowViewController, public ui::IOpen<AwardsScreenData> {
public:
    std::string ScreenId() const override { return "awards_screen"; }
    void Open(const AwardsScreenData& data) override { _data = data; }

protected:
    void OnInit() override;
    void ShowLogic(std::function<void()> onComplete) override;
    void HideLogic(std::function<void()> onComplete) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void OnOrientationChanged(ui::NimboScreenOrientation orientation) override;
    void OnUnload() override { _awardsWindowContent->OnUnload(); }

private:
    void OnDone();

    engine::Ref<AwardsHeaderPanel> _headerPanel;
    engine::Ref<AwardsWindowContent> _awardsWindowContent;
    // Holds the defaults until `Open` replaces them, and again after the window is closed through
    // `OnDone`.
    AwardsScreenData _data;

    REFLECT(AwardsScreenVc, (ui::AbstractWindowViewController), _headerPanel, _awardsWindowContent)
};

}  // namespace quillora::awards
