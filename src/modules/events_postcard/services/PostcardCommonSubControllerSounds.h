#pragma once

#include "modules/events_core/services/CommonEventSounds.h"
#include "sound/PlaybackController.h"

namespace quillora::postcard {

/// The names are the ids of sounds that an event brings with it.
enum class PostcardCommonSoundPlacement { event_postcard_win };
ENUM_NAMES(PostcardCommonSoundPlacement, event_postcard_win)

class PostcardCommonSubControllerSounds : public events::CommonEventSoundsControllerSimple {
public:
    void PlaySound(std::uint32_t eventId, std::string_view soundId) const {
        sound::PlaybackController::PlaySound(std::string(soundId) + GetMarker(eventId));
    }
    void PlaySound(std::uint32_t eventId, PostcardCommonSoundPlacement sound) const {
        PlaySound(eventId, engine::enumName(sound));
    }
};

}  // namespace quillora::postcard
