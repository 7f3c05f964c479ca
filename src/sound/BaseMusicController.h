#pragma once

#include "sound/BaseMixerController.h"

namespace quillora::sound {

enum class SwitchPlaylistsTransitionType {
    Instant,
    Crossfade,
    FadeInFadeOut,  ///< the new playlist begins when the old one is silent
};
ENUM_NAMES(SwitchPlaylistsTransitionType, Instant, Crossfade, FadeInFadeOut)

/// Plays one playlist at a time, clip after clip and then again.
class BaseMusicController {
public:
    BaseMusicController(BaseMixerController& mixer, bool mute) : _mixer(mixer), _mute(mute) {}

    /// Each clip fades in. `Instant` doesn't fade at all.
    void PlayPlaylist(
        const MusicPlaylist& musicPlaylist,
        SwitchPlaylistsTransitionType switchPlaylistsTransitionType = SwitchPlaylistsTransitionType::Instant,
        float fadeInDurationSeconds = 0, float fadeOutDurationSeconds = 0);
    void StopCurrentMusicPlaylist();
    void UpdateMute(bool mute);

private:
    void SetCurrentMusicPlaylist(const MusicPlaylist& musicPlaylist, float fadeInDurationSeconds);
    void FadeOutCurrentMusicPlaylist(float fadeOutDurationSeconds);
    engine::Routine PlayMusicPlaylist(MusicPlaylist musicPlaylist, float fadeInDurationSeconds);

    BaseMixerController& _mixer;
    bool _mute;
    std::optional<std::string> _currentMusicPlaylist;  // its id
    engine::RoutineHandle _currentMusicPlaylistRoutine;
    std::function<void()> _currentMusicFadedOutCallback;  // starts the playlist that waits for silence
    std::uint64_t _fadeOut = 0, _lastFadeOut = 0;         // the one of the current playlist; 0 for none
};

}  // namespace quillora::sound
