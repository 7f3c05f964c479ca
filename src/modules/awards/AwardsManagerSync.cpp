// How the manager keeps in step with the service, with a snapshot, and with medals of the older format.

#include "core/data/DataProvider.h"
#include "core/time/Updaters.h"
#include "modules/awards/AwardRules.h"
#include "modules/awards/AwardsManager.h"
#include "modules/awards/backend/AwardsBackendController.h"
#include "modules/awards/backend/AwardsDataManager.h"
#include "modules/awards/backend/AwardsMigrator.h"
#include "modules/awards/backend/AwardsSerializer.h"
#include "platform/app/INimboAppController.h"

namespace quillora::awards {

using modules::FailureReason;

namespace {

// The pause between two looks at an empty Quid in SyncAwards.
constexpr float UserIdPollSeconds = 1;

// A snapshot holds just ids and times, so the claims carry no parameters. ApplyClaim therefore
// leaves a known medal alone, since its parameter count is at least zero.
std::vector<ClaimAwardModel> ClaimsOf(const AwardsSyncData& snapshot) {
    std::vector<ClaimAwardModel> claims;
    const auto add = [&](const auto& receivedById, AwardType type) {
        for (const auto& [id, received] : receivedById)
            claims.emplace_back(id, type, true, received, true, AwardParams());
    };
    add(snapshot.ChallengeAwardsDict, AwardType::Challenge);
    add(snapshot.EventAwardsDict, AwardType::Event);
    return claims;
}

}  // namespace

void AwardsManager::StartSync() {
    core::CoroutineManager::Instance()->StartCor(SyncAwards(this));
}

// Static, with a Ref instead of `this`, because the manager can be destroyed while the routine
// sleeps. The Ref is tested again after each wait.
engine::Routine AwardsManager::SyncAwards(engine::Ref<AwardsManager> self) {
    while (self && self->AppController().Quid().empty()) co_await engine::realSeconds(UserIdPollSeconds);
    // The loop also ends when the manager is gone, so this second test is needed.
    if (self) self->FetchUserAwards();
}

// The first callback merges the received awards and then posts the local ones; the last one has
// nothing to merge and goes straight to posting.
void AwardsManager::FetchUserAwards() {
    // After a failure, what needs synchronising waits for a later post or the next run.
    _backend->GetUserAwards([this](const auto& remote) { OnUserAwardsReceived(remote); }, nullptr,
                            [this] { SyncLocalAwardsToRemote(_dataManager->GetLocalAwardsAsDictionary()); });
}

void AwardsManager::OnUserAwardsReceived(const std::vector<UserAwardsResponseAwardModel>& remote) {
    // Taken before the merge, so awards that the merge adds aren't in it and aren't posted
    // straight back to the service.
    const AwardsById local = _dataManager->GetLocalAwardsAsDictionary();
    if (SyncRemoteAwardsToLocal(remote, local)) SaveChangedAwards();
    SyncLocalAwardsToRemote(local);
}

// A local id keeps its own data, apart from a cup, which is completed. A new cup takes both steps:
// ApplyClaim adds it as Locked, then CompleteCupQuietly makes it Accepted at 1 of 1. A local cup
// at 12 of 30 also ends as 1 of 1. An id that comes twice is caught by ApplyClaim, as `local`
// isn't updated here.
bool AwardsManager::SyncRemoteAwardsToLocal(const std::vector<UserAwardsResponseAwardModel>& remote,
                                            const AwardsById& local) {
    bool isChanged = false;
    for (const UserAwardsResponseAwardModel& award : remote) {
        const AwardType type = GetAwardType(award.Type);
        const ClaimAwardModel claim(award.Id, type, false, award.ObtainedAt, true, award.AdditionalParams);
        if (!local.contains(award.Id)) isChanged |= ApplyClaim(Data(), claim) != nullptr;
        // With |= the call runs even when isChanged is already true; a short-circuiting || would
        // leave later cups incomplete.
        if (type == AwardType::Challenge) isChanged |= CompleteCupQuietly(Data().FindCup(award.Id));
    }
    return isChanged;
}

void AwardsManager::SyncLocalAwardsToRemote(const AwardsById& local) {
    std::vector<AwardPtr> awards;
    for (const auto& [id, award] : local) awards.push_back(award);
    Post(awards);
}

std::optional<Bytes> AwardsManager::GetSyncData() const {
    if (!_dataManager) return std::nullopt;
    AwardsSyncData snapshot;
    // Cups are judged by their values, medals by their state. The test above zero keeps out a cup
    // without progress: 30 of 30 goes in, 12 of 30 and 0 of 0 don't.
    for (const CupPtr& cup : Data().ChallengeModels)
        if (cup->RequiredValue > 0 && cup->RequiredValue == cup->CurrentValue)
            snapshot.ChallengeAwardsDict[cup->AwardId] = cup->ReceivedTimestamp;
    for (const MedalPtr& medal : Data().EventModels)
        if (medal->IsAccepted()) snapshot.EventAwardsDict[medal->AwardId] = medal->ReceivedTimestamp;
    try {
        // With nothing earned this still gives a serialized snapshot, so nullopt remains the sign
        // of a manager without data or of a failure.
        return Serialize(snapshot);
    } catch (const std::exception&) {
        Analytics::SendGameHandledException("GetSyncData", FailureReason::serialize_error);
        return std::nullopt;
    }
}

bool AwardsManager::SetSyncData(std::span<const std::byte> bytes) {
    // Waits for the migration, so that a snapshot isn't merged into data that is still being
    // converted. This also covers calls before Init, when there is no data manager yet.
    if (!_dataActualized || bytes.empty()) return false;
    const auto snapshot = TryDeserialize<AwardsSyncData>(bytes);
    if (!snapshot) {
        Analytics::SendGameHandledException("SetSyncData", FailureReason::parse_error);
        return false;
    }
    std::vector<AwardPtr> news;
    for (const ClaimAwardModel& claim : ClaimsOf(*snapshot)) {
        const AwardPtr changed = ApplyClaim(Data(), claim);
        if (changed) news.push_back(changed);
        if (claim.AwardType != AwardType::Challenge) continue;
        // Can't be null: ApplyClaim has either found this cup or just added it.
        const CupPtr cup = Data().FindCup(claim.AwardId);
        CompleteCupQuietly(cup);
        // ApplyClaim answers null for a cup that was there before, although completing it may have
        // marked it for synchronising. Such a cup is added here; testing `changed` keeps a new one
        // from being listed twice.
        if (!changed && cup->IsSyncRequired) news.push_back(cup);
    }
    // A valid snapshot that brings nothing new is still a success.
    if (news.empty()) return true;
    Post(news);
    SaveChangedAwards();
    return true;
}

void AwardsManager::MigrateSyncEventAwardsData(const Dictionary<std::string, std::int64_t>& receivedById) {
    std::vector<AwardEvent> medals;
    for (const auto& [id, received] : receivedById)
        medals.push_back({Award{
            .id = id, .award_type = AwardType::Event, .state = AwardState::Accepted, .received_timestamp = received}});
    MigrateSyncEventAwardsData(medals);
}

void AwardsManager::MigrateSyncEventAwardsData(const std::vector<AwardEvent>& medals) {
    AwardsManagerData& legacy = _dataManager->LegacyData();
    std::vector<AwardEvent>& known = legacy.MedalsEvents;
    const std::size_t countBefore = known.size();
    for (AwardEvent medal : medals) {
        // `known` grows during the loop, so repeats within the input are skipped too: with a known
        // and a, b, b given, only one b is added.
        if (medal.id.empty() || std::ranges::find(known, medal.id, &Award::id) != known.end()) continue;
        medal.is_watched = true;
        medal.is_migrated = false;
        known.push_back(std::move(medal));
    }
    if (known.size() == countBefore) return;

    // The two flags live in different stores, hence the two saves. They are written before the
    // conversion starts, so an interrupted run doesn't leave them saying that it is done.
    legacy.IsMigratedTo200 = Data().IsDataMigratedToAwardsApi = false;
    _dataManager->Save();
    _dataManager->SaveLegacy();
    // A migration that is still running is left to finish, and MigrateAgain then starts another
    // pass for the medals added here.
    if (_migrator->MigrationCompleted())
        _migrator->ActualizeFor200();
    else
        _migrator->OnMigrationCompleted.subscribe(this, &AwardsManager::MigrateAgain);
}

void AwardsManager::MigrateAgain(bool) {
    // Must come before the new pass, whose completion raises the same event and would otherwise
    // start yet another one, without end.
    _migrator->OnMigrationCompleted.unsubscribe(this, &AwardsManager::MigrateAgain);
    _migrator->ActualizeFor200();
}

std::optional<std::vector<AwardEvent>> AwardsManager::GetLegacyAwards(const data_management::IDataProvider* provider) {
    // nullopt means that there is no provider; an empty list means that it holds no medals.
    if (!provider) return std::nullopt;
    return AwardsDataManager::ReadLegacy(*provider).MedalsEvents;
}

void AwardsManager::SetLegacyAwards(data_management::IDataProvider* provider, const std::vector<AwardEvent>& medals) {
    if (!provider) return;
    // Read first and written back whole, so that the other legacy fields survive and just the
    // medals are replaced.
    AwardsManagerData legacy = AwardsDataManager::ReadLegacy(*provider);
    legacy.MedalsEvents = medals;
    provider->SetValue(Constants::DataKey, legacy);
}

}  // namespace quillora::awards
