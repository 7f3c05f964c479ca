#pragma once

#include "engine/base/Event.h"
#include "localization/fonts/TmpFontFile.h"

namespace quillora::localization {

/// Knows the fonts of the current language.
class TmpFontsControllerBase : public engine::Tracked {
public:
    /// The program's one controller, for components that the service container doesn't make. None before it is ready.
    static engine::Ref<TmpFontsControllerBase> Instance() { return _Instance; }

    /// The fonts are others now.
    engine::Event<> FontsUpdated;
    virtual void InvokeFontsUpdated() { FontsUpdated.raise(); }
    /// None when there is no font for the style. It is gone with the next change of the fonts.
    virtual ITmpFont* GetFont(ProjectFontStyle style) const = 0;

protected:
    static engine::Ref<TmpFontsControllerBase> _Instance;

    REFLECT(TmpFontsControllerBase, (engine::Tracked))
};

}  // namespace quillora::localization
