/*
 * Runs one event on top of StagesEvent and answers its views through IPreparationEvent. The
 * player's progress lives in the record from Saved, the levels and the balance flags in
 * PackagesRecord, so each has its own save. A Levels package comes in through TakeLevels, which
 * either has TrySetBalance read and set it at once or marks it as waiting. TakeBalanceFor takes up
 * a waiting one when the screen opens and checks its items against the field.
 */
#include "modules/events_preparation/event/PreparationEvent.h"

#include "modules/events_core/services/GameServices.h"
#include "modules/events_preparation/EventPreparationController.h"
#include "modules/events_preparation/PreparationTables.h"
#include "sound/PlaybackController.h"

namespace quillora::preparation {

using Analytics = events::EventsCoreAnalytics;
using events::EventPackageType;
using sound::PlaybackController;
using stages::RunState;

namespace {
constexpr auto ResourcesPart = static_cast<std::uint32_t>(EventPackageType::Resources);
}

struct PreparationEvent::NewBalance : stages::BalanceReader<EventBalance, SegmentBalance>::Result {};

PreparationEvent::PreparationEvent(EventPreparationController& controller, const events::MasterConfigEvent& config)
    : StagesEvent(controller, config), _type(controller) {
    // Both bases have a StateChanged; views subscribe to the one in IPreparationEvent, so each
    // change is passed on to it.
    StagesEvent::StateChanged.subscribe(this, [this](RunState state) { IPreparationEvent::StateChanged.raise(state); });
    // Reduces a record that still holds all segments to the player's own; a segment number beyond
    // the list falls back to the first.
    PackagesRecord().KeepSegment(Saved().ContentSegment);
}

// ---- For its views

EventsPersistantData& PreparationEvent::SavedForAll() const {
    return _type.Files().Type().Data();
}
void PreparationEvent::SaveForAll() const {
    _type.Files().Type().Save();
}

void PreparationEvent::PlayClickSound() const {
    _type.PlayClickSound(EventId());
}

bool PreparationEvent::PlaySound(std::string_view id) const {
    if (!_type.Sounds().HasSound(EventId(), ResourcesPart, id)) return false;
    PlaybackController::PlaySound(std::string(id) + _type.Sounds().GetMarker(EventId(), ResourcesPart));
    return true;
}

void PreparationEvent::StopAllSounds() const {
    PlaybackController::StopAllSounds();
}

bool PreparationEvent::OpenTutorialPopup(const std::vector<engine::TemplateOf<events::CommonTutorialSliderPage>>& pages,
                                         std::function<void()> onClosed) {
    return _type.Ui().OpenTutorialPopup(*this, pages, std::move(onClosed));
}

bool PreparationEvent::OpenFinishWinPopup(engine::TemplateOf<events::CommonFinishPopupContent> content) {
    return _type.Ui().OpenFinishWinPopup(*this, std::move(content), "ge_screen", nullptr);
}

void PreparationEvent::OpenStartScreen() const {
    _type.Ui().ReturnToStartScreen();
}

void PreparationEvent::ReturnToWinScreen() const {
    _type.Ui().CoreUi().ReturnToWinScreen();
}

// The first showing needs a running event with its packages loaded; once the banner has been
// shown, it is enough that the event is alive.
bool PreparationEvent::IsCanShowBanner() const {
    const EventPersistantData& saved = Saved();
    if (!IsLevelsValid() || saved.IsBannerHidden || IsAutoFinishedByTime()) return false;
    if (!saved.IsBannerShown) return IsRunning() && Packages().IsResourcesAndLevelsLoaded();
    return IsAlive();
}

bool PreparationEvent::IsCanShowWidget() const {
    const EventPersistantData& saved = Saved();
    if (!IsLevelsValid() || IsAutoFinishedByTime() || saved.IsFinishPopupShown || saved.IsWidgetCompleted) return false;
    return State() == RunState::Active || saved.IsWon;
}

// ---- Its levels

stages::LevelPosition& PreparationEvent::Position() const {
    EventPersistantData& saved = Saved();
    // Balance 0 keeps its place in the event's record itself; any other index has an entry of its
    // own in Progress.
    if (saved.BalanceIndex == 0) return saved;
    return saved.Progress[saved.BalanceIndex];
}

int PreparationEvent::LastAwardedLevelIndex() const {
    const EventPersistantData& saved = Saved();
    const int index = Position().LastAwardedLevelIndex;
    // The id stands in only for the base balance and only when no index is saved; an id that is no
    // longer in the list leaves the negative index.
    if (index >= 0 || saved.BalanceIndex != 0 || saved.LastAwardedLevelId.empty()) return index;
    // An old save has only the level's id.
    const auto found = std::ranges::find(Balance().Levels, saved.LastAwardedLevelId, &LevelBalance::LevelId);
    return found == Balance().Levels.end() ? index : static_cast<int>(found - Balance().Levels.begin());
}

void PreparationEvent::SetLastAwardedLevel(int index) {
    Position().LastAwardedLevelIndex = index;
    // The id is kept beside the index for the base balance only; LevelAt throws when the index is
    // outside the list.
    if (Saved().BalanceIndex == 0) Saved().LastAwardedLevelId = LevelAt(index).LevelId;
    Save();
}

// Stages count from 1. With rewards on level indices 2 and 5, current index 4 lies in the run with
// Index 1, so this gives 2; without rewards it gives 1.
std::uint32_t PreparationEvent::Stage() const {
    const auto reward = Balance().GetRewardInfoByLevelIndex(CurrentLevelIndex());
    return reward ? reward->Index + 1 : 1;
}

void PreparationEvent::OnLevelCompleted(int index) {
    Saved().NeedWidgetAnimation = true;
    // A level without a reward still animates the widget but ends no stage, so it is not reported.
    if (Balance().Levels[index].HasReward())
        Analytics::StageFinish(AnalyticsMeta(), Saved().ContentSegment, Stage(), SecondsFromStart(),
                               {{"level_num", index + 1}});
}

std::uint32_t PreparationEvent::AwardId() const {
    // Picks the award with the lowest Value, the first one on a tie; Awards must not be empty, as
    // min has no result for an empty range.
    return std::ranges::min(Config().Awards, {}, &events::MasterConfigEventAward::Value).AwardId;
}

void PreparationEvent::OnWon() {
    _type.CoreInitializationData().Awards->ClaimAward(AwardId());
    Analytics::RewardClaim(AnalyticsMeta(), Saved().ContentSegment, SecondsFromStart(),
                           {{Analytics::RewardAward, AwardId()}});
}

void PreparationEvent::TakeTable(const stages::StagedResourcesData& table) {
    const auto* own = dynamic_cast<const EventPreparationData*>(&table);  // a package may hold another type's
    const bool isNeeded = own && own->NeedCustomActionSheet;
    // Saves only when the flag really changes; a table of another type counts as not needing the
    // sheet.
    if (std::exchange(PackagesRecord().NeedCustomActionSheet, isNeeded) != isNeeded) Packages().Save();
}

bool PreparationEvent::IsFirstArrival(EventPackageType type) {
    EventPackagesPersistantData& record = PackagesRecord();
    // Any type but Banner shares the Resources flag. It is saved, so a package that has arrived
    // once is not new again after a restart.
    bool& isLoaded = type == EventPackageType::Banner ? record.IsBannerLoaded : record.IsResourcesLoaded;
    if (std::exchange(isLoaded, true)) return false;
    Packages().Save();
    return true;
}

// ---- Its balance

std::optional<PreparationEvent::NewBalance> PreparationEvent::ReadBalance() {
    auto read = Packages().LoadBalanceOrReject<EventBalance, SegmentBalance>(Saved());
    if (!read) return std::nullopt;
    read->Balance.SegmentsBalance.clear();  // the player needs only one of them
    return NewBalance{std::move(*read)};
}

void PreparationEvent::SetBalance(const NewBalance& balance, bool canComplete) {
    // Has to change before FindPlace, because Position picks the record of the player's place by
    // this index.
    Saved().BalanceIndex = balance.BalanceIndex;
    PackagesRecord().Balance = balance.Balance;
    PackagesRecord().SegmentBalance = balance.Segment;
    Packages().Save();
    Save();
    FindPlace(canComplete);
    _type.Processor().InvokeLevelsValidated(EventId(), Saved().ContentSegment);
}

bool PreparationEvent::IsSameMode(const NewBalance& balance) const {
    if (balance.Balance.LevelsMode == LevelsMode()) return true;
    Packages().Report(EventPackageType::Levels, events::ExceptionReason::invalid_value, "balance",
                      fmt::format("event_id:{} update_error:wrong_levels_mode", EventId()));
    return false;
}

bool PreparationEvent::TrySetBalance() {
    EventPackagesPersistantData& record = PackagesRecord();
    if (record.IsBalanceSet) return true;
    const auto balance = Saved().IsSegmentSet ? ReadBalance() : std::nullopt;
    if (!balance) return false;
    // Levels that are already valid give way only after a reset or to a balance of the same mode;
    // otherwise the old ones stay, and the call still succeeds.
    if (!IsLevelsValid() || std::exchange(record.NeedResetBalance, false) || IsSameMode(*balance)) SetBalance(*balance);
    // In other states IsBalanceSet stays false, so the next call reads the balance again.
    if (State() == RunState::Wait || State() == RunState::Active) {
        record.IsBalanceSet = true;
        Packages().Save();
        ReportState();
    }
    return true;
}

bool PreparationEvent::TakeLevels(bool isNew) {
    EventPackagesPersistantData& record = PackagesRecord();
    // Without a set balance the package is tried at once, and failing counts as false only while
    // the event is active. A new package over a set balance waits for the screen instead.
    if (!isNew || !record.IsBalanceSet) return TrySetBalance() || State() != RunState::Active;
    record.NeedUpdateBalance = true;
    Packages().Save();
    return true;
}

void PreparationEvent::OnVariantChanged() {
    EventPackagesPersistantData& record = PackagesRecord();
    if (!record.IsBalanceSet) return;
    // Passes false for canComplete, unlike the other callers. If nothing can be read, the old
    // levels stay in the record, and NeedResetBalance lets the next good balance replace them
    // whatever its mode.
    if (const auto balance = ReadBalance()) return SetBalance(*balance, false);
    record.IsBalanceSet = false;
    record.NeedResetBalance = true;
    Packages().Save();
}

bool PreparationEvent::TakeBalanceFor(const std::function<bool(const std::string& id)>& isOnField) {
    const auto fitsOrReject = [&](const SegmentBalance& levels) {
        const std::string errors = levels.FindErrorsOnField(isOnField);
        if (!errors.empty())
            Packages().Reject(EventPackageType::Levels, events::ExceptionReason::invalid_value, "balance",
                              fmt::format("event_id:{} error:{}", EventId(), errors));
        return errors.empty();
    };

    EventPackagesPersistantData& record = PackagesRecord();
    // The mark is cleared and saved before reading, so a package that turns out bad is not tried
    // again at each opening.
    if (std::exchange(record.NeedUpdateBalance, false)) {
        Packages().Save();
        const auto balance = ReadBalance();
        if (balance && fitsOrReject(balance->Segment)) {
            const bool isSeen = Saved().IsEventScreenShown || Saved().IsBannerShown;
            // The mode may change only while the player has seen neither screen nor banner; for an
            // unseen event IsSameMode isn't even asked, so nothing is reported.
            if (!isSeen || IsSameMode(*balance)) SetBalance(*balance);
        }
    }
    // Judges whatever is recorded by now, be it the new levels or the old ones that stayed.
    if (fitsOrReject(Balance())) return true;
    // Lets the next Levels package be set on arrival instead of waiting for the screen.
    record.IsBalanceSet = false;
    Packages().Save();
    return false;
}

}  // namespace quillora::preparation
