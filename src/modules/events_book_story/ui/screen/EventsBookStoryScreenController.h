#pragma once

#include "modules/events_book_story/ui/screen/EventsBookStoryScreenView.h"
#include "ui/framework/windows/AbstractWindowController.h"

namespace quillora::book {

/// The book as the player last saw it. First it shows what has been won since, then its pages can be turned.
class EventsBookStoryScreenController : public ui::AbstractWindowController<EventsBookStoryScreenView>,
                                        public ui::IOpen<EventsBookStoryScreenUiSettings> {
public:
    static constexpr const char* Id = "events_bookstory";

    std::string ScreenId() const override { return Id; }
    void Open(const EventsBookStoryScreenUiSettings& settings) override;
    void Unload() override;

protected:
    void OnShow(bool playAnimation, std::function<void()> onComplete) override;
    void OnHide(bool playAnimation, std::function<void()> onComplete) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void OnOrientationChanged(ui::NimboScreenOrientation orientation) override;

private:
    BookStoryEvent& Ev() const { return *_settings.Event; }
    EventsBookStoryPagesData GetPagesData() const;
    /// More has been won than the screen has shown.
    bool HasProgressToShow() const;
    /// Several pieces: they come quickly.
    bool NeedFastAnimation(const EventsBookStoryPagesData& book, LevelPlace from) const;
    void ShowBook();
    void ShowTimer();
    void TakeControls();
    void PlayProgress();
    void OnStateChanged(stages::RunState state);

    bool TryOpenTutorialPopup();
    void OnBackButton();
    void OnInfoButton();
    void OnPlayButton();
    /// The click, the rustle and the report of a turned page.
    void OnPageTurned(const events::AnalyticsName& action);
    void Report(const events::AnalyticsName& action) const;

    EventsBookStoryScreenUiSettings _settings;
    bool _hasProgressToShow = false, _needFastAnimation = false;
    engine::Subscriptions _whileShown;

    REFLECT(EventsBookStoryScreenController, (ui::AbstractWindowControllerBase))
};

}  // namespace quillora::book
