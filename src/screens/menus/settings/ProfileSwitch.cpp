/*
 * Ties a toggle to one on/off field of the profile through a table of names, getters and setters.
 * When a template is read, the name becomes a pointer into that table; Show reads the profile
 * through it and Turn writes through it. The pointer is null until then and is used unchecked, so
 * a template has to name a field.
 */
#include "screens/menus/settings/ProfileSwitch.h"

#include "engine/base/Value.h"
#include "game/analytics/DudurazarAnalytics.h"
#include "game_data/profile/UserProfileManager.h"
#include "shell/services/SoundManager.h"
#include "ui/kit/Services.h"

namespace quillora::menus {

using kit::FindService;
using Profile = game::UserProfileManager;

struct ProfileField {
    std::string_view Name;
    bool (Profile::*IsOn)() const;
    void (Profile::*Set)(bool);
};

namespace {

// The names are what templates write as "field", so renaming one breaks them. Turn also compares
// against "IsSound".
constexpr ProfileField Fields[] = {
    {"IsSound", &Profile::IsSound, &Profile::SetSound},
    {"IsMusic", &Profile::IsMusic, &Profile::SetMusic},
    {"IsVibration", &Profile::IsVibration, &Profile::SetVibration},
    {"IsAutolock", &Profile::IsAutolock, &Profile::SetAutolock},
    {"IsAnimatedReactions", &Profile::IsAnimatedReactions, &Profile::SetAnimatedReactions}};

}  // namespace

void ProfileSwitch::Show() {
    _toggle->SetStartValue(((*FindService<Profile>()).*_field->IsOn)());
}

void ProfileSwitch::Subscribe(std::string placement) {
    _toggle->Subscribe([this, placement = std::move(placement)](bool on) { Turn(on, placement); });
}

void ProfileSwitch::Turn(bool on, const std::string& placement) {
    constexpr auto Off = shell::MuteReasonType::DisabledInSettings;
    auto& sounds = *FindService<shell::SoundManager>();
    const bool isForSounds = _field->Name == "IsSound";
    // Turning the sounds off is the one change that makes no switch sound.
    if (on || !isForSounds) sounds.PlayButtonSwitch();
    // Only the reason that belongs to this setting is added or removed; others stay untouched.
    if (isForSounds) on ? sounds.RemoveSoundMuteReason(Off) : sounds.AddSoundMuteReason(Off);
    ((*FindService<Profile>()).*_field->Set)(on);
    // With the action "autolock", turning the switch on reports "autolock_on" and turning it off
    // "autolock_off".
    if (!_action.empty())
        FindService<game::DudurazarAnalytics>()->SendSettingsAction(placement,
                                                                    fmt::format("{}_{}", _action, on ? "on" : "off"));
}

}  // namespace quillora::menus

void engine::Reader<const quillora::menus::ProfileField*>::read(const Value& value,
                                                                const quillora::menus::ProfileField*& out, ReadScope&) {
    using namespace quillora::menus;
    // The result points into a constant table that lasts as long as the program, so nobody has to
    // free it. An unknown name fails at reading, with its line in the template.
    const auto field = std::ranges::find(Fields, value.asString(), &ProfileField::Name);
    if (field == std::end(Fields))
        throw ValueError(value.line(), "the profile has no switch \"" + value.asString() + "\"");
    out = field;
}
