#pragma once

#include "engine/object/Component.h"

namespace quillora::localization {

/// Turns an object with everything in it round for languages from right to left: put it on the content of a window.
/// Texts and pictures in it that must not be reversed turn themselves back, see LocalizedTmpTextField and
/// LocalizedRectTransform.
class TransformArabicFixer : public engine::Component {
public:
    void UpdateTransform();

protected:
    void onCreated() override;
    void onEnabled() override;
    virtual void OnUpdateTransform();

private:
    void OnLocalizationChanged();

    bool _isDirty = false;  // it waits for the object to be switched on
    bool _alreadyReverted = false;

    REFLECT(TransformArabicFixer, (engine::Component))
};

}  // namespace quillora::localization
