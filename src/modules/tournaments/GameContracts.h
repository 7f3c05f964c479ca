#pragma once

// What the module needs of the game. Whoever implements one of these is `engine::Tracked` as well.

#include <functional>
#include <optional>

#include "engine/assets/Template.h"
#include "engine/base/Event.h"

namespace engine {
class RectTransform;
class Sprite;
}  // namespace engine
namespace quillora::ui {
class IWindowsManager;
}

namespace quillora::tournaments {

struct TournamentsEventProgressData;

/// The game plays the levels and tells how they went.
class ITournamentsAppStateSender {
public:
    virtual ~ITournamentsAppStateSender() = default;
    /// To play against others of the same strength; below 1 the game has no groups.
    virtual int ScoreGroup() const = 0;
    /// The player wants to play; on tablets, a question of the game points at the button.
    virtual void PlayLevelRequested(engine::RectTransform* button) = 0;

    /// With the player's score, once for each finished level that counts.
    engine::Event<int> OnLevelCompleted;

    REFLECT(ITournamentsAppStateSender, ())
};

class ITournamentsUiAdapter {
public:
    virtual ~ITournamentsUiAdapter() = default;
    /// Of the present scene; none while nothing can be shown.
    virtual ui::IWindowsManager* GetWindowsManager() const = 0;
    /// A popup waits for the controller's `TryShowPendingPopUp`, or doesn't any more.
    virtual void RequestShowPopUp() = 0;
    virtual void CancelRequestShowPopup() = 0;
    virtual void OnLeaderboardsOpened() = 0;
    virtual void OnLeaderboardsClosed() = 0;

    REFLECT(ITournamentsUiAdapter, ())
};

enum class TournamnetsSoundPlacement { click };
ENUM_NAMES(TournamnetsSoundPlacement, click)

class ITournamentsSoundsAdapter {
public:
    virtual ~ITournamentsSoundsAdapter() = default;
    virtual void SoundRequested(TournamnetsSoundPlacement placement) = 0;

    REFLECT(ITournamentsSoundsAdapter, ())
};

class PlayerAvatarView;

/// For a game whose players have avatars.
class IPlayerAvatarController {
public:
    using OnLoaded = std::function<void(bool isSuccess, engine::Ref<engine::Sprite>)>;

    virtual ~IPlayerAvatarController() = default;
    virtual bool AreAvatarsEnabled() const = 0;
    /// Those that are prizes.
    virtual bool AreSpecialAvatarsEnabled() const = 0;
    virtual engine::TemplateOf<PlayerAvatarView> AvatarViewPrefab() const = 0;
    virtual engine::Ref<engine::Sprite> DefaultAvatarSprite() const = 0;
    virtual void LoadAvatar(std::uint32_t avatarId, OnLoaded onLoaded) = 0;
    virtual void LoadAvatar(const std::string& userName, bool isPlayer, std::uint32_t avatarId, OnLoaded onLoaded) = 0;
    virtual int GetUserStage(const std::string& userName, bool isPlayer) const = 0;
    virtual void ReleaseAvatar(engine::Ref<engine::Sprite> avatar) = 0;
    /// Fetches them ahead.
    virtual void CacheAvatars(const std::vector<std::uint32_t>& avatarIds) = 0;
    virtual void ClaimAvatar(std::uint32_t avatarId, std::string_view source) = 0;
    /// The player wears it from now on.
    virtual void SetAvatar(std::uint32_t avatarId) = 0;

    REFLECT(IPlayerAvatarController, ())
};

}  // namespace quillora::tournaments
