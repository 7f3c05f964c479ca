#pragma once

#include "engine/base/Event.h"
#include "engine/motion/Routine.h"
#include "engine/text/Label.h"
#include "ui/widgets/standard/NimboBaseWidgetData.h"

namespace quillora::widgets {

/// The countdown in a widget's header. It goes away when the time has passed.
class NimboWidgetTimer : public engine::Component {
public:
    virtual void Initialize(NimboWidgetTimerData data) { Data = std::move(data); }
    /// It runs on while the screen is switched off, until it is stopped.
    virtual void StartTimer();
    virtual void StopTimer(bool andHide);
    engine::RectTransform& Rect() const { return *_root; }

    engine::Event<> TextUpdated;

protected:
    virtual void OnTextUpdated() { TextUpdated.raise(); }
    virtual void OnLanguageChanged();
    virtual void UpdateText(core::TimeSpan timeSpan);
    virtual void UpdateSize();
    void onDestroyed() override { StopTimer(false); }

    std::optional<NimboWidgetTimerData> Data;

private:
    void Tick();

    engine::Ref<engine::Label> _text;
    engine::Ref<engine::RectTransform> _root;
    bool _updateSize = false;
    float _iconWith = 0, _space = 0;

    engine::RoutineHandle _timer;
    engine::Subscription _languageChanged;

    REFLECT(NimboWidgetTimer, (engine::Component), _text, _root, _updateSize, _iconWith, _space)
};

}  // namespace quillora::widgets
