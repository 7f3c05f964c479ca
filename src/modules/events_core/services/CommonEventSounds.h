#pragma once

#include "sound/SoundEngineSettings.h"

namespace quillora::events {

/// The sounds that an event type's events bring with them. Each is played by its id with the event's marker behind it:
///
///     PlaybackController::PlaySound("flip" + sounds.GetMarker(eventId));
///
/// They are known for as long as this lives, or until they are removed.
class CommonEventSoundsControllerBase {
public:
    virtual ~CommonEventSoundsControllerBase();

    /// One of the game's own sounds.
    void Initialize(std::string clickId) { _clickId = std::move(clickId); }
    void SoundClick() const;

protected:
    /// In place of those with the same marker. The given settings stay as they are.
    void Add(const std::string& marker, const sound::ISoundEngineSettings& settings);
    void Remove(const std::string& marker);
    /// The id has no marker.
    bool Has(const std::string& marker, std::string_view soundId) const;

private:
    std::string _clickId;
    std::map<std::string, std::unique_ptr<sound::SoundEngineSettingsDynamic>> _settings;
};

class CommonEventSoundsControllerSimple : public CommonEventSoundsControllerBase {
public:
    static std::string GetMarker(std::uint32_t eventId) { return fmt::format("_{}", eventId); }
    void AddSettings(std::uint32_t eventId, const sound::ISoundEngineSettings& settings) {
        Add(GetMarker(eventId), settings);
    }
    void RemoveSettings(std::uint32_t eventId) { Remove(GetMarker(eventId)); }
};

/// For events whose parts have sounds of their own.
class CommonEventSoundsControllerParted : public CommonEventSoundsControllerBase {
public:
    static std::string GetMarker(std::uint32_t eventId, std::uint32_t part) {
        return fmt::format("_{}_{}", eventId, part);
    }
    void AddSettings(std::uint32_t eventId, std::uint32_t part, const sound::ISoundEngineSettings& settings) {
        Add(GetMarker(eventId, part), settings);
    }
    void RemoveSettings(std::uint32_t eventId, std::uint32_t part) { Remove(GetMarker(eventId, part)); }
    bool HasSound(std::uint32_t eventId, std::uint32_t part, std::string_view soundId) const {
        return Has(GetMarker(eventId, part), soundId);
    }
};

}  // namespace quillora::events
