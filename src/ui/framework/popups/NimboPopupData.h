#pragma once

#include <functional>
#include <optional>
#include <string>

namespace quillora::ui {

struct NimboPopupButtonData {
    std::string ButtonTextKey;
    std::function<void()> ButtonClick;
};

/// What the common popup says and what its buttons do. The texts are given by their keys. Closing the popup is up to
/// the buttons' actions.
struct NimboPopupData {
    /// Without an action of its own the back key acts like the first button.
    NimboPopupData(std::string titleKey, std::string textKey, std::string screenId, NimboPopupButtonData button1,
                   std::optional<NimboPopupButtonData> button2 = std::nullopt,
                   std::function<void()> backButtonClick = nullptr)
        : TitleKey(std::move(titleKey)),
          TextKey(std::move(textKey)),
          ScreenId(std::move(screenId)),
          Button1Data(std::move(button1)),
          Button2Data(std::move(button2)),
          BackButtonClick(backButtonClick ? std::move(backButtonClick) : Button1Data.ButtonClick) {}
    /// The same, above all canvases of a lower order.
    NimboPopupData(std::string titleKey, std::string textKey, std::string screenId, NimboPopupButtonData button1,
                   std::optional<NimboPopupButtonData> button2, bool overrideSorting, int sortingOrder,
                   std::function<void()> backButtonClick = nullptr)
        : NimboPopupData(std::move(titleKey), std::move(textKey), std::move(screenId), std::move(button1),
                         std::move(button2), std::move(backButtonClick)) {
        OverrideSorting = overrideSorting;
        SortingOrder = sortingOrder;
    }

    std::string TitleKey, TextKey;
    std::string ScreenId;
    NimboPopupButtonData Button1Data;
    std::optional<NimboPopupButtonData> Button2Data;
    bool OverrideSorting = false;
    int SortingOrder = 0;
    std::function<void()> BackButtonClick;
};

}  // namespace quillora::ui
