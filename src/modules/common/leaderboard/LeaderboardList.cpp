#include "modules/common/leaderboard/LeaderboardList.h"

#include "engine/motion/Tween.h"

namespace quillora::modules {

namespace {

constexpr float StartDelay = 0.3f, LiftDuration = 0.4f, SettleDuration = 0.3f, LiftedScale = 1.02f;
constexpr float NearbyDuration = 0.6f, DistantDuration = 1;

ui::VirtualList::Jump ToTheMiddle(int index, float seconds = 0) {
    return {
        .DataIndex = index, .ListOffset = 0.5f, .CellOffset = 0.5f, .Seconds = seconds, .Ease = engine::defaultEase};
}

}  // namespace

bool LeaderboardList::HasChange() const {
    const auto isPlace = [this](int place) { return place >= 0 && place < _standing.Count; };
    return _standing.Seen && isPlace(*_standing.Seen) && isPlace(_standing.Player) &&
           *_standing.Seen != _standing.Player;
}

void LeaderboardList::Show(const Standing& standing) {
    FinishChange();
    _standing = standing;
    _order = HasChange() ? Order::Seen : Order::Present;
    _list->SetSource(this);
    _list->Reload();
}

void LeaderboardList::Update(const Standing& standing) {
    FinishChange();
    _standing = standing;
    const float position = _list->ScrollPosition();
    Refresh();
    _list->SetScrollPosition(position);
}

void LeaderboardList::Refresh() {
    _list->Reload(_list->NormalizedScrollPosition());
}

LeaderboardRow::Entry LeaderboardList::EntryAt(int index) const {
    const int player = _standing.Player;
    LeaderboardRow::Entry entry{.Competitor = index, .Place = index};
    if (_order != Order::Present) {
        const int seen = *_standing.Seen;
        if (index == seen)
            entry.Competitor = player;
        else if (player <= index && index < seen)
            entry.Competitor = index + 1;
        else if (seen < index && index <= player)
            entry.Competitor = index - 1;
        if (_order == Order::SeenWithNewPlaces) entry.Place = entry.Competitor;
    }
    entry.IsPlayer = entry.Competitor == player;
    entry.HasDivider = !entry.IsPlayer && entry.Competitor + 1 != player;
    return entry;
}

ui::VirtualListCell& LeaderboardList::GetCellView(ui::VirtualList& list, int dataIndex) {
    auto& row = static_cast<LeaderboardRow&>(list.GetCellView(*_rowPrefab.asset()));
    row.Show(EntryAt(dataIndex));
    return row;
}

void LeaderboardList::FillRows() {
    for (const auto& cell : _list->ActiveCellViews())
        static_cast<LeaderboardRow&>(*cell).Show(EntryAt(cell->DataIndex()));
}

LeaderboardRow* LeaderboardList::RowAt(int index) const {
    return static_cast<LeaderboardRow*>(_list->GetCellViewAtDataIndex(index));
}

void LeaderboardList::SetGuided(bool isGuided) {
    _isGuided = isGuided;
    _list->ScrollView().stopMovement();
    _list->ScrollView().setEnabled(!isGuided);
}

void LeaderboardList::ShowPlayer(float seconds, std::function<void()> onComplete) {
    const auto arrive = [this, onComplete = std::move(onComplete)] {
        SetGuided(false);
        if (onComplete) onComplete();
    };
    if (_standing.Player < 0) return arrive();
    const int index = _order == Order::Present ? _standing.Player : *_standing.Seen;
    const bool isThere = std::abs(_list->PositionOf(ToTheMiddle(index)) - _list->ScrollPosition()) < 1;
    SetGuided(true);
    _list->JumpToDataIndex(ToTheMiddle(index, isThere ? 0 : seconds), arrive);
}

LeaderboardRow* LeaderboardList::LiftPlayer() {
    if (!HasChange() || _order == Order::Present) return nullptr;
    _list->JumpToDataIndex(ToTheMiddle(*_standing.Seen));
    const LeaderboardRow* row = RowAt(*_standing.Seen);
    if (!row) return nullptr;
    SetGuided(true);
    _lifted = &_rowPrefab.instantiate(&_traveller->object());
    _lifted->rect().setAnchors({0, 1}, {1, 1});
    _lifted->rect().setPivot({0.5f, 0.5f});
    _lifted->rect().setSizeDelta({0, _rowHeight});
    _lifted->rect().setPosition(engine::Vec3(row->rect().worldPoint(row->rect().rectangle().center())));
    _lifted->Show(EntryAt(*_standing.Seen));
    ShiftRows(0);
    return _lifted.get();
}

void LeaderboardList::ShiftRows(float share) {
    const int from = *_standing.Seen, to = _standing.Player;
    for (const auto& cell : _list->ActiveCellViews()) {
        const int index = cell->DataIndex();
        const bool isBetween = to < from ? to <= index && index < from : from < index && index <= to;
        const float shift = isBetween ? share * _rowHeight * (to < from ? -1.f : 1.f) : 0;
        const float top = -_list->Padding().top - static_cast<float>(index) * _rowHeight + shift;
        cell->rect().setOffsetMin({cell->rect().offsetMin().x, top - _rowHeight});
        cell->rect().setOffsetMax({cell->rect().offsetMax().x, top});
        cell->object().setActive(index != from);  // the player's own travels above the list
    }
}

engine::Motion LeaderboardList::Travel(float seconds) {
    const int from = *_standing.Seen, to = _standing.Player;
    const float start = _list->ScrollPosition(), end = _list->PositionOf(ToTheMiddle(to));
    const float rise = static_cast<float>(from - to) * _rowHeight + (end - start);
    const float y = _lifted->rect().anchoredPosition().y;
    return engine::tween(
               0.f, 1.f,
               [this, start, end, rise, y](float share) {
                   _list->SetScrollPosition(std::lerp(start, end, share));
                   ShiftRows(share);
                   if (!_lifted) return;
                   _lifted->rect().setAnchoredPosition({_lifted->rect().anchoredPosition().x, y + rise * share});
               })
        .over(seconds)
        .linkedTo(this);
}

std::function<void()> LeaderboardList::Finishing(std::function<void()> onComplete) {
    return [this, onComplete = std::move(onComplete)] {
        FinishChange();
        if (onComplete) onComplete();
    };
}

void LeaderboardList::PlayPassing(std::function<void()> onComplete) {
    const auto finish = Finishing(std::move(onComplete));
    LeaderboardRow* player = LiftPlayer();
    if (!player) return finish();
    _change.play(engine::sequence()
                     .append(player->ChangePlace(_standing.Player, false))
                     .insert(StartDelay, Travel(DistantDuration))
                     .onCompleted(finish));
}

void LeaderboardList::PlayChange(Company company, std::function<void()> onComplete) {
    const auto finish = Finishing(std::move(onComplete));
    LeaderboardRow* lifted = LiftPlayer();
    if (!lifted) return finish();
    LeaderboardRow& player = *lifted;
    const int from = *_standing.Seen, to = _standing.Player;
    const bool isNeighbour = std::abs(from - to) == 1;
    const auto takeNewPlaces = [this] {
        _order = Order::SeenWithNewPlaces;
        FillRows();
    };

    auto all = engine::sequence();
    if (company.Before) all.append(company.Before(player));
    if (!isNeighbour) takeNewPlaces();
    all.wait(StartDelay);
    all.append(engine::scale(player, LiftedScale).over(LiftDuration));
    all.join(player.ChangePlace(to, !isNeighbour));
    if (company.WithLift) all.join(company.WithLift(player));
    if (LeaderboardRow* neighbour = isNeighbour ? RowAt(to) : nullptr) {
        all.join(neighbour->ChangePlace(from, false));
        if (company.WithNeighbour) all.join(company.WithNeighbour(*neighbour));
    }
    if (isNeighbour) all.append(engine::sequence().call(takeNewPlaces));

    all.append(Travel(isNeighbour ? NearbyDuration : DistantDuration));
    all.append(engine::scale(player, 1.f).over(SettleDuration));
    if (company.After) all.append(company.After());
    if (company.OnArrived)
        all.onCompleted([player = engine::Ref(&player), arrived = company.OnArrived] {
            if (player) arrived(*player);
        });
    _change.play(std::move(all).ease(company.Ease).onCompleted(finish));
}

void LeaderboardList::FinishChange() {
    _change.stop();
    _list->StopJump();
    if (_lifted) _lifted->object().destroy();
    _lifted = nullptr;
    if (_isGuided) SetGuided(false);
    if (_order == Order::Present) return;
    _order = Order::Present;
    for (const auto& cell : _list->ActiveCellViews()) cell->object().setActive(true);
    Refresh();
}

}  // namespace quillora::modules
