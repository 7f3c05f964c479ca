/*
 * Joins layout, focus and fading for one banner: the owner of the row calls `PreConfigure` and
 * `FocusChanged`, while the banner uses the `IBannerHolder` side, puts its content below
 * `ContentParent` and listens for focus.
 */
#pragma once

#include "engine/motion/Motion.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/LayoutGroup.h"
#include "modules/common/banners/IBannerHolder.h"

namespace quillora::events {

/// A place for a banner in a row of them, which fades in and out.
class SimpleBannerHolder : public engine::Component, public modules::IBannerHolder {
public:
    /// Unseen, and as wide as that.
    void PreConfigure(float requiredWidth);
    virtual void FocusChanged(bool isFocus);

    engine::RectTransform& ContentParent() const override { return *_contentParent; }
    bool IsFocus() const override { return _isFocus; }
    engine::Event<bool>& OnFocusChanged() override { return _onFocusChanged; }
    void DoAnimationShow(bool isFirstShow, std::function<void()> onDone) override;
    // The place keeps its width while it fades and afterwards; only `DoDestroy` takes it out of
    // the row.
    void DoAnimationHide(std::function<void()> onDone) override { Fade(0, std::move(onDone)); }
    void DoDestroy() override { object().destroy(); }

protected:
    // Listeners hear a last loss of focus, even if the place had none, so nobody goes on taking
    // the banner for focused.
    void onDestroyed() override { FocusChanged(false); }

private:
    void Fade(float alpha, std::function<void()> onDone);

    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<engine::LayoutElement> _layoutElement;
    engine::Ref<engine::RectTransform> _contentParent;

    engine::Animation _tween{this};
    bool _isFocus = false;
    engine::Event<bool> _onFocusChanged;

    REFLECT(SimpleBannerHolder, (engine::Component), _canvasGroup, _layoutElement, _contentParent)
};

}  // namespace quillora::events
