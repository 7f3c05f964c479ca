/*
 * Pairs the finish popup with the clock line that it can add under its content. The popup copies
 * its settings on opening, because Fill and OnSubscribe take no arguments. The line comes from a
 * template of its own and answers the height that the popup's scaler needs.
 */
#pragma once

#include "modules/events_core/ui/popups/CommonEventCorePopupVcBase.h"
#include "modules/events_core/ui/popups/PopupScalers.h"

namespace quillora::events {

/// A clock and a few words beside it, together in the middle.
class CommonFinishPopupTimer : public engine::Component {
public:
    /// Answers the height.
    float SetText(std::string text);

private:
    engine::Ref<engine::Label> _title;
    engine::Ref<engine::RectTransform> _icon;
    // The gap between icon and words, and the least height that SetText answers, even for lower
    // words.
    float _space = 8, _minHeight = 24;

    REFLECT(CommonFinishPopupTimer, (engine::Component), _title, _icon, _space, _minHeight)
};

/// An event is won, or its time has run out.
class CommonFinishPopupVc : public CommonEventCorePopupVcBase, public ui::IOpen<CommonFinishPopupSettings> {
public:
    void Open(const CommonFinishPopupSettings& settings) override;

private:
    std::string DefaultScreenId() const override { return "events_finish_common"; }
    void Fill() override;
    void Clear() override;
    void OnSubscribe() override;

    engine::Ref<engine::Label> _text, _buttonText;
    engine::Ref<engine::Button> _button;
    engine::Ref<CommonFinishPopupScaler> _scaler;
    engine::Ref<engine::RectTransform> _contentHolder, _timerHolder;
    // Loaded in Fill, and only when the settings ask for the line.
    engine::LazyTemplateOf<CommonFinishPopupTimer> _timerPrefab;

    CommonFinishPopupSettings _settings;
    // Null until Fill makes the line, so Fill tests it before asking for a height.
    engine::Ref<CommonFinishPopupTimer> _timer;

    REFLECT(CommonFinishPopupVc, (CommonEventCorePopupVcBase), _text, _buttonText, _button, _scaler, _contentHolder,
            _timerHolder, _timerPrefab)
};

}  // namespace quillora::events
