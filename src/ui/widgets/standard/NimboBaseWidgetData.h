/*
 * Holds what a standard widget is built from: a content with its template, and a timer and a
 * button that may each be absent, in which case the widget switches that part off. Texts and
 * colours may come as functions, which are asked again at each update.
 */
#pragma once

#include <optional>

#include "ui/widgets/Constants.h"
#include "ui/widgets/WidgetData.h"
#include "ui/widgets/common/Formatters.h"

namespace quillora::widgets {

/// Its texts are ready for a label: shaped, in a language from right to left.
struct NimboWidgetButtonData {
    using ClickAction = std::function<void(const NimboAbstractWidgetControllerData&)>;
    // Counts only when OverrideColors is set and GetColors isn't empty. Otherwise the button takes
    // its theme colours.
    struct UiData {
        bool OverrideColors = false;
        /// Of the background and of the text.
        std::function<std::pair<engine::Color, engine::Color>()> GetColors;
    };

    // Leaves GetText empty, so the button keeps this text when the language changes.
    NimboWidgetButtonData(std::string text, ClickAction click, std::optional<UiData> ui = {})
        : Text(std::move(text)), Click(std::move(click)), Ui(std::move(ui)) {}
    /// For a text that follows the language.
    NimboWidgetButtonData(std::function<std::string()> getText, ClickAction click, std::optional<UiData> ui = {})
        : GetText(std::move(getText)), Click(std::move(click)), Ui(std::move(ui)) {}

    // GetText goes before Text whenever it is set, even if it answers with an empty string.
    std::string GetButtonText() const { return GetText ? GetText() : Text; }

    NimboWidgetId Id;  ///< the widget writes its own here
    std::string Text;
    std::function<std::string()> GetText;
    // May be empty: a click then does nothing.
    ClickAction Click;
    std::optional<UiData> Ui;
};

struct NimboWidgetTimerData {
    using Keys = Constants::Localization;

    core::DateTime EndDate;  ///< by the local clock
    // By default each timer data makes its own formatter, but copies of the data share it. The
    // timer resets it at every start, so two running timers shouldn't be given the same one.
    std::shared_ptr<ITimerFormatter> TimerFormatter =
        std::make_shared<widgets::TimerFormatter>(Keys::TimerD, Keys::TimerH, Keys::TimerM, Keys::TimerS);
};

struct NimboBaseWidgetData : NimboAbstractWidgetControllerData {
    NimboBaseWidgetData(NimboWidgetId id, NimboWidgetContentDataPair contentData,
                        std::optional<NimboWidgetTimerData> timerData, std::optional<NimboWidgetButtonData> buttonData,
                        NimboWidgetAnalyticsData analyticsData)
        : NimboAbstractWidgetControllerData(id, std::move(analyticsData)),
          ContentData(std::move(contentData)),
          TimerData(std::move(timerData)),
          ButtonData(std::move(buttonData)) {}

    // The template comes first, the content's data second. If either is empty no content is
    // created, and the widget hides.
    NimboWidgetContentDataPair ContentData;
    std::optional<NimboWidgetTimerData> TimerData;
    std::optional<NimboWidgetButtonData> ButtonData;
};

struct NimboBaseWidgetContentData : NimboAbstractWidgetContentData {
    NimboBaseWidgetContentData(NimboWidgetId id, float contentHeight)
        : NimboAbstractWidgetContentData(id), ContentHeight(contentHeight) {}

    float GetContentHeight() const { return ContentHeight; }

    // Fixed at construction. A content that measures itself, such as the promo one, reports its
    // calculated height instead.
    const float ContentHeight;
};

}  // namespace quillora::widgets
