/*
 * Shows a leaderboard as the player last saw it and then animates the way to the present rank.
 * `ShowLeaderboard` reads the seen rank and score, and `Show` takes the data and sets up the list
 * and the podium. `ShowChange` follows at once, unless gifts are still to fly; then
 * `PlayFlyGiftAnimation` calls it after the flight. `HideLeaderboard` stops whatever is running
 * and resets the state for the next time.
 */
#include "modules/tournaments/ui/leaderboards/LeaderboardView.h"

#include "engine/app/Application.h"
#include "engine/motion/Routine.h"
#include "modules/tournaments/ui/UiConstants.h"
#include "modules/tournaments/ui/leaderboards/LeaderboardPlayerEntryView.h"

namespace quillora::tournaments {

namespace {

// The stored list can be shorter than the number of leaderboards; one beyond its end counts as
// unseen.
int Seen(const std::vector<std::int32_t>& values, int index) {
    return index < static_cast<int>(values.size()) ? values[index] : TournamentsEventProgressData::Unseen;
}

}  // namespace

void LeaderboardView::ShowLeaderboard(const Setup& setup) {
    _setup = setup;
    _whileShown = {_scroll->OnVerticalMove.subscribe(this, &LeaderboardView::OnScrolled)};
    const auto& progress = setup.Tournament->Data().Progress();
    Show(Seen(progress.SeenPlayerRanks, setup.Index), Seen(progress.SeenPlayerScores, setup.Index));
}

void LeaderboardView::OnLeaderboardUpdated() {
    const int seen = Seen(_setup.Tournament->Data().Progress().SeenPlayerRanks, _setup.Index);
    // A rank that differs from the seen one starts the whole show again. The -1 keeps the score
    // from counting up.
    if (seen >= 0 && seen != _setup.Tournament->GetPlayerRank(_setup.Index)) return Show(seen, -1);
    _seenRank = _seenScore = -1;
    TakeLeaderboard(*_setup.Tournament, _setup.Index);
    List().Update(Standing(std::nullopt));
    if (_setup.Prizes) _setup.Prizes->Show(Podium(false));
}

modules::LeaderboardList::Standing LeaderboardView::Standing(std::optional<int> seenRank) const {
    return {.Count = static_cast<int>(Leaderboard().Data.size()),
            .Player = _setup.Tournament->GetPlayerRank(_setup.Index),
            .Seen = seenRank};
}

void LeaderboardView::Show(int seenRank, int seenScore) {
    _seenRank = seenRank;
    _seenScore = seenScore;
    // Set before the list is shown, because the rows ask for it to decide whether their gifts are
    // visible.
    _areGiftsAwaited = _setup.IsPromotionDue && _setup.IsPromotionDue();
    TakeLeaderboard(*_setup.Tournament, _setup.Index);
    List().Show(Standing(seenRank >= 0 ? std::optional(seenRank) : std::nullopt));
    if (_setup.Prizes) _setup.Prizes->Show(Podium(true));
    if (!_areGiftsAwaited) ShowChange();
}

TournamentsLeaderboardsPrizesContainer::Podium LeaderboardView::Podium(bool asShown) const {
    TournamentsLeaderboardsPrizesContainer::Podium podium;
    const int taken = std::min(TournamentsLeaderboardsPrizesContainer::Count, List().GetNumberOfCells());
    // `asShown` takes whoever stands at the place in the list at the moment, otherwise the data's
    // own order counts. The prize belongs to the place in both cases.
    for (int place = 0; place < taken; ++place)
        podium.push_back({UserAt(asShown ? List().CompetitorAt(place) : place), PrizeOf(place).AvatarId != 0});
    return podium;
}

void LeaderboardView::ShowChange() {
    const auto stop = [this] { OnAnimatingStateChanged.raise(); };
    const int rank = _setup.Tournament->GetPlayerRank(_setup.Index);
    if (_seenRank < 0 || _seenRank == rank)
        List().ShowPlayer(_seenRank < 0 ? 1 : 0, stop);
    else
        List().PlayChange(ChangeCompany(), stop);
    // Raised here for the start; `stop` raises the same event again at the end.
    OnAnimatingStateChanged.raise();
}

modules::LeaderboardList::Company LeaderboardView::ChangeCompany() {
    const auto entry = [](modules::LeaderboardRow& row) -> LeaderboardPlayerEntryView& {
        return static_cast<LeaderboardPlayerEntryView&>(row);
    };
    // The callbacks below capture these by value, so a later update can't change a move that is
    // under way.
    const int from = _seenRank, to = _setup.Tournament->GetPlayerRank(_setup.Index);
    const int score = _setup.Tournament->GetPlayerScore(_setup.Index);
    const bool isNeighbour = std::abs(from - to) == 1;
    const bool hadGift = PrizeOf(from).AvatarId != 0, hasGift = PrizeOf(to).AvatarId != 0;

    modules::LeaderboardList::Company company{.Ease = DefaultAnimationCurve};
    company.WithLift = [=](modules::LeaderboardRow& player) {
        // Between 3 and 2, both with gifts, the box stays as it is. From 5 to 2 it comes anew,
        // even if both places have one.
        return entry(player).ChangeGift(to, !isNeighbour || (hasGift && !hadGift));
    };
    company.WithNeighbour = [=](modules::LeaderboardRow& neighbour) {
        // The neighbour takes the place that the player leaves. If only that place has a gift, the
        // box comes from nothing.
        return entry(neighbour).ChangeGift(from, hadGift && !hasGift);
    };
    if (_setup.IsScoreAnimated && _seenScore >= 0 && _seenScore != score)
        company.Before = [entry, seen = _seenScore, score](modules::LeaderboardRow& row) -> engine::Motion {
            constexpr float SecondsPerPoint = 0.25f, Most = 2;
            const engine::Ref player = &entry(row);
            // Sets the seen score at once, with the room that the final one needs. Three points
            // then count for 0.75 seconds, and from eight on it stays at 2.
            player->SetScore(seen, score);
            return engine::tween(static_cast<float>(seen), static_cast<float>(score),
                                 [player, score](float points) { player->SetScore(std::lround(points), score); })
                .over(std::min(static_cast<float>(std::abs(score - seen)) * SecondsPerPoint, Most))
                .ease(engine::outSine)
                .linkedTo(player);
        };
    // The podium moves only if the change starts or ends on it.
    if (_setup.Prizes && std::min(from, to) < TournamentsLeaderboardsPrizesContainer::Count)
        company.After = [this, isUp = to < from] { return _setup.Prizes->CreatePrizesAnimation(Podium(false), isUp); };
    if (!_setup.Prizes && to < from)
        company.OnArrived = [this](modules::LeaderboardRow& row) { OnParticles.raise(row.rect()); };
    return company;
}

void LeaderboardView::PlayFlyGiftAnimation(TournamentsFlyGiftAnimation& animation, int sortingOrder) {
    // The flag is taken and cleared together, so a second call does nothing, and rows refreshed
    // from here on show their gifts.
    if (!std::exchange(_areGiftsAwaited, false)) return;
    std::vector<engine::Ref<LeaderboardPlayerEntryGift>> gifts;
    int lastPlace = 0;
    // Ends at the first place without an avatar, so gifts at 0 to 2 leave `lastPlace` at 3. Places
    // without a row on screen are counted but get no flight.
    for (int place = 0; PrizeOf(place).AvatarId != 0; lastPlace = ++place)
        if (const auto* row = RowAt(place); row && row->Gift()) gifts.push_back(row->Gift());
    // One avatar that hasn't loaded yet cancels the flight for all; the gifts then simply appear
    // in their places.
    const bool canFly = std::ranges::all_of(gifts, [](const auto& gift) { return gift->Avatar() != nullptr; });
    if (gifts.empty() || !canFly) {
        List().Refresh();
        return ShowChange();
    }
    const auto goOn = [this] { ShowChange(); };
    _flyGift.play(engine::sequence()
                      .append(animation.CreateFlyAnimation(gifts, sortingOrder))
                      .onCompleted([this, lastPlace, goOn] {
                          // Until two places without a gift are in sight.
                          List().List().JumpToDataIndex(
                              {.DataIndex = std::min(lastPlace + 1, List().GetNumberOfCells() - 1),
                               .ListOffset = 1,
                               .CellOffset = 1,
                               .Seconds = 1,
                               .Ease = engine::defaultEase},
                              goOn);
                      }));
    OnAnimatingStateChanged.raise();
}

void LeaderboardView::HideLeaderboard() {
    _whileShown.end();
    HidePopovers(false);
    _flyGift.stop();
    // The running change is finished before the rows are told to hide.
    List().FinishChange();
    for (const auto& row : List().List().ActiveCellViews()) static_cast<LeaderboardPlayerEntryView&>(*row).OnHide();
    _areGiftsAwaited = false;
    _shadowTime = 0;
    // Reset along with the alpha, or the next `FadeShadow(true)` would take the shadow for visible
    // and do nothing.
    _isShadowVisible = false;
    _shadow.stop();
    _shadows->setAlpha(0);
}

// May be called before a leaderboard has been taken, when there is nothing to refresh.
void LeaderboardView::Refresh() {
    if (HasLeaderboard()) List().Refresh();
}

void LeaderboardView::OnScrolled() {
    HidePopovers(true);
    // Each move sets the time back to one second, so the shadow fades one second after the last
    // one.
    _shadowTime = 1;
    FadeShadow(true);
}

void LeaderboardView::FadeShadow(bool isVisible) {
    // Scrolling calls this again and again; only a real change starts a fade.
    if (std::exchange(_isShadowVisible, isVisible) == isVisible) return;
    _shadow.play(engine::fade(_shadows, isVisible ? 1 : 0).over(0.25f));
}

void LeaderboardView::onUpdate() {
    if (_shadowTime <= 0) return;
    _shadowTime -= engine::app().clock().deltaTime();
    if (_shadowTime <= 0) FadeShadow(false);
}

}  // namespace quillora::tournaments
