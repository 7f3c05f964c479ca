// Which awards the manager gives to the tabs, and how many of them are new.

#include "core/extensions/Enums.h"
#include "modules/awards/AwardsManager.h"
#include "modules/awards/backend/AwardsDataManager.h"
#include "modules/awards/backend/AwardsMetaManager.h"

namespace quillora::awards {

namespace {

/// The weightiest of each set, of equals the first, in the order of the sets; then those without a set.
template <class Ptr>
std::vector<Ptr> HighestWeightFilter(const std::vector<Ptr>& awards, const AwardsMetaManager& catalog) {
    Dictionary<std::uint32_t, Ptr> bySet;
    std::vector<Ptr> loose;
    for (const Ptr& award : awards) {
        const auto* meta = catalog.ProvideMeta(award->AwardId);
        // An award that the catalog doesn't describe can't be shown and drops out here, whatever
        // its state.
        if (!meta) continue;
        if (meta->SetId == 0) {
            loose.push_back(award);
            continue;
        }
        // A set that is met for the first time gets a null pointer here, which the next line
        // fills.
        Ptr& chosen = bySet[meta->SetId];
        // The strict comparison keeps the first of equals: weights 1, 3, 3 give the second award.
        // The lookup for `chosen` needs no null test, because awards without a description never
        // get this far.
        if (!chosen || catalog.ProvideMeta(chosen->AwardId)->Weight < meta->Weight) chosen = award;
    }
    std::vector<Ptr> shown;
    for (const auto& [set, award] : bySet) shown.push_back(award);
    shown.insert(shown.end(), loose.begin(), loose.end());
    return shown;
}

// Copies the pointers, not the awards, so a change made through the result, as in SetTabWatched,
// reaches the stored ones.
template <class Ptr>
std::vector<AwardPtr> AsAwards(const std::vector<Ptr>& awards) {
    return {awards.begin(), awards.end()};
}

// A locked cup isn't watched either, but it isn't new until it has been earned.
bool IsNew(const AwardPtr& award) {
    return award->IsAccepted() && !award->IsWatched;
}

// Gives -1 in two cases: the catalog lacks the award, or describes it without a number of that
// name.
int NumberParam(const AwardsCatalogAwardMetaModel* meta, const std::string& name) {
    return meta ? meta->UiNumber(name).value_or(-1) : -1;
}

}  // namespace

int AwardsManager::GetMonthParam(std::uint32_t awardId) const {
    return NumberParam(_metaManager->ProvideMeta(awardId), Constants::DcMonth);
}

int AwardsManager::GetYearParam(std::uint32_t awardId) const {
    return NumberParam(_metaManager->ProvideMeta(awardId), Constants::DcYear);
}

std::vector<AwardPtr> AwardsManager::GetAwards(AwardsTabType tab) const {
    if (tab == AwardsTabType::Challenges) return AsAwards(GetChallengesAwards());
    if (tab == AwardsTabType::Events) return AsAwards(GetEventsAwards());
    return {};
}

// The filter looks at weight and not at state, so cups that are still in progress are included,
// and a heavier one of these takes the place of a lighter earned one in its set.
std::vector<CupPtr> AwardsManager::GetChallengesAwards() const {
    return HighestWeightFilter(Data().ChallengeModels, *_metaManager);
}

std::vector<MedalPtr> AwardsManager::GetEventsAwards() const {
    return HighestWeightFilter(Data().EventModels, *_metaManager);
}

Dictionary<int, std::vector<MedalPtr>> AwardsManager::GetCollectedEventAwardsByYears() const {
    auto medals = GetEventsAwards();
    std::erase_if(medals, [](const MedalPtr& medal) { return !medal->IsAccepted(); });
    const auto dateOf = [](const MedalPtr& medal) {
        return DateTimeExtensions::ToDateTimeFromUnix(medal->ReceivedTimestamp);
    };
    // Sorting comes before grouping, so that years are entered newest first and the medals within
    // them follow the same order. Being stable, it keeps medals of the same moment in their stored
    // order.
    std::ranges::stable_sort(medals, std::greater(), dateOf);
    Dictionary<int, std::vector<MedalPtr>> byYear;
    for (const MedalPtr& medal : medals) byYear[dateOf(medal).Year()].push_back(medal);
    return byYear;
}

// A cup that has merely been begun is enough, as Locked counts besides Accepted; the catalog must
// describe it, though. For medals, the next method asks for Accepted.
bool AwardsManager::HasCollectedDailyChallengesAwards() const {
    return std::ranges::any_of(Data().ChallengeModels, [&](const CupPtr& cup) {
        return (cup->IsAccepted() || cup->State == AwardState::Locked) && _metaManager->ProvideMeta(cup->AwardId);
    });
}

bool AwardsManager::HasCollectedEventAwards() const {
    return std::ranges::any_of(Data().EventModels, [&](const MedalPtr& medal) {
        return medal->IsAccepted() && _metaManager->ProvideMeta(medal->AwardId);
    });
}

int AwardsManager::GetAwardsCountByType(std::string_view catalogType) const {
    // Unlike its neighbours this can be called before Init: Data() would dereference a null data
    // manager.
    if (!_dataManager) return 0;
    return static_cast<int>(std::ranges::count_if(Data().AllAwards(), [&](const AwardPtr& award) {
        const auto* meta = _metaManager->ProvideMeta(award->AwardId);
        return award->IsAccepted() && meta && meta->Type == catalogType;
    }));
}

// With badges switched off this is 0 for both tabs. GetTotalUnwatched is then 0 as well, and
// CheckUnwatched has no new awards to announce. Awards hidden by a weightier one of their set
// aren't counted.
int AwardsManager::GetUnwatchedCountByTab(AwardsTabType tab) const {
    return _settings->ShowNewAwardsBadges() ? static_cast<int>(std::ranges::count_if(GetAwards(tab), IsNew)) : 0;
}

// Adds both tabs regardless of the options, whereas GetAllTabsWithCount covers just the tabs that
// are switched on.
int AwardsManager::GetTotalUnwatched() const {
    return GetUnwatchedCountByTab(AwardsTabType::Challenges) + GetUnwatchedCountByTab(AwardsTabType::Events);
}

void AwardsManager::SetTabWatched(AwardsTabType tab) {
    // Holds what the tab shows, so an award hidden behind a weightier one keeps its unwatched
    // mark.
    auto news = GetAwards(tab);
    std::erase_if(news, std::not_fn(IsNew));
    if (news.empty()) return;
    // A completed cup, or an award that the catalog has described only later, shows on badges without being in the
    // stored total. Those badges have to hear of this too.
    Data().TotalUnwatched = GetTotalUnwatched();
    // Suppose the stored total was 0 and a cup has been completed since: the line above makes it
    // 1, this loop brings the count to 0, and CheckUnwatched sees 1 become 0 and raises its event.
    // Comparing 0 with 0 it would stay silent.
    for (const AwardPtr& award : news) award->IsWatched = true;
    // Not left to CheckUnwatched, which saves only when the total moves; with badges off it is 0
    // before and after, and the watched marks would be lost.
    _dataManager->Save();
    CheckUnwatched();
}

ActiveOptions AwardsManager::GetOptions() const {
    return Data().Options;
}

// Setting the same options again writes nothing.
void AwardsManager::SetOptions(ActiveOptions options) {
    if (std::exchange(Data().Options, options) != options) _dataManager->Save();
}

// The order of these tests is the order of the tabs, and GetAllTabsWithCount enters its counts in
// it. With neither flag set the list is empty.
std::vector<AwardsTabType> AwardsManager::GetAllTabs() const {
    std::vector<AwardsTabType> tabs;
    if (extensions::HasFlag(GetOptions(), ActiveOptions::Challenges)) tabs.push_back(AwardsTabType::Challenges);
    if (extensions::HasFlag(GetOptions(), ActiveOptions::Events)) tabs.push_back(AwardsTabType::Events);
    return tabs;
}

Dictionary<AwardsTabType, int> AwardsManager::GetAllTabsWithCount() const {
    Dictionary<AwardsTabType, int> counts;
    for (const AwardsTabType tab : GetAllTabs()) counts[tab] = GetUnwatchedCountByTab(tab);
    return counts;
}

// Replaces whatever `tabs` held, so a caller gets the list and the counts from the same options.
Dictionary<AwardsTabType, int> AwardsManager::GetAllTabsWithCount(std::vector<AwardsTabType>& tabs) const {
    tabs = GetAllTabs();
    return GetAllTabsWithCount();
}

}  // namespace quillora::awards
