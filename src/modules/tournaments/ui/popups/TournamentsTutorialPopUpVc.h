#pragma once

#include "engine/ui/Canvas.h"
#include "localization/components/LocalizedTmpTextField.h"
#include "modules/tournaments/ui/UiSettings.h"
#include "modules/tournaments/ui/avatars/LazyPicture.h"

namespace quillora::tournaments {

/// Explains tournaments on a few pages.
class TournamentsTutorialPopUpVc : public ui::SlidedPopUpVc<TournamentWithStepsSettings> {
public:
    std::string ScreenId() const override { return "tournaments_tutorial_popup"; }

protected:
    bool IsSettingsValid() const override { return SlidedPopUpVc::IsSettingsValid() && Settings().Tournament; }
    void OnOpen() override;
    void ClosePopUp() override;
    void RequestButtonSound() override;
    void SendOnBoardingStep(int page, int previousPage) override;
    void ShowLogic(std::function<void()> onComplete) override;

private:
    engine::Ref<engine::Canvas> _windowCanvas;
    engine::Ref<engine::RectTransform> _content;  ///< as high as the title needs it
    engine::Ref<engine::Label> _titleText;
    float _contentHeightExceptHeader = 400;

    REFLECT(TournamentsTutorialPopUpVc, (ui::SlidedPopUpBase), _windowCanvas, _content, _titleText,
            _contentHeightExceptHeader)
};

/// On a page of the tutorial: the game's own words for it, if it has some, and its picture, of stars or of a cup.
class TutorialSlideConfigurator : public engine::Component {
protected:
    void onStarted() override;

private:
    engine::Ref<localization::LocalizedTmpTextField> _text;  ///< may be absent
    int _slideIndex = 0;
    engine::Ref<engine::Object> _stars, _cup;  ///< may be absent

    REFLECT(TutorialSlideConfigurator, (engine::Component), _text, _slideIndex, _stars, _cup)
};

}  // namespace quillora::tournaments
