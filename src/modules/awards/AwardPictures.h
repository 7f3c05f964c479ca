#pragma once

#include <deque>
#include <set>

#include "modules/awards/AwardModels.h"
#include "modules/common/pictures/PictureLease.h"
#include "net/content/QLCSContentProvider.h"

namespace quillora::awards {

class AwardsMetaManager;

/// The pictures of the awards. However many ask for one, it is downloaded once and is in memory once, until its last
/// lease ends. Its name is its path on the hosts, such as "cups/03/thumbnail".
class AwardPictures : public engine::Tracked {
public:
    struct User {
        std::function<void(modules::PictureLease)> OnSuccess;
        std::function<void()> OnFailed;
    };

    AwardPictures(engine::Ref<net::VNetwork> network, const AwardsMetaManager& catalog);
    ~AwardPictures() override { forgetRefs(); }

    // Only a few downloads run at once; of the others those go first that somebody waits for, the newest before all.
    /// Somebody is waiting, so a failed download isn't repeated.
    void Provide(std::uint32_t awardId, AwardResourceType type, User user);
    /// Onto the device only, with the queue's patience.
    void Cache(std::uint32_t awardId, AwardResourceType type);

    std::size_t LoadedCount() const { return _loadedSprites.size(); }
    qlcs::QLCSContentProvider& QlcsContentProvider() { return _qlcsContentProvider; }

private:
    struct Source {
        std::string Path;
        std::uint32_t Crc;
    };
    struct LoadedSprite {
        engine::AssetSource::Loaded Assets;  ///< the sprite and its texture
        engine::Ref<engine::Sprite> Sprite;
        int Usages = 0;
    };

    std::optional<Source> SourceOf(std::uint32_t awardId, AwardResourceType type) const;
    void Load(const Source& source, std::vector<int> retryDelays);
    void HurryThoseAhead();
    void StartWaitingDownloads();
    /// Without a bundle the download has failed.
    void Finish(const std::string& path, const engine::Bundle* bundle);
    bool TryKeepPicture(const std::string& path, const engine::Bundle& bundle);
    modules::PictureLease Lease(const std::string& path);
    void Release(const std::string& path);

    const AwardsMetaManager& _catalog;
    qlcs::QLCSContentProvider _qlcsContentProvider;
    // By path.
    std::map<std::string, LoadedSprite> _loadedSprites;
    std::map<std::string, std::vector<User>> _loadingSprites;  ///< without a user: cached ahead
    std::deque<Source> _waiting;
    std::set<std::string> _running;  ///< the downloads
};

}  // namespace quillora::awards
