#include "screens/menus/settings/ProfileSwitch.h"

#include "game/analytics/DudurazarAnalytics.h"
#include "game_data/profile/UserProfileManager.h"
#include "shell/services/SoundManager.h"
#include "ui/kit/Services.h"

namespace quillora::menus {

using kit::FindService;
using Profile = game::UserProfileManager;

namespace {

struct Field {
    std::string_view Name;
    bool (Profile::*IsOn)() const;
    void (Profile::*Set)(bool);
};
constexpr Field Fields[] = {{"IsSound", &Profile::IsSound, &Profile::SetSound},
                            {"IsMusic", &Profile::IsMusic, &Profile::SetMusic},
                            {"IsVibration", &Profile::IsVibration, &Profile::SetVibration},
                            {"IsAutolock", &Profile::IsAutolock, &Profile::SetAutolock},
                            {"IsAnimatedReactions", &Profile::IsAnimatedReactions, &Profile::SetAnimatedReactions}};

const Field& Named(std::string_view name) {
    for (const Field& field : Fields)
        if (field.Name == name) return field;
    throw std::invalid_argument(fmt::format("No switch of the profile is called \"{}\"", name));
}

}  // namespace

void ProfileSwitch::Show() {
    _toggle->SetStartValue(((*FindService<Profile>()).*Named(_field).IsOn)());
}

void ProfileSwitch::Subscribe(std::string placement) {
    _toggle->Subscribe([this, placement = std::move(placement)](bool on) { Turn(on, placement); });
}

void ProfileSwitch::Turn(bool on, const std::string& placement) {
    constexpr auto Off = shell::MuteReasonType::DisabledInSettings;
    auto& sounds = *FindService<shell::SoundManager>();
    const bool isForSounds = _field == "IsSound";
    if (on || !isForSounds) sounds.PlayButtonSwitch();
    if (isForSounds) on ? sounds.RemoveSoundMuteReason(Off) : sounds.AddSoundMuteReason(Off);
    ((*FindService<Profile>()).*Named(_field).Set)(on);
    if (!_action.empty())
        FindService<game::DudurazarAnalytics>()->SendSettingsAction(placement,
                                                                    fmt::format("{}_{}", _action, on ? "on" : "off"));
}

}  // namespace quillora::menus
