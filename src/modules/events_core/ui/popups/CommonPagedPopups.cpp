/*
 * Runs popups whose body is a pager. OnInit turns the pager's signals into reports, sounds and
 * leaving, BeginWith fills in missing settings, and ShowPages hands the pager its content. The
 * Fill of each popup shows the pages first and then sizes the card by the height that comes back.
 */
#include "modules/events_core/ui/popups/CommonPagedPopups.h"

#include "engine/base/Log.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::events {

void CommonPagedPopupVcBase::OnInit() {
    // The handlers read _settings when they are called, so they follow the latest opening. Both
    // actions are tested first, since calling an empty std::function throws.
    _pager->PageChanged.subscribe(this, [this](int index) {
        if (_settings.OnPageChanged) _settings.OnPageChanged(index);
    });
    _pager->Stepped.subscribe(this, [this] {
        if (_settings.SoundClick) _settings.SoundClick();
    });
    _pager->NextPressed.subscribe(this, [this] { Report(ScreenActionType::continue_); });
    _pager->DonePressed.subscribe(this, [this] { Leave(ScreenActionType::ok, _settings.SoundClick); });
}

void CommonPagedPopupVcBase::BeginWith(const CommonPagedPopupSettings& settings, modules::PopupScaler& scaler) {
    _settings = settings;
    // Gaps are filled in the copy, and Begin gets the copy, so the defaults reach the base as
    // well.
    if (settings.OpenPlacement.empty()) _settings.OpenPlacement = engine::enumName(OpenPlacement::ge_screen);
    if (!settings.Translator) _settings.Translator = [](const std::string&) { return modules::PageText(); };
    _pager->SetButtonTexts(settings.LocalizedButtonNext, settings.LocalizedButtonDone);
    Begin(_settings, DefaultScreenId(), scaler);
}

float CommonPagedPopupVcBase::ShowPages(float pageWidth) {
    modules::SliderContent content{_pages, _settings.Translator, _settings.AnalyticsEventMeta.EventId,
                                   _settings.SpecificPagesObjects};
    // Stays 0 when the first Show fails, as the height of the empty second one is not taken.
    float height = 0;
    // With a page that is broken it shows none, and its button closes it.
    if (!engine::guarded([&] { height = _pager->Show(content, pageWidth, _settings.StartIndex); }))
        _pager->Show({}, pageWidth, 0);
    BindToEvent(_pager->object());
    return height;
}

void CommonPagedPopupVcBase::OnSubscribe() {
    _pager->Subscribe();
    Manager().SetOnEscape([this] { _pager->MoveToPreviousSlide(); });
}

void CommonPagedPopupVcBase::OnUnsubscribe() {
    // This override replaces the base's method, so it has to call it for the base's own part to
    // run.
    _pager->Unsubscribe();
    CommonEventCorePopupVcBase::OnUnsubscribe();
}

void CommonTutorialPopupVc::Fill() {
    const float pages = ShowPages(_scaler->Width());
    _scaler->ConfigureHeight(ShowTitle(), pages);
}

void CommonRewardPopupVc::Fill() {
    const float pages = ShowPages(_scaler->Width());
    // The count is asked after ShowPages has given the pager its pages; one page or none goes
    // without the paginator's room.
    _scaler->ConfigureHeight(ShowTitle(), pages, PagesCount() > 1);
}

}  // namespace quillora::events
