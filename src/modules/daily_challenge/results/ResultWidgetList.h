#pragma once

#include <memory>

#include "modules/daily_challenge/results/DailyChallengeGameResultScreenSettings.h"
#include "modules/daily_challenge/results/DailyChallengeWidgetAdapter.h"
#include "modules/daily_challenge/results/ResultLayout.h"
#include "ui/framework/lists/GuidedScroll.h"

namespace quillora::daily {

/// The widgets at the end of a result screen's content. With any of them the content scrolls; without, it fills the
/// window.
class ResultWidgetList : public engine::Component {
public:
    using Adapter = DailyChallengeWidgetAdapterBase;

    /// In place of those before. They wait hidden for their `Entrance`.
    void UpdateWidgets(const DailyChallengeGameResultScreenSettings& settings);
    /// Of those that still exist.
    std::vector<std::string> Names() const;

    /// Shows all, and describes how they rise into their places.
    engine::Sequence Entrance();
    /// One after another; a widget that is gone or hidden, before its turn or during it, is passed over.
    engine::Routine PlayIsolatedAnimations();
    /// From the widget that the player was shown last.
    engine::Routine ReturnToTop() { return _guide.ReturnToTop(); }
    engine::Sequence FadeOut(float duration) const;

    // Once each, until the other is called.
    void Subscribe();
    void Unsubscribe();
    void OnScreenShow();
    void OnScreenHide();
    void OnWidgetTerminationRequest(const widgets::NimboWidgetId& id);
    void OnOrientationChanged();
    /// Everything stays where it is, until the screen is shown again.
    void Freeze();

protected:
    void onRectChanged() override;

private:
    engine::Object& Content() const { return _layoutGroup->object(); }
    template <class Call, class... Values>
    void TellAll(Call call, const Values&... values);
    void Clear();
    void Add(std::unique_ptr<Adapter> adapter);
    void AddEmptySpaces(std::size_t count);
    void PutInOrder();
    void OnWidgetStateChanged();
    void UpdateWidgetLayout(bool hasWidgets);
    void EndAtAWidget();

    engine::Ref<engine::ScrollView> _scrollRect;
    engine::Ref<engine::VerticalLayoutGroup> _layoutGroup;
    engine::Ref<engine::ContentSizeFitter> _contentSizeFitter;
    engine::TemplateOf<engine::LayoutElement> _emptySpacePrefab;
    std::vector<engine::Ref<DailyChallengeWinScreenDynamicEmptySpace>> _dynamicEmptySpaces;
    std::vector<engine::Ref<DailyChallengeWinScreenWidgetsDependentLayoutElement>> _widgetsDependentElements;

    std::vector<std::unique_ptr<Adapter>> _widgets;         ///< by priority
    std::vector<engine::Ref<engine::Object>> _emptySpaces;  ///< each follows the widget of its index
    bool _isSubscribed = false;
    float _playersPlace = 1;  ///< in the content, while the screen is hidden
    ui::GuidedScroll _guide{this, _scrollRect, 0.3f};

    REFLECT(ResultWidgetList, (engine::Component), _scrollRect, _layoutGroup, _contentSizeFitter, _emptySpacePrefab,
            _dynamicEmptySpaces, _widgetsDependentElements)
};

}  // namespace quillora::daily
