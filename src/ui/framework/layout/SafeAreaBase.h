#pragma once

#include "core/log/Tag.h"
#include "engine/base/Event.h"
#include "engine/object/Component.h"
#include "ui/framework/windows/NimboScreenOrientation.h"

namespace quillora::ui {

/// Keeps a part of a window clear of the status bar, cut-outs and the navigation bar. Windows apply theirs when they
/// are first shown and tell it when the screen turns.
class SafeAreaBase : public engine::Component {
public:
    static inline const log::Tag Tag{"[SafeArea]"};

    engine::Event<> Applied;
    bool IsApplied() const { return _isApplied; }

    virtual void Apply() = 0;
    /// With what the platform says now, also while updates of the safe area are paused.
    virtual void ApplyForce() { Apply(); }
    virtual void OnRotate(NimboScreenOrientation newOrientation) = 0;

protected:
    void ReportApplied() {
        _isApplied = true;
        Applied.raise();
    }

private:
    bool _isApplied = false;

    REFLECT(SafeAreaBase, (engine::Component))
};

}  // namespace quillora::ui
