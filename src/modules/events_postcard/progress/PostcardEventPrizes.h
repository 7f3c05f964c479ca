#pragma once

// From the values that a balance names to the ids of the event's configuration. An id of 0 is none.

#include "modules/events_core/config/MasterConfig.h"

namespace quillora::events {
class SubControllerAwards;
}

namespace quillora::postcard {

class PostcardEventAwardsController {
public:
    PostcardEventAwardsController(const events::SubControllerAwards& service,
                                  std::vector<events::MasterConfigEventAward> awards)
        : _service(service), _awards(std::move(awards)) {}

    /// Has the medals' pictures downloaded.
    void Cache() const;
    void UseNewAwards(std::vector<events::MasterConfigEventAward> configAwards);

    std::uint32_t GetAwardId(std::uint32_t value) const;
    std::optional<std::uint32_t> SelectValue(std::optional<std::uint32_t> value) const {
        return value ? std::optional(GetAwardId(*value)) : std::nullopt;
    }
    std::uint32_t GetAnyAwardId() const { return _awards.empty() ? 0 : _awards.front().AwardId; }
    void TryClaimAward(std::uint32_t stage) const;

private:
    const events::SubControllerAwards& _service;
    std::vector<events::MasterConfigEventAward> _awards;
};

/// Avatars are named, but this type of event grants none.
class PostcardEventAvatarsController {
public:
    explicit PostcardEventAvatarsController(std::vector<events::MasterConfigEventAvatar> avatars)
        : _avatars(std::move(avatars)) {}

    void Cache() const {}
    void TryClaimAvatar(std::uint32_t /*id*/) const {}
    void UseNewAvatars(std::vector<events::MasterConfigEventAvatar> avatars) { _avatars = std::move(avatars); }

    bool IsAvatars() const { return !_avatars.empty(); }
    std::uint32_t GetAvatarId(std::uint32_t value) const;
    std::optional<std::uint32_t> SelectValue(std::optional<std::uint32_t> value) const {
        return value ? std::optional(GetAvatarId(*value)) : std::nullopt;
    }
    std::uint32_t GetAny() const { return _avatars.empty() ? 0 : _avatars.front().AvatarId; }

private:
    std::vector<events::MasterConfigEventAvatar> _avatars;
};

}  // namespace quillora::postcard
