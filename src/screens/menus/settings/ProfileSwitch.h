#pragma once

#include "ui/kit/buttons/NimboToggle.h"

namespace quillora::menus {

/// A field of the player's profile that is on or off; templates call it by its name.
struct ProfileField;

}  // namespace quillora::menus

template <>
struct engine::Reader<const quillora::menus::ProfileField*> {
    static void read(const Value& value, const quillora::menus::ProfileField*& out, ReadScope&);
};

namespace quillora::menus {

/// Makes a row of the settings turn one field of the player's profile on and off:
///
///     "ProfileSwitch": { "field": "IsAutolock", "action": "autolock" }
class ProfileSwitch : public engine::Component {
public:
    /// As the profile has it now.
    void Show();
    /// `placement` is where the row stands, in analytics.
    void Subscribe(std::string placement);
    void Unsubscribe() { _toggle->Unsubscribe(); }

private:
    void Turn(bool on, const std::string& placement);

    engine::Ref<kit::NimboToggle> _toggle;
    const ProfileField* _field = nullptr;
    std::string _action;  ///< what analytics calls it; empty: nothing is reported

    REFLECT(ProfileSwitch, (engine::Component), _toggle, _field, _action)
};

}  // namespace quillora::menus
