#pragma once

#include <optional>

#include "engine/assets/Template.h"
#include "engine/motion/Motion.h"
#include "engine/ui/Button.h"
#include "ui/framework/controls/DragListener.h"
#include "ui/framework/windows/AbstractWindowViewController.h"

namespace quillora::ui {

struct TutorialPage {
    int Id = 0;  ///< another one for each page of a list
    engine::TemplateOf<engine::RectTransform> Page;

    REFLECT(TutorialPage, (), Id, Page)
};

class SlidedPages : public engine::Settings {
public:
    std::vector<TutorialPage> Pages;

    REFLECT(SlidedPages, (engine::Settings), Pages)
};

/// Modules add fields of their own.
struct PagesSettings {
    engine::Ref<SlidedPages> Pages;
};

/// What popups with pages do, whatever they are opened with; see `SlidedPopUpVc`.
class SlidedPopUpBase : public AbstractWindowViewController {
public:
    /// Moves to a page at once.
    void Snap(int targetSlideIndex);

protected:
    virtual const SlidedPages* Pages() const = 0;
    virtual void ClosePopUp();
    virtual void RequestButtonSound() = 0;
    /// Another page is shown; they count from 1.
    virtual void SendOnBoardingStep(int page, int previousPage) = 0;

    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void ShowLogic(std::function<void()> onComplete) override;

private:
    void MakePages();
    void MakeDots();
    void ShowPage(int index);
    void OnButton();
    void OnDragStarted();
    void OnDragEnded();
    void Turn(int by);
    void MoveTo(int target, int from);
    engine::Vec2 PlaceOf(int index) const;

    struct Page {
        int Id;
        engine::Ref<engine::Object> Instance;
    };

    engine::Ref<engine::Button> _activeButton;
    engine::Ref<engine::Object> _activeButtonNextText, _activeButtonOkText;
    engine::Ref<engine::RectTransform> _slidesContentLayoutRectTransform;  ///< the row of pages, which slides
    engine::Ref<DragListener> _dragListener;
    engine::Ref<engine::Object> _pageActiveDot;
    std::vector<engine::Ref<engine::Object>> _notActiveDots;
    engine::TemplateOf<engine::RectTransform> _dotTemplate;  ///< for more pages than there are dots

    std::vector<Page> _slides;
    int _currentSlideIndex = 0;
    bool _isAborted = false;  ///< the finger has stopped a page on its way
    float _dragStart = 0;
    engine::Animation _scrollAnimation{this};

    REFLECT(SlidedPopUpBase, (AbstractWindowViewController), _activeButton, _activeButtonNextText, _activeButtonOkText,
            _slidesContentLayoutRectTransform, _dragListener, _pageActiveDot, _notActiveDots, _dotTemplate)
};

/// A popup that shows pages one by one, such as an explanation in steps. `T` is a `PagesSettings`.
template <class T>
class SlidedPopUpVc : public SlidedPopUpBase, public IOpen<T> {
public:
    void Open(const T& value) override {
        _uiScreenSettings = value;
        OnOpen();
    }

protected:
    const T& Settings() const { return *_uiScreenSettings; }
    virtual bool IsSettingsValid() const { return _uiScreenSettings.has_value(); }
    virtual void OnOpen() {}
    const SlidedPages* Pages() const override { return IsSettingsValid() ? _uiScreenSettings->Pages.get() : nullptr; }
    void AfterHide() override {
        if (!IsShown()) _uiScreenSettings.reset();
    }

private:
    std::optional<T> _uiScreenSettings;
};

}  // namespace quillora::ui
