/*
 * Describes what can be played and where the descriptions come from. Clips are grouped into sounds
 * and playlists, each with an id, and a settings object offers both lists together with a priority
 * that decides between equal ids. One implementation has its lists filled in as reflected fields,
 * the other receives them in its constructor and keeps them constant.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/sound/AudioClip.h"

namespace quillora::sound {

struct AudioClipModel {
    engine::Ref<engine::AudioClip> AudioClip;
    // With both left at 1 the range is a single value.
    float MinPitch = 1, MaxPitch = 1;  ///< each play takes one in between
    float VolumeFactor = 1;            ///< 0 to 1

    float GetRandomPitchBetweenMinAndMax() const;

    REFLECT(AudioClipModel, (), AudioClip, MinPitch, MaxPitch, VolumeFactor)
};

struct SoundModel {
    std::string Id;
    // Compared with the number of plays already running, so a fraction works like the next whole
    // number: 2.5 still lets a third play start, but not a fourth.
    float MaxCountSameTime = 0;                   ///< 0: as many as are started
    std::vector<AudioClipModel> AudioClipModels;  ///< each play takes one of them

    REFLECT(SoundModel, (), Id, MaxCountSameTime, AudioClipModels)
};

struct MusicPlaylist {
    std::string Id;
    // The order is drawn anew for each pass through the list, not just once.
    bool ShuffleClips = false;
    bool SavePositionBetweenReloads = false;
    std::vector<AudioClipModel> AudioClipModels;

    REFLECT(MusicPlaylist, (), Id, ShuffleClips, SavePositionBetweenReloads, AudioClipModels)
};

/// A source of sounds and playlists.
class ISoundEngineSettings {
public:
    virtual ~ISoundEngineSettings() = default;
    // The lists are returned by reference and live only as long as the settings object; whoever
    // needs them longer has to copy.
    virtual const std::vector<SoundModel>& SoundsModels() const = 0;
    virtual const std::vector<MusicPlaylist>& Playlists() const = 0;
    virtual std::uint8_t Priority() const = 0;

    REFLECT(ISoundEngineSettings, ())
};

class SoundEngineSettingsScriptable : public engine::Settings, public ISoundEngineSettings {
public:
    const std::vector<SoundModel>& SoundsModels() const override { return _soundModels; }
    const std::vector<MusicPlaylist>& Playlists() const override { return _playlists; }
    std::uint8_t Priority() const override { return _priority; }

private:
    std::vector<SoundModel> _soundModels;
    std::vector<MusicPlaylist> _playlists;
    // About the middle of 0 to 255, which leaves room for settings that should win and for some
    // that should yield.
    std::uint8_t _priority = 127;

    REFLECT(SoundEngineSettingsScriptable, (engine::Settings, ISoundEngineSettings), _soundModels, _playlists,
            _priority)
};

class SoundEngineSettingsDynamic : public engine::Tracked, public ISoundEngineSettings {
public:
    SoundEngineSettingsDynamic(std::vector<SoundModel> soundModels, std::vector<MusicPlaylist> playlists,
                               std::uint8_t priority)
        : _soundModels(std::move(soundModels)), _playlists(std::move(playlists)), _priority(priority) {}

    const std::vector<SoundModel>& SoundsModels() const override { return _soundModels; }
    const std::vector<MusicPlaylist>& Playlists() const override { return _playlists; }
    std::uint8_t Priority() const override { return _priority; }

private:
    // Being const, the lists can't change after construction, so references handed out stay valid
    // for the life of the object.
    const std::vector<SoundModel> _soundModels;
    const std::vector<MusicPlaylist> _playlists;
    const std::uint8_t _priority;

    REFLECT(SoundEngineSettingsDynamic, (engine::Tracked, ISoundEngineSettings))
};

}  // namespace quillora::sound
