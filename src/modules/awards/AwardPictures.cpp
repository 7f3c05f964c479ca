/*
 * Gets pictures of awards from memory, from the device or by download, and lends them out under a
 * count of users. A request enters _loadingSprites, waits in _waiting, moves to _running when a
 * slot is free and ends in Finish, which serves everybody who asked meanwhile. Requests with a
 * user go to the front of the queue and those made ahead to the back. Callbacks may come back into
 * this object or destroy it, so the state is settled before they are called.
 */
#include "modules/awards/AwardPictures.h"

#include "modules/awards/Constants.h"
#include "modules/awards/backend/AwardsMetaManager.h"
#include "net/Call.h"

namespace quillora::awards {

using modules::PictureLease;

namespace {

/// By `AwardResourceType`, like the checksums in the catalog.
constexpr std::string_view ResourceNames[] = {"thumbnail", "full_screen"};

/// A screen of awards must leave some of the request queue's slots to the rest of the game, however slow its host is.
constexpr std::size_t MostDownloadsAtOnce = 4;

/// A bundle's only file under another name, which its assets then have.
class RenamedFile : public engine::AssetSource {
public:
    // Only a reference to the bundle is kept, so it must outlive this object, and it must have a
    // file. "cups/03/thumbnail" with a file "a.png" becomes "cups/03/thumbnail.png".
    RenamedFile(const engine::Bundle& bundle, const std::string& name)
        : _bundle(bundle), _name(name + std::filesystem::path(bundle.files().front()).extension().string()) {}

