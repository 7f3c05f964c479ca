#pragma once

#include <optional>

#include "engine/base/Event.h"
#include "engine/object/Component.h"
#include "screens/board/styles/StyledSettings.h"

namespace quillora::board {

/// A component that gives its object one of the looks that differ by style. It announces itself to the
/// `GameWindowStyleController`, so it gets the style whenever it is made.
class StyledElementBase : public engine::Component {
public:
    virtual void TryApplyStyle(GameWindowStyle style) = 0;

    static engine::Event<StyledElementBase&>& OnElementInitialized();
    static engine::Event<StyledElementBase&>& OnElementDestroyed();

protected:
    void onCreated() override { OnElementInitialized().raise(*this); }
    void onDestroyed() override { OnElementDestroyed().raise(*this); }

    /// What the template names, or else that component of the own object.
    template <class Target>
    Target& OrOwn(engine::Ref<Target>& target) const {
        if (!target) target = get<Target>();
        return *target;
    }

private:
    REFLECT(StyledElementBase, (engine::Component))
};

/// One that takes its look from a table; without one it ignores every style. List `_settings` in the REFLECT line.
template <class T>
class StyledElement : public StyledElementBase {
public:
    void TryApplyStyle(GameWindowStyle style) override {
        if (_settings) ApplyStyle(_settings->GetData(style));
    }

protected:
    virtual void ApplyStyle(const T& data) = 0;

    std::optional<StyledObjectSettings<T>> _settings;
};

}  // namespace quillora::board
