#pragma once

#include "engine/text/Label.h"
#include "localization/LocalizationController.h"
#include "localization/components/Mirroring.h"
#include "localization/fonts/TmpFontsControllerBase.h"

namespace quillora::localization {

/// Base of the components that keep a label in step with the language and its fonts.
class LocalizedTmpComponent : public engine::Component {
public:
    localization::ProjectFontStyle FontStyle = localization::ProjectFontStyle::BodyDefault;
    bool NeedUpdateFontStyleSettings = true;  ///< the font's size and spacing too

    /// The text, the font or the place has been updated.
    engine::Event<> Changed;

    /// Sets the component up, once. It happens by itself before the first frame; whoever needs the label's size
    /// earlier, or on an object that is switched off, calls it.
    void Start();

    localization::ProjectFontStyle ProjectFontStyle() const { return FontStyle; }
    void SetProjectFontStyle(localization::ProjectFontStyle style);

protected:
    void onStarted() override { Start(); }

    // The program's own; others may say otherwise.
    virtual engine::Ref<LocalizationControllerBase> CreateLocalizationController();
    virtual engine::Ref<TmpFontsControllerBase> CreateFontsController();

    virtual engine::Ref<engine::Label> FindLabel() { return get<engine::Label>(); }
    virtual void OnLanguageChange() {}
    virtual void OnTextComponentsUpdate() {}
    virtual void UpdateFonts();

    bool IsInitialized() const { return _isInitialized; }
    bool IsArabic() const { return _localizationController && _localizationController->IsArabic(); }
    /// Turns the label round for languages from right to left, and back for others.
    void Mirror(bool inversePosition) { _mirroring.Apply(IsArabic(), inversePosition); }

    engine::Ref<LocalizationControllerBase> _localizationController;
    engine::Ref<TmpFontsControllerBase> _fontsController;
    engine::Ref<engine::Label> _textField;

private:
    bool _isInitialized = false;
    Mirroring _mirroring;

    REFLECT(LocalizedTmpComponent, (engine::Component), FontStyle, NeedUpdateFontStyleSettings)
};

}  // namespace quillora::localization
