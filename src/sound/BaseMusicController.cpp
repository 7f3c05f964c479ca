/*
 * Plays playlists on the mixer, one coroutine handing over the clips of the current playlist one
 * after another. A switch either cuts the old playlist off or lets its clips fade while the
 * routine that fed them is already stopped. Each fade-out has a number, and zeroing `_fadeOut`
 * disowns it, so late reports from old clips change nothing.
 */
#include "sound/BaseMusicController.h"

#include "core/extensions/Collections.h"
#include "engine/app/Application.h"

namespace quillora::sound {

void BaseMusicController::PlayPlaylist(const MusicPlaylist& musicPlaylist,
                                       SwitchPlaylistsTransitionType switchPlaylistsTransitionType,
                                       float fadeInDurationSeconds, float fadeOutDurationSeconds) {
    switch (switchPlaylistsTransitionType) {
        case SwitchPlaylistsTransitionType::Instant:
            StopCurrentMusicPlaylist();
            SetCurrentMusicPlaylist(musicPlaylist, 0);
            break;
        case SwitchPlaylistsTransitionType::Crossfade:
            // A playlist still waiting for silence is dropped here; left in place, a later
            // fade-out could start it.
            _currentMusicFadedOutCallback = nullptr;
            if (!_fadeOut) FadeOutCurrentMusicPlaylist(fadeOutDurationSeconds);
            SetCurrentMusicPlaylist(musicPlaylist, fadeInDurationSeconds);
            break;
        case SwitchPlaylistsTransitionType::FadeInFadeOut:
            // Set before the fade begins, which may call back at once. If B and then C are
            // requested while A fades, C replaces B and the running fade goes on.
            _currentMusicFadedOutCallback = [=, this] {
                SetCurrentMusicPlaylist(musicPlaylist, fadeInDurationSeconds);
            };
            if (!_fadeOut) FadeOutCurrentMusicPlaylist(fadeOutDurationSeconds);
            break;
    }
}

void BaseMusicController::SetCurrentMusicPlaylist(const MusicPlaylist& musicPlaylist, float fadeInDurationSeconds) {
    _currentMusicPlaylistRoutine.stop();
    _fadeOut = 0;
    _currentMusicPlaylist = musicPlaylist.Id;
    _currentMusicPlaylistRoutine = _mixer.start(PlayMusicPlaylist(musicPlaylist, fadeInDurationSeconds));
}

void BaseMusicController::StopCurrentMusicPlaylist() {
    _currentMusicFadedOutCallback = nullptr;
    _fadeOut = 0;
    _currentMusicPlaylistRoutine.stop();
    if (const auto playlist = std::exchange(_currentMusicPlaylist, std::nullopt)) _mixer.StopAll(*playlist);
}

void BaseMusicController::FadeOutCurrentMusicPlaylist(float fadeOutDurationSeconds) {
    _currentMusicPlaylistRoutine.stop();  // no further clip
    _fadeOut = ++_lastFadeOut;
    // Once for each clip, of which there may be none.
    const auto onFadedOut = [this, fadeOut = _fadeOut] {
        // If two clips fade under number 3, the first to end sets `_fadeOut` to 0; the second
        // finds 3 != 0 and returns.
        if (fadeOut != _fadeOut) return;
        _fadeOut = 0;
        if (const auto next = std::exchange(_currentMusicFadedOutCallback, nullptr)) next();
    };
    if (_currentMusicPlaylist && _mixer.GetPlayingSounds(*_currentMusicPlaylist) > 0)
        _mixer.StopAll(*_currentMusicPlaylist, fadeOutDurationSeconds, onFadedOut);
    else
        onFadedOut();
}

// Takes the playlist by value, since the routine outlives the call and shuffles its own copy.
// Unless the list is empty, only stopping the handle ends it.
engine::Routine BaseMusicController::PlayMusicPlaylist(MusicPlaylist musicPlaylist, float fadeInDurationSeconds) {
    auto& clips = musicPlaylist.AudioClipModels;
    while (!clips.empty()) {
        if (musicPlaylist.ShuffleClips) extensions::Shuffle(clips, engine::app().random());
        for (const AudioClipModel& clip : clips) {
            // Shared with the callback, which the mixer may still hold after this routine is
            // stopped.
            const auto isFinished = std::make_shared<bool>(false);
            _mixer.Play(
                musicPlaylist.Id, clip, _mute, AudioCategory::Music, 0, 1, [isFinished] { *isFinished = true; },
                fadeInDurationSeconds);
            while (!*isFinished) co_await engine::nextFrame();
        }
    }
}

void BaseMusicController::UpdateMute(bool mute) {
    _mute = mute;
    _mixer.SetCategoryMute(AudioCategory::Music, mute);
}

}  // namespace quillora::sound
