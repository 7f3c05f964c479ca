#pragma once

#include "engine/ui/ScrollView.h"
#include "ui/widgets/profile/MeWindowSettings.h"

namespace quillora::widgets {

/// On a tablet the list and the panel stand side by side. On a phone each fills the window, and the panel waits beside
/// the screen.
class MeWindowLayoutConfigurator : public engine::Component {
public:
    void Configure(float tabBarHeight, const MeWindowLayoutSettings& layout);
    /// The window's fade leaves the tab bar alone.
    void UpdateFadeImageSize(float tabBarHeight);
    void UpdateInnerContentLayout(float tabBarHeight, const MeWindowElementContentPaddingSettings& padding,
                                  const MeWindowLayoutSettings& layout);
    /// The list scrolls only when it has no room.
    void UpdateScrollAvailability();
    void ResetScrollPosition();

private:
    void UpdateTabletsLayout(const MeWindowLayoutSettings& layout);
    void UpdatePhonesLayout();

    engine::Ref<engine::RectTransform> _controlsParent, _innerControlsParent, _controlsViewport;
    engine::Ref<engine::ScrollView> _controlsScroll;
    engine::Ref<engine::Object> _verticalSeparator;
    engine::Ref<engine::RectTransform> _contentParent, _innerContentParent, _fadeImageRect, _fullRect;

    REFLECT(MeWindowLayoutConfigurator, (engine::Component), _controlsParent, _innerControlsParent, _controlsViewport,
            _controlsScroll, _verticalSeparator, _contentParent, _innerContentParent, _fadeImageRect, _fullRect)
};

}  // namespace quillora::widgets