    bool IsPicture() const { return _name.ends_with(".png") || _name.ends_with(".jpg"); }
    std::vector<std::string> files() const override { return {_name}; }
    std::optional<Bytes> read(const std::string&) const override { return _bundle.read(_bundle.files().front()); }

private:
    const engine::Bundle& _bundle;
    const std::string _name;
};

}  // namespace

AwardPictures::AwardPictures(engine::Ref<net::VNetwork> network, const AwardsMetaManager& catalog)
    : _catalog(catalog),
      _qlcsContentProvider(std::move(network), data_management::FileDataType::OpsContent, Constants::PackageShortName) {
}

std::optional<AwardPictures::Source> AwardPictures::SourceOf(std::uint32_t awardId, AwardResourceType type) const {
    const auto* entry = _catalog.ProvideResponseAwardModel(awardId);
    // The same index picks the name and the checksum, so both must follow the order of the
    // enumeration.
    const auto index = static_cast<std::size_t>(type);
    if (!entry || index >= std::size(ResourceNames)) return std::nullopt;
    // The content provider refuses a path that leads out of its folder.
    return Source{fmt::format("{}/{}", entry->Res, ResourceNames[index]), entry->GetCrc(index)};
}

void AwardPictures::Provide(std::uint32_t awardId, AwardResourceType type, User user) {
    const auto source = SourceOf(awardId, type);
    if (!source) return net::Call(user.OnFailed);
    const std::string& path = source->Path;
    if (_loadedSprites.contains(path)) return user.OnSuccess(Lease(path));
    // The user is entered before anything can finish, since Finish serves those it finds here.
    _loadingSprites[path].push_back(std::move(user));
    // The download may have been started ahead, with long pauses between attempts. Now that
    // somebody waits, it is told to make its last one.
    if (_running.contains(path)) return _qlcsContentProvider.ForceUseLastAttemptRequestContent(path);
    if (const auto bundle = _qlcsContentProvider.CacheController.GetContent(path)) return Finish(path, bundle.get());
    // The path may be queued already, so it moves to the front instead of standing there twice.
    std::erase_if(_waiting, [&](const Source& waiting) { return waiting.Path == path; });
    _waiting.push_front(*source);  // what was asked for last is what the player sees now
    HurryThoseAhead();
    StartWaitingDownloads();
}

/// Between two attempts they may keep their places for minutes.
void AwardPictures::HurryThoseAhead() {
    if (_running.size() < MostDownloadsAtOnce) return;
    // Goes through a copy, because a forced download may end at once and change _running. For the
    // same reason each path is looked up again.
    for (const std::string& path : std::set(_running))
        if (_running.contains(path) && _loadingSprites[path].empty())
            _qlcsContentProvider.ForceUseLastAttemptRequestContent(path);
}

void AwardPictures::StartWaitingDownloads() {
    while (!_waiting.empty() && _running.size() < MostDownloadsAtOnce) {
        const Source next = std::move(_waiting.front());
        _waiting.pop_front();
        // The path is marked as running before Load, which may finish at once and come back into
        // this method.
        _running.insert(next.Path);
        // With a user waiting the list of delays is empty, so a failure is reported without
        // further attempts.
        const bool isAhead = _loadingSprites[next.Path].empty();
        Load(next, isAhead ? net::VNetworkRequestModel::DefaultDelays : std::vector<int>());
    }
}

void AwardPictures::Cache(std::uint32_t awardId, AwardResourceType type) {
    const auto source = SourceOf(awardId, type);
    if (!source || _qlcsContentProvider.ContentCached(source->Path)) return;
    // An entry means that the path is already waiting or running, whether or not it has a user.
    // Otherwise this makes one without users.
    if (!_loadingSprites.try_emplace(source->Path).second) return;
    _waiting.push_back(*source);
    StartWaitingDownloads();
}

void AwardPictures::Load(const Source& source, std::vector<int> retryDelays) {
    // Serves success and failure alike, as a missing bundle means failure. `self` is checked twice
    // because a user called by Finish may destroy this object.
    const auto finish = [self = engine::Ref(this), path = source.Path](std::shared_ptr<engine::Bundle> bundle = {}) {
        if (self) self->Finish(path, bundle.get());
        if (self) self->StartWaitingDownloads();
    };
    _qlcsContentProvider.RequestContent({.ContentRelativePath = source.Path,
                                         .CdnCollection = _catalog.ProvideCdns(),
                                         .Crc = source.Crc,
                                         .OnSuccess = finish,
                                         .OnFailed = finish,
                                         .TimeOutSeconds = Constants::RequestTimeOutSeconds,
                                         .RetryDelays = std::move(retryDelays)});
}

void AwardPictures::Finish(const std::string& path, const engine::Bundle* bundle) {
    // Everything is settled before the first user hears of it, who may give the picture back or ask for it again.
    const std::vector<User> users = std::move(_loadingSprites[path]);
    _loadingSprites.erase(path);
    _running.erase(path);
    // It was fetched ahead, so nothing is loaded into memory.
    if (users.empty()) return;
    if (!bundle || !TryKeepPicture(path, *bundle)) {
        for (const User& user : users) net::Call(user.OnFailed);
        return;
    }
    std::vector<PictureLease> leases(users.size());
    // All leases are taken before the first call. With three users the count is 3, so one who
    // gives the picture back at once leaves 2 and the sprite stays for the others.
    for (PictureLease& lease : leases) lease = Lease(path);
    // Uses local values only, as a user may destroy this object.
    for (std::size_t i = 0; i < users.size(); ++i) engine::guarded([&] { users[i].OnSuccess(std::move(leases[i])); });
}

bool AwardPictures::TryKeepPicture(const std::string& path, const engine::Bundle& bundle) {
    if (bundle.files().size() != 1) return false;
    RenamedFile file(bundle, path);
    try {
        auto* sprite = file.IsPicture() ? file.find(path, engine::typeOf<engine::Sprite>()) : nullptr;
        // The loaded assets are kept along with the sprite, so that they live as long as its
        // entry.
        if (sprite) _loadedSprites[path] = {file.takeLoaded(), static_cast<engine::Sprite*>(sprite)};
    } catch (const std::exception& error) {
        engine::Log::warning(error.what());
    }
    if (_loadedSprites.contains(path)) return true;
    // The bundle gave no picture, so the stored content is invalidated rather than used again for
    // the next request.
    _qlcsContentProvider.InvalidateContent(path);
    return false;
}

PictureLease AwardPictures::Lease(const std::string& path) {
    LoadedSprite& loaded = _loadedSprites.at(path);
    ++loaded.Usages;
    // A lease may outlive this object, and then its end has nothing to release.
    return PictureLease(loaded.Sprite, [self = engine::Ref(this), path](engine::Sprite*) {
        if (self) self->Release(path);
    });
}

void AwardPictures::Release(const std::string& path) {
    // The last lease to end removes the entry, and with it the sprite's assets. A later request
    // starts again from the device or the network.
    if (--_loadedSprites.at(path).Usages == 0) _loadedSprites.erase(path);
}

}  // namespace quillora::awards
